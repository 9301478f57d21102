import { saveFile, saveInBrowser } from './files'
import { isNative } from './native'

/** Opens a file in the phone's own viewer; a browser downloads it. Rejects when no app can show it. */
export async function openDocument(file: Blob, name: string): Promise<void> {
  if (isNative) {
    const { FileOpener } = await import('@capacitor-community/file-opener')
    return FileOpener.open({ filePath: await saveFile(file, `_documents/${name}`), contentType: file.type })
  }
  saveInBrowser(file, name)
}
