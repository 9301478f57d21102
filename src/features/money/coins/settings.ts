import { imageBaseUrl, setting } from '@/settings'

/** QR codes: customer service for tasks, customer service for prizes, and the service account that sends reminders. */
export const taskServiceQr = setting('COIN_TASK_SERVICE_QR', `${imageBaseUrl}/coins/task-service-qr.png`)
export const lotteryServiceQr = setting('LOTTERY_SERVICE_QR', `${imageBaseUrl}/coins/lottery-service-qr.png`)
export const serviceAccountQr = setting('SERVICE_ACCOUNT_QR', `${imageBaseUrl}/coins/service-account-qr.png`)
