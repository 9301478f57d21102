import { saveFile, saveInBrowser } from './files'
import { isNative } from './native'

/** Opens a file in the phone's own viewer, chosen by the name's ending; a browser downloads it. Rejects when no app can show it. */
export async function openDocument(file: Blob, name: string): Promise<void> {
  if (isNative) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    return FileOpener.open({ filePath: await saveFile(file, `_documents/${name}`) })
  }
  saveInBrowser(file, name)
}
