/** Set in storage by whoever changed the Douyin accounts: their list loads anew when it is seen again. */
export const accountListChange = 'douyin-account-list-change'
