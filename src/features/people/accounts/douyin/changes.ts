declare module '@/core/events' {
  interface AppEvents {
    /** What could earn more in an account's showcase does so now. */
    showcaseUpgraded: void
  }
}

/** Set in storage by whoever changed the Douyin accounts: their list loads anew when it is seen again. */
export const accountListChange = 'douyin-account-list-change'
