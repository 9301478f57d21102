import type { Choice } from '@/ui/choices/choices'

/** A filter's tab asks the page for a choice. */
export interface ActionSheetRequest {
  /** The filter's field. */
  searchKey: string
  actions: Choice[]
  /** The present choice of this filter: all filters share one sheet. */
  activeValue: Choice['id']
  show: true
  description: string
  cancelText: string
}

declare module '@/core/events' {
  interface AppEvents {
    openActionSheet: ActionSheetRequest
    /** The choice that was made, for the filter of this field. */
    actionSelected: { searchKey: string, searchVal: Choice['id'] | undefined }
  }
}

/** Ids come as numbers from one endpoint and as text from another; an empty text equals 0. */
export const isSameId = (one: Choice['id'], other: Choice['id']): boolean =>
  typeof one === typeof other ? one === other : Number(one) === Number(other)
