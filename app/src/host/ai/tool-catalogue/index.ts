import type { DesignTool } from '@vantelle/host-bridge';
import type { ToolDefinition } from './define.ts';
import { DESIGN_TOOLS } from './design-tools.table.ts';
import { VIDEO_TOOLS } from './video-tools.table.ts';

export type { ToolDefinition } from './define.ts';
export { INSTRUCTIONS, PROTOCOLS, SERVER_NAME } from './protocol.ts';

/** Everything that an assistant can do, in the order in which it sees it. */
export const TOOLS: readonly ToolDefinition[] = Object.entries({ ...DESIGN_TOOLS, ...VIDEO_TOOLS }).map(
  ([name, rest]) => ({ name, ...rest }),
);

export const TOOL_NAMES: ReadonlySet<string> = new Set(TOOLS.map(({ name }) => name));

/** The tools that take a picture, as `path` or `data`. */
export const PICTURE_TOOLS: ReadonlySet<string> = new Set<DesignTool>([
  'add_image',
  'replace_image',
  'set_background',
]);
