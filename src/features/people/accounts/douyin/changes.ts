declare module '@/core/events' {
  interface AppEvents {
    /** What could earn more in an account's showcase does so now. */
    showcaseUpgraded: void
  }
}

/** Set in storage when the Douyin accounts have changed: their list loads anew when it is shown again. */
export const accountListChange = 'douyin-account-list-change'
