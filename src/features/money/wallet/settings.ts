import { isSandbox, setting } from '@/settings'

/** Sent instead of an SMS code when no code is needed. */
export const noCodePlaceholder = setting('WITHDRAW_NO_CODE', '0000')
const receiver = setting('INVOICE_RECEIVER', isSandbox ? '示例公司|示例税号|示例账户|示例银行|示例地址|示例电话' : '')
/** The receiver of companies' invoices: name, tax number, account, bank, address, phone, in this order. Empty parts must stay between their "|". */
export const invoiceReceiver = receiver ? receiver.split('|') : []
/** The mini-program of the identity service: its account id, and the page for the face verification. */
export const faceAuthGhId = setting('FACE_AUTH_GH_ID')
export const faceAuthPath = setting('FACE_AUTH_PATH', 'pages/index/index')
