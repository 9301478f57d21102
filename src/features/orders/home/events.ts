declare module '@/core/events' {
  interface AppEvents {
    /** Pulled down, or an account was linked: what stands above the list loads anew. */
    OrderHomePagePullDownRefresh: void
    OrderHomePageReachBottom: void
    /** The list of WeChat Channels orders has rows. */
    'wechat-daihuo-zhushou-has-data': void
  }
}

export {}
