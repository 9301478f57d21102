/** What all platforms' accounts have in common in their lists. */
interface ListedAccount {
  id?: string | number
  site_info_id?: string | number
  remark?: string
}

declare module '@/core/events' {
  interface AppEvents {
    /** A page that shows accounts or showcase tasks came to the front, or changed what such pages show. */
    pageShow: void
    /**
     * An account was changed or deleted on its own page. The function makes the same change to an account in the list
     * behind it; it changes nothing when only the back end knows the result. The lists of all platforms call it, so ids
     * must be compared as they are: a number and a text with the same digits are different accounts.
     */
    linkedAccountChanged: <Account extends ListedAccount>(account: Account) => Account | undefined
    /** Products in an account's showcase were exchanged for ones that earn more. */
    showcaseUpgraded: void
  }
}

export {}
