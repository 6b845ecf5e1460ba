import { createHash } from 'node:crypto';
import { setImmediate } from 'node:timers/promises';
import type { DesignDocument, UnknownRecord } from '@vantelle/design-format';
import { EXECUTABLE_NAME } from './entry-safety.ts';
import { PelluFormatError, type DesignPackage } from './package-record.ts';

const PIECE_BYTES = 8 * 1024 * 1024;

/** The SHA-256 digest of the bytes in 64 lower-case hexadecimal digits. */
export async function sha256Hex(bytes: Uint8Array): Promise<string> {
  const hash = createHash('sha256');
  for (let at = 0; at < bytes.length; at += PIECE_BYTES) {
    // A clip of some hundred megabytes must not hold everything else up.
    await setImmediate();
    hash.update(bytes.subarray(at, at + PIECE_BYTES));
  }
  return hash.digest('hex');
}

const EXT_BY_TYPE: Readonly<Record<string, string>> = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/gif': 'gif',
  'image/svg+xml': 'svg',
  'image/webp': 'webp',
  'font/ttf': 'ttf',
  'font/otf': 'otf',
  'font/woff': 'woff',
  'font/woff2': 'woff2',
  'application/font-sfnt': 'ttf',
  'application/x-font-ttf': 'ttf',
};

/** The file extension, without its dot, for a file from this address and of this type; never that of a program. */
export function inferExtension(address: string, contentType?: string | null): string {
  const mediaType = (contentType ?? '').split(';', 1)[0]!.trim().toLowerCase();
  if (Object.hasOwn(EXT_BY_TYPE, mediaType)) return EXT_BY_TYPE[mediaType]!;
  const written = /\.([a-z0-9]{2,5})(?:[?#]|$)/i.exec(address)?.[1]?.toLowerCase();
  return written && !EXECUTABLE_NAME.test(`.${written}`) ? written : 'bin';
}

/** What an asset is called by its content. */
export async function contentName(name: string, bytes: Uint8Array): Promise<string> {
  const folder = name.startsWith('assets/fonts/') ? 'fonts' : 'images';
  return `assets/${folder}/${await sha256Hex(bytes)}.${usableExtension(name)}`;
}

/**
 * The package with every asset named after its true content, and its document pointing at those names.
 * A package from elsewhere may claim another file's name for its bytes: only what this gives may enter a library.
 */
export async function nameAssetsByContent(pkg: DesignPackage): Promise<DesignPackage> {
  const assets = new Map<string, Uint8Array>();
  const renamed = new Map<string, string>();
  for (const [name, bytes] of pkg.assets) {
    const trueName = await contentName(name, bytes);
    assets.set(trueName, bytes);
    if (trueName !== name) renamed.set(name, trueName);
  }
  return renamed.size === 0 ? pkg : { ...pkg, assets, document: withNames(pkg.document, renamed) };
}

/** The document with other names in the place of these, wherever it has them. */
export function withNames(document: DesignDocument, renamed: ReadonlyMap<string, string>): DesignDocument {
  // A long document takes a tenth of the time that JSON's own reader needs when it asks after each value.
  const renameIn = (holder: UnknownRecord): void => {
    for (const key of Array.isArray(holder) ? holder.keys() : Object.keys(holder)) {
      const value = holder[key];
      if (typeof value === 'string') holder[key] = renamed.get(value) ?? value;
      else if (typeof value === 'object' && value !== null) renameIn(value as UnknownRecord);
    }
  };
  try {
    const copy = JSON.parse(JSON.stringify(document));
    renameIn(copy);
    return copy;
  } catch (error) {
    // Both go into groups step by step, and far enough down run out of room.
    throw new PelluFormatError('The design has more groups within groups than Vantelle can open.', {
      cause: error,
    });
  }
}

function usableExtension(name: string): string {
  const extension = /\.([a-z0-9]{1,10})$/i.exec(name)?.[1];
  if (extension) return extension.toLowerCase();
  throw new PelluFormatError(
    `refused: a file inside the package has no usable file type (${name.slice(0, 60)})`,
  );
}
