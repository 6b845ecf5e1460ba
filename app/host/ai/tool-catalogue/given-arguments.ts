import { tooLong } from '@vantelle/design-format/limits';
import { numeric, type UnknownRecord } from '@vantelle/design-format/records';
import type { Argument, ToolDefinition } from './define.ts';

/** What assistants call the same thing. Tools tell the first of each, and take all. */
const SAME = [
  ['left', 'x'],
  ['top', 'y'],
  ['angle', 'rotation'],
  ['fill', 'colour', 'color'],
  ['fontFamily', 'font'],
  ['fontSize', 'size'],
  ['textAlign', 'align'],
];

/** What an assistant gave, as the tool knows it. */
export interface GivenArguments {
  args: UnknownRecord;
  /** What the tool doesn't know. */
  unknown: string[];
}

/** Only the host says where a picture lies. */
const OF_HOST = ['url', 'mime'];

/** What a call gives a tool. Some assistants send empty texts for what they leave out. */
export function givenArguments({ inputSchema }: ToolDefinition, given: UnknownRecord): GivenArguments {
  const { properties, required = [] } = inputSchema;
  const args: UnknownRecord = {};
  const unknown: string[] = [];
  for (const [name, value] of Object.entries(given)) {
    if (OF_HOST.includes(name) || (value === '' && !required.includes(name))) continue;
    const known = Object.hasOwn(properties, name)
      ? name
      : SAME.find((names) => names.includes(name))?.find((other) => Object.hasOwn(properties, other));
    if (!known) unknown.push(name);
    else if (known === name || !(known in given)) args[known] = value;
  }
  return { args, unknown };
}

/** Why a call would do nothing: it says which element, and then nothing that the tool knows; empty when it can be made. */
export function emptyCall({ name, inputSchema }: ToolDefinition, { args, unknown }: GivenArguments): string {
  const known = Object.keys(inputSchema.properties);
  const isEmpty = unknown.length > 0 && known.length > 0 && Object.keys(args).every((one) => one === 'id');
  return isEmpty ? `${name} doesn’t know ${unknown.join(', ')}. It takes ${known.join(', ')}.` : '';
}

const plain = (value: number): string => value.toLocaleString('en');

/** Why a value is no use for an argument; null for any other. Values of the wrong kind are the window's to refuse. */
function beyond(name: string, value: unknown, { minimum, maximum, maxLength }: Argument): string | null {
  if (maxLength !== undefined) return tooLong(String(value), `${name} is`);
  if (minimum === undefined || maximum === undefined) return null;
  const given = numeric(value);
  if (given === null) return null;
  const isWithin = given >= minimum && given <= maximum;
  return isWithin
    ? null
    : `${name} goes from ${plain(minimum)} to ${plain(maximum)}, and ${given} was given.`;
}

/** Why a call can't be made as it stands: all that lies beyond the limits of what people can set. */
export function beyondLimits({ inputSchema }: ToolDefinition, { args }: GivenArguments): string {
  const refusals = Object.entries(args).map(([name, value]) =>
    beyond(name, value, inputSchema.properties[name]!),
  );
  return refusals.filter(Boolean).join(' ');
}
