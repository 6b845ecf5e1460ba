// How many elements with random looks a PDF shows as their picture does, in three programs: npx node app/bench/pdf-looks.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween, drawPdf, PDF_PROGRAMS } from '../testing/pdf-programs.ts';
import { randomBackdrop } from './backdrops.ts';
import { CELLS, differing, makePhoto, sheet, SHEET, TOLERATED } from './looks-sheet.ts';
import { randomElement } from './random-looks.ts';

/**
 * Fills sheets with random elements, exports each as PDF and as PNG, and lets every PDF program
 * draw the PDF. The drawings are compared with the PNG cell by cell, and misses are added up for
 * each program. Pages run one after the other, and one that fails doesn't stop the rest.
 */
const pages = Number(process.argv[2] ?? 25);
const first = Number(process.argv[3] ?? 0);

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
await makePhoto(library);

const misses: Record<string, number> = Object.fromEntries(PDF_PROGRAMS.map((program) => [program, 0]));

async function comparePage(index: number): Promise<void> {
  // Each element has its own seed, so a page can be repeated alone: element 5 of page 3 gets 125,
  // and the arguments "1 3" make just that page.
  const elements = CELLS.map((cell, at) => randomElement(index * CELLS.length + at, cell));
  const doc = sheet(elements, randomBackdrop(index, SHEET));
  const baseName = `looks-${index}`;
  const outFile = path.join(library, `${baseName}.pdf`);
  await exportDesignPdf(desktop, { doc, outFile });
  const request = { doc, outDir: library, baseName, format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  const drawn = await Promise.all(PDF_PROGRAMS.map((program) => drawPdf(program, outFile)));
  const differences = await Promise.all(drawn.map((file) => differenceBetween(picture!, file)));
  CELLS.forEach((cell, at) => {
    const counts = differences.map((difference) => differing(difference, cell));
    // Here the program is an index, which works because the drawings and counts keep the order of
    // PDF_PROGRAMS; in the next line it is a name.
    const missed = PDF_PROGRAMS.filter((_, program) => counts[program]! > TOLERATED);
    for (const program of missed) misses[program]!++;
    if (missed.length > 0)
      console.log(`page ${index}, element ${at}: ${counts.join(' ')} ${JSON.stringify(elements[at])}`);
  });
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}

for (let index = first; index < first + pages; index++)
  await comparePage(index).catch((failure: Error) => {
    // A failed page counts all 40 elements as missed in every program, as the total below includes
    // them: 25 pages make 1000.
    for (const program of PDF_PROGRAMS) misses[program]! += CELLS.length;
    console.log(`page ${index}: no file, ${failure.message}`);
  });
const all = pages * CELLS.length;
for (const [program, missed] of Object.entries(misses))
  console.log(`${program}: ${all - missed} of ${all} elements look like their pictures`);
await end();
