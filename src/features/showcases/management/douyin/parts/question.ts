/** A question that must be confirmed before an action. */
export interface Question {
  title: string
  /** `[before, emphasised, after]` emphasises a part of it. */
  text?: string | [string, string | number, string]
  /** The text of the button that confirms. */
  action: string
  /** The text of the button that cancels. */
  back: string
  /** We advise against the action: its button comes first and is less prominent. */
  isUnwise?: boolean
  /** The text of an optional checkbox. */
  option?: string
  /** Resolves to false after a failure: the question stays open. */
  run: (withOption: boolean) => Promise<boolean>
}
