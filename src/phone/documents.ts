import { saveFile, saveInBrowser } from './files'
import { isNative } from './native'

/** Shows a file in the phone's own viewer; a browser saves it. Rejects where nothing can show it. */
export async function openDocument(file: Blob, name: string): Promise<void> {
  if (isNative) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    return FileOpener.open({ filePath: await saveFile(file, `_documents/${name}`), contentType: file.type })
  }
  saveInBrowser(file, name)
}
