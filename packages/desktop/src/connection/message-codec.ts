// Messages between page and host are plain data that may hold byte arrays at any depth. The first frame is the JSON
// text; the bytes follow in frames of their own, in the order of `blocks`, which says where each array belongs.

type Path = string[];
interface Header {
  message: unknown;
  blocks: { path: Path; length: number }[];
}

export type Frame = string | Uint8Array<ArrayBuffer>;

/** One frame at a time is copied, sent and put in its place; larger ones only wait for each other. */
const FRAME_BYTES = 4 * 1024 * 1024;

const bytesOf = (value: unknown): Uint8Array<ArrayBuffer> | undefined => {
  if (value instanceof ArrayBuffer) return new Uint8Array(value);
  if (!ArrayBuffer.isView(value)) return undefined;
  return new Uint8Array(value.buffer as ArrayBuffer, value.byteOffset, value.byteLength);
};

interface Found {
  path: Path;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Answers the value without its byte arrays; what holds none is answered as it is, not copied. */
function takeBytes(value: unknown, path: Path, found: Found[]): unknown {
  if (typeof value !== 'object' || value === null) return value;
  const bytes = bytesOf(value);
  if (bytes) {
    found.push({ path: [...path], bytes });
    return null;
  }
  let copy: Record<string, unknown> | undefined;
  // Drawings have lists of millions of numbers: nothing is made for each.
  const keys = Array.isArray(value) ? value.keys() : Object.keys(value);
  for (const key of keys) {
    const child = (value as Record<string, unknown>)[key];
    if (typeof child !== 'object' || child === null) continue;
    path.push(String(key));
    const rest = takeBytes(child, path, found);
    path.pop();
    if (rest === child) continue;
    copy ??= (Array.isArray(value) ? [...value] : { ...value }) as Record<string, unknown>;
    copy[key] = rest;
  }
  return copy ?? value;
}

/** The frames that carry a message, to be sent in this order with nothing in between. */
export function encodeMessage(message: unknown): Frame[] {
  const found: Found[] = [];
  const rest = takeBytes(message, [], found);
  const blocks = found.map(({ path, bytes }) => ({ path, length: bytes.length }));
  const frames: Frame[] = [JSON.stringify({ message: rest, blocks } satisfies Header)];
  for (const { bytes } of found)
    for (let at = 0; at < bytes.length; at += FRAME_BYTES) frames.push(bytes.subarray(at, at + FRAME_BYTES));
  return frames;
}

/** A step on a path that the other side has named: it leads through the message, never to what all records share. */
function inside(holder: unknown, key: string): any {
  if (typeof holder === 'object' && holder !== null && Object.hasOwn(holder, key))
    return holder[key as never];
  throw new Error('The message has no place for its bytes.');
}

/** Puts messages together again; their byte arrays come back as `Uint8Array`s of their own. */
export class MessageReader {
  private header?: Header;
  private readonly open: Uint8Array[] = [];
  private filled = 0;

  /** Answers the message that the frame completes, or undefined while more must come. */
  take(frame: string | Uint8Array): { message: unknown } | undefined {
    if (typeof frame === 'string') this.begin(JSON.parse(frame));
    else this.fill(frame);
    if (!this.header || this.open.length > 0) return undefined;
    const { message } = this.header;
    this.header = undefined;
    return { message };
  }

  private begin(header: Header): void {
    this.header = header;
    for (const { path, length } of header.blocks) {
      const steps = ['message', ...path];
      const last = steps.pop()!;
      const holder = steps.reduce<any>(inside, header);
      inside(holder, last);
      const bytes = new Uint8Array(length);
      holder[last] = bytes;
      if (length > 0) this.open.push(bytes);
    }
  }

  private fill(frame: Uint8Array): void {
    const [bytes] = this.open;
    if (!bytes) throw new Error('The message has no place for these bytes.');
    bytes.set(frame, this.filled);
    this.filled += frame.length;
    if (this.filled < bytes.length) return;
    this.open.shift();
    this.filled = 0;
  }
}

/** The same message after a journey through frames. */
export function copyMessage<T>(message: T): T {
  const reader = new MessageReader();
  let whole: { message: unknown } | undefined;
  for (const frame of encodeMessage(message)) whole = reader.take(frame);
  return whole!.message as T;
}
