import { crc32, inflateRaw, type ZlibOptions } from 'node:zlib';

/** Unpacks beside everything else: two megabytes may hold two gigabytes. */
const inflateBeside = (packed: Uint8Array, options: ZlibOptions): Promise<Uint8Array> =>
  new Promise((resolve, reject) => {
    inflateRaw(packed, options, (failure, bytes) => (failure ? reject(failure) : resolve(bytes)));
  });

/** One entry of an archive's directory, before anything of it is unpacked. */
export interface ZipEntry {
  name: string;
  /** The size that the archive declares for it, unpacked. */
  size: number;
  packedSize: number;
  method: number;
  checksum: number;
  isEncrypted: boolean;
  /** Where its own header stands in the archive. */
  offset: number;
}

const END = { signature: 0x06054b50, length: 22, longestComment: 0xffff };
const DIRECTORY = { signature: 0x02014b50, length: 46 };
const HEADER = { signature: 0x04034b50, length: 30 };
const STORED = 0;
const DEFLATED = 8;

const viewOf = (bytes: Uint8Array): DataView =>
  new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);

/** The entries of an archive in its own order; fails with a few words at the first that can't be read. */
export function* zipEntries(archive: Uint8Array): Generator<ZipEntry> {
  const view = viewOf(archive);
  const end = findEnd(view);
  const count = view.getUint16(end + 10, true);
  let at = view.getUint32(end + 16, true);
  for (let index = 0; index < count; index++) {
    if (at + DIRECTORY.length > end || view.getUint32(at, true) !== DIRECTORY.signature) {
      throw new Error('its list of files is damaged');
    }
    const nameEnd = at + DIRECTORY.length + view.getUint16(at + 28, true);
    yield readEntry(view, at, archive.subarray(at + DIRECTORY.length, nameEnd));
    at = nameEnd + view.getUint16(at + 30, true) + view.getUint16(at + 32, true);
  }
}

/** The end record stands last, before a comment of any length. */
function findEnd(view: DataView): number {
  const last = view.byteLength - END.length;
  for (let at = last; at >= Math.max(0, last - END.longestComment); at--) {
    if (view.getUint32(at, true) === END.signature) return at;
  }
  throw new Error('it is no ZIP archive, or its end is missing');
}

function readEntry(view: DataView, at: number, name: Uint8Array): ZipEntry {
  const flags = view.getUint16(at + 8, true);
  return {
    name: new TextDecoder(flags & 0x800 ? 'utf-8' : 'latin1').decode(name),
    isEncrypted: (flags & 1) === 1,
    method: view.getUint16(at + 10, true),
    checksum: view.getUint32(at + 16, true),
    packedSize: view.getUint32(at + 20, true),
    size: view.getUint32(at + 24, true),
    offset: view.getUint32(at + 42, true),
  };
}

/** An entry's bytes, which have exactly the declared size and checksum; fails with a few words otherwise. */
export async function unpackEntry(archive: Uint8Array, entry: ZipEntry): Promise<Uint8Array> {
  const bytes = await inflate(packedBytes(archive, entry), entry);
  if (bytes.length !== entry.size) throw new Error(wrongSize(entry));
  if (crc32(bytes) !== entry.checksum) throw new Error(`${entry.name} is damaged`);
  return bytes;
}

const wrongSize = ({ name }: ZipEntry): string => `${name} unpacks to another size than it declares`;

function packedBytes(archive: Uint8Array, { name, offset, packedSize }: ZipEntry): Uint8Array {
  const view = viewOf(archive);
  const isHeader =
    offset + HEADER.length <= archive.length && view.getUint32(offset, true) === HEADER.signature;
  if (!isHeader) throw new Error(`${name} is not where the archive says`);
  const start =
    offset + HEADER.length + view.getUint16(offset + 26, true) + view.getUint16(offset + 28, true);
  if (start + packedSize > archive.length) throw new Error(`${name} is cut off`);
  return archive.subarray(start, start + packedSize);
}

async function inflate(packed: Uint8Array, entry: ZipEntry): Promise<Uint8Array> {
  const { name, size, method, isEncrypted } = entry;
  if (isEncrypted) throw new Error(`${name} is locked with a password`);
  if (method === STORED) return packed;
  if (method !== DEFLATED) throw new Error(`${name} is packed in an unknown way`);
  // One byte more than declared: enough to notice a longer entry, and the most that is ever unpacked of it.
  const most = size + 1;
  try {
    const { buffer, byteOffset, byteLength } = await inflateBeside(packed, {
      chunkSize: Math.max(most, 64),
      maxOutputLength: most,
    });
    return new Uint8Array(buffer, byteOffset, byteLength);
  } catch (error) {
    const isLonger = (error as NodeJS.ErrnoException).code === 'ERR_BUFFER_TOO_LARGE';
    throw new Error(isLonger ? wrongSize(entry) : `${name} is damaged`, { cause: error });
  }
}
