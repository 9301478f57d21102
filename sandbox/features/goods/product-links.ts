/*
 * Turns a product link into a promotion link that carries the user's id, refusing an empty one
 * with 4001.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { id, idOrNone, text } from '../../takes'

export default {
  'POST /zevo/v1/talent/convert_product_url': takes({ url: text, terminal: 1, position: text, product_id: id, user_id: idOrNone }, ({ user, text }) => {
    const address = text('url') || refuse(4001, '链接无效，请重新复制')
    // A link that has a query gets "&": "/p?id=5" becomes "/p?id=5&promoter=" plus the id, while
    // "/p" gets "?".
    return { promotion_url: `${address}${address.includes('?') ? '&' : '?'}promoter=${user.id}` }
  }),
} satisfies Answers
