/** The texts of the demo community. Emojis are written as `[[emoji:name]]`. */
export const topics = [
  { id: '1', name: '年货节备战笔记', intro: '选品、排期、备稿，把你的准备写下来', auxiliary_info: '1.2万人在看', icon: '/images/community/hot.png' },
  { id: '2', name: '我的第一单', intro: '还记得第一笔佣金到账的那天吗？', auxiliary_info: '每日精选', icon: '' },
  { id: '3', name: '十秒开头怎么拍', intro: '一句话留住观众的开头', auxiliary_info: '', icon: '' },
  { id: '4', name: '直播间话术互助', intro: '', auxiliary_info: '', icon: '' },
  { id: '5', name: '样品开箱', intro: '拿到样品先别急着拍', auxiliary_info: '', icon: '/images/community/new.png' },
  { id: '6', name: '双十一复盘', intro: '活动已结束', auxiliary_info: '', icon: '', is_show: 2 },
]

/**
 * Drafts name a circle by its id. `members` leaves out the asking user, whom circleRecord adds
 * after joining. `stopped` and `ownerCompany` are set only where they apply; a stopped circle
 * keeps its posts.
 */
export const circles = [
  { id: '301', name: '食品带货交流圈', intro: '零食、生鲜、粮油，怎么选怎么拍', members: 8642 },
  { id: '302', name: '剪辑互助小组', intro: '模板、转场和配乐，不会就问', members: 5120 },
  { id: '303', name: '新人起号三十天', intro: '每天一条，三十天看变化', members: 12_806 },
  { id: '304', name: '家居好物拍摄研究所，专治画面没有生活感和光线发灰', intro: '用一扇窗和一块布拍出质感；灯光、机位、道具都可以聊，欢迎贴出你的画面一起改', members: 972 },
  { id: '305', name: '直播运营夜谈会', intro: '下播以后聊复盘', members: 3308 },
  { id: '306', name: '美妆内容共创', intro: '', members: 1460 },
  { id: '307', name: '双十一作战室', intro: '活动已经结束，内容留给大家查阅', members: 2210, stopped: true },
  { id: '308', name: '橙子优选的选品会', intro: '每周三晚上一起看样品', members: 46, ownerCompany: 601 },
]

/**
 * Drafts name a tag by its id. Tag 43 has is_show 2 but is still used by a draft, so removing it
 * would leave that draft with an id that leads nowhere. An empty link comes with an empty
 * link_text, though a link may lack its text too.
 */
export const tags = [
  { id: '41', name: '佣金加倍活动', icon: '', link: '/subpackages/packageForIntegrationCenter/integration-center/main', link_text: '去看看', content_count: 128 },
  { id: '42', name: '求助', icon: '', link: '', link_text: '', content_count: 642 },
  { id: '43', name: '老活动', icon: '', link: '/pages/index/main', link_text: '', content_count: 9, is_show: 2 },
]

/**
 * What is written by hand about a post; create copies all of it into the Post and adds author,
 * time and counts. Circle, topics and tag are plain strings, so the compiler won't notice an id
 * that is missing from the lists above.
 */
export interface Draft {
  /**
   * Plain text with line breaks and emoji marks, or HTML if `article` is set.
   */
  content: string
  title?: string
  /**
   * Paths of the pictures. The article names its picture here and also has it inside its HTML, so
   * both places must change together.
   */
  images?: string[]
  circle?: string
  topics?: string[]
  tag?: string
  featured?: boolean
  pinned?: boolean
  /**
   * Tells whoever shows the post that `content` is HTML.
   */
  article?: boolean
}

/**
 * Numbers the pictures from 1: shots('food', 2) gives note-1.png and note-2.png in the food
 * folder. Drafts of the same kind therefore share their first pictures.
 */
const shots = (kind: string, count: number) => Array.from({ length: count }, (_, index) => `/images/goods/${kind}/note-${index + 1}.png`)
/**
 * These marks stay in the text as they are; turning them into pictures is left to whoever displays
 * it.
 */
const smile = '[[emoji:emoji-01-smile]]'
const thumb = '[[emoji:emoji-11-thumbs-up]]'
const tears = '[[emoji:emoji-05-tears-of-joy]]'

/**
 * The order matters: create in community.ts chooses author, age, review state and number of
 * comments by position. Position 0 is the official, oldest post, 16 is in review and 18 is
 * refused. A draft inserted in the middle would hand these roles to other texts, so new ones go at
 * the end.
 */
