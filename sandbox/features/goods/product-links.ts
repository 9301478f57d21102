import type { Answers } from '../../answers'
import { refuse } from '../../answers'

export default {
  'POST /zevo/v1/talent/convert_product_url': ({ user, text }) => {
    const address = text('url') || refuse(4001, '链接无效，请重新复制')
    return { promotion_url: `${address}${address.includes('?') ? '&' : '?'}promoter=${user.id}` }
  },
} satisfies Answers
