// How many elements with random looks an EPS and an SVG file show as their picture does: npx node app/bench/vector-looks.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import { exportDesignEps } from '../exports/drawings/export-eps.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignSvg } from '../exports/drawings/export-svg.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { randomBackdrop } from './backdrops.ts';
import { CELLS, differing, makePhoto, sheet, SHEET, TOLERATED } from './looks-sheet.ts';
import { FONT_URLS, randomElement } from './random-looks.ts';

/**
 * Exports pages of random elements as EPS and SVG, has the programs in `VECTOR_PROGRAMS` draw
 * those files, and compares each drawing cell by cell with the picture that the image export makes
 * of the same document. `misses` counts the differing cells for each program over all pages. The
 * page's index decides its elements and its backdrop, so a single page can be drawn again by its
 * number.
 */
const pages = Number(process.argv[2] ?? 10);
const first = Number(process.argv[3] ?? 0);
const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
await makePhoto(library);

const OWN_FONTS = Object.keys(FONT_URLS);

const misses: Record<string, number> = Object.fromEntries(
  Object.keys(VECTOR_PROGRAMS).map((name) => [name, 0]),
);

async function comparePage(index: number): Promise<void> {
  const elements = CELLS.map((cell, at) => randomElement(index * CELLS.length + at, cell));
  const doc = sheet(elements, randomBackdrop(index, SHEET));
  const baseName = `looks-${index}`;
  const base = path.join(library, baseName);
  // Both files have to be written before the programs run, as `draw` is told only the base name
  // that they share.
  await exportDesignEps(desktop, { doc, outFile: `${base}.eps` });
  await exportDesignSvg(desktop, {
    doc,
    outFile: `${base}.svg`,
    vaultRoot: library,
    outlineFonts: OWN_FONTS,
  });
  // One picture serves as the measure for all programs, so it is made once, before their loop.
  const request = { doc, outDir: library, baseName, format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  for (const [name, draw] of Object.entries(VECTOR_PROGRAMS)) {
    const drawn = `${base}-${name.replaceAll(' ', '-')}.png`;
    await draw(base, drawn);
    const difference = await differenceBetween(picture!, drawn);
    CELLS.forEach((cell, at) => {
      const count = differing(difference, cell);
      if (count <= TOLERATED) return;
      misses[name]!++;
      console.log(`${name}, page ${index}, element ${at}: ${count} ${JSON.stringify(elements[at])}`);
    });
  }
  // Copied after each page, so that the files of earlier pages are kept if a later one throws.
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}

for (let index = first; index < first + pages; index++) await comparePage(index);
/**
 * The total for one program, as each of them draws all the elements.
 */
const all = pages * CELLS.length;
for (const [name, missed] of Object.entries(misses))
  console.log(`${name}: ${all - missed} of ${all} elements look like their pictures`);
await end();
