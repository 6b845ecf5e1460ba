// Exports beside what the browser and the processor need at least: npx node app/bench/exports.ts
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { Page } from '@vantelle/desktop';
import sharp from 'sharp';
import {
  inTurn,
  median,
  millisecondsOf,
  reportRatio,
  reportTime,
} from '../../packages/vault/bench/measure.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { drawPage, exportPages } from '../exports/pages/export-pages.ts';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import { previewDesignPdf } from '../exports/pdf/preview-pdf.ts';
import { buildScript, startExportDesktop } from '../testing/desktop.ts';
import {
  cards,
  glowingSign,
  makePhotos,
  paintedSign,
  PHOTO_ADDRESSES,
  withPhotosInside,
} from './workload.ts';

/**
 * Compares the exports with a lower limit: the browser printing ready SVGs for PDF, and bare
 * drawing plus encoding for PNG. Previews and large signs are held against fixed times instead,
 * and a hundred pages against ten times ten pages. All measurements share one desktop and one
 * library folder, which holds the photos and the output, so they run one after the other and the
 * photos must come first.
 */
const { desktop, library, end } = await startExportDesktop();
await makePhotos(library);
const doc = cards(10);
const out = (name: string): string => path.join(library, name);
/**
 * Every call writes the same cards.pdf, so a size read from it belongs to the latest export.
 */
const exportPdf = (document = doc) => exportDesignPdf(desktop, { doc: document, outFile: out('cards.pdf') });

/** The same ten pages as SVG files, below each other on one page that the browser prints. */
async function printedByTheBrowser(): Promise<() => Promise<void>> {
  // Making the SVGs is preparation and isn't timed. The returned function does only what counts
  // for the limit: load, wait for fonts, print and write.
  const svgs: string[] = [];
  await exportPages(desktop).use(async (page) => {
    for (const index of doc.pages.keys()) {
      await drawPage(page, doc, index);
      svgs.push(
        withPhotosInside(await page.call('toSVG', { size: { width: '5in', height: '7in' } }), library),
      );
    }
  });
  const style =
    '@page { size: 5in 7in; margin: 0 } body { margin: 0 } svg { display: block; break-after: page }';
  fs.writeFileSync(
    out('pages.html'),
    `<!doctype html><meta charset="utf-8"><style>${style}</style>${svgs.join('')}`,
  );
  const page = await desktop.openPage({ width: 700, height: 700 });
  return async () => {
    await page.load(out('pages.html'));
    // Printing before the fonts are there could measure a page with substitutes. The promise ends
    // in true to hand back a plain value instead of the browser's font set.
    await page.evaluate('document.fonts.ready.then(() => true)');
    fs.writeFileSync(out('browser.pdf'), await page.print({ width: 5, height: 7 }));
  };
}

async function measurePdf(): Promise<void> {
  const works = { limit: await printedByTheBrowser(), ours: () => exportPdf() };
  reportRatio('10 pages to PDF', await inTurn(works, 9), 1.2);
}

/** Megabytes of this process and all that it started. */
function memoryInUse(): number {
  const rows = execFileSync('ps', ['-eo', 'pid=,ppid='], { encoding: 'utf8' }).trim().split('\n');
  const processes = rows.map((row) => row.trim().split(/\s+/).map(Number) as [number, number]);
  const sizeOf = (id: number): number => {
    // Pss divides shared memory among the processes that use it, so adding up the tree doesn't
    // count it several times. The kernel gives kB: 204800 becomes 200 MB.
    const own = /^Pss: +(\d+)/m.exec(fs.readFileSync(`/proc/${id}/smaps_rollup`, 'utf8').toString())?.[1];
    const children = processes.filter(([, parent]) => parent === id);
    // A child that has ended counts as 0, and so does all below it. That happens at every count,
    // as ps lists itself but is gone by now.
    return Number(own ?? 0) / 1024 + children.reduce((sum, [child]) => sum + orNone(() => sizeOf(child)), 0);
  };
  return sizeOf(process.pid);
}

/** Processes come and go while they are counted. */
const orNone = (read: () => number): number => {
  try {
    return read();
  } catch {
    return 0;
  }
};

async function peakWhile(work: () => Promise<unknown>): Promise<number> {
  let peak = 0;
  // Samples are taken only when the event loop is free, so a short peak between two of them goes
  // unseen, and work that ends before the first one gives 0.
  const timer = setInterval(() => (peak = Math.max(peak, memoryInUse())), 100);
  await work();
  clearInterval(timer);
  return peak;
}

