import { MOST_CHARACTERS } from '@vantelle/design-format/limits';

/** One argument of a tool, as a JSON Schema. */
export interface Argument {
  type: 'string' | 'number' | 'boolean';
  description: string;
  enum?: readonly string[];
  minimum?: number;
  maximum?: number;
  maxLength?: number;
}

type Arguments = Record<string, Argument>;

/** By these, assistants decide whether they ask the person before they use a tool. Without them they ask every time. */
const HINTS = {
  reads: { readOnlyHint: true, destructiveHint: false, openWorldHint: false },
  changes: { readOnlyHint: false, destructiveHint: false, openWorldHint: false },
  removes: { readOnlyHint: false, destructiveHint: true, openWorldHint: false },
  searchesOnline: { readOnlyHint: true, destructiveHint: false, openWorldHint: true },
  downloads: { readOnlyHint: false, destructiveHint: false, openWorldHint: true },
};

/** A tool as assistants see it in the list. */
export interface ToolDefinition {
  name: string;
  /** A sentence or two for the assistant. */
  description: string;
  inputSchema: { type: 'object'; properties: Arguments; required?: string[] };
  annotations: (typeof HINTS)[keyof typeof HINTS];
}

export type ToolRow = Omit<ToolDefinition, 'name'>;

export const text = (description: string): Argument => ({ type: 'string', description });
/** A new text of a page or video. */
export const words = (description: string): Argument => ({
  ...text(description),
  maxLength: MOST_CHARACTERS,
});
export const number = (description: string): Argument => ({ type: 'number', description });
export const between = (minimum: number, maximum: number, description: string): Argument => ({
  type: 'number',
  description,
  minimum,
  maximum,
});
export const flag = (description: string): Argument => ({ type: 'boolean', description });
export const oneOf = (choices: readonly string[], description: string): Argument => ({
  type: 'string',
  description,
  enum: choices,
});

/** What a tool does, the arguments that it can't do without, and those that may be left out. */
export function tool(
  does: keyof typeof HINTS,
  description: string,
  needed: Arguments = {},
  optional: Arguments = {},
): ToolRow {
  const required = Object.keys(needed);
  const properties = { ...needed, ...optional };
  return {
    description,
    inputSchema: { type: 'object', properties, ...(required.length > 0 && { required }) },
    annotations: HINTS[does],
  };
}
