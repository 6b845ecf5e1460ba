/*
 * Turns one design into the files its buyers download, plus notes for the seller on what was left
 * out or needs a look. makeBuyerFiles picks the chosen entries of MAKERS and lets two lanes empty
 * one shared queue. Each maker exports into a work folder of its own and reports back through the
 * callbacks of its Job: take moves a finished file into the request's folder, note collects a
 * sentence. Results come back in the order of MAKERS, whichever kind was finished first. A failed
 * export rejects the whole call and leaves the folder for the caller to remove.
 */
import fs from 'node:fs/promises';
import path from 'node:path';
import {
  fullResolution,
  lostPicturesNote,
  type PrintSize,
  type ResolvedDocument,
} from '@vantelle/design-format';
import { buyerFileName, type BuyerFileName } from '@vantelle/selling/listing/buyer-files';
import type { PackageOptions } from '@vantelle/selling/listing/package-options';
import { zipFiles } from '@vantelle/package-io';
import { exportCutFile } from '../../exports/drawings/export-cricut.ts';
import { exportDesignDxf } from '../../exports/drawings/export-dxf.ts';
import { exportDesignEps } from '../../exports/drawings/export-eps.ts';
import { exportDesignImages } from '../../exports/pictures/export-images.ts';
import { exportDesignPdf } from '../../exports/pdf/export-pdf.ts';
import { exportDesignSvg } from '../../exports/drawings/export-svg.ts';
import type { HostContext } from '../../base/context.ts';
import { printingHtml, printSheet } from './sheets.ts';
import type { MadeFile } from './staged.ts';

const INSTRUCTIONS_NAME = 'Printing_Instructions.pdf';

/** What buyer files are made of. */
export interface BuyerFilesRequest {
  doc: ResolvedDocument;
  /** The printed size as buyers read it. */
  print: PrintSize | null;
  /** What the files are named after. */
  base: string;
  options: PackageOptions;
  /** An empty folder that gets the files. */
  folder: string;
  fontNames: ReadonlyMap<string, string>;
}

interface Job extends BuyerFilesRequest {
  host: HostContext;
  /** A folder for what doesn't go to buyers as it is. */
  work: string;
  nameOf(parts: Omit<BuyerFileName, 'base' | 'print'>): string;
  /** Takes a file over, under the name that buyers see. */
  take(file: string, name: string, kind: string, group?: string): Promise<void>;
  /** Tells the seller what was left out or needs a look. */
  note(sentence: string): void;
}

const counted = (count: number, thing: string): string => `${count} ${thing}${count === 1 ? '' : 's'}`;

/**
 * Numbers pages from one and leaves a lone page unnumbered: index 2 of 5 gives 3, index 0 of 1
 * gives undefined.
 */
const pageOf = (index: number, pages: number): number | undefined => (pages > 1 ? index + 1 : undefined);

function tellLost({ note }: Job, pages: Parameters<typeof lostPicturesNote>[0]): void {
  const lost = lostPicturesNote(pages);
  if (lost) note(lost);
}

/**
 * The home and the print-shop PDF share this path and differ in bleed, crop marks, name and kind.
 * Both are written as design.pdf, which works while two lanes run because each kind has its own
 * work folder.
 */
async function makePdf(job: Job, forShop: boolean): Promise<void> {
  const { host, doc, work, fontNames } = job;
  const outFile = path.join(work, 'design.pdf');
  const options = { bleed: forShop, cropMarks: forShop, paper: null, background: true };
  const { pages } = await exportDesignPdf(host.desktop, { doc, outFile, options, fontNames });
  tellLost(job, pages);
  const variant = forShop ? 'Print Shop with Bleed' : '';
  await job.take(outFile, job.nameOf({ variant, ext: 'pdf' }), forShop ? 'printPdf' : 'homePdf');
}

/**
 * A missing print size is no failure: the maker resolves with a note and no file, and the other
 * kinds carry on.
 */
async function makePrintPdf(job: Job): Promise<void> {
  if (job.print) return makePdf(job, true);
  job.note('This design has no print size, so there is no bleed to add — the print-shop PDF was left out.');
}

