/*
 * Builds the table of all pages as a flat list of paths and styles, computed once when the module
 * loads. A row gives a title alone or a title followed by looks, which are small partial styles
 * from the helpers here; `area` lays them over the defaults, so rows name only what differs. The
 * update popup is written out in full and takes none of these defaults. At the start, the table
 * goes to the runtime together with `loadPage`, which finds the component by the same path, so a
 * renamed path must change in both places.
 */
import type { PageRoute, PageStyle } from '@/runtime/types'
import { lazily } from '@/ui/loading/lazily'

/**
 * Every page built by `area` gets a copy of these values, so one page's title or colour can't leak
 * into another's. The title here is always replaced there, even by an empty one. `bar` takes its
 * default colours from here too, so a new colour reaches both the pages that call `bar()` without
 * arguments and those that don't call it. There is no `style` here on purpose of the merge: `area`
 * sets "custom" unless a look says otherwise.
 */
const navigationBar = { type: 'default', titleText: 'velquarin', backgroundColor: '#fff', titleColor: '#000000' } as const

/** The style of pages that set nothing else. */
export const windowDefaults: PageStyle = {
  navigationBar,
  backgroundColor: '#2361ff',
  backgroundTextStyle: 'light',
}

/**
 * Each helper sets just a few fields, hence the partial type. Looks are merged field by field at
 * the top level only: if two looks of a row set the same field, the later one replaces the earlier
 * one whole, including a `navigationBar` object. A field set to undefined counts as set and hides
 * the default.
 */
type Look = Partial<PageStyle>

/** The runtime draws a header with the title; other pages draw their own. */
const bar = (backgroundColor: string = navigationBar.backgroundColor, titleColor: string = navigationBar.titleColor): Look =>
  ({ navigationBar: { style: 'default', backgroundColor, titleColor } })
/** Pulling the page down loads it anew; the indicator is dark or light. */
const pull = (backgroundTextStyle: 'dark' | 'light'): Look => ({ enablePullDownRefresh: true, backgroundTextStyle })
/** How far from the bottom, in px, the next rows are loaded. */
const reach = (onReachBottomDistance: number): Look => ({ onReachBottomDistance })
/**
 * A constant rather than a function, as there is nothing to choose. The rows can share this one
 * object because `area` copies its fields and never writes to it. It can stand beside `reach`, as
 * in the material player's row, since the two set different fields.
 */
const still: Look = { disableScroll: true }
/** Reports the results of showcase tasks; loaded after the page itself. */
const tasks: Look = { companion: lazily(async () => {
  // The wait is part of the loader, so the drawer's file is requested one second after `lazily`
  // calls it and leaves the connection to the page's own files and requests until then. It is a
  // fixed time, not a sign that the page has finished.
  await new Promise(resolve => setTimeout(resolve, 1000))
  // A static import would pull the drawer into the code loaded at the start, since the start needs
  // this table. The rows with `tasks` share the one companion made here. If the file can't be
  // loaded, the rejection goes to `lazily`; nothing catches it in this loader.
  return import('@/features/showcases/shared/tasks/ShowcaseTaskNoticeDrawer.vue')
}) }
/**
 * The start passes a page's orientation to `turnScreen` whenever that page is shown, so the row
 * alone decides it and the page needn't turn the screen by itself. Pages without this look pass
 * undefined. The teleprompter has two routes for this reason: "autocue-detail/main" sets no
 * orientation, and "autocue-detail/landscape" has this look.
 */
const landscape: Look = { pageOrientation: 'landscape' }
/**
 * For the first row of the table only: a test expects exactly one page with `isEntry`, and expects
 * it at index 0. `isQuit` is shared with the tab pages, and no other row sets it, so six pages
 * carry it in all.
 */
const entry: Look = { isEntry: true, isQuit: true }
/**
 * The number is the page's place in the tab bar, counted from 0, and has nothing to do with the
 * order of the rows: "index/main" stands before "inspection/main" but has 2 where the other has 0.
 * To move a tab, change the numbers so that 0 to 4 each occur once, and the list in the test with
 * them. `tab(2)` gives `isTabBar: true`, `tabBarIndex: 2` and `isQuit: true`.
 */
