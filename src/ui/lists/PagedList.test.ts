// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import AvatarImg from '@/ui/media/AvatarImg.vue'
import { usePagedList } from './paged-list'
import PagedList from './PagedList.vue'

interface Account { id: number, picture: string }

/**
 * Without `keyOf`, `keyAt` returns a row's place, so the tests choose here whether an element
 * follows its row or its position.
 */
async function show(keyOf?: (account: Account) => number) {
  const root = document.createElement('div')
  let list!: ReturnType<typeof usePagedList<Account>>
  const app = createApp({
    setup() {
      list = usePagedList<Account>(async () => ({ list: [1, 2, 3].map(id => ({ id, picture: `https://pictures.example/${id}.png` })), total: 3 }), { keyOf })
      return () => h(PagedList<Account>, { list }, { row: ({ row }: { row: Account }) => h(AvatarImg, { src: row.picture, 'data-id': row.id }) })
    },
  })
  app.mount(root)
  // The rows come from a promise and need another render, so there are no pictures right after
  // mounting.
  await expect.poll(() => root.querySelectorAll('img').length).toBe(3)
  return {
    pictures: () => [...root.querySelectorAll('img')],
    reload: () => list.reload(),
    async remove(id: number) {
      list.update(row => row.id === id ? undefined : row)
      await nextTick()
    },
  }
}

test('a row keeps its state when another row is removed', async () => {
  const { pictures, remove } = await show(({ id }) => id)
  const [, second, third] = pictures()
  // Places move up: row 2 now has the key that row 1 had, so it takes over the `img` element whose
  // picture failed.
  await remove(1)
  expect(pictures()).toEqual([second, third])
})

test('after a failed picture, the next row in its place still shows its own', async () => {
  const { pictures, remove } = await show()
  const [first] = pictures()
  first!.dispatchEvent(new Event('error'))
  await nextTick()
  expect(first!.src).not.toContain('pictures.example')
  await remove(1)
  expect(pictures()[0]).toBe(first)
  expect(first!.src).toContain('pictures.example/2.png')
})

test('a picture that failed on a weak network is loaded again after the list has reloaded', async () => {
  const { pictures, remove, reload } = await show(({ id }) => id)
  const [first] = pictures()
  first!.dispatchEvent(new Event('error'))
  // This changes the rows without a new answer. It alone must not bring the failed picture back.
  await remove(3)
  expect(first!.src).not.toContain('pictures.example')
  await reload()
  await nextTick()
  // The key is still 1, so the element is the old one. The picture returns because of the reload,
  // not because a new component was created.
  expect(pictures()[0]).toBe(first)
  expect(first!.src).toContain('pictures.example/1.png')
})

test('two rows with the same key in one answer are both shown', async () => {
  // `addUnseen` compares an answer only with the keys of earlier answers, so three rows with key 7
  // don't displace each other.
  const { pictures } = await show(() => 7)
  expect(pictures().map(({ dataset }) => dataset.id)).toEqual(['1', '2', '3'])
})
