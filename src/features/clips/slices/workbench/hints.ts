import type { getSlicingGrades } from '../api'
import { formatCount } from '@/core/figures/numbers'

type Grades = Awaited<ReturnType<typeof getSlicingGrades>>

/** Words to be shown in red stand in an array of their own. */
type Hint = (string | [strong: string])[]

const AVERAGE = '{日均视频数}'

/** The advice for the second and the third grade; the first needs none. */
const evaluationHintTemplates: { kind: keyof Grades, title: string, hints: Record<number, Hint> }[] = [
  {
    kind: 'diligence_evaluation',
    title: '勤奋度',
    hints: {
      2: [`日均视频数为${AVERAGE}有提升空间，头部达人日均4.7条，爆款勤发新品抢发才能爆单~`],
      3: [`日均视频数为${AVERAGE}更新量`, ['过少'], '，头部达人日均4.7条，提高发布数是创收的基础~'],
    },
  },
  {
    kind: 'editing_review',
    title: '剪辑力',
    hints: {
      2: ['剪辑能力基础达标，内容结构优化后才能提升转化效率~'],
      3: ['剪辑能力', ['较差'], '，避免剪辑原因导致作品没有流量，请尽快咨询运营老师进行提升~'],
    },
  },
  {
    kind: 'follow_up_ability',
    title: '跟品力',
    hints: {
      2: ['当前直播后跟品抢首发速度还需提升，早发早抢量，晚发没流量~'],
      3: ['当前新品上架后跟品速度', ['过慢'], '，头部达人平均跟发时效为4小时，跟品太慢热度已经被抢完了~'],
    },
  },
  {
    kind: 'intention_to_advertise',
    title: '投放力',
    hints: {
      2: ['抢首发素材投放，对爆款素材优化投放~'],
      3: ['尝试小额高roi目标投放，帮助作品实现流量翘动，更多技巧联系运营学习~'],
    },
  },
]

export interface EvaluationHint { title: string, parts: { text: string, strong: boolean }[] }

/** The advice for each aspect of the company's slicing that could be better. */
export function evaluationHints(grades: Grades): EvaluationHint[] {
  const average = String(formatCount((grades.day_avg_videos ?? 0) / 10))
  return evaluationHintTemplates.flatMap(({ kind, title, hints }) => {
    const hint = hints[grades[kind] ?? 0]
    return hint
      ? [{ title, parts: hint.map(part => typeof part === 'string' ? { text: part.replace(AVERAGE, average), strong: false } : { text: part[0], strong: true }) }]
      : []
  })
}
