import fs from 'node:fs/promises';
import path from 'node:path';
import type { LibraryFont } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { whyNot } from './add-from-disk.ts';
import { fontRows } from './fonts.ts';
import { extensionOf, FONT_TYPES } from './media-types.ts';

const MAX_FONT = 30 * 1024 * 1024;
/** How font files begin, whatever they are called. */
const HEADS = new Set(['\0\x01\0\0', 'true', 'OTTO', 'wOFF', 'wOF2']);

async function readFont(file: string): Promise<Buffer> {
  const name = path.basename(file);
  if ((await fs.stat(file)).size > MAX_FONT) throw new Error(`${name} is larger than 30MB`);
  const bytes = await fs.readFile(file);
  if (HEADS.has(bytes.toString('latin1', 0, 4))) return bytes;
  throw new Error(`${name} is no font (TTF, OTF, WOFF or WOFF2)`);
}

/** Adds fonts to the library: those given, or those that the person chooses. */
export async function addFonts(
  host: HostContext,
  asked: string[],
): Promise<(LibraryFont & { shared: boolean })[] | null> {
  const files = asked.length
    ? asked
    : (host.answers.forcedFontPaths ??
      (await host.desktop.dialogs.openFiles({
        title: 'Add fonts to the library',
        button: 'Add',
        several: true,
        filters: [{ name: 'Fonts', extensions: [...FONT_TYPES] }],
      })));
  if (!files?.length) return null;
  const added: { family: string; shared: boolean }[] = [];
  const refused: Error[] = [];
  for (const file of files.filter((each) => FONT_TYPES.has(extensionOf(each)))) {
    try {
      added.push(await host.vault.addFont(await readFont(file), extensionOf(file), path.parse(file).name));
    } catch (failure) {
      refused.push(whyNot(failure, host, file));
    }
  }
  const [first] = refused;
  if (first && files.length === 1) throw first;
  if (first)
    throw new Error(`${first.message} — ${refused.length} refused, ${added.length} added`, { cause: first });
  const rows = new Map(fontRows(host.vault).map((row) => [row.family, row]));
  return added.map(({ family, shared }) => ({ ...rows.get(family)!, shared }));
}
