import fs from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { FormatOptions, MockupLook } from '@vantelle/host-bridge';
import { exportPages } from '../../exports/pages/export-pages.ts';
import { withTimeout } from '../../exports/pages/with-timeout.ts';
import { exportDesignImages } from '../../exports/pictures/export-images.ts';
import type { HostContext } from '../../base/context.ts';
import { APP_ASSETS } from '../../base/paths.ts';
import type { PictureNote } from './made-pictures.ts';
import { createMockups } from './mockup-library.ts';

const DRAW_MS = 60_000;

type Drawing = Pick<HostContext, 'desktop'>;

/** The content of a file that `write` puts into an empty folder. */
async function writtenFile(write: (folder: string) => Promise<string>): Promise<Uint8Array> {
  const folder = await fs.mkdtemp(path.join(os.tmpdir(), 'made-again-'));
  try {
    return await fs.readFile(await write(folder));
  } finally {
    await fs.rm(folder, { recursive: true, force: true });
  }
}

/** The picture that an export writes of a page, which counts from 1. */
export const drawPageFile = (
  { desktop }: Drawing,
  doc: ResolvedDocument,
  page: number,
  look: PictureNote['look'],
): Promise<Uint8Array> =>
  writtenFile(async (outDir) => {
    const request = { doc, outDir, baseName: 'page', pages: String(page), ...look };
    return (await exportDesignImages(desktop, request)).files[0]!;
  });

export const drawFilm = (
  { desktop }: Drawing,
  doc: ResolvedDocument,
  options: FormatOptions<'video'>,
): Promise<Uint8Array> =>
  writtenFile(async (folder) => {
    // Few people need it, and what writes videos is large.
    const { exportFilm } = await import('../../exports/video/export-video.ts');
    const outFile = path.join(folder, 'film.mp4');
    await exportFilm(desktop, { ...options, doc, outFile });
    return outFile;
  });

/** A mockup with this picture of a design, as the window saves it; null when the product isn't in this copy of the application. */
export async function drawMockup(
  { desktop }: Drawing,
  { mockup: id, color, place, format }: MockupLook,
  design: Uint8Array,
): Promise<Uint8Array | null> {
  const mockup = createMockups({ assetsDir: APP_ASSETS })
    .list()
    .mockups.find((one) => one.id === id);
  if (!mockup) return null;
  const request = { mockup, design: dataAddress(design, 'png'), color, place, format };
  return exportPages(desktop).use((page) =>
    withTimeout(page.call('mockupPicture', request), DRAW_MS, 'draw a mockup'),
  );
}

/** A picture in the pixels of another: elements of a page show so many of their file, and no more. */
export async function asLargeAs(file: string, bytes: Uint8Array): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp');
  const [before, now] = await Promise.all([sharp(file).metadata(), sharp(bytes).metadata()]);
  const { width, height } = before;
  if (width === now.width && height === now.height) return bytes;
  return sharp(bytes).resize({ width, height, fit: 'contain', background: '#0000' }).toBuffer();
}

const TYPES: Readonly<Record<string, string>> = { mp4: 'video/mp4', png: 'image/png' };

/** An address that holds a file itself, for export pages. */
export const dataAddress = (bytes: Uint8Array, ext: string): string =>
  `data:${TYPES[ext] ?? 'image/jpeg'};base64,${Buffer.from(bytes).toString('base64')}`;
