import fs from 'node:fs/promises';
import path from 'node:path';
import type { LibraryFont } from '@vantelle/host-bridge';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import type { HostContext } from '../../base/context.ts';
import { whyNot } from './add-from-disk.ts';
import { refuseEndlessFont } from './endless-font.ts';
import { fontRows } from './fonts.ts';
import { COLLECTION, fontsOfCollection } from './font-collection.ts';
import { isCutOffFont } from './cut-off.ts';
import { FONT_TYPES } from './media-types.ts';
import { endIsMissing } from './whole-picture.ts';

/** Files that hold several fonts. */
const COLLECTIONS = new Set(['ttc', 'otc']);
const MB = 1024 * 1024;
const MAX_FONT = 30;
const MAX_COLLECTION = 120;
/** How font files begin, whatever they are called. */
const HEADS = new Set(['\0\x01\0\0', 'true', 'OTTO', 'wOFF', 'wOF2']);

const headOf = (bytes: Buffer): string => bytes.toString('latin1', 0, 4);

/** The fonts in a file, each with its extension. */
async function* readFonts(file: string): AsyncGenerator<[bytes: Buffer, ext: string]> {
  const name = path.basename(file);
  const ext = extensionOf(file);
  const isCollection = COLLECTIONS.has(ext);
  const most = isCollection ? MAX_COLLECTION : MAX_FONT;
  if ((await fs.stat(file)).size > most * MB) throw new Error(`${name} is larger than ${most}MB`);
  const bytes = await fs.readFile(file);
  if (HEADS.has(headOf(bytes))) {
    if (isCutOffFont(bytes)) throw new Error(endIsMissing(name));
    return yield [bytes, isCollection ? 'ttf' : ext];
  }
  if (headOf(bytes) !== COLLECTION) throw new Error(`${name} is no font (TTF, OTF, TTC, WOFF or WOFF2)`);
  try {
    for (const font of fontsOfCollection(bytes, MAX_FONT * MB))
      yield [font, headOf(font) === 'OTTO' ? 'otf' : 'ttf'];
  } catch (failure) {
    if (!(failure instanceof RangeError)) throw failure;
    throw new Error(`${name} is damaged`, { cause: failure });
  }
}

/** Adds fonts to the library: those given, or those that the person chooses. */
export async function addFonts(
  host: HostContext,
  asked: string[],
): Promise<(LibraryFont & { shared: boolean })[] | null> {
  const files = asked.length
    ? asked
    : await host.desktop.dialogs.openFiles({
        title: 'Add fonts to the library',
        button: 'Add',
        several: true,
        filters: [{ name: 'Fonts', extensions: [...FONT_TYPES, ...COLLECTIONS] }],
      });
  if (!files?.length) return null;
  const added: { family: string; shared: boolean }[] = [];
  const refused: Error[] = [];
  const isFont = (ext: string): boolean => FONT_TYPES.has(ext) || COLLECTIONS.has(ext);
  for (const file of files.filter((each) => isFont(extensionOf(each)))) {
    try {
      for await (const [bytes, ext] of readFonts(file)) {
        await refuseEndlessFont(host.desktop, bytes, path.basename(file));
        added.push(await host.vault.addFont(bytes, ext, path.parse(file).name));
      }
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
