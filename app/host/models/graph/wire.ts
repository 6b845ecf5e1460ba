// The protocol-buffer wire format: what trained networks are published in, and what the model runtime takes.

/** One field of a message, as it stands in the bytes. */
export interface Field {
  number: number;
  /** 0: `varint` holds it; 1, 2 and 5: `bytes` do. */
  type: 0 | 1 | 2 | 5;
  varint: bigint;
  bytes: Uint8Array;
}

const NO_BYTES = new Uint8Array();

/** Reads varints and runs of bytes; a cut-off one ends the reading. */
class Reader {
  #at = 0;
  readonly #bytes: Uint8Array;

  constructor(bytes: Uint8Array) {
    this.#bytes = bytes;
  }

  varint(): bigint | null {
    let value = 0n;
    for (let shift = 0n; this.#at < this.#bytes.length; shift += 7n) {
      const part = this.#bytes[this.#at++]!;
      value |= BigInt(part & 0x7f) << shift;
      if (part < 0x80) return BigInt.asUintN(64, value);
    }
    return null;
  }

  take(length: number): Uint8Array | null {
    const end = this.#at + length;
    if (end > this.#bytes.length) return null;
    const taken = this.#bytes.subarray(this.#at, end);
    this.#at = end;
    return taken;
  }
}

/** The fields of a message in their order. */
export function* fieldsOf(message: Uint8Array): Generator<Field> {
  const reader = new Reader(message);
  for (let key = reader.varint(); key !== null; key = reader.varint()) {
    const number = Number(key >> 3n);
    const type = Number(key & 7n);
    if (type !== 0 && type !== 1 && type !== 2 && type !== 5) throw new Error(`wire type ${type}`);
    if (type === 0) {
      const varint = reader.varint();
      if (varint === null) return;
      yield { number, type, varint, bytes: NO_BYTES };
      continue;
    }
    const length = type === 2 ? reader.varint() : type === 1 ? 8n : 4n;
    const bytes = length === null ? null : reader.take(Number(length));
    if (!bytes) return;
    yield { number, type, varint: 0n, bytes };
  }
}

/** The integers of a repeated field: one by itself, or a packed run of them. */
export function varintsOf({ type, varint, bytes }: Field): bigint[] {
  if (type === 0) return [varint];
  const reader = new Reader(bytes);
  const all: bigint[] = [];
  for (let next = reader.varint(); next !== null; next = reader.varint()) all.push(next);
  return all;
}

/** The floats of a repeated field: one by itself, or a packed run of them. */
export function floatsOf({ bytes }: Field): number[] {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  return Array.from({ length: Math.floor(bytes.length / 4) }, (_, i) => view.getFloat32(i * 4, true));
}

export const textOf = ({ bytes }: Field): string => Buffer.from(bytes).toString('utf8');

const varintBytes = (value: number | bigint): Uint8Array => {
  const bytes: number[] = [];
  let rest = BigInt.asUintN(64, BigInt(value));
  while (rest > 0x7fn) {
    bytes.push(Number(rest & 0x7fn) | 0x80);
    rest >>= 7n;
  }
  return Uint8Array.from([...bytes, Number(rest)]);
};

export const writeVarint = (number: number, value: number | bigint): Uint8Array =>
  Buffer.concat([varintBytes(number << 3), varintBytes(value)]);

/** Text, bytes or a message, whose parts follow each other. */
export function writeBytes(number: number, value: string | Uint8Array | readonly Uint8Array[]): Uint8Array {
  const bytes = Array.isArray(value) ? Buffer.concat(value) : Buffer.from(value as Uint8Array);
  return Buffer.concat([varintBytes((number << 3) | 2), varintBytes(bytes.length), bytes]);
}
