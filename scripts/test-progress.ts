import type { Reporter, TestCase, TestSpecification } from 'vitest/node'
import { writeSync } from 'node:fs'

/** The terminal on which `npm test` runs. The tests' usual output is shown only after a failure, when all have ended. */
const TERMINAL = 3
const write = (text: string) => void writeSync(TERMINAL, `\r\x1B[K${text}`)

/** Shows in one line how many test files are done, and names a failed test at once. */
export default class TestProgress implements Reporter {
  private files = 0
  private done = 0

  private readonly tell = () => write(`  ${this.done} of ${this.files} test files`)

  onTestRunStart(files: readonly TestSpecification[]): void {
    this.files = files.length
    this.tell()
  }

  onTestModuleEnd(): void {
    this.done++
    this.tell()
  }

  onTestCaseResult(test: TestCase): void {
    if (test.result().state !== 'failed')
      return
    write(`✗ ${test.module.relativeModuleId} > ${test.fullName}\n`)
    this.tell()
  }

  onTestRunEnd(): void {
    write('')
  }
}
