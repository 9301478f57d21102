declare module '@/core/events' {
  interface AppEvents {
    /** A page that shows accounts or showcase tasks came to the front, or changed what such pages show. */
    pageShow: void
    /** The goods detail page came to the front. */
    pageOnShow: void
  }
}

export {}
