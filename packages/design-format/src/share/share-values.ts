import { isRecord, record, text } from '../records.ts';
import { isOfKind, SHARE_CLIPS, SHARE_FONTS, SHARE_SOUNDS } from './share-files.ts';

/** Why something is no package of chosen items: where the fault is, and mostly what is wrong there. */
export class ShareFormatError extends Error {
  override readonly name = 'ShareFormatError';
}

export function refuse(message: string): never {
  throw new ShareFormatError(message);
}

/** Makes a clean value of one that came from outside, or fails with its label, which is its path in the document. */
export type Reader<Value> = (value: unknown, label: string) => Value;

type Shape = Record<string, Reader<unknown>>;
type Read<Of extends Shape> = { [Key in keyof Of]: ReturnType<Of[Key]> };

/** A number in a range; a value that is absent is the usual one, if there is any. */
export const between =
  (least: number, most: number, usual?: number): Reader<number> =>
  (value, label) => {
    if (usual !== undefined && (value === undefined || value === null)) return usual;
    const fits = typeof value === 'number' && value >= least && value <= most;
    return fits ? value : refuse(`${label} is out of range`);
  };

export const words =
  (most: number): Reader<string> =>
  (value, label) =>
    typeof value === 'string' && value.length <= most ? value : refuse(`${label} is not text`);

export const flag: Reader<boolean> = (value) => value === true;

export const colour: Reader<string> = (value, label) =>
  /^#[0-9a-f]{6}$/i.test(text(value)) ? text(value).toLowerCase() : refuse(label);

/** One of the choices; anything else is the usual one, if there is any. */
export const choice =
  <const Choice extends string>(choices: readonly Choice[], usual?: Choice): Reader<Choice> =>
  (value, label) =>
    choices.find((one) => one === value) ?? usual ?? refuse(label);

const FILE_NAME = /^[a-z0-9][a-z0-9._-]{0,80}\.[a-z0-9]+$/;
const EXTENSIONS = ['jpg', 'png', ...SHARE_FONTS, ...SHARE_SOUNDS, ...SHARE_CLIPS];

/** Whether a name can be that of a file beside the document: no folder and no address is. */
export const isShareFile = (name: string): boolean => FILE_NAME.test(name) && isOfKind(name, EXTENSIONS);

export const file: Reader<string> = (value, label) =>
  isShareFile(text(value)) ? text(value) : refuse(`${label} is not a package file`);

/** A record with these values and no others. */
export const object =
  <const Of extends Shape>(shape: Of): Reader<Read<Of>> =>
  (value, label) => {
    if (!isRecord(value)) refuse(label);
    const read = Object.keys(shape).map((key) => [key, shape[key]!(value[key], `${label}.${key}`)]);
    return Object.fromEntries(read) as Read<Of>;
  };

/** The record, or null where there is none. */
export const optional =
  <Value>(reader: Reader<Value>): Reader<Value | null> =>
  (value, label) =>
    isRecord(value) ? reader(value, label) : null;

type Kinds = Record<string, Reader<object>>;
type OneOf<Key extends string, Of extends Kinds> = {
  [Kind in keyof Of]: Record<Key, Kind> & ReturnType<Of[Kind]>;
}[keyof Of];

/** A record that is read by what it says to be under a key. */
export const byKind =
  <const Key extends string, const Of extends Kinds>(key: Key, kinds: Of): Reader<OneOf<Key, Of>> =>
  (value, label) => {
    const kind = text(record(value)[key]);
    if (!Object.hasOwn(kinds, kind)) refuse(`${label}.${key}`);
    return { [key]: kind, ...kinds[kind]!(value, label) } as OneOf<Key, Of>;
  };

export const listOf =
  <Value>(reader: Reader<Value>, most: number, least = 0): Reader<Value[]> =>
  (value, label) => {
    if (!Array.isArray(value) || value.length < least || value.length > most) refuse(label);
    return (value as unknown[]).map((item, index) => reader(item, `${label}[${index}]`));
  };
