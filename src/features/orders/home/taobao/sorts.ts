/** The sort options of Taobao's cards. */
export const TAOBAO_SORT_OPTIONS = [
  { text: '全部销售额倒序', value: 'a_sales' },
  { text: '全部订单数倒序', value: 'a_cnt' },
  { text: '全部佣金倒序', value: 'a_comm' },
  { text: '犹豫时长顺序', value: 'h_time_asc' },
  { text: '犹豫时长倒序', value: 'h_time_desc' },
]
