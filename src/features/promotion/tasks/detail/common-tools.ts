import type { CommonTool } from '../../common-tools'
import { commonTools, defaultCommonTools } from '../../common-tools'

const MOST = 6

/** The tools that a project names, or the default ones; undefined when its list can't be read. */
export function resolveCommonTools(config: unknown): readonly CommonTool[] | undefined {
  if (config === undefined || config === null)
    return defaultCommonTools
  const keys = typeof config === 'object' && !Array.isArray(config) ? (config as { tool_keys?: unknown }).tool_keys ?? [] : undefined
  if (!Array.isArray(keys) || keys.length > MOST || new Set(keys).size < keys.length)
    return undefined
  const tools = keys.flatMap(key => commonTools.find(tool => tool.key === key) ?? [])
  if (tools.length < keys.length)
    return undefined
  return tools.length ? tools : defaultCommonTools
}
