declare module '@/core/events' {
  interface AppEvents {
    /** Products in an account's showcase were exchanged for ones that earn more. */
    showcaseUpgraded: void
  }
}

/** Set in storage when the Douyin accounts have changed: their list loads anew when it is shown again. */
export const accountListChange = 'douyin-account-list-change'
