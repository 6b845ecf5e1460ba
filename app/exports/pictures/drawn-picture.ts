import path from 'node:path';
import type { PictureExport } from '@vantelle/host-bridge';
import { writeFinishedFile } from '../files/finished-file.ts';
import type { HostContext } from '../../base/context.ts';
import { textOf, type Options } from '../../base/read-arguments.ts';
import { chooseExportFile, fileNameOf } from '../files/export-file.ts';

const MOST_BYTES = 400 * 1024 * 1024;
const MOST_CHARACTERS = 60;

/** Pictures are often called by the name of their file. */
const MEDIA_ENDING = /\.(?:png|jpe?g|webp|gif|svg|mp4|webm|mov)$/i;

/** Saves a picture that the window has drawn of something in a design; null when the person cancels. */
export async function exportPicture(
  host: HostContext,
  id: string,
  { format: wanted, bytes: sent, name }: Options,
): Promise<PictureExport | null> {
  const format = wanted === 'jpg' ? 'jpg' : 'png';
  const bytes = sent instanceof Uint8Array ? sent : new Uint8Array();
  if (!bytes.length) throw new Error('nothing to write');
  if (bytes.length > MOST_BYTES) throw new Error('that export is too large');
  const design = host.vault.rowOf(id);
  if (!design) throw new Error(`design ${id} not found`);
  const what = fileNameOf(textOf(name).replace(MEDIA_ENDING, ''), 'element', MOST_CHARACTERS);
  const named = { name: `${design.name} - ${what}` };
  const file = await chooseExportFile(host, named, format, format.toUpperCase());
  if (!file) return null;
  await writeFinishedFile(file, bytes);
  return { file, outDir: path.dirname(file), bytes: bytes.length, format };
}
