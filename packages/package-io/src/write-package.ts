import type { DesignPackage } from './package-record.ts';

/** The package as the bytes of a `.pellu` file. */
export function writePackage(_pkg: DesignPackage): Uint8Array {
  throw new Error('not written yet');
}
