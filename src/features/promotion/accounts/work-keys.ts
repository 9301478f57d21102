import { ownersWorkKey } from '@/core/login/user-bound'

/** Unfinished changes of accounts; the ids of company and user are appended. */
export const OPERATIONS = ownersWorkKey('lumetra-operation-v1:')
