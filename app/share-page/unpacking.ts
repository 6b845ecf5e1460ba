// What packages need of Node's `zlib`, in a browser: the build puts this in its place.
import { inflateSync } from 'fflate';

export { crc32 } from './checksum.ts';

/** Never gives more than `maxOutputLength`. */
export const inflateRawSync = (
  packed: Uint8Array,
  { maxOutputLength }: { maxOutputLength: number },
): Uint8Array => inflateSync(packed, { out: new Uint8Array(maxOutputLength) });
