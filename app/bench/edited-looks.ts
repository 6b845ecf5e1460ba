// How many elements that the editor itself made look alike in every file and program: npx node app/bench/edited-looks.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { exportDesignDxf } from '../exports/drawings/export-dxf.ts';
import { exportDesignEps } from '../exports/drawings/export-eps.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import { exportDesignSvg } from '../exports/drawings/export-svg.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween, drawPdf, PDF_PROGRAMS } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { openEditor } from './edited-page.ts';
import { CELLS, differing, makePhoto, sheet, TOLERATED } from './looks-sheet.ts';
import { storedPlace } from './photo.ts';
import { randomEdits } from './random-edits.ts';

/**
 * The number of pages to make, then the index of the first: the arguments 3 10 give pages 10, 11
 * and 12.
 */
const pages = Number(process.argv[2] ?? 5);
const first = Number(process.argv[3] ?? 0);
const ASSETS = path.resolve(import.meta.dirname, '../../content/assets');
const { desktop, library, end } = await startExportDesktop(ASSETS);

/** A photo in each format, one that was cut out, and a drawing that repeats itself. */
async function makeFiles(): Promise<void> {
  // Comes first, since the other photos are made from photo.jpg in the same library.
  await makePhoto(library);
  const placeOf = (name: string): string => path.join(library, storedPlace(name));
  const photo = sharp(placeOf('photo.jpg'));
  await photo.clone().webp().toFile(placeOf('photo.webp'));
  const cut = Buffer.from(
    '<svg width="600" height="400"><ellipse cx="300" cy="200" rx="260" ry="170"/></svg>',
  );
  // JPEG has no transparency, so an alpha channel is added before dest-in keeps the photo only
  // where the ellipse is. In a picture of 600 by 400 that leaves 40 clear pixels at the left and
  // right and 30 above and below.
  await photo
    .clone()
    .ensureAlpha()
    .composite([{ input: cut, blend: 'dest-in' }])
    .png()
    .toFile(placeOf('cut.png'));
  // The first copy covers the circle itself; the last is moved by 500 and 300, so its centre is at
  // 550, 350 and it still fits in 600 by 400.
  const dots = [0, 1, 2, 3, 4, 5].map((at) => `<use href="#d" x="${100 * at}" y="${60 * at}"/>`);
  const tiles = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="400"><rect width="600" height="400" fill="#ffd166"/><circle id="d" r="40" cx="50" cy="50" fill="#203a72"/>${dots.join('')}</svg>`;
  fs.writeFileSync(placeOf('tiles.svg'), tiles);
}

const FONTS = ['lora', 'lobster', 'inter-700', 'great-vibes', 'playfair-italic'];
/**
 * Each family is qtvFont and one digit 24 times, lora with 1s; from a tenth font on the name would
 * be longer, as 10 has two digits.
 */
const files = Object.fromEntries(
  FONTS.map((name, at) => [`qtvFont${String(at + 1).repeat(24)}`, `${name}.ttf`]),
);
for (const file of Object.values(files))
  fs.copyFileSync(path.join(ASSETS, 'fonts', file), path.join(library, file));
const fontUrls = Object.fromEntries(
  Object.entries(files).map(([family, file]) => [family, `pellu://vault/${file}`]),
);

await makeFiles();
/**
 * Needs the font files in the library already, since the editor loads each of them as it opens.
 */
const editor = await openEditor(library, CELLS, files);
const misses = new Map([...PDF_PROGRAMS, ...Object.keys(VECTOR_PROGRAMS)].map((name) => [name, 0]));
const texts = { all: 0, withoutLines: 0 };

/** A page's files in all programs, by the programs' names. */
async function drawEverywhere(doc: ResolvedDocument, base: string): Promise<[name: string, file: string][]> {
  const request = { doc, vaultRoot: library, outlineFonts: Object.keys(fontUrls) };
  await exportDesignPdf(desktop, { doc, outFile: `${base}.pdf` });
  await exportDesignSvg(desktop, { ...request, outFile: `${base}.svg` });
  await exportDesignEps(desktop, { doc, outFile: `${base}.eps` });
  // The programs work from the files written above, so all three exports must have ended by now.
  const drawn: [string, string][] = [];
  for (const program of PDF_PROGRAMS) drawn.push([program, await drawPdf(program, `${base}.pdf`)]);
  for (const [name, draw] of Object.entries(VECTOR_PROGRAMS)) {
    const file = `${base}-${name.replaceAll(' ', '-')}.png`;
    await draw(base, file);
    drawn.push([name, file]);
  }
  return drawn;
}

/**
 * Writes only these elements to a DXF, over the one before, and counts the text in withoutLines if
 * the first page reports no lines.
 */
async function countTextsWithoutLines(elements: readonly ElementRecord[], told: string): Promise<void> {
  const doc = { ...sheet([...elements], {}), fontUrls };
  const { pages: written } = await exportDesignDxf(desktop, { doc, outFile: path.join(library, 'text.dxf') });
  texts.all++;
  if (written[0]!.lines) return;
  texts.withoutLines++;
  console.log(`DXF without lines: ${told}`);
}

async function comparePage(index: number): Promise<void> {
  await editor.begin();
  const made: { elements: ElementRecord[]; told: string }[] = [];
  for (const at of CELLS.keys()) {
    // Page and cell give each element its own number for randomEdits: with 12 cells, page 2 and
    // cell 3 give 27. A page can thus be made again alone by starting at its index.
    const { kind, edits } = randomEdits(index * CELLS.length + at, [...Object.keys(files), 'DejaVu Sans']);
    // A failed element leaves an empty list and is still pushed below, so that made[at] stays in
    // step with CELLS and the page goes on.
    const elements = await editor.make(at, edits).catch((failure: Error) => {
      console.log(`page ${index}, element ${at} could not be made: ${failure.message.slice(0, 300)}`);
      return [];
    });
    const told = JSON.stringify(edits).slice(0, 700);
    made.push({ elements, told });
    if (kind === 'text' && elements.length) await countTextsWithoutLines(elements, told);
  }
  const elements = made.flatMap((one) => one.elements);
  const doc = { ...sheet(elements, {}), fontUrls };
  const baseName = `edited-${index}`;
  const request = { doc, outDir: library, baseName, format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  for (const [name, drawn] of await drawEverywhere(doc, path.join(library, baseName))) {
    const difference = await differenceBetween(picture!, drawn);
    CELLS.forEach((cell, at) => {
      // Each cell is judged alone, so one page can add up to one miss per cell to a program, which
      // is why the totals are out of pages times cells.
      const count = differing(difference, cell);
      if (count <= TOLERATED) return;
      misses.set(name, misses.get(name)! + 1);
      console.log(`${name}, page ${index}, element ${at}: ${count} ${made[at]!.told}`);
    });
  }
  // Copied after each page, so the files of finished pages remain if a later one throws.
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}

for (let index = first; index < first + pages; index++) await comparePage(index);
const all = pages * CELLS.length;
for (const [name, missed] of misses)
  console.log(`${name}: ${all - missed} of ${all} elements look like their pictures`);
console.log(`DXF: ${texts.all - texts.withoutLines} of ${texts.all} texts have lines`);
await editor.close();
await end();
