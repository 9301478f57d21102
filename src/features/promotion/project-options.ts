import type { WatchSource } from 'vue'
import type { LatestAnswer } from '@/ui/loading/latest-answer'
import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

/** A project to filter by. */
export interface ProjectOption { id: string, name: string }
export const allProjects: ProjectOption = { id: '', name: '全部' }

/** The newest fifty projects that the user took part in, ended ones too. */
const listOwnProjects = (project_type_id: string): Promise<ProjectOption[]> => requestV3({
  url: '/api/monetize_traffic/v1/promote/get_project_list_for_app',
  method: 'POST',
  payload: { page_method: 1, page_size: 50, cursor: '', get_all: 1, ...project_type_id && { project_type_id } },
  read: record({ list: listOf(record({ id: text, name: text })) }),
}).then(({ list }) => list)

/** No request is sent while the type is undefined. */
export const useProjectOptions = (typeId: () => string | undefined = () => '', on: WatchSource[] = []): LatestAnswer<ProjectOption[]> =>
  useLatestAnswer(() => {
    const type = typeId()
    return type === undefined ? undefined : listOwnProjects(type)
  }, { on })
