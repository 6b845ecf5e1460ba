// How many of the application's fonts have the letters of their pictures in EPS and SVG files, too: npx node app/bench/font-looks.ts [font]
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord } from '@vantelle/design-format';
import type { IncludedFont } from '@vantelle/design-format/fonts/included-fonts';
import { exportDesignEps } from '../exports/drawings/export-eps.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignSvg } from '../exports/drawings/export-svg.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { CELLS, differing, sheet } from './looks-sheet.ts';

/**
 * Sets five texts in each chosen font, puts them on sheets of one text to a cell and exports every
 * sheet as EPS, SVG and PNG. Each vector program then draws its file, and the drawing is compared
 * with the PNG cell by cell. A font with one differing text counts as different for that program,
 * and the totals come at the end.
 */
const ASSETS = path.resolve(import.meta.dirname, '../../content/assets');
const WORDS = ['party', 'office', 'The quick brown fox', 'Tea & Coffee', 'fjord'];
/** Pixels of a cell with edges that programs soften in other ways. */
const TOLERATED = 30;

const manifest = fs.readFileSync(path.join(ASSETS, 'fonts/manifest.json'), 'utf8');
/**
 * The argument is any part of a key; without one, every font matches.
 */
const fonts = (JSON.parse(manifest) as IncludedFont[]).filter(({ key }) =>
  key.includes(process.argv[2] ?? ''),
);
/**
 * The number is a font's place in the filtered list. The addresses and the samples both use it, so
 * they must go through the same list in the same order.
 */
const familyOf = (index: number): string => `qtvFont${String(index).padStart(24, '0')}`;
const fontUrls = Object.fromEntries(
  fonts.map(({ file }, index) => [familyOf(index), `pellu://app/fonts/${file}`]),
);
const samples = fonts.flatMap(({ key }, index) =>
  WORDS.map((text) => ({ key, text, fontFamily: familyOf(index) })),
);

const { desktop, library, end } = await startExportDesktop(ASSETS);
/**
 * Sets, so that a font counts once even if all five of its texts differ.
 */
const otherwise = new Map(Object.keys(VECTOR_PROGRAMS).map((name) => [name, new Set<string>()]));

// A sheet has 40 cells, room for eight fonts with five texts each; the last may stay partly empty.
for (let first = 0; first < samples.length; first += CELLS.length) {
  const shown = samples.slice(first, first + CELLS.length);
  const elements = shown.map(({ text, fontFamily }, at): ElementRecord => {
    const { left, top, width, height } = CELLS[at]!;
    // Elements stand by their centres: cell 9 starts at 200, 170, so its text is centred on 300,
    // 255.
    const place = { left: left + width / 2, top: top + height / 2, originX: 'center', originY: 'center' };
    const words = { text, fontFamily, fontSize: 36, lineHeight: 1, textAlign: 'center', width: 190 };
    return { type: 'textbox', qtvElementType: 'text', ...place, ...words, fill: '#000000', strokeWidth: 0 };
  });
  const doc = { ...sheet(elements, {}), fontUrls };
  const base = path.join(library, `fonts-${first}`);
  await exportDesignEps(desktop, { doc, outFile: `${base}.eps` });
  const outlineFonts = Object.keys(fontUrls);
  await exportDesignSvg(desktop, { doc, outFile: `${base}.svg`, vaultRoot: library, outlineFonts });
  const request = { doc, outDir: library, baseName: path.basename(base), format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  for (const [name, draw] of Object.entries(VECTOR_PROGRAMS)) {
    const drawn = `${base}-${name.replaceAll(' ', '-')}.png`;
    // The program gets the path without an ending, so the EPS and SVG must already lie there under
    // the same base.
    await draw(base, drawn);
    const difference = await differenceBetween(picture!, drawn);
    shown.forEach(({ key, text }, at) => {
      const count = differing(difference, CELLS[at]!);
      // The limit here is 30 pixels, stricter than the 68 that looks-sheet.ts allows a cell.
      if (count <= TOLERATED) return;
      otherwise.get(name)!.add(key);
      console.log(`${name}, ${key}, "${text}": ${count}`);
    });
  }
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}
for (const [name, { size }] of otherwise)
  console.log(`${name}: ${fonts.length - size} of ${fonts.length} fonts look like their pictures`);
await end();
