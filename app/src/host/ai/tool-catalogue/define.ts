/** One argument of a tool, as a JSON Schema. */
export interface Argument {
  type: 'string' | 'number' | 'boolean';
  description: string;
  enum?: readonly string[];
}

type Arguments = Record<string, Argument>;

/** A tool as assistants see it in the list. */
export interface ToolDefinition {
  name: string;
  /** A sentence or two for the assistant. */
  description: string;
  inputSchema: { type: 'object'; properties: Arguments; required?: string[] };
}

export const text = (description: string): Argument => ({ type: 'string', description });
export const number = (description: string): Argument => ({ type: 'number', description });
export const flag = (description: string): Argument => ({ type: 'boolean', description });
export const oneOf = (choices: readonly string[], description: string): Argument => ({
  type: 'string',
  description,
  enum: choices,
});

/** What a tool does, the arguments that it can't do without, and those that may be left out. */
export function tool(description: string, needed: Arguments = {}, optional: Arguments = {}) {
  const required = Object.keys(needed);
  const properties = { ...needed, ...optional };
  return {
    description,
    inputSchema: { type: 'object', properties, ...(required.length > 0 && { required }) },
  } satisfies Omit<ToolDefinition, 'name'>;
}