async function measureManyPages(): Promise<void> {
  const hundred = cards(100);
  // This run isn't timed, so whatever it warms up stays out of the ratio.
  await exportPdf(hundred);
  const times = await inTurn({ ten: () => exportPdf(), hundred: () => exportPdf(hundred) }, 3);
  // With a ratio of 1, a page may not cost more in a long document: if ten pages take 2 s, a
  // hundred may take 20 s.
  reportRatio('100 pages to PDF, for ten times 10 pages', { limit: 10 * times.ten, ours: times.hundred }, 1);
  // The memory is read from /proc, which other systems lack in this form.
  if (process.platform !== 'linux') return;
  const ten = await peakWhile(() => exportPdf());
  const all = await peakWhile(() => exportPdf(hundred));
  console.log(`memory: ${ten.toFixed(0)} MB for 10 pages, ${all.toFixed(0)} MB for 100`);
}

/** Draws the pages one after the other, then writes their pixels as PNG on all cores. */
async function drawnAndEncoded(page: Page): Promise<() => Promise<void>> {
  const script = buildScript('app/bench/plain-page.ts', library);
  // The script is named without its folder, so it has to lie beside plain.html.
  fs.writeFileSync(out('plain.html'), `<!doctype html><script src="${path.basename(script)}"></script>`);
  await page.load(out('plain.html'));
  await page.call('loadPictures', PHOTO_ADDRESSES);
  const { width, height } = doc;
  const given = doc.pages.map(({ background, elements }) => [width, height, background, elements]);
  const pixels: Uint8Array[] = [];
  // The pixels are fetched once, before the timing. The timed function draws the pages again but
  // encodes these stored bytes, so the limit leaves out the way of the pixels from the page to
  // this process.
  for (const one of given) pixels.push(await page.call<Uint8Array>('drawPage', ...one));
  return async () => {
    for (const one of given) await page.call('drawOnly', ...one);
    // Raw bytes carry no size, so sharp must be told: 1500 × 2100 with four channels needs exactly
    // 12,600,000 bytes a page.
    const raw = { raw: { width, height, channels: 4 } } as const;
    const encoded = pixels.map((bytes, index) =>
      sharp(bytes, raw)
        .removeAlpha()
        .png({ compressionLevel: 1 })
        .toFile(out(`limit-${index}.png`)),
    );
    await Promise.all(encoded);
  };
}

async function measurePictures(): Promise<void> {
  // At 300 dpi a card of 5 × 7 inches gets 1500 × 2100 pixels, the same as the limit.
  const request = { doc, outDir: library, baseName: 'cards', format: 'png', dpi: 300 } as const;
  const page = await desktop.openPage({ width: 700, height: 700 });
  const works = { limit: await drawnAndEncoded(page), ours: () => exportDesignImages(desktop, request) };
  reportRatio('10 pages to PNG of 1500 × 2100', await inTurn(works, 7), 1.3);
  page.close();
}

async function measurePreview(): Promise<void> {
  const preview = (options: object, document = doc) => previewDesignPdf(desktop, { doc: document, options });
  await preview({});
  const times: number[] = [];
  // Four papers with four pages each give 16 previews, and the median hides single slow ones.
  for (const paper of ['letter', 'a4', 'ledger', null])
    for (const pages of ['1', '2', '3', '4'])
      times.push(await millisecondsOf(() => preview({ paper, pages, cropMarks: true })));
  reportTime('a preview after the first', median(times), 150);
  const crowded = cards(1);
  // One page takes the elements of sixty, 40 from each, to reach 2,400.
  crowded.pages[0]!.elements = cards(60).pages.flatMap(({ elements }) => elements);
  // Not awaited here, so that the next preview starts while this one is still under way.
  const older = preview({}, crowded);
  reportTime(
    'a preview while an older one draws 2,400 elements',
    await millisecondsOf(() => preview({ pages: '5' })),
    150,
  );
  // Waiting keeps the older preview from running on into the next measurement.
  await older;
}

await measurePdf();
for (const [name, sign] of Object.entries({ glowing: glowingSign(), 'photo-filled': paintedSign() })) {
  const time = await millisecondsOf(() => exportPdf(sign));
  reportTime(`a large sign with 60 ${name} texts to PDF`, time, 20_000);
  console.log(`its size: ${(fs.statSync(out('cards.pdf')).size / 1e6).toFixed(1)} MB of at most 40`);
}
await measureManyPages();
await measurePreview();
await measurePictures();
await end();
