import fs from 'node:fs/promises';
import path from 'node:path';
import type { CopiedPicture } from '@vantelle/host-bridge';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import type { HostContext } from '../../base/context.ts';
import { MAX_PICTURE } from './choosers.ts';
import { PICTURE_TYPES } from './media-types.ts';
import { headOf, pictureKind, strangePicture } from './picture-kind.ts';
import { notAPicture } from './whole-picture.ts';

/** A picture of any kind that designs take, with its size as it is shown. */
async function withFacts(bytes: Uint8Array): Promise<CopiedPicture | null> {
  const ext = pictureKind(Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength));
  if (!ext) return null;
  const { default: sharp } = await import('sharp');
  const { width, height } = (await sharp(bytes).metadata()).autoOrient;
  return { bytes, ext: ext as CopiedPicture['ext'], width, height };
}

/** A picture file that the file manager copied: what the clipboard shows of it is only its icon or its name. */
async function copiedFile(file: string): Promise<CopiedPicture | null> {
  if (!Object.hasOwn(PICTURE_TYPES, extensionOf(file))) return null;
  if ((await fs.stat(file)).size > MAX_PICTURE) return null;
  const picture = await withFacts(new Uint8Array(await fs.readFile(file)));
  return picture && { ...picture, name: path.basename(file) };
}

async function otherPicture({ desktop }: HostContext): Promise<CopiedPicture | null> {
  const bytes = await desktop.clipboard.otherPicture();
  return bytes && withFacts(bytes);
}

/** A photo that no page shows, as phones make them: its icon isn't what the person means. */
async function refuseStrange(file: string): Promise<void> {
  const head = await headOf(file).catch(() => Buffer.alloc(0));
  if (strangePicture(head)) throw new Error(notAPicture(path.basename(file), head));
}

/** The picture that was copied last, or null. */
export async function clipboardPicture(host: HostContext): Promise<CopiedPicture | null> {
  const file = await host.desktop.clipboard.copiedFile().catch(() => null);
  const copied = file && (await copiedFile(file).catch(() => null));
  if (copied) return copied;
  if (file) await refuseStrange(file);
  const bytes = await host.desktop.clipboard.readPicture();
  if (!bytes?.length) return otherPicture(host).catch(() => null);
  // A PNG begins with its size.
  const size = new DataView(bytes.buffer, bytes.byteOffset + 16, 8);
  return { bytes, ext: 'png', width: size.getUint32(0), height: size.getUint32(4) };
}

/** Whether there is a picture, or one of which pasting says why it can't be had; a bitmap isn't read for that. */
export const holdsPicture = async (host: HostContext): Promise<boolean> =>
  (await host.desktop.clipboard.holdsPicture()) ||
  clipboardPicture(host).then(
    (picture) => picture !== null,
    () => true,
  );
