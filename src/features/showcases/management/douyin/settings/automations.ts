import type { getStoreBaseConfig } from '@/trade/showcases/showcase'
import { setAutoCleanSwitch, setCompanyAutoCommissionSwitch, updateStoreBaseConfig } from '@/trade/showcases/showcase'

type Config = Awaited<ReturnType<typeof getStoreBaseConfig>>

/** Something that the back end does automatically with showcases. */
export interface Automation {
  key: 'commission' | 'clean' | 'reminder'
  title: string
  note: string
  help?: string
  /** Only users who may decide for the company can switch it. */
  isOfCompany: boolean
  isOn: (config: Config) => boolean
  save: (isOn: boolean) => Promise<unknown>
  /** Its name in the toast after a change; without it there is no toast. */
  said?: string
  /** The question before it is switched off. */
  doubt: { title: string, text: string, back: string }
}

const numberOf = (isOn: boolean) => isOn ? 1 : 2

export const automations: readonly Automation[] = [
  {
    key: 'commission',
    title: '自动升级',
    note: '定向品不参与任何升佣，升级后佣金只对新增订单有效',
    help: '开启后，系统定时为该机构/运营人下全部授权有效抖音号橱窗执行升佣操作。',
    isOfCompany: true,
    isOn: config => config.auto_commission_open === 1,
    save: isOn => setCompanyAutoCommissionSwitch({ auto_commission_open: numberOf(isOn) }),
    said: '自动检测高佣',
    doubt: { title: '确定关闭橱窗自动检测高佣？', text: '关闭后，机构下所有账号橱窗商品将不再自动替换为更高佣金链接。', back: '再看看' },
  },
  {
    key: 'clean',
    title: '自动清理',
    note: '定期检测并清理僵尸品，提升橱窗商品出单率',
    help: '开启后，系统将定期检测并自动清理僵尸品，提升橱窗商品出单率。\n僵尸品：1.橱窗失效商品；2.添加橱窗超1个月且近1个月0出单的非定向商品；3.添加橱窗超3个月且近3个月0出单的非定向商品',
    isOfCompany: true,
    isOn: config => config.auto_clean_status === 1,
    save: isOn => setAutoCleanSwitch({ auto_clean_status: numberOf(isOn), position: 'store' }),
    said: '自动清理',
    doubt: { title: '自动清理僵尸品', text: '关闭后，系统将不再自动清理橱窗僵尸品。若橱窗满额，将无法佣金升级或添加商品到橱窗。', back: '继续开启' },
  },
  {
    key: 'reminder',
    title: '首页提醒',
    note: '是否展示橱窗升级提醒弹窗及浮窗',
    isOfCompany: false,
    isOn: config => config.one_click_upgrade_display_status !== 2,
    save: isOn => updateStoreBaseConfig({ one_click_upgrade_display_status: numberOf(isOn) }),
    doubt: { title: '橱窗升佣提醒', text: '关闭后，将不再收到订单首页橱窗商品升佣的弹窗提醒。', back: '再看看' },
  },
]