const tab = (tabBarIndex: number): Look => ({ isTabBar: true, tabBarIndex, isQuit: true })

/** The colour behind the page; most pages use the page grey. */
const ground = (backgroundColor?: string): Look => ({ backgroundColor })
/**
 * Brings back the window's own colour, which `area` otherwise covers with the page grey. Reading
 * it from `windowDefaults` keeps the two equal when the colour changes, but this line must then
 * stay below that constant. A style needn't name a colour, so the value read here may be undefined
 * by its type, which is why the parameter of `ground` is optional. Calling `ground()` with nothing
 * would not keep the grey: the undefined would replace it.
 */
const blue = ground(windowDefaults.backgroundColor)
/**
 * Used by all the "one-key-compose" pages. It colours only what lies behind the page, not the
 * header. The one page among them whose header the runtime draws, "user-guide/detail", therefore
 * repeats the same colour in its `bar` together with a white title; change both together, or the
 * header will stand out from the page.
 */
const night = ground('#070b14')
/**
 * For pages that show their content on black, such as the material player and the feedback
 * preview. It leaves `backgroundColorTop` alone: the "black" in the row of "auth_web_view/index"
 * is that other field, set by `above`, while the page itself is blue.
 */
const black = ground('#000000')
/** What a pull past the top reveals, where it is not the window's colour. */
const above = (backgroundColorTop: string): Look => ({ backgroundColorTop })

/** The pages of a folder: path → title, or title and what sets the page apart. */
function area(folder: string, pages: Record<string, string | [title: string, ...Look[]]>): PageRoute[] {
  // Rows keep the order in which they are written, and `routes` joins the folders in order, so the
  // entry page stays first. Folder and path are joined without a separator: "pages/" and
  // "index/main" give "pages/index/main", so a folder must end with a slash. The gallery passes an
  // empty folder and keeps its bare names. The same path formed by two folders isn't noticed here,
  // only by the test that counts them.
  return Object.entries(pages).map(([path, row]) => {
    // A bare title is wrapped into a list, so both forms of a row go the same way and the bare one
    // has no looks. Without the wrapping, the string itself would be taken apart: "工具" would give
    // the title "工" and a look "具". A row such as `['velquarin', tab(0), reach(500), tasks]` gives
    // the title and three looks.
    const [titleText, ...looks] = typeof row === 'string' ? [row] : row
    // Merges into a new object, so shared looks such as `blue` stay unchanged; without looks it
    // stays empty. The order below then decides: window defaults, page grey, looks, and last the
    // header, rebuilt from its own defaults so that a look may set only part of it. For
    // "defthand/detail", `bar('#D4E9FF')` turns the header's style from "custom" to "default" and
    // its colour from "#fff" to "#D4E9FF". The title comes after everything else, so no look can
    // change it.
    const look: Look = Object.assign({}, ...looks)
    return {
      path: folder + path,
      style: {
        ...windowDefaults,
        backgroundColor: '#F5F7FA',
        ...look,
        navigationBar: { ...navigationBar, style: 'custom', ...look.navigationBar, titleText },
      },
    }
  })
}

