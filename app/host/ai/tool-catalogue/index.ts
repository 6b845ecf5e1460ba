import type { ToolDefinition } from './define.ts';
import { DESIGN_TOOLS } from './design-tools.table.ts';
import { VIDEO_TOOLS } from './video-tools.table.ts';

export type { ToolDefinition } from './define.ts';
export { INSTRUCTIONS, PROTOCOLS, SERVER_NAME } from './protocol.ts';

/** Everything that an assistant can do, in the order in which it sees it. */
export const TOOLS: readonly ToolDefinition[] = Object.entries({ ...DESIGN_TOOLS, ...VIDEO_TOOLS }).map(
  ([name, rest]) => ({ name, ...rest }),
);

const BY_NAME: ReadonlyMap<string, ToolDefinition> = new Map(TOOLS.map((tool) => [tool.name, tool]));

/** The tool of this name, or undefined when assistants have none. */
export const toolNamed = (name: string): ToolDefinition | undefined => BY_NAME.get(name);
