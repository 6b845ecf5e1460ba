import { crc32, deflateRawSync } from 'node:zlib';
import { Zip, type ZipInputFile } from 'fflate';
import { isTooLong } from './document-parts.ts';
import { PelluFormatError, type DesignPackage } from './package-record.ts';

const DEFLATED = 8;
const SAMPLE_BYTES = 64 * 1024;

/** The package as the bytes of a `.pellu` file; fails for one that nobody could import. */
export function writePackage(pkg: DesignPackage): Uint8Array {
  const entries = entriesOf(pkg);
  if (entries.some(([name, bytes]) => name === 'document.json' && isTooLong(bytes)))
    throw new PelluFormatError(
      'the texts and shapes of this design are larger than a package can hold (64 MB). Export fewer pages at a time.',
    );
  // One buffer for all: pages of it that stay untouched take no memory, while a list of parts would hold the file twice.
  const archive = new Uint8Array(entries.reduce((sum, entry) => sum + mostBytesFor(entry), 1024));
  let length = 0;
  const zip = new Zip((error, part) => {
    if (error) throw error;
    archive.set(part, length);
    length += part.length;
  });
  for (const [name, bytes] of entries) addEntry(zip, name, bytes);
  zip.end();
  return archive.subarray(0, length);
}

type Entry = [name: string, bytes: Uint8Array];

function entriesOf({ manifest, document, license, assets, thumbnails }: DesignPackage): Entry[] {
  const json = (value: unknown, indent?: number): Uint8Array =>
    new TextEncoder().encode(JSON.stringify(value, null, indent));
  return [
    ['manifest.json', json(manifest, 2)],
    ['document.json', json(document)],
    ...(license ? [['license.json', json(license, 2)] satisfies Entry] : []),
    ...assets,
    ...thumbnails,
  ];
}

/** DEFLATE adds a few bytes to each piece that it can't shrink; the archive names each entry twice. */
const mostBytesFor = ([name, bytes]: Entry): number => bytes.length * 1.02 + name.length * 6 + 256;

/** ZIP files note the time of the computer's own clock: beside those of the manifest it would tell where that stands. */
const NO_TIME = new Date(1980, 0, 1);

function addEntry(zip: Zip, filename: string, bytes: Uint8Array): void {
  const file: ZipInputFile = {
    filename,
    size: bytes.length,
    crc: crc32(bytes),
    compression: DEFLATED,
    mtime: NO_TIME,
  };
  zip.add(file);
  file.ondata?.(null, deflate(bytes), true);
}

/** How hard a file is packed: not at all when that gains nothing. */
export const packingLevel = (bytes: Uint8Array): number =>
  bytes.length <= SAMPLE_BYTES || shrinks(bytes) ? 6 : 0;

function deflate(bytes: Uint8Array): Buffer<ArrayBuffer> {
  const level = packingLevel(bytes);
  return deflateRawSync(bytes, { level, chunkSize: Math.max(1024, Math.ceil(bytes.length * 1.01)) });
}

/** Whether a sample gets smaller. Photos and clips are compressed already: seconds of work on them would gain nothing. */
function shrinks(bytes: Uint8Array): boolean {
  const middle = bytes.length >> 1;
  const sample = bytes.subarray(middle, middle + SAMPLE_BYTES);
  return deflateRawSync(sample, { level: 6 }).length < sample.length * 0.97;
}
