import { computed, shallowRef } from 'vue'
import { requestV3 } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { getCompanyCharmList } from '@/trade/community/rank-profile'

export type Photo = Awaited<ReturnType<typeof getCompanyCharmList>>['list'][number]
type Photos = readonly Photo[]

interface Change {
  show: (photos: Photos) => Photos
  /** `stored` holds the photos as the back end has them when this change is sent. */
  send: (stored: Photos) => Promise<unknown>
  failed: string
}

/** Moves one photo to another place, counted from 0. */
export function movedTo(photos: Photos, id: Photo['id'], place: number): Photos {
  const others = photos.filter(photo => photo.id !== id)
  return [...others.slice(0, place), ...photos.filter(photo => photo.id === id), ...others.slice(place)]
}

const send = (name: 'create' | 'update_sort' | 'delete', payload: object) =>
  requestV3({ url: `/api/user/v1/company_charm/${name}`, method: 'POST', payload, ignoreDefaultErrorToast: true })

/** The company's photos. A change is shown at once, and undone if the request fails. */
export function usePhotoWall() {
  const stored = shallowRef<Photos>([])
  const changes = shallowRef<readonly Change[]>([])
  const photos = computed(() => changes.value.reduce((photos, { show }) => show(photos), stored.value))
  const hasFailed = shallowRef(false)
  /** True after the photos have loaded once. Before that, the place of a new photo is unknown. */
  const isKnown = shallowRef(false)

  async function load(known: Photos) {
    const answer = await getCompanyCharmList().catch(() => undefined)
    hasFailed.value = !answer
    isKnown.value ||= !!answer
    stored.value = answer?.list ?? known.map((photo, index) => ({ ...photo, sort: index + 1 }))
  }
  let turn = load([])

  /** Each change gives the photos new place numbers, so the next change waits for them. */
  function change(next: Change): Promise<boolean> {
    changes.value = [...changes.value, next]
    const done = turn.then(async () => {
      const isDone = await next.send(stored.value).then(() => true, failure => void tellFailure(failure, next.failed)) ?? false
      await load(isDone ? next.show(stored.value) : stored.value)
      changes.value = changes.value.filter(other => other !== next)
      return isDone
    })
    turn = done.then(() => {})
    return done
  }

  return {
    photos,
    hasFailed,
    isKnown,
    reload: () => { turn = turn.then(() => load(stored.value)) },
    add: (img: string[]) => change({
      show: photos => photos,
      send: stored => send('create', { img, sort: img.map((_, index) => stored.length + index + 1) }),
      failed: '添加失败，请重试',
    }),
    remove: (id: Photo['id']) => change({
      show: photos => photos.filter(photo => photo.id !== id),
      async send(stored) {
        const photo = stored.find(photo => photo.id === id)
        if (photo)
          await send('delete', { id, sort: photo.sort })
        showToast('删除成功', { icon: 'success' })
      },
      failed: '删除失败，请重试',
    }),
    /** `place` is counted from 0. False when the photo stays where it was. */
    async move(id: Photo['id'], place: number): Promise<boolean> {
      if (photos.value[place]?.id === id)
        return false
      return change({
        show: photos => movedTo(photos, id, place),
        async send(stored) {
          const sort = stored.find(photo => photo.id === id)?.sort
          if (sort && sort !== place + 1)
            await send('update_sort', { id, sort, new_sort: place + 1 })
        },
        failed: '排序保存失败，请重试',
      })
    },
  }
}
