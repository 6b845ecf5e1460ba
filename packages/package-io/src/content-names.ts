import type { DesignPackage } from './package-record.ts';

/** The SHA-256 digest of the bytes in 64 lower-case hexadecimal digits. */
export async function sha256Hex(_bytes: Uint8Array): Promise<string> {
  throw new Error('not written yet');
}

/** The file extension, without its dot, for a file from this address and of this type. */
export function inferExtension(_address: string, _contentType?: string | null): string {
  throw new Error('not written yet');
}

/**
 * The package with every asset named after its true content, and its document pointing at those names.
 * A package from elsewhere may claim another file's name for its bytes: only what this gives may enter a library.
 */
export function nameAssetsByContent(_pkg: DesignPackage): DesignPackage {
  throw new Error('not written yet');
}
