// What packages need of Node's `zlib`, in a browser: the build puts this in its place.
import { inflateSync } from 'fflate';

export { crc32 } from './checksum.ts';

/** Never gives more than `maxOutputLength`. */
export function inflateRaw(
  packed: Uint8Array,
  { maxOutputLength }: { maxOutputLength: number },
  done: (failure: unknown, bytes?: Uint8Array) => void,
): void {
  let bytes: Uint8Array;
  try {
    bytes = inflateSync(packed, { out: new Uint8Array(maxOutputLength) });
  } catch (failure) {
    return done(failure);
  }
  done(null, bytes);
}
