import { useLateDialog } from '@/ui/dialogs/late-dialog'

interface AccountSheet { reload: () => void }

/** Like `useLateDialog`, for a sheet of accounts, which must reload when an account is linked while it is open. */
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
