import { setting } from '@/settings'

/** Sent in place of an SMS code where none is asked for. */
export const noCodePlaceholder = setting('WITHDRAW_NO_CODE', '0000')
const receiver = setting('INVOICE_RECEIVER')
/** The receiver of companies' invoices: name, tax number, account, bank, address, phone. An empty one keeps its place. */
export const invoiceReceiver = receiver ? receiver.split('|') : []
/** The identity service's mini-program: its account id, and the page that verifies. */
export const faceAuthGhId = setting('FACE_AUTH_GH_ID')
export const faceAuthPath = setting('FACE_AUTH_PATH', 'pages/index/index')
