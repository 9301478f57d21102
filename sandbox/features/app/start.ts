/*
 * Answers what the app asks and reports when it starts. The version and the review status both
 * follow `world.underReview`: true gives version 1 and status true, false gives 2 and false. The
 * other answers are fixed or built from the request and the clock, and no report is stored. The
 * access log and the push device need a login, the rest don't.
 */
import type { Answers } from '../../answers'
import { open, takes } from '../../answers'
import { text } from '../../takes'

/**
 * Acknowledges a report with a new, empty object as `data`.
 */
const nothing = () => ({})

/** The requests of each start of the app. */
export default {
  'GET /zevo/api/v1/applet/get_version': open(({ world }) => ({ version: world.underReview ? 1 : 2 })),
  'GET /zevo/api/v1/app/check_status': open(({ world }) => ({ check_status: world.underReview })),
  'POST /zevo/api/v1/app/install': takes({ os_name: text, os_version: text, machine_id: text, install_type: 1 }, open(() => ({ app_install_id: `install-${Date.now().toString(36)}` }))),
  'GET /api/user/v1/user/user_access_log': takes({ type: 1 }, nothing),
  'POST /api/message/v1/app_push/bind_device': takes({ push_client_id: text, platform: text, device_model: text }, nothing),
  'GET /api/developer/v1/private_domain_guide/detail': open(() => ({
    enabled: true,
    top_image_url: '/images/banner/welcome.png',
    display_type: 2,
    multi_config: {
      layout_type: 1,
      horizontal_columns: 2,
      cards: [1, 2].map(id => ({ id: String(id), image_url: `/images/goods/daily/guide-${id}.png`, customer_service_position_id: '207' })),
    },
  })),
  'GET /api/user_center/v1/customer_service_position/get_customer_service': takes({ id: text, source: [1, 2] }, open(({ text }) => ({
    name: '橙子客服',
    wechat: 'velquarin-help',
    qrcode_url: `/images/qr/service-${text('id')}.png`,
  }))),
} satisfies Answers