async function makePictures(job: Job): Promise<void> {
  const { host, doc, work, options } = job;
  const size = fullResolution(doc);
  const request = { doc, outDir: work, baseName: 'page', format: 'png', ...size } as const;
  const { files, pages } = await exportDesignImages(host.desktop, request);
  tellLost(job, pages);
  const named = files.map((file, index) => {
    return { path: file, name: job.nameOf({ page: pageOf(index, files.length), ext: 'png' }) };
  });
  // One page goes out as a bare PNG even when zipPngs is set. When a ZIP is made, the single pages
  // stay in the work folder and vanish with it.
  if (files.length > 1 && options.zipPngs) {
    const zip = path.join(work, 'pages.zip');
    await zipFiles(named, zip);
    return job.take(zip, job.nameOf({ variant: 'PNG Pages', ext: 'zip' }), 'pngZip');
  }
  const group = files.length > 1 ? 'page PNG' : undefined;
  // In turn, because take adds to the list only after its own awaits; started together, pages
  // could end up out of order.
  for (const { path: file, name } of named) await job.take(file, name, 'png', group);
}

/** Etsy takes none of these files, but all of them in a ZIP. */
async function takeZipped(
  job: Job,
  files: readonly string[],
  { kind, variant, zip, ext }: { kind: string; variant?: string; zip: string; ext: string },
): Promise<void> {
  const named = files.map((file, index) => {
    return { path: file, name: job.nameOf({ variant, page: pageOf(index, files.length), ext }) };
  });
  const packed = path.join(job.work, `${kind}.zip`);
  await zipFiles(named, packed);
  await job.take(packed, job.nameOf({ variant: zip, ext: 'zip' }), kind);
}

async function makeCutFile(job: Job): Promise<void> {
  const { host, doc, work } = job;
  const request = { doc, outFile: path.join(work, 'cut.svg'), vaultRoot: host.vault.root };
  const { files, problems } = await exportCutFile(host.desktop, request);
  // A problem without a count stands for one thing: a count of 3 and a missing one add up to 4.
  const count = problems.reduce((sum, problem) => sum + (problem.count ?? 1), 0);
  if (count)
    job.note(
      `The cut file has ${counted(count, 'thing')} a cutting machine cannot cut — check it in Design Space before selling.`,
    );
  const names = { kind: 'cutZip', variant: 'Cut File', zip: 'Cut File SVG', ext: 'svg' };
  await takeZipped(job, files, names);
}

async function makeSvg(job: Job): Promise<void> {
  const { host, doc, work } = job;
  const outlineFonts = Object.keys(doc.fontUrls);
  const request = { doc, outFile: path.join(work, 'page.svg'), vaultRoot: host.vault.root, outlineFonts };
  const { files, pages } = await exportDesignSvg(host.desktop, request);
  tellLost(job, pages);
  await takeZipped(job, files, { kind: 'svgZip', zip: 'SVG Pages', ext: 'svg' });
}

async function makeEps(job: Job): Promise<void> {
  const request = { doc: job.doc, outFile: path.join(job.work, 'page.eps') };
  const { files, pages } = await exportDesignEps(job.host.desktop, request);
  tellLost(job, pages);
  await takeZipped(job, files, { kind: 'epsZip', zip: 'EPS Pages', ext: 'eps' });
}

async function makeDxf(job: Job): Promise<void> {
  const request = { doc: job.doc, outFile: path.join(job.work, 'page.dxf') };
  const { files, pages } = await exportDesignDxf(job.host.desktop, request);
  const lines = pages.reduce((sum, page) => sum + page.lines, 0);
  const pictures = pages.reduce((sum, page) => sum + page.images, 0);
  // Stops before the ZIP, so a design with no lines and 5 pictures gets this note alone, not the
  // one about pictures left out.
  if (!lines) return job.note('No DXF was made: this design is all pictures, and a DXF holds only outlines.');
  if (pictures)
    job.note(`The DXF has this design’s outlines only: ${counted(pictures, 'picture')} left out.`);
  await takeZipped(job, files, { kind: 'dxfZip', zip: 'DXF Pages', ext: 'dxf' });
}

