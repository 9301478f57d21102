/** The storage of a user who has already seen the automatic popups of the orders tab, which would disturb a test. */
export function quietOrders() {
  const today = new Date(Date.now() + 8 * 3_600_000).toISOString().slice(0, 10)
  return {
    'packageForAsyncForDIZE-OrderHomePage-NewStyleGuide-isGuide': true,
    ...Object.fromEntries([1, 8, 10].map(platform => [`AuthorizedAccount-ErrAccountModal-p${platform}-handle`, Date.now() + 7 * 86_400_000])),
    ...Object.fromEntries([[1, 21], [8, 2], [10, 24]].map(([platform, ads]) => [`platform_${platform}_default_ad_modal_${ads}`, today])),
    bin_wechat_modal_close_date: Date.now(),
    chsy_dialog_show: today,
    ...Object.fromEntries(['ShowcaseUpModal', 'ShowcaseReduceProductModal'].map(key => [`order-home-showcase-modal-auto-show-${key}`, today])),
  }
}
