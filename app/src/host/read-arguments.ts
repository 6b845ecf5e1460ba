// What a window sends is data like any other from outside: these read it for the channels.
import type { DesignDocument } from '@vantelle/design-format';

export type Options = Record<string, unknown>;

/** The value when it is a plain record, else an empty one. */
export const optionsOf = (value: unknown): Options =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as Options) : {};

/** An id as text; nothing gives the empty text, which names no design. */
export const idOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

export const textOf = (value: unknown): string =>
  typeof value === 'string' ? value : value === null || value === undefined ? '' : String(value);

/** The list's items as text; anything but a list counts as empty. */
export const textsOf = (value: unknown): string[] => (Array.isArray(value) ? value.map(textOf) : []);

/** A design document, by its one certain sign: a list of pages. It may come as the bytes of its JSON text. */
export function documentOf(value: unknown): DesignDocument | null {
  const sent: unknown = value instanceof Uint8Array ? JSON.parse(new TextDecoder().decode(value)) : value;
  const record = optionsOf(sent);
  return Array.isArray(record.pages) ? (record as unknown as DesignDocument) : null;
}
