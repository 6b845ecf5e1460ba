import { numeric } from '@vantelle/design-format/records';

/** The arguments of a tool call. Null counts as left out; a value of the wrong kind is refused with a sentence for the assistant. */
export type Arguments = Readonly<Record<string, unknown>>;

const COLOUR = /^#(?:[\da-f]{3}|[\da-f]{6})$/i;

export const isGiven = (args: Arguments, name: string): boolean =>
  args[name] !== undefined && args[name] !== null;

/** A text; a number counts as one, since some assistants send ids so. */
export function textIn(args: Arguments, name: string): string | undefined {
  const value = args[name];
  if (!isGiven(args, name)) return undefined;
  if (typeof value !== 'string' && typeof value !== 'number') throw new Error(`${name} must be a text.`);
  return String(value);
}

/** A number, also from a text that holds one. */
export function numberIn(args: Arguments, name: string): number | undefined {
  if (!isGiven(args, name)) return undefined;
  const value = numeric(args[name]);
  if (value === null) throw new Error(`${name} must be a number.`);
  return value;
}

export function positiveIn(args: Arguments, name: string): number | undefined {
  const value = numberIn(args, name);
  if (value !== undefined && value <= 0) throw new Error(`${name} must be more than 0.`);
  return value;
}

export function flagIn(args: Arguments, name: string): boolean | undefined {
  const value = args[name];
  if (!isGiven(args, name)) return undefined;
  if (typeof value !== 'boolean') throw new Error(`${name} must be true or false.`);
  return value;
}

/** The colour as #rrggbb; undefined for anything else. */
export function readColour(value: unknown): string | undefined {
  if (typeof value !== 'string' || !COLOUR.test(value.trim())) return undefined;
  const digits = value.trim().slice(1).toLowerCase();
  return `#${digits.length === 3 ? digits.replace(/./g, '$&$&') : digits}`;
}

export function colourIn(args: Arguments, name: string): string | undefined {
  if (!isGiven(args, name)) return undefined;
  const colour = readColour(args[name]);
  if (!colour) throw new Error(`${name} must be a colour like #1a2b3c.`);
  return colour;
}

/** One of some values. */
export function choiceIn<Choice extends string>(
  args: Arguments,
  name: string,
  choices: readonly Choice[],
): Choice | undefined {
  if (!isGiven(args, name)) return undefined;
  const choice = choices.find((one) => one === args[name]);
  if (!choice) throw new Error(`${name} must be one of ${choices.join(', ')}.`);
  return choice;
}
