declare module '@/core/events' {
  interface AppEvents {
    /** Douyin's goods came to the front, and not from one of their details. */
    inspectionPageOnShow: void
  }
}

export {}
