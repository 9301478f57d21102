/** The orders for the goods of a topic; the first one is the default. */
export const topicSorts = [
  { name: '最新上架', key: 'published_at', by: 'desc' },
  { name: '2h销量倒序', key: 'order_num_2h', by: 'desc' },
  { name: '昨日销量倒序', key: 'order_num_24h', by: 'desc' },
  { name: '7日销量倒序', key: 'order_num_7d', by: 'desc' },
  { name: '佣金率倒序', key: 'commission_rate', by: 'desc' },
  { name: '佣金倒序', key: 'commission_amount', by: 'desc' },
  { name: '到手价正序', key: 'price', by: 'asc' },
  { name: '到手价倒序', key: 'price', by: 'desc' },
] as const
export type TopicSort = (typeof topicSorts)[number]

export const topicTags = [
  { key: 'is_sample', name: '可免费领样' },
  { key: 'has_material_tag', name: '免费素材' },
] as const
type TopicTag = (typeof topicTags)[number]['key']

export interface TopicWish {
  q: string
  /** The id of the chosen part; empty for a topic without parts. */
  split: string
  tags: TopicTag[]
  sort: TopicSort
}

/** Filters of other screens, which the back end's shared request needs, too. */
const unused = {
  cat_id: '',
  first_cid: '',
  second_cid: '',
  has_douin_goods_tag: '',
  sales_30d_count: '',
  commission_rate_min: '',
  commission_rate_max: '',
  price_min: '',
  price_max: '',
  shop_product_score: '',
  fans_threshold: '',
  sales_threshold: '',
  tags: '',
}

export const topicQuery = (id: string, { q, split, tags, sort }: TopicWish, page: number) => ({
  ...unused,
  q,
  is_sample: tags.includes('is_sample') ? 1 : '',
  has_material_tag: tags.includes('has_material_tag') ? 1 : '',
  order_key: sort.key,
  order_value: sort.by,
  page,
  paginate: 10,
  next_page: page > 1,
  product_focus_id: id,
  product_focus_split_id: split,
  order_num_format_short: 1,
})
