/*
 * Serves the help pages for slicing: the categories with their questions, a search by title and
 * the answer to one question. All of it is constant, so the streamer's id in a request has no
 * influence on the answer.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { id, words } from '../../takes'

/** The same questions for every streamer. */
const categories = [
  { id: 1, name: '授权与绑定', faqs: [{ id: 101, title: '切片授权需要多久？' }, { id: 102, title: '抖音里找不到【账号绑定申请】怎么办，重新登录以后还是没有看到通知消息？' }] },
  { id: 2, name: '素材与剪辑', faqs: [{ id: 201, title: '直播素材在哪里下载？' }, { id: 202, title: '哪些片段不能剪？' }] },
  { id: 3, name: '结算', faqs: [{ id: 301, title: '收益多久到账？' }] },
  { id: 4, name: '整理中', faqs: [] },
]
/**
 * Search and detail work across the categories on this flat list; the category without questions
 * adds nothing to it.
 */
const questions = categories.flatMap(({ faqs }) => faqs)

/** By the question's id; 0 is for questions without an answer of their own. */
const contents: Record<number, string> = {
  0: '<p>提交资料后 <strong>1 至 3 个工作日</strong>内完成审核，请留意 <span style="color: #c22a1e">短信与站内通知</span>。</p><p><img src="/images/slices/guide-faq.png"></p><p>仍未收到结果时，请联系客服，或查看 <a href="https://www.velquarin.example/slices">授权说明</a>。</p>',
  201: '<section style="text-align: center"><h3>三步下载</h3></section><section><ol><li>打开<u>工作台</u>，选择商品；</li><li>点击“素材”，选择直播场次；</li><li>保存到相册。</li></ol></section><section><video src="/images/slices/faq.mp4"></video></section>',
  202: '<table><thead><tr><th>片段</th><th>能否使用</th></tr></thead><tbody><tr><td>商品讲解</td><td>可以</td></tr><tr><td>与其他达人连麦</td><td><mark style="background-color: #ffe9a8">需要授权</mark></td></tr><tr><td>抽奖、福利口令</td><td><strike>可以</strike> 不可以</td></tr></tbody></table>',
  // This answer is still empty.
  301: ' ',
}

/**
 * An empty keyword is contained in every title, so the search then gives all questions.
 */
export default {
  'GET /api/slice/v1/faq/category_list': takes({ kol_author_id: id }, () => ({ list: categories })),
  'GET /api/slice/v1/faq/search': takes({ kol_author_id: id, keyword: words }, ({ text }) => ({ list: questions.filter(({ title }) => title.includes(text('keyword'))) })),
  'GET /api/slice/v1/faq/detail': takes({ id, kol_author_id: id }, ({ number }) => {
    const { id, title } = questions.find(({ id }) => id === number('id')) ?? refuse(404, '问题不存在')
    // Questions 101 and 102 have no entry and get the shared text under 0. Question 301 has an
    // entry, a single space, and keeps it, because the fallback applies only to a missing one.
    return { title, content: contents[id] ?? contents[0] }
  }),
} satisfies Answers
