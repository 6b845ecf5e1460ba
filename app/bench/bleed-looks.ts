// What shows at the edges of 29 postcards that are printed with a bleed, in three programs: npx node app/bench/bleed-looks.ts [card]…
import fs from 'node:fs';
import path from 'node:path';
import { PDFDocument } from '@cantoo/pdf-lib';
import type { ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import type { PdfLayoutOptions } from '../exports/pdf/pdf-layout.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { drawPdf, PDF_PROGRAMS } from '../testing/pdf-programs.ts';
import { EDGE_CARDS, edgeCard } from './edge-cards.ts';
import { makePhoto } from './looks-sheet.ts';

const RESOLUTIONS = [72, 100, 300, 600];
const MM = 1 / 25.4;
const BLEED = 3 * MM;

/** The colours of a drawn PDF, row by row. */
interface Drawing {
  data: Buffer;
  width: number;
  height: number;
}

const read = async (file: string): Promise<Drawing> => {
  const { data, info } = await sharp(file)
    .flatten({ background: '#fff' })
    .toColourspace('srgb')
    .raw()
    .toBuffer({ resolveWithObject: true });
  return { data, width: info.width, height: info.height };
};

/** How far apart two colours are in the channel that differs most, with its sign. */
function apart({ data }: Drawing, one: number, { data: other }: Drawing, two: number): number {
  let most = 0;
  for (let channel = 0; channel < 3; channel++) {
    const difference = data[3 * one + channel]! - other[3 * two + channel]!;
    if (Math.abs(difference) > Math.abs(most)) most = difference;
  }
  return most;
}

/** Where the pixels of one side lie: `outward` counts from the trim, less than nothing within the page. */
type Place = (along: number, outward: number) => number;

/** The four sides of a drawn card, with how many pixels each is long. */
function sidesOf({ width, height }: Drawing, dpi: number): { length: number; at: Place }[] {
  const trim = Math.round(BLEED * dpi);
  const [right, bottom] = [width - trim, height - trim];
  return [
    { length: height, at: (along, outward) => along * width + trim - 1 - outward },
    { length: height, at: (along, outward) => along * width + right + outward },
    { length: width, at: (along, outward) => (trim - 1 - outward) * width + along },
    { length: width, at: (along, outward) => (bottom + outward) * width + along },
  ];
}

/** From here on, people see a line or another colour. */
const SEEN = 8;
const OTHER = 16;
const CLEARLY = 40;

/** Shares of a card's edge. */
interface Flaws {
  /** Where a pixel at the trim stands out from both sides. */
  line: number;
  /** Where the bleed has clearly another colour than the page. */
  step: number;
  /** Pixels of the outermost half millimetre that a card without a bleed shows otherwise. */
  within: number;
}

function flawsOf(card: Drawing, plain: Drawing, dpi: number): Flaws {
  const found = { line: 0, step: 0, within: 0 };
  const counted = { line: 0, step: 0, within: 0 };
  const depth = Math.max(1, Math.round(0.5 * MM * dpi));
  const corner = Math.ceil(BLEED * dpi) + 3;
  for (const { length, at } of sidesOf(card, dpi))
    for (let along = corner; along < length - corner; along++) {
      const standsOut = [-1, 0, 1].some((outward) => {
        const place = at(along, outward);
        const [inner, outer] = [-2, 2].map((by) => apart(card, place, card, at(along, outward + by)));
        return Math.min(Math.abs(inner!), Math.abs(outer!)) > SEEN && inner! * outer! > 0;
      });
      counted.line++;
      counted.step++;
      if (standsOut) found.line++;
      if (Math.abs(apart(card, at(along, -2), card, at(along, 2))) > CLEARLY) found.step++;
      for (let outward = -depth - 1; outward < -1; outward++) {
        const place = at(along, outward);
        counted.within++;
        if (Math.abs(apart(card, place, plain, place)) > OTHER) found.within++;
      }
    }
  const share = (flaw: keyof Flaws): number => (100 * found[flaw]) / counted[flaw];
  return { line: share('line'), step: share('step'), within: share('within') };
}

/** Puts a card that was printed without a bleed on a sheet with room for one, so that both lie alike on the dots. */
async function addMargin(file: string): Promise<void> {
  const pdf = await PDFDocument.load(fs.readFileSync(file));
  const margin = 72 * BLEED;
  const [page] = pdf.getPages();
  const { x, y, width, height } = page!.getMediaBox();
  for (const box of ['setMediaBox', 'setCropBox'] as const)
    page![box](x - margin, y - margin, width + 2 * margin, height + 2 * margin);
  fs.writeFileSync(file, await pdf.save());
}

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
await makePhoto(library);

async function print(doc: ResolvedDocument, name: string, options: PdfLayoutOptions): Promise<string> {
  const outFile = path.join(library, `${name}.pdf`);
  await exportDesignPdf(desktop, { doc, outFile, options });
  return outFile;
}

async function compare(name: string, index: number): Promise<Flaws> {
  const doc = edgeCard(name);
  const background = !EDGE_CARDS[name]!.isClear;
  const card = await print(doc, `${index}-card`, { background, bleed: true, bleedInches: BLEED });
  const plain = await print(doc, `${index}-plain`, { background });
  await addMargin(plain);
  const drawn = await Promise.all(
    PDF_PROGRAMS.flatMap((program) =>
      RESOLUTIONS.map(async (dpi) => {
        const [one, other] = await Promise.all(
          [card, plain].map((pdf) => drawPdf(program, pdf, dpi).then(read)),
        );
        return flawsOf(one!, other!, dpi);
      }),
    ),
  );
  const mean = (flaw: keyof Flaws): number =>
    drawn.reduce((sum, flaws) => sum + flaws[flaw], 0) / drawn.length;
  return { line: mean('line'), step: mean('step'), within: mean('within') };
}

const names = Object.keys(EDGE_CARDS);
const chosen = process.argv.length > 2 ? process.argv.slice(2) : names;
console.log('  line   step  within  (% of the edge)');
const all: Flaws[] = [];
for (const name of chosen) {
  const flaws = await compare(name, names.indexOf(name));
  all.push(flaws);
  const { line, step, within } = flaws;
  console.log(`${[line, step, within].map((share) => share.toFixed(1).padStart(6)).join(' ')}  ${name}`);
}
const means = (['line', 'step', 'within'] as const).map(
  (flaw) => all.reduce((sum, flaws) => sum + flaws[flaw], 0) / all.length,
);
console.log(`${means.map((share) => share.toFixed(1).padStart(6)).join(' ')}  all`);
if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
await end();
