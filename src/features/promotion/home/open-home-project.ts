/*
 * Opens a project from the promotion home, or tells the user that it is no longer available.
 */
import type { PromotionHomeProject } from './api'
import { showToast } from '@/runtime/feedback'
import { openProject } from '../projects'

export function openHomeProject({ project_id, project_available }: Pick<PromotionHomeProject, 'project_id' | 'project_available'>): void {
  if (project_available)
    openProject(project_id)
  else
    showToast('项目已失效')
}