/** Every page of the app, the entry page first. Links, push messages and share cards name these paths. */
export const routes: PageRoute[] = [
  ...area('pages/', {
    'app-start/main': ['velquarin', entry],
    'index/main': ['velquarin', tab(2), tasks],
    'inspection/main': ['velquarin', tab(0), reach(500), tasks],
    'monetization/main': ['发现', tab(1)],
    'funct/main': ['带货实力榜 - velquarin', pull('dark')],
    'tools/main': ['工具', tab(3)],
    'mine/main': ['velquarin', tab(4), tasks],
    'app-env-switch/main': 'velquarin',
  }),
  {
    path: 'app-update/popup',
    style: { navigationBar: { style: 'custom' }, backgroundColor: 'transparent', backgroundColorTop: 'transparent', disableScroll: true },
  },
  ...area('subpackages/packageForMpVelquarin/', {
    'private-domain-guide/main': '注册成功',
  }),
  ...area('subpackages/packageForKSHome/', {
    main: ['velquarin', reach(500)],
  }),
  ...area('subpackages/packageForAsync/', {
    'demo/main': ['velquarin', bar('#fff', '#fff')],
  }),
  ...area('subpackages/packageForAsyncForHome/', {
    'demo/main': ['velquarin', bar('#fff', '#fff')],
  }),
  ...area('subpackages/packageForAsyncForECommerce/', {
    'demo/main': ['velquarin', bar('#fff', '#fff')],
  }),
  ...area('subpackages/packageForAsyncForDIZE/', {
    'order-30d-overview/index': ['velquarin', reach(200)],
    'order-overview/index': ['velquarin', reach(200)],
    'order-detail/main': ['velquarin', reach(90), tasks],
    'other-baodan-share/index': ['', black],
    'baodan-baozhu/index': ['', black],
    'baodan-xuyuanshu/index': '',
    'order-weekly-report/index': '',
    'order-weekly-report/detail': '',
    'order-weekly-report/month': '',
  }),
  ...area('subpackages/packageForspecial/', {
    'web-view/main': ['velquarin', bar(), blue],
    'address-manage/main': ['收货地址 - velquarin', bar(), reach(1400)],
    'address-edit/main': ['收货地址 - velquarin', bar(), reach(1400)],
    'new-user/main': ['新人礼包', pull('dark')],
    'cite-landing-page/main': ['领取红包', pull('dark')],
  }),
  ...area('subpackages/packageForUser/', {
    'login-home/main': 'velquarin',
    'login-form/main': ['velquarin', bar(), blue],
    'forget-pwd/main': ['velquarin', bar(), blue],
    'register-tel/main': ['velquarin', bar(), blue],
    'invite-register/main': ['velquarin', bar('#e8f8fc')],
    'register-form/main': ['velquarin', bar(), blue],
  }),
  ...area('subpackages/packageFormine/', {
    'revenue-share/main': '收益分享',
    'revenue-analysis/main': '收益分析',
    'revenue/main': ['收益台', above('#DFF2FF')],
    'edit-mine-info/main': ['velquarin', bar()],
    'feedback/main': ['意见反馈', bar()],
    'feedback-record/main': ['反馈记录', bar()],
    'feedback-preview/main': ['', black],
    'rank-set-baseInfo/main': ['velquarin', bar(), pull('dark')],
    'rank-set-organ/main': ['机构风采 - velquarin', bar()],
    'rank-methods/main': ['上榜攻略 - velquarin', bar()],
    'set-rank-excellent-account/main': ['抖音账号 - velquarin', bar()],
    'set-rank-excellent-good/main': ['爆款展示 - velquarin', bar()],
    'notice-manager/main': ['通知管理', bar(), tasks],
    'notice-dnd-setting/main': ['通知管理', bar()],
    'private-sphere-floor/main': ['AI图文带货', pull('dark')],
    'official-community-floor/main': '官方社群',
    'community-customer-service/main': ['副业社群', pull('dark')],
  }),
  ...area('subpackages/packageForAccountList/', {
    'main/main': ['账号详情', reach(300), tasks],
    'douYin/detail': ['账号基本信息', bar(), tasks],
    'douYin/update-link': '更新抖音号信息',
    'defthand/detail': ['账号详情', bar('#D4E9FF')],
    'taoBao/unionList/main': ['账号列表', bar()],
    'weixin-detail/main': '账号基本详情',
    'setCode/main': ['设置合作码', bar()],
    'xiaohongshu/detail': '账号基本信息',
    'xiaohongshu/add/main': '新增小红书账号',
    'bilibili/detail': '账号基本信息',
    'bilibili/add/main': '新增哔哩哔哩帐号',
    'weixinshipinhao/detail': '账号基本信息',
    'weixinshipinhao/add/main': '新增微信视频号',
    'weixinshipinhao/guide/main': '如何查看ID？',
  }),
  ...area('subpackages/packageForZevo/', {
    'my-order/main': ['我的出单', pull('dark')],
    'settled/main': '商家入驻 - velquarin',
    'browse-log/main': '浏览记录',
    'collect-main/main': ['关注商品-velquarin', bar()],
    'selection-search/main': ['搜索', bar()],
    'goods-recommend-setting/main': ['商品推荐管理', reach(700)],
    'goods-class-selection/main': ['选择商品类目', bar(), reach(700)],
    'selection-library/main': ['商品库 - velquarin', reach(200)],
    'application-inspection/main': ['申请样品', tasks],
    'live-hand-card/main': ['分享榜单 - velquarin', bar()],
    'share-recommendation/main': ['专属推荐-高佣商品', reach(120), tasks],
    'zevo-car-list/main': ['选品车-velquarin', reach(120), tasks],
    'zevo-kf-page/main': ['专属选品官', ground('#629eff'), tasks],
  }),
  ...area('subpackages/packageForSample/', {
    'sample-manage/main': ['样品管理', tasks],
    'sample-detail/main': ['申样详情', tasks],
    'sample-cancel/main': '取消申请',
    'sample-homework/main': '提交作业',
  }),
  ...area('subpackages/packageForWallet/', {
    'auth_web_view/index': ['加载中...', bar('#f4f4f4'), blue, above('black')],
    'auth_web_view/jump': ['人脸识别', bar(), blue],
    'my-wallet/main': ['我的钱包', reach(700)],
    'income-record/main': ['收入明细', reach(700)],
    'accountDetails/index': ['收入明细', bar(), reach(700)],
    'income-detail/main': ['收支详情', reach(700)],
    'withdrawal-record/main': ['提现记录', reach(700)],
    'withdrawal-detail/main': ['提现详情', reach(700)],
    'withdrawal-detail/down': ['下载发票', reach(700)],
    'my-account/main': ['我的账户', reach(700)],
    'add-account/main': ['', reach(700)],
    'add-account/company': ['', reach(700)],
    'withdraw-form/main': ['提现', reach(700)],
  }),
  ...area('subpackages/packageForIntegrationCenter/', {
    'integration-center/main': ['金币中心', tasks],
    'integration-center/access-denied': ['金币中心', bar()],
    'integration-record/main': ['金币明细', reach(200)],
    'integration-buy-record/main': '兑换记录',
    'integration-buy-record-detail/main': '兑换详情',
    'integration-shop/main': ['金币商城', tasks],
    'integration-lottery/main': '金币抽奖',
    'integration-lottery-record/main': '抽奖记录',
  }),
  ...area('subpackages/packageForKsZevo/', {
    'home-page/main': ['velquarin', reach(500)],
    'zevo-goods-detail/main': '商品详情-velquarin',
    'selection-search/main': ['搜索', bar()],
    'selection-library/main': ['商品库 - velquarin', bar(), reach(200)],
    'hot-selling-list/main': '快手-爆品榜单',
    'focus-list/main': '快手商品专题',
    'focus-detail/main': '专题详情-velquarin',
    'operation-log/main': ['添加货架', pull('dark'), reach(200)],
  }),
  ...area('subpackages/packageForWxZevo/', {
    'home-page/main': ['velquarin', reach(500)],
    'showcase-page/main': '橱窗管理-视频号带货',
    'zevo-goods-detail/main': '商品详情-velquarin',
    'selection-search/main': ['搜索', bar()],
    'selection-library/main': ['商品库 - velquarin', bar(), reach(200)],
    'operation-log/main': ['添加货架', pull('dark'), reach(200)],
  }),
  ...area('subpackages/packageForRank/', {
    'daihuo-order-detail/main': ['velquarin', reach(90)],
    'business/main': ['爆品榜单 - velquarin', reach(700), tasks],
    'selection-detail/main': ['商品详情', reach(700), tasks],
    'shop-details/main': ['店铺详情', reach(700), tasks],
    'operation-log/main': ['操作日志', bar(), reach(200)],
    'operation-log/detail/main': ['操作明细', pull('dark'), reach(200)],
  }),
  ...area('subpackages/packageForfunct/', {
    'home-page/main': ['带货实力榜', pull('dark'), tasks],
    'experts-detail/main': ['个人信息 - velquarin', tasks],
    'label-user-list/main': ['标签用户 - velquarin', bar(), reach(200), tasks],
    'visitor-list/main': ['我的联系人 - velquarin', bar(), pull('dark')],
    'rank-record/main': ['上榜次数', reach(100)],
    'talent-page/main': '达人主页 - velquarin',
    'douyin-data-account/main': ['选择抖音账号', bar('#2361ff', '#fff')],
  }),
  ...area('subpackages/packageForMaterial/', {
    'material-home/main': ['素材库', pull('dark'), reach(700), tasks],
    'material-detail/main': ['素材详情', bar(), reach(700), tasks],
    'ident-material-detail/main': ['素材详情', bar(), reach(700), tasks],
    'hot-video-info/main': ['热门视频详情', bar(), reach(700), tasks],
    'material-player/main': ['素材详情', black, reach(700), still, tasks],
  }),
  ...area('subpackages/packageForAiCommerce/', {
    'landing/main': 'AI服饰带货项目',
    'apply-authorization/main': '申请绑定',
    'coop-bind/main': '合作绑定',
  }),
  ...area('subpackages/packageForLiveSlice/', {
    'one-key-compose/main': ['一键成片', night],
    'one-key-compose/create/main': ['开始创作', night],
    'one-key-compose/material/main': ['素材库', night],
    'one-key-compose/clean/main': ['视频清洗', night],
    'one-key-compose/subtitle/main': ['自动字幕设置', night],
    'one-key-compose/music/main': ['背景音乐', night],
    'one-key-compose/appearance/main': ['画面包装', night],
    'one-key-compose/template/main': ['剪辑模版', night],
    'one-key-compose/history/main': ['历史记录', night],
    'one-key-compose/history/detail/main': ['任务详情', night],
    'one-key-compose/points/main': ['我的积分', night],
    'one-key-compose/points/transactions/main': ['积分流水', night],
    'one-key-compose/user-guide/list': ['新用户必读', night],
    'one-key-compose/user-guide/detail': ['新用户必读', bar('#070b14', '#fff'), night],
    'talent-market/main': ['直播切片', pull('dark'), reach(150), tasks],
    'ip-product-preview/main': ['货盘详情', pull('light'), reach(150)],
    'my-workbenches/main': ['直播切片', pull('light'), reach(500), tasks],
    'newbie-training-camp/main': '新手训练营',
    'slice-circle/main': '切片圈子',
    'ip-settle/main': ['IP官方入驻', ground('#9a62e8')],
    'team-cooperation/main': ['团队合作', ground('#1da4ff')],
    'slice-guide-step/main': '切片必做',
    'faq/list': '常见问题',
    'faq/detail': ['常见问题', bar()],
    'apply-authorization/main': ['申请授权', tasks],
    'ip-bind/main': 'IP授权',
    'apply-progress/main': ['合作进度', pull('light'), tasks],
    'apply-entry/main': '申请合作',
    'koc-four-piece/main': '完成合作准备',
    'koc-four-piece-faq/main': '修改常见问题解答',
    'live-slice-helper/main': '如何获取结算账户截图',
    'whats-live-slice/main': '什么是直播切片',
    'material-preview/main': '素材预览',
    'material-editing/main': ['自定义剪辑', bar('#222222', '#fff'), ground('#222222'), still],
    'material-download-list/main': ['下载管理', bar(), pull('light')],
    'material-download/main': ['下载素材', bar()],
    'live-list/main': ['直播列表', pull('light'), reach(150)],
    'material-download-app/main': '直播切片',
  }),
  ...area('subpackages/packageForActivity/', {
    'activity-sell-king/main': 'velquarin带货王',
    'activity-strategy/main': '活动攻略',
    'activity-strategy-video/main': '一分钟了解velquarin',
    'activity-video-seeding-list/main': '短视频种草',
    'activity-video-seeding-detail/main': ['活动详情', tasks],
    'activity-video-seeding-my-task/main': ['我的任务', bar()],
    'activity-video-seeding-task-detail/main': ['任务详情', bar()],
    'activity-sell-king-goods/main': ['velquarin带货王', tasks],
    'theme-activity/main': ['活动专题', tasks],
    'theme-detail/main': ['专题详情', tasks],
    'activity-campaign-list/main': 'velquarin推荐',
    'activity-campaign-detail/main': '投流活动详情',
    'activity-campaign-my/main': ['我的报名', bar(), blue, reach(200)],
    'recommend-goods/main': ['投流活动广场', tasks],
    'activity-poster/main': '活动详情',
  }),
  ...area('subpackages/packageForWorkBox/', {
    'toolbox/main': ['velquarin', tasks],
    'shopwindow-increase/main': ['橱窗管理', above('#e4f2ff'), reach(500), tasks],
    'kuaishou-shelf-management/main': '快手货架管理',
    'kuaishou-shelf-management/setting': '升佣设置',
    'shopwindow-increase-landing-page/main': '限时专属福利',
    'shopwindow-increase/use-tutorial': ['橱窗升级使用教程', tasks],
    'product-selection/main': ['一键添品 精选好品', tasks],
    'up-log/main': ['升佣记录', bar('#F5F7FA'), tasks],
    'shopwindow-reduce-list/main': ['即将降佣提醒', bar('#F5F7FA'), tasks],
    'white-list/main': ['橱窗商品白名单', bar('#F5F7FA'), tasks],
    'add-white-list/main': ['添加白名单商品', bar('#F5F7FA'), tasks],
    'up-log-course/main': ['升级教程', bar(), tasks],
    'shopwindow-increase-auto-setting/main': ['自动橱窗升佣设置', bar()],
    'search-commission/main': ['查高佣', blue, reach(200), tasks],
    'channel-loading/main': ['渠链加车', bar(), blue, reach(200), tasks],
    'team-introduce-page/main': ['velquarin-团队管理', bar()],
    'team-manage-page/main': 'velquarin-团队管理',
    'team-manage-page/auth': 'velquarin-团队管理',
    'autocue-xfsz/main': 'velquarin',
    'autocue-xfsz/xf': 'velquarin',
    'high-commission/main': ['高佣检测-velquarin', bar(), reach(200), tasks],
    'selling-goods/main': ['达人招募', reach(200)],
  }),
  ...area('subpackages/packageForInvite/', {
    'invite-join-team/main': '邀请加入团队',
    'invite-register-tel/main': ['velquarin', bar(), blue],
    'invite-register-form/main': ['velquarin', bar(), blue],
  }),
  ...area('subpackages/packageForMeituan/', {
    'home/main': ['首页', reach(200)],
    'order-page/main': '我的收益',
    'selectCity/main': '选择城市',
    'queryGoods/main': '搜索',
    'queryGoods/subMain': ['搜索', reach(200)],
    'up-page/main': '升级落地页',
    'relink/main': ['美团转链', bar()],
    'queryActivity/main': '搜索',
    'queryActivity/subMain': ['搜索', reach(200)],
  }),
  ...area('subpackages/packageForWXHome/', {
    main: ['velquarin', reach(500)],
  }),
  ...area('subpackages/packageForPromotion/', {
    'discovery-rank/main': '热门榜单',
    'message-target/main': '项目进度通知',
    'account/main': '推广账号',
    'account/add': '添加推广账号',
    'account/detail': '账号详情',
    'home/main': ['流量变现', reach(120)],
    'introduction-landing/main': '了解小说变现',
    'promotion-manage/main': ['我的推广', reach(120)],
    'backfill-detail/main': ['回填记录', pull('dark'), reach(120)],
    'task-detail/main': '项目详情-velquarin',
    'official-task-link/main': '官方任务台',
    'submit-backfill-anchor/main': '提交回填',
    'submit-backfill-alias/main': '提交回填',
    'promotion-book/main': ['推广书单', pull('dark'), reach(120)],
    'promotion-book-detail/main': '书籍详情',
    'promotion-record/main': ['投稿记录', pull('dark'), reach(120)],
    'noAuth/main': '流量变现',
    'promoter-center/main': ['推手中心', above('#C8E3FF')],
    'promoter-center/income/main': ['推手拉新收益', above('#2571F8'), reach(120)],
    'invite-friends/main': ['邀请好友', above('#E4F2FF')],
    'income/main': ['流量变现收益', above('#2571F8'), reach(120)],
  }),
  ...area('subpackages/packageForToolbox/', {
    'video-to-live/main': ['转实况', ground('#111111')],
    'tuwen-cover/index': '图文封面',
    'douyin-weight-check/main': '查权重',
    'douyin-weight-check/loading': '查权重',
    'douyin-weight-check/result': '账号权重',
    'tuwen-cover-set/index': '封面设置',
    'tuwen-novel/index': '小说图文',
    'tuwen-novel-set/index': '图文设置',
    'tuwen-novel-preview/index': '图文预览保存',
    'novel-writing/main': '自媒体小说创作',
    'novel-writing/detail': '生成结果',
    'aiwrite-up/main': 'AI仿写',
    'aiwrite-history/main': ['仿写记录', bar('#E4F2FF')],
    'aiwrite-edit/main': ['仿写详情', bar()],
    'words-check/main': '创作工具',
    'xhs-hot-title/main': '小红书爆款标题',
    'xhs-hot-title/detail': '生成结果',
    'xhs-popular-notes/main': '小红书热门笔记',
    'xhs-popular-notes/detail': '生成结果',
    'autocue/main': '带货提词器',
    'autocue-log/main': '提词记录',
    'autocue-detail/main': '提词器',
    'autocue-detail/landscape': ['提词器', landscape],
    'roi-compute/main': 'ROI计算器',
    'catching-title/main': '吸睛标题',
    'catching-title-log/main': ['生成记录', bar('#E4F2FF')],
    'catching-title-detail/main': ['生成详情', bar('#E4F2FF')],
    'live-script/main': '直播话术生成',
    'live-script-detail/main': '直播话术结果',
    'live-script-history/main': '直播话术记录',
    'goods-text/main': '带货文案生成',
    'goods-text-detail/main': '带货文案结果',
    'goods-text-history/main': '带货文案记录',
    'video-storyboard-script/main': '视频分镜脚本',
    'video-storyboard-script/detail': '视频分镜生成结果',
    'video-storyboard-script/history': '视频分镜生成记录',
    'video-diagnosis/main': '带货视频诊断',
    'video-diagnosis/loading': '带货视频诊断',
    'video-diagnosis/result': '诊断结果',
    'official-accounts-title/main': '公众号标题',
    'official-accounts-title/detail': '生成结果',
    'official-accounts-article/main': '公众号文章',
    'official-accounts-article/detail': '生成结果',
    'tou-tiao-article/main': '头条号文章',
    'tou-tiao-article/detail': '生成结果',
    'AI-expand-article/main': 'AI扩写',
    'AI-expand-article/detail': '生成结果',
    'AI-continue-write/main': 'AI续写',
    'AI-continue-write/detail': '生成结果',
    'AI-logogram/main': 'AI简写',
    'AI-logogram/detail': '生成结果',
    'idea-creator/index': '创作助手',
    'idea-creator-detail/main': '视频详情',
  }),
  ...area('subpackages/packageForMessageCenter/', {
    'home/main': ['消息通知', pull('light')],
    'detail/main': ['消息详情', bar(), pull('light')],
  }),
  ...area('subpackages/packageForLearningCenter/', {
    'orders/main': ['我的订单', pull('light')],
    'payment/main': '确认支付',
    'home/main': '学习中心',
    'course/main': '课程详情',
    'section/main': '课程内容',
  }),
  ...area('subpackages/packageForCommunity/', {
    'home/main': ['社区', pull('light')],
    'search/main': '搜索',
    'profile/main': '个人主页',
    'follow-list/main': ['关注', bar()],
    'fans-list/main': ['粉丝', bar()],
    'topic-top/main': ['热门话题', bar()],
    'circle-list/main': ['全部圈子', pull('light')],
    'circle-detail/main': '圈子详情',
    'topic-detail/main': '话题详情',
    'report/main': ['举报', bar()],
    'post-detail/main': ['帖子详情', bar()],
    'post-edit/main': ['发布笔记', still],
  }),
  ...area('subpackages/packageForNovelIllustrations/', {
    index: '小说配图',
  }),
]

/** Only for test builds: in a released app, a link could use it to switch the environment. */
export const isForTests = ({ path }: PageRoute): boolean => path === 'pages/app-env-switch/main'

/** Shows every shared widget in all its states. Only in development builds and in builds made for tests. */
export const galleryRoutes = area('', { gallery: ['Widgets', bar()], 'gallery-broken': ['Widgets'] })
