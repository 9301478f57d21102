declare module '@/core/events' {
  interface AppEvents {
    /** A page that shows accounts or showcase tasks came to the front, or changed what such pages show. */
    pageShow: void
    /** An account was changed or deleted on its own page: the list behind it is old. */
    linkedAccountChanged: void
  }
}

export {}
