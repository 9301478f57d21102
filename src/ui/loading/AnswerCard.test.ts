// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, defineComponent, h, shallowRef } from 'vue'
import AnswerCard from './AnswerCard.vue'
import { useLatestAnswer } from './latest-answer'

// Four questions are asked in turn, and `asked` keeps them by number. The second one is never
// answered: the change of `account` replaces it, so the third has index 2. Only a changed source
// makes the old row inert; a plain `reload` leaves it usable.
test('an outdated answer stays visible, but can\'t be tapped', async () => {
  const account = shallowRef('橙子')
  const asked: { answer: (row: string) => void, fail: () => void }[] = []
  let reload = () => {}
  const Card = defineComponent(() => {
    const found = useLatestAnswer(() => new Promise<string>((answer, fail) => asked.push({ answer, fail: () => fail(new Error('lost')) })), { on: [account], wait: 0 })
    reload = found.reload
    return () => h(AnswerCard, { answer: found }, () => h('button', found.answer.value))
  })
  const root = document.createElement('div')
  const app = createApp(Card)
  app.mount(root)
  const row = () => {
    const button = root.querySelector('.answer-body > div > button')
    return button && `${button.textContent}${button.closest('[inert]') ? ', dead' : ''}`
  }
  // Even with `wait: 0` a question is sent a little later, so its number has to be polled before
  // it can be answered.
  const question = async (count: number) => expect.poll(() => asked.length).toBe(count)

  await question(1)
  asked[0]!.answer('橙子的订单')
  await expect.poll(row).toBe('橙子的订单')
  reload()
  await question(2)
  expect(row(), 'the same question once more').toBe('橙子的订单')

  account.value = '青柠'
  await question(3)
  expect(row()).toBe('橙子的订单, dead')
  asked[2]!.fail()
  await expect.poll(() => root.textContent).toContain('加载失败')
  // A failure doesn't revive the old row, since it still belongs to the other account.
  expect(row()).toBe('橙子的订单, dead')
  reload()
  await question(4)
  asked[3]!.answer('青柠的订单')
  await expect.poll(row).toBe('青柠的订单')
  app.unmount()
})
