declare module '@/core/events' {
  interface AppEvents {
    /** Douyin's goods came to the front, but not by a return from a product's details. */
    inspectionPageOnShow: void
  }
}

export {}
