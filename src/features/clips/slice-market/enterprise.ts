import { listKocAuthors } from './api'

const ENTERPRISE = 1

/** Whether a Douyin account is an enterprise account, which some streamers don't accept. */
export async function isEnterprise(authorId: string): Promise<boolean> {
  const { list } = await listKocAuthors([authorId])
  return list[0]?.company_account === ENTERPRISE
}

/** The accounts that are known not to be enterprise accounts. */
export async function withoutEnterprises<Account extends { author_id: string }>(accounts: Account[]): Promise<Account[]> {
  const { list } = await listKocAuthors(accounts.map(({ author_id }) => author_id))
  const free = new Set(list.filter(({ company_account }) => company_account !== ENTERPRISE).map(({ author_id }) => author_id))
  return accounts.filter(({ author_id }) => free.has(author_id))
}

/** The user has accounts for slicing, and all of them are enterprise accounts. */
export async function hasOnlyEnterprises(): Promise<boolean> {
  const { list } = await listKocAuthors([])
  return list.length > 0 && list.every(({ company_account }) => company_account === ENTERPRISE)
}
