// Messages between page and host are plain data that may hold byte arrays at any depth. A message without bytes
// is JSON text. One with bytes is a single block: the length of its JSON text (4 bytes), the text, then the byte
// arrays in the order of `blocks`, which says where each of them belongs.

type Path = (string | number)[];
interface Packed {
  message: unknown;
  blocks: { path: Path; length: number }[];
}

const bytesOf = (value: unknown): Uint8Array | undefined => {
  if (value instanceof ArrayBuffer) return new Uint8Array(value);
  if (ArrayBuffer.isView(value)) return new Uint8Array(value.buffer, value.byteOffset, value.byteLength);
  return undefined;
};

/** Answers the value without its byte arrays; what holds none is answered as it is, not copied. */
function takeBytes(value: unknown, path: Path, found: { path: Path; bytes: Uint8Array }[]): unknown {
  if (typeof value !== 'object' || value === null) return value;
  const bytes = bytesOf(value);
  if (bytes) {
    found.push({ path: [...path], bytes });
    return null;
  }
  let copy: Record<string, unknown> | undefined;
  for (const [key, child] of Object.entries(value)) {
    if (typeof child !== 'object' || child === null) continue;
    path.push(key);
    const rest = takeBytes(child, path, found);
    path.pop();
    if (rest === child) continue;
    copy ??= (Array.isArray(value) ? [...value] : { ...value }) as Record<string, unknown>;
    copy[key] = rest;
  }
  return copy ?? value;
}

/** What travels over the connection: text, or bytes for a message that holds some. */
export function encodeMessage(message: unknown): string | Uint8Array<ArrayBuffer> {
  const found: { path: Path; bytes: Uint8Array }[] = [];
  const rest = takeBytes(message, [], found);
  if (found.length === 0) return JSON.stringify(message);
  const packed: Packed = {
    message: rest,
    blocks: found.map(({ path, bytes }) => ({ path, length: bytes.length })),
  };
  const text = new TextEncoder().encode(JSON.stringify(packed));
  const whole = new Uint8Array(found.reduce((sum, { bytes }) => sum + bytes.length, 4 + text.length));
  new DataView(whole.buffer).setUint32(0, text.length);
  whole.set(text, 4);
  let at = 4 + text.length;
  for (const { bytes } of found) {
    whole.set(bytes, at);
    at += bytes.length;
  }
  return whole;
}

/** The message that `encodeMessage` was given; its byte arrays come back as `Uint8Array`s of their own. */
export function decodeMessage(data: string | Uint8Array): unknown {
  if (typeof data === 'string') return JSON.parse(data);
  const view = new DataView(data.buffer, data.byteOffset, data.byteLength);
  let at = 4 + view.getUint32(0);
  const packed: Packed = JSON.parse(new TextDecoder().decode(data.subarray(4, at)));
  for (const { path, length } of packed.blocks) {
    const steps = ['message', ...path];
    const last = steps.pop()!;
    const holder: any = steps.reduce((value: any, key) => value[key], packed);
    holder[last] = new Uint8Array(data.buffer, data.byteOffset + at, length).slice();
    at += length;
  }
  return packed.message;
}
