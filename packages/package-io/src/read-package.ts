import type { DesignPackage } from './package-record.ts';

/** Reads a package file from anywhere; fails with a `PelluFormatError` that says what is wrong with it. */
export function readPackage(_bytes: Uint8Array): DesignPackage {
  throw new Error('not written yet');
}