async function makeInstructions({ host, work, print, options, doc, take }: Job): Promise<void> {
  const file = path.join(work, 'instructions.pdf');
  // Has to follow the same rule as makePrintPdf: the option alone yields no print-shop PDF without
  // a print size, and the sheet must not be told of a file that isn't there.
  const hasPrintPdf = options.printPdf && print !== null;
  const html = printingHtml({ print, hasPrintPdf, pages: doc.pages.length });
  await printSheet(host.desktop, html, file);
  await take(file, INSTRUCTIONS_NAME, 'instructions');
}

/** What makes each of the files that a seller can choose, in the order in which buyers see them. */
const MAKERS: readonly [keyof PackageOptions, (job: Job) => Promise<void>][] = [
  ['homePdf', (job) => makePdf(job, false)],
  ['printPdf', makePrintPdf],
  ['png', makePictures],
  ['cutFile', makeCutFile],
  ['svgZip', makeSvg],
  ['epsZip', makeEps],
  ['dxfZip', makeDxf],
  ['instructions', makeInstructions],
];

interface Made {
  files: MadeFile[];
  notes: string[];
}

/** Makes files of one kind; until they are whole they lie in a folder of their own. */
async function makeKind(
  host: HostContext,
  request: BuyerFilesRequest,
  [option, make]: (typeof MAKERS)[number],
): Promise<Made> {
  const { base, print, folder } = request;
  const [files, notes]: [MadeFile[], string[]] = [[], []];
  const work = path.join(folder, `.${option}`);
  await fs.mkdir(work, { recursive: true });
  await make({
    ...request,
    host,
    work,
    nameOf: (parts) => buyerFileName({ base, print, ...parts }),
    note: (sentence) => void notes.push(sentence),
    async take(file, name, kind, group) {
      const place = path.join(folder, name);
      // A move, so the maker can't use the old path afterwards. Names have to differ between
      // kinds: a second file with the same name would replace the first, while both stayed in the
      // list.
      await fs.rename(file, place);
      const { size: bytes } = await fs.stat(place);
      files.push({ name, kind, bytes, path: place, ...(group && { group }) });
    },
  });
  // Skipped when the maker throws; the work folder then stays until the caller removes the whole
  // folder.
  await fs.rm(work, { recursive: true, force: true });
  return { files, notes };
}

/** Makes the files that buyers download, as the seller has chosen them, two kinds at a time. */
export async function makeBuyerFiles(host: HostContext, request: BuyerFilesRequest): Promise<Made> {
  // Keeps the order of MAKERS for the result, while the queue below puts pictures first: homePdf,
  // png and svgZip are begun as png, homePdf, svgZip.
  const chosen = MAKERS.filter(([option]) => request.options[option]);
  // Pictures take longest, so everything else is made beside them.
  const waiting = chosen.toSorted(([one], [other]) => Number(other === 'png') - Number(one === 'png'));
  const made = new Map<string, Made>();
  const makeWaiting = async (): Promise<void> => {
    try {
      // Taking an entry involves no await, so the two lanes can't get the same one.
      for (let next = waiting.shift(); next; next = waiting.shift())
        made.set(next[0], await makeKind(host, request, next));
    } finally {
      // After a failure nothing new is begun.
      waiting.length = 0;
    }
  };
  const lanes = [makeWaiting(), makeWaiting()];
  // Whoever asked removes the folder when one fails, so nothing may still write into it then.
  await Promise.allSettled(lanes);
  // allSettled never rejects, so this line is what passes a lane's failure on to the caller.
  await Promise.all(lanes);
  const inOrder = chosen.map(([option]) => made.get(option)!);
  // Several exports of one design may lose the same pictures and say so in the same words; the Set
  // keeps one of each sentence.
  const notes = new Set(inOrder.flatMap((each) => each.notes));
  return { files: inOrder.flatMap(({ files }) => files), notes: [...notes] };
}
