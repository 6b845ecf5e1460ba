import fs from 'node:fs/promises';
import path from 'node:path';
import type { CopiedPicture } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { MAX_PICTURE } from './choosers.ts';
import { extensionOf } from './media-types.ts';

/** A picture file that the file manager copied: what the clipboard shows of it is only its icon. */
async function copiedPicture({ desktop }: HostContext): Promise<CopiedPicture | null> {
  const file = await desktop.clipboard.copiedFile();
  if (!file) return null;
  const ext = extensionOf(file).replace('jpeg', 'jpg');
  if (ext !== 'png' && ext !== 'jpg' && ext !== 'webp') return null;
  if ((await fs.stat(file)).size > MAX_PICTURE) return null;
  const bytes = new Uint8Array(await fs.readFile(file));
  const { default: sharp } = await import('sharp');
  const { width, height } = (await sharp(bytes).metadata()).autoOrient;
  return { bytes, ext, width, height, name: path.basename(file) };
}

/** The picture that was copied last, or null. */
export async function clipboardPicture(host: HostContext): Promise<CopiedPicture | null> {
  const copied = await copiedPicture(host).catch(() => null);
  if (copied) return copied;
  const bytes = await host.desktop.clipboard.readPicture();
  if (!bytes?.length) return null;
  // A PNG begins with its size.
  const size = new DataView(bytes.buffer, bytes.byteOffset + 16, 8);
  return { bytes, ext: 'png', width: size.getUint32(0), height: size.getUint32(4) };
}
