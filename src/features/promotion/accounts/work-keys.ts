import { ownersWorkKey } from '@/core/login/user-bound'

/** Half-done changes of accounts; company and user follow. */
export const OPERATIONS = ownersWorkKey('lumetra-operation-v1:')
