/** Something that is asked before it is done. */
export interface Question {
  title: string
  /** `[before, what counts, after]` points out a part of it. */
  text?: string | [string, string | number, string]
  /** The button that does it … */
  action: string
  /** … and the one that leaves everything as it is. */
  back: string
  /** We advise against it: the button that does it stands first, and pale. */
  isUnwise?: boolean
  /** Can be ticked along with it. */
  option?: string
  /** Resolves to false when it didn't work: the question stays. */
  run: (withOption: boolean) => Promise<boolean>
}
