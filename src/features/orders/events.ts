declare module '@/core/events' {
  interface AppEvents {
    /** Pulled down, or an account was linked: what stands above the list loads anew. */
    OrderHomePagePullDownRefresh: void
    OrderHomePageReachBottom: void
    /** What stands above the filter bar changed its height. */
    OrderHomeExecuteFilterBarOffsetTop: void
    /** A new first page stands; `true` scrolls to it in any case. */
    'order-home-scrollTopFixedTop': boolean | undefined
    /** The list of WeChat Channels orders has rows. */
    'wechat-daihuo-zhushou-has-data': void
  }
}

export {}
