/*
 * Serves a catalogue of 46 generated novels under two sets of calls, fanqie and qimao, with
 * search, filters, details and chapters. Both read the same books array, which is built once at
 * load and not changed afterwards. A list call gives the book_id, that leads to the chapter list,
 * and the item_id from there leads to the text of a chapter.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { id, int, listOf, text, words } from '../../takes'
import { randomOf } from '../../world/random'

const titles = ['长风渡春山', '她在深夜等一场雪停以后才肯说出口的名字', '灯下旧城', '第七次重逢', '山海食肆', '重生后我把账本交给了前夫', '星火写给人间', '半山听雨']
const authors = ['山禾', '晚灯', '南枝', '北岸来客']
const categories = ['古言', '现言', '悬疑', '都市', '玄幻']
const ranks = ['推荐榜', '热门榜', '新书榜'].map((name, index) => ({ rank_id: String(index + 1), name }))

/**
 * Categories, ranks, lengths and gaps follow from the index, so each filter has matches. There are
 * eight titles, and later rounds get a number: book 8 is the first title with a 2, book 45 the
 * sixth title with a 6. Book 5 has no author, for which the detail call puts in 佚名.
 */
const books = Array.from({ length: 46 }, (_, index) => {
  const random = randomOf(`book ${index}`)
  return {
    book_id: String(71_000_000 + index),
    book_name: titles[index % titles.length]! + (index < titles.length ? '' : ` ${Math.floor(index / titles.length) + 1}`),
    book_cover: `/images/cover/book-${index}.png`,
    cover: `/images/cover/book-${index}.png`,
    author: index === 5 ? '' : random.pick(authors),
    genre: index % 7 === 6 ? 8 : 0,
    category: categories[index % categories.length]!,
    rank: ranks[index % ranks.length]!.rank_id,
    isLong: index % 2 === 0,
  }
})
type Book = typeof books[number]

/**
 * The declared type holds only because refuse doesn't return; callers use the book without a
 * check.
 */
const bookWith = (id: string): Book => books.find(({ book_id }) => book_id === id) ?? refuse(404, '书籍不存在')
/**
 * Matches a part of the title or of the id, and an empty word matches every book.
 */
const named = (word: string) => ({ book_name, book_id }: Book) => (book_name + book_id).includes(word.trim())
const paragraph = '雪落到第三夜，城门才开。她把灯放在窗沿上，火苗低了一寸，又慢慢抬起来。街上没有人，只有卖炭的车辙一直伸到桥那头。'

export default {
  'POST /api/monetize_traffic/v1/fanqie/platform_content_menu': takes({ content_tab: int }, () => ({
    genre: 1,
    menu_details: ranks.map(rank => ({
      ...rank,
      filters: [
        { key: 'category', name: '分类', options: categories.map(name => ({ name, value: name })) },
        { key: 'length', name: '篇幅', options: [{ name: '长篇', value: 1 }, { name: '短篇', value: 2 }] },
      ],
    })),
  })),
  'POST /api/monetize_traffic/v1/fanqie/get_fanqie_book_list': takes({ content_tab: int, genre: int, rank_id: text, key_word: words, page: int, page_size: int, filters: listOf({ key: text, value: text }) }, (call) => {
    // Turns the list of key and value pairs into one object; if a key comes twice, the later value
    // wins.
    const filters = Object.fromEntries(call.records('filters').map(({ text }) => [text('key'), text('value')]))
    // Rank 1 lets all books through, like an empty rank or 0, while 2 and 3 show just their own.
    // For the length, 1 means long and any other value short, as the menu above offers them.
    const found = books.filter(book => named(call.text('key_word'))(book)
      && (['', '0', '1', book.rank].includes(call.text('rank_id')))
      && (!filters.category || book.category === filters.category)
      && (!filters.length || book.isLong === (filters.length === '1')))
    // Pages count from 0 here: page 1 with 20 a page starts at the 21st book, and page 2 holds the
    // last six of the 46.
    const start = call.number('page') * call.number('page_size')
    return { list: found.slice(start, start + call.number('page_size')), total: found.length }
  }),
  'POST /api/monetize_traffic/v1/qimao/get_category_list': takes({ page: 1, page_size: int }, () => ({ list: categories.map(first_category => ({ first_category })) })),
  'POST /api/monetize_traffic/v1/qimao/get_qimao_book_list': takes({ page_method: 1, page_size: int, cursor: text, key_word: words, first_category: text }, call => call.page(books.filter(book => named(call.text('key_word'))(book) && (!call.text('first_category') || book.category === call.text('first_category'))))),

  'POST /api/monetize_traffic/v1/fanqie/get_fanqie_book_detail': takes({ book_id: id }, ({ text }) => {
    const book = bookWith(text('book_id'))
    // The spread comes first so that the author can be replaced. The word count grows with the id:
    // 71000003 leaves 3, which gives 12345 + 27000 = 39345. Chapters get the book_id followed by
    // 100 to 113, and those up to 109 can be previewed.
    return { book: {
      ...book,
      author: book.author || '佚名',
      book_abstract: paragraph.repeat(4),
      categories: [book.category, '虐恋', '成长'],
      creation_status: book.isLong ? 'CREATION_STATUS_SERIALIZING' : '1',
      word_num: 12_345 + Number(book.book_id) % 50 * 9000,
      score: 8.56,
    } }
  }),
  'POST /api/monetize_traffic/v1/fanqie/get_fanqie_chapter_list': takes({ book_id: id }, ({ text }) => ({
    list: Array.from({ length: 14 }, (_, index) => ({ item_id: `${text('book_id')}${100 + index}`, chapter_name: `第${index + 1}章 ${['雪停', '灯火', '旧账', '归人'][index % 4]}`, can_preview: index < 10 })),
  })),
  // The last chapter that can be read is empty.
  'POST /api/monetize_traffic/v1/fanqie/get_fanqie_chapter_detail': takes({ book_id: id, item_id: id }, ({ text }) => ({ item_id: text('item_id'), content: text('item_id').endsWith('109') ? '' : Array.from({ length: 14 }).fill(paragraph).join('\n') })),
} satisfies Answers