export const drafts: Draft[] = [
  { title: '社区公约：好好说话，认真分享', content: `欢迎来到社区${smile} 这里聊实操、学经验。请不要发布引流信息和他人隐私；遇到问题，先搜一搜，再提问，会有人回答你的。`, pinned: true, featured: true },
  { content: `年货节的坚果礼盒，三条视频出了 412 单${thumb} 开头都是同一句：“今年走亲戚，别再拎牛奶了。”\n第二条换了俯拍，完播率比第一条高 6 个点。`, images: shots('food', 4), circle: '301', topics: ['1', '3'], tag: '41', featured: true },
  { title: '从 0 到 1000 单，我做对的三件事', article: true, circle: '303', topics: ['2'], featured: true, images: shots('daily', 1), content: '<h2>一、先拍自己用过的东西</h2><p>前两周我什么火就拍什么，结果一单没出。后来只拍家里真的在用的东西，<strong>说得出三个缺点</strong>，评论区反而热闹起来。</p><p><img src="/images/goods/daily/note-1.png"></p><h2>二、一个开头拍五遍</h2><ol><li>先把卖点写成一句话</li><li>去掉所有形容词</li><li>换五种语气念出来，留最像聊天的那一种</li></ol><h2>三、每晚只看两个数</h2><p>三秒留存和商品点击。别的数据一周看一次就够了，看多了只会慌。</p>' },
  { content: '想问一下大家，寄样一般多久能到？申请了一个星期还在审核，会不会是我粉丝太少了……', tag: '42', circle: '303', topics: ['5'] },
  { content: `剪了一下午，导出的时候手机没电了${tears}${tears} 大家一定要边剪边存草稿！`, circle: '302' },
  { content: '窗边拍家居，上午十点到十一点的光最好。白纱帘挡一层，再用泡沫板补一下暗面，基本不用调色。', images: shots('home', 3), circle: '304' },
  { content: '新号第 12 天，粉丝 326，今天第一次有人在评论区问链接。记录一下。', circle: '303', topics: ['2'] },
  { content: '口播忘词怎么办？我的办法：一句一句录，剪的时候在换气的地方切，再放大到 110%，观众看不出来。', topics: ['3', '4'], circle: '302' },
  { content: `样品到了先拍开箱！拆完再补就没有那个惊喜的表情了${smile}`, images: shots('beauty', 9), topics: ['5'], circle: '306' },
  { content: '下播复盘：停留 1 分 12 秒，比昨天多 20 秒。变化只有一个，把福袋从整点改成了讲完一个品就发。', circle: '305', topics: ['4'] },
  { content: '这款羽绒马甲的退货率到 38% 了，尺码表写的是净尺寸。拍之前一定自己量一遍。', images: shots('clothes', 2) },
  { content: '分享一个找选题的办法：去评论区找“那……怎么办”，每一句都是一条视频。', topics: ['3'], featured: true },
  { content: '公司三个人，每天两条视频一场直播，这样排班合理吗？', tag: '42', circle: '305' },
  { content: `儿子说：妈妈你又在跟手机说话${tears}`, images: shots('baby', 1) },
  { content: '双十一总结：备了 20 个品，真正出单的 3 个。明年只备 6 个，剩下的时间全拿去打磨脚本。', circle: '307', topics: ['6'], tag: '43' },
  { content: '露营椅的视频终于过审了，原来是背景里有别人的商标。贴张纸挡住就好。', images: shots('sport', 2) },
  { content: '选品会记录：\n1. 冻干草莓，酸度合适，留\n2. 气泡水，瓶身太滑，不拍\n3. 即食燕麦，等第二批样品', circle: '308', images: shots('food', 3) },
  { content: '耳机类目，大家都拍戴上的样子，我拍了摘下来的样子，点击高了一倍。', images: shots('digital', 1) },
  { content: '佣金结算周期是怎么算的？确认收货之后还要等吗？', tag: '42' },
  { content: `谢谢昨天帮我看脚本的朋友，今天这条 2.3 万播放${thumb}`, topics: ['2'] },
  { content: '做饭的视频，声音比画面重要。切菜、下锅、关火，这三个声音留住，配乐可以不要。', circle: '301', images: shots('food', 2), topics: ['3'] },
  { content: '提醒：年货节期间快递会提前停，偏远地区 1 月 20 日以后就别承诺到货时间了。', topics: ['1'], featured: true },
  { content: '第一次开播，全场最高在线 7 个人，有 3 个是我家里人。但是卖出去两单！', circle: '303', topics: ['2'] },
  { content: '把去年的爆款视频重新拍了一遍，同样的话，换了自己的厨房，数据比原来还好。', images: shots('home', 5), circle: '304' },
  { content: '有没有做粮油的朋友，大袋的米怎么拍才不显得笨重？', circle: '301', tag: '42' },
  { content: '今天学会一件事：标题里写数字，数字要和第一句话对上，不然观众觉得被骗。', topics: ['3'] },
]

/**
 * Texts for the first comment of a thread. They are picked at random for any post, so the same one
 * can turn up several times.
 */
export const comments = [
  `学到了，今晚就试试${thumb}`,
  '请问开头那句是真人配音吗？',
  '同感，我也是踩了坑才知道',
  `太真实了${tears}`,
  '可以展开说说第二步吗，我每次都卡在这里。写脚本的时候总觉得什么都想讲，最后一条视频讲了五个卖点，观众一个也没记住',
  '收藏了，感谢分享',
  '我们组也在做这个品，数据差不多',
  '光线确实重要，上次阴天拍的全废了',
  '新人报到，请多指教',
  `加油${smile}`,
  '这个办法我用了一周，点击涨了 30%',
  '寄样一般三到五天，粉丝少也能申请的',
]
/**
 * Texts for answers within a thread, picked without regard to the comment above. The post's author
 * may be the one who speaks, so they have to suit both the author and a stranger.
 */
export const replies = ['是的，自己录的', `一起加油${smile}`, '可以看看置顶那篇', '谢谢！', '我也想知道', '明天发一条专门讲这个', '对，就是这样']
