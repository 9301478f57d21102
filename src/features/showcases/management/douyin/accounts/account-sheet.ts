import { useLateDialog } from '@/ui/dialogs/late-dialog'

interface AccountSheet { reload: () => void }

/** As `useLateDialog`, for a sheet of accounts: it has to learn of those that are linked while it is open. */
export function useAccountSheet<Args extends unknown[]>() {
  const dialog = useLateDialog<Args>()
  let sheet: AccountSheet | null = null
  return {
    ...dialog,
    attach(found: unknown): void {
      sheet = found as AccountSheet | null
      dialog.attach(found)
    },
    reload: () => sheet?.reload(),
  }
}
