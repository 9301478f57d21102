declare module '@/core/events' {
  interface AppEvents {
    /** The page was pulled down or an account was linked: everything above the list reloads. */
    OrderHomePagePullDownRefresh: void
    OrderHomePageReachBottom: void
    /** The list of WeChat Channels orders has rows. */
    'wechat-daihuo-zhushou-has-data': void
  }
}

export {}
