declare module '@/core/events' {
  interface AppEvents {
    /** The automatic upgrade of commissions was switched on (1) or off. */
    autoCommissionStatusChanged: number
  }
}

/** The dialog that offers to upgrade commissions automatically. */
export const autoCommissionDialogTexts = {
  title: '开启自动检测升级高佣',
  descriptionPrefix: '开启后velquarin会',
  descriptionHighlight: '自动',
  descriptionMiddle: '检测',
  descriptionSecondLine: '橱窗中可升级的商品更换为',
  descriptionSuffix: '高佣',
  settingTip: '后续可在橱窗管理页面中随时关闭',
  cancelButton: '暂不开启',
  confirmButton: '开启',
  successToast: '已为您开启自动检测升级高佣',
}

export const showcaseUpgradeNotes = [
  '商家定向商品不参与升级',
  '升级不会变更已发布视频关联的链接',
  '投流商品请先加白名单，避免升级后影响投流效果',
]

export const directedPlanUpgradeNote = '定向计划不参与橱窗升级；升级后的新佣金仅对新视频生效'
