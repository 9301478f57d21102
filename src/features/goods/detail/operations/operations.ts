import { ShowcaseTaskOperation } from '@/features/showcases/shared/tasks/showcase-task-store'
import { decodeText, parseQuery } from '@/runtime/query'

interface Operation {
  /** Name in the log's filter. */
  filter?: string
  /** Name in the log's rows, where "操作" follows. */
  row?: string
  /** Title of the details page. */
  title: string
}

/** Names of each kind of task in the log. */
export const operations: Record<number, Operation> = {
  [ShowcaseTaskOperation.ADD]: { filter: '添加橱窗', row: '手动添加橱窗', title: '添加橱窗' },
  [ShowcaseTaskOperation.AUTO_UPGRADE]: { filter: '自动升级', row: '自动升级', title: '自动升级' },
  [ShowcaseTaskOperation.MANUAL_UPGRADE]: { filter: '手动升级', row: '手动升级', title: '手动升级' },
  [ShowcaseTaskOperation.PIN]: { filter: '商品置顶', row: '手动商品置顶', title: '商品置顶' },
  [ShowcaseTaskOperation.REMOVE]: { filter: '商品删除', row: '手动商品删除', title: '商品删除' },
  [ShowcaseTaskOperation.HIDE]: { title: '隐藏/显示橱窗商品' },
  [ShowcaseTaskOperation.ADD_TO_CART]: { filter: '手动加选品车', row: '手动加选品车', title: '手动加选品车' },
}

/** An empty `operation` stands for all kinds. */
export const operationFilters: { name: string, operation: number | '' }[] = [
  { name: '不限', operation: '' },
  ...Object.entries(operations).flatMap(([operation, { filter }]) => filter ? [{ name: filter, operation: Number(operation) }] : []),
]

const states: Record<number, (row: string) => { tag: string, sentence: string }> = {
  0: row => ({ tag: '待执行', sentence: `等待执行${row}操作，请稍候...` }),
  1: row => ({ tag: '进行中', sentence: `正在进行${row}操作，请稍候...` }),
  2: row => ({ tag: '已完成', sentence: `已完成${row}操作，点击查看明细` }),
}

export function logRowText({ operation, status }: { operation: number, status: number }) {
  const { row, title = '' } = operations[operation] ?? {}
  const name = row ?? title
  return { title: `${name}操作`, ...states[status]?.(name) ?? { tag: '', sentence: '' } }
}

/** The QR code of a task's details holds "…;id=…;…", encoded twice. */
export const sceneId = (scene: string): string => parseQuery(decodeText(decodeText(scene)).replace(/;/g, '&')).id ?? ''
