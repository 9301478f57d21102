import { imageBaseUrl, setting } from '@/settings'

/** QR codes of those who help with coins: with tasks, with prizes, and the service account that reminds people. */
export const taskServiceQr = setting('COIN_TASK_SERVICE_QR', `${imageBaseUrl}/coins/task-service-qr.png`)
export const lotteryServiceQr = setting('LOTTERY_SERVICE_QR', `${imageBaseUrl}/coins/lottery-service-qr.png`)
export const serviceAccountQr = setting('SERVICE_ACCOUNT_QR', `${imageBaseUrl}/coins/service-account-qr.png`)
