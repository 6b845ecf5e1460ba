// What a window sends is data like any other from outside: these read it for the channels.
import { record, type DesignDocument, type UnknownRecord } from '@vantelle/design-format';

export type Options = UnknownRecord;

/** A channel's options, none of which has to be there. */
export const optionsOf = record;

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
  const document = record(sent);
  return Array.isArray(document.pages) ? (document as DesignDocument) : null;
}
