// Shows that a design package needs nothing from the web: exports its pages as a PDF with every web request blocked, then
// loads one of its pictures by its private and by its plain address: npx node tools/render-pellu.ts <design.pellu>
import fs from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { canBe, kindOf } from '@vantelle/design-format';
import type { Page } from '@vantelle/desktop';
import { findMissingAssets, readPackage } from '@vantelle/package-io';
import { exportDesignPdf } from '../app/exports/pdf/export-pdf.ts';
import { withTimeout } from '../app/exports/pages/with-timeout.ts';
import { LIBRARY } from '../app/base/documents/resolve-design.ts';
import { RENDERER_HTML } from '../app/base/paths.ts';
import { withPackage, type OpenPackage } from './package-desktop.ts';

const EXPORT_MS = 300_000;
const PICTURE_MS = 6000;

const [file] = process.argv.slice(2);
if (!file) {
  console.error('usage: npx node tools/render-pellu.ts <design.pellu>');
  process.exit(1);
}
const out = path.join(import.meta.dirname, '../app/bench-out/pellu');
fs.mkdirSync(out, { recursive: true });

/** Runs in a page: what becomes of a picture there. */
function loadPicture(address: string, isCrossOrigin: boolean, patience: number): Promise<string> {
  const picture = new Image();
  if (isCrossOrigin) picture.crossOrigin = 'anonymous';
  return new Promise((resolve) => {
    picture.onload = () => resolve(`LOADED ${picture.naturalWidth}x${picture.naturalHeight}`);
    picture.onerror = () => resolve('ERROR');
    setTimeout(() => resolve('TIMEOUT'), patience);
    picture.src = address;
  });
}

/** Answers whether the private address loads in both modes, as designs ask for it. */
async function probe(page: Page, library: string, address: string): Promise<boolean> {
  const place = address.slice(LIBRARY.length);
  console.log(`probing ${place}`);
  const plain = pathToFileURL(path.join(library, place)).href;
  const results: string[] = [];
  for (const [scheme, source] of Object.entries({ 'pellu://': address, 'file://': plain })) {
    for (const mode of ['plain      ', 'crossOrigin']) {
      const given = [source, mode === 'crossOrigin', PICTURE_MS].map((one) => JSON.stringify(one));
      const result = await page.evaluate<string>(`(${loadPicture})(${given.join()})`);
      console.log(`${scheme.padEnd(8)}  ${mode}: ${result}`);
      results.push(result);
    }
  }
  return results.slice(0, 2).every((result) => result.startsWith('LOADED'));
}

async function render({ desktop, library, doc }: OpenPackage): Promise<boolean> {
  const outFile = path.join(out, `${path.basename(file!, '.pellu')}.pdf`);
  const { pages } = await withTimeout(exportDesignPdf(desktop, { doc, outFile }), EXPORT_MS, 'export');
  for (const { page, route, reason } of pages)
    console.log(`page ${page}: ${route}${reason ? ` — ${reason}` : ''}`);
  console.log(path.relative('.', outFile));
  const [address] = /pellu:\/\/vault\/[^"]+\.(?:png|jpe?g|webp|svg)/.exec(JSON.stringify(doc.pages)) ?? [];
  const page = await desktop.openPage({ width: 700, height: 700 });
  await page.load(RENDERER_HTML);
  if (!address) console.log('It holds no picture to probe.');
  const loads = !address || (await probe(page, library, address));
  page.close();
  const { blockedRequests } = desktop;
  console.log(`OFFLINE: ${blockedRequests ? `${blockedRequests} blocked` : 'PASS'}`);
  // What is made of pictures alone has no vectors.
  const isAsItShould = !canBe(kindOf(doc), 'pages') || pages.every(({ route }) => route === 'vector');
  return loads && !blockedRequests && isAsItShould;
}

const missing = findMissingAssets(await readPackage(fs.readFileSync(file)));
for (const entry of missing) console.log(`missing ${entry}`);
const ok = (await withPackage(file, render)) && !missing.length;
console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
process.exitCode = ok ? 0 : 1;
