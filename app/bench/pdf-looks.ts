// How many elements with random looks a PDF shows as their picture does, in three programs: npx node app/bench/pdf-looks.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { exportDesignImages } from '../src/exports/export-images.ts';
import { exportDesignPdf } from '../src/exports/export-pdf.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import {
  CLEARLY,
  differenceBetween,
  drawPdf,
  PDF_PROGRAMS,
  type Difference,
} from '../testing/pdf-programs.ts';
import { FONT_URLS, PHOTO, randomElement, type Cell } from './random-looks.ts';

const [pages, first] = [Number(process.argv[2] ?? 25), Number(process.argv[3] ?? 0)];
const [ACROSS, DOWN] = [8, 5];
/** A hundred units are an inch. */
const CELL = { width: 200, height: 170 };
/** Edges that programs soften in other ways. */
const TOLERATED = 0.002 * CELL.width * CELL.height;

const CELLS: Cell[] = Array.from({ length: ACROSS * DOWN }, (_, index) => ({
  ...CELL,
  left: (index % ACROSS) * CELL.width,
  top: Math.floor(index / ACROSS) * CELL.height,
}));

const { desktop, library, end } = await startExportDesktop(path.resolve(import.meta.dirname, '../assets'));
const { width, height } = PHOTO;
const noise = { type: 'gaussian', mean: 128, sigma: 80 } as const;
const colours = sharp({ create: { width: 12, height: 8, channels: 3, background: '#888888', noise } }).png();
await sharp(await colours.toBuffer())
  .resize(width, height)
  .jpeg()
  .toFile(path.join(library, 'photo.jpg'));

function sheet(elements: ElementRecord[]): ResolvedDocument {
  const size = { width: ACROSS * CELL.width, height: DOWN * CELL.height };
  const print = { width: size.width / 100, height: size.height / 100, unit: 'in' };
  const page = { page_num: 1, background: '#f1ede4', backgroundImage: null, elements };
  return {
    id: 'looks',
    name: 'Looks',
    ...size,
    print,
    fontUrls: FONT_URLS,
    pages: [page],
  } as unknown as ResolvedDocument;
}

/** The pixels of a cell that are clearly another colour. */
function differing({ apart, width: row }: Difference, cell: Cell): number {
  let count = 0;
  for (let y = cell.top; y < cell.top + cell.height; y++)
    for (let x = cell.left; x < cell.left + cell.width; x++) if (apart[y * row + x]! > CLEARLY) count++;
  return count;
}

const misses: Record<string, number> = Object.fromEntries(PDF_PROGRAMS.map((program) => [program, 0]));

async function comparePage(index: number): Promise<void> {
  const elements = CELLS.map((cell, at) => randomElement(index * CELLS.length + at, cell));
  const [doc, baseName] = [sheet(elements), `looks-${index}`];
  const outFile = path.join(library, `${baseName}.pdf`);
  await exportDesignPdf(desktop, { doc, outFile });
  const request = { doc, outDir: library, baseName, format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  const drawn = await Promise.all(PDF_PROGRAMS.map((program) => drawPdf(program, outFile)));
  const differences = await Promise.all(drawn.map((file) => differenceBetween(picture!, file)));
  CELLS.forEach((cell, at) => {
    const counts = differences.map((difference) => differing(difference, cell));
    const missed = PDF_PROGRAMS.filter((_, program) => counts[program]! > TOLERATED);
    for (const program of missed) misses[program]!++;
    if (missed.length > 0)
      console.log(`page ${index}, element ${at}: ${counts.join(' ')} ${JSON.stringify(elements[at])}`);
  });
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}

for (let index = first; index < first + pages; index++)
  await comparePage(index).catch((failure: Error) =>
    console.log(`page ${index}: no file, ${failure.message}`),
  );
const all = pages * CELLS.length;
for (const [program, missed] of Object.entries(misses))
  console.log(`${program}: ${all - missed} of ${all} elements look like their pictures`);
await end();
