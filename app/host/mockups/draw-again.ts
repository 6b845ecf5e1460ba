import fs from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import type { StoredFile } from '@vantelle/host-bridge';
import { hashOfRef } from '@vantelle/vault/assets/stored-files';
import { exportDesignImages } from '../../exports/pictures/export-images.ts';
import type { HostContext } from '../../base/context.ts';
import { designOf } from '../../exports/export-format.ts';
import { addTo, nameOf } from '../files/add-to-library.ts';
import { extensionOf, PICTURE_TYPES } from '../files/media-types.ts';
import { optionsOf, textOf } from '../../base/read-arguments.ts';
import { designMark } from './design-marks.ts';
import { contentOf, MadePictures, type PictureNote } from './made-pictures.ts';

async function drawPage(host: HostContext, { from, look }: PictureNote): Promise<Uint8Array> {
  const outDir = await fs.mkdtemp(path.join(os.tmpdir(), 'picture-'));
  try {
    const { files } = await exportDesignImages(host.desktop, {
      doc: designOf(host, from.design),
      outDir,
      baseName: 'page',
      pages: String(from.page),
      ...look,
    });
    return await fs.readFile(files[0]!);
  } finally {
    await fs.rm(outDir, { recursive: true, force: true });
  }
}

/**
 * Draws a picture of a design as that is now, as it was made the first time. Mockups are drawn by the window, which sends
 * what it has `drawn`. Null for a picture that shows no design.
 */
export async function drawAgain(
  host: HostContext,
  content: string | null,
  drawn: unknown,
): Promise<Uint8Array | null> {
  const made = new MadePictures(host.vault.root);
  const note = content === null ? null : made.of(content);
  if (!note) return null;
  const { bytes: sent, mark: sentMark } = optionsOf(drawn);
  const { design, page } = note.from;
  // Taken before it is drawn: what is changed meanwhile makes the picture old again.
  const mark = note.mockup ? textOf(sentMark) : designMark(host.vault, design, page);
  if (!mark || (note.mockup && !(sent instanceof Uint8Array && sent.length))) return null;
  const bytes = note.mockup ? (sent as Uint8Array) : await drawPage(host, note);
  made.note({ ...note, id: await contentOf(bytes), from: { ...note.from, mark } });
  return bytes;
}

/** Draws a stored picture again for the document that shows it. The old one stays, for undo and for whoever else shows it. */
export async function drawFileAgain(
  host: HostContext,
  into: string,
  ref: string,
  drawn: unknown,
): Promise<StoredFile | null> {
  const content = hashOfRef(ref);
  const bytes = await drawAgain(host, content, drawn);
  if (!bytes) return null;
  const ext = extensionOf(ref);
  const name = nameOf(host, content!, `Picture.${ext}`);
  const { ref: now, url } = await addTo(host, into, bytes, { ext, source: 'upload', name });
  return { ref: now, url, name, mime: PICTURE_TYPES[ext] ?? 'image/png' };
}
