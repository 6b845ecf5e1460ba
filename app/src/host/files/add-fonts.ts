import fs from 'node:fs/promises';
import path from 'node:path';
import type { LibraryFont } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { fontRows } from './fonts.ts';
import { extensionOf, FONT_TYPES } from './media-types.ts';

const MAX_FONT = 30 * 1024 * 1024;
/** How font files begin, whatever they are called. */
const HEADS = new Set(['\0\x01\0\0', 'true', 'OTTO', 'wOFF', 'wOF2']);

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
  for (const file of files.filter((each) => FONT_TYPES.has(extensionOf(each)))) {
    const { base, name } = path.parse(file);
    if ((await fs.stat(file)).size > MAX_FONT) throw new Error(`${base} is larger than 30MB`);
    const bytes = await fs.readFile(file);
    if (!HEADS.has(bytes.toString('latin1', 0, 4)))
      throw new Error(`${base} is no font (TTF, OTF, WOFF or WOFF2)`);
    added.push(await host.vault.addFont(bytes, extensionOf(file), name));
  }
  const rows = new Map(fontRows(host.vault).map((row) => [row.family, row]));
  return added.map(({ family, shared }) => ({ ...rows.get(family)!, shared }));
}
