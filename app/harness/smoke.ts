/*
 * Tries a running application from its window to its exports and prints what held. It first waits
 * for the library to show in the window, then takes the packages that the command line gives
 * through import, covers, search and export, one after the other. The steps put short notes into a
 * list that becomes one printed line for a package, while their booleans are joined into a single
 * result. A package that fails is noted, and the next one still gets its turn.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { canBe, isVideoDesign, kindOf, type ResolvedDocument } from '@vantelle/design-format';
import { generateCovers } from '../exports/covers.ts';
import { coverDocument } from '../host/designs/covers.ts';
import { valuesOf } from '../host/start/command-line.ts';
import type { HostContext } from '../base/context.ts';
import { APP_ASSETS, EDITOR_HTML, RENDERER_HTML } from '../base/paths.ts';
import { passProfileSheet, until } from './editor-window.ts';
import { exportMp4, exportPdf, exportPng } from './sample-exports.ts';

/** The home's side bar leads to the designs and the assets at least; studios have their places there, too. */
const HOME_PLACES = 2;

/**
 * What one reading of the page found: which parts are there, and how many buttons the side bar
 * has.
 */
interface Interface {
  root: boolean;
  library: boolean;
  canCreate: boolean;
  canImport: boolean;
  nav: number;
}

/**
 * Only for the printed header: the result of the run doesn't depend on it.
 */
const found = (file: string): string => (fs.existsSync(file) ? 'found' : 'MISSING');

/**
 * The function is text because it runs inside the page, where nothing of this module can be
 * reached; only plain values come back.
 */
const readInterface = (host: HostContext): Promise<Interface> =>
  host.mainWindow!.evaluate<Interface>(`(() => {
    const there = (selector) => document.querySelector(selector) !== null;
    return {
      root: there('pellu-root'),
      library: there('pellu-library'),
      canCreate: there('pellu-library .create'),
      canImport: there('pellu-library .import'),
      nav: document.querySelectorAll('.home-nav .nav > button').length,
    };
  })()`);

function printHeader({ desktop, vault }: HostContext, ui: Interface): void {
  console.log(`SMOKE packaged=${desktop.packaged}`);
  console.log(`  vault    : ${vault.root}`);
  console.log(`  editor   : ${found(EDITOR_HTML)}`);
  console.log(`  renderer : ${found(RENDERER_HTML)}`);
  console.log(`  assets   : ${found(APP_ASSETS)}`);
  console.log(`  ui        : library=${ui.library} new=${ui.canCreate} import=${ui.canImport} nav=${ui.nav}`);
}

/**
 * Makes a name fit for a file: each run of other characters becomes one underscore, so "Summer
 * Sale: 50% off" gives "Summer_Sale_50_off". Only an empty name falls back to "design".
 */
const baseNameOf = (name: string): string => name.replace(/[^A-Za-z0-9_.-]+/g, '_').slice(0, 60) || 'design';

/** Writes the pages as a PDF and as pictures; answers whether both are as they should be. */
async function tryPages(
  host: HostContext,
  document: ResolvedDocument,
  folder: string,
  baseName: string,
  notes: string[],
): Promise<boolean> {
  const { pages } = await exportPdf(host, document, path.join(folder, `${baseName}.pdf`));
  // A single page that took another route makes the whole PDF count as raster.
  const isVector = pages.every(({ route }) => route === 'vector');
  notes.push(`pdf ${pages.length}p ${isVector ? 'vector' : 'RASTER'}`);
  const isValid = await exportPng(host, document, folder, baseName);
  notes.push(`png ${isValid ? 'ok' : 'INVALID'}`);
  // What is made of pictures alone has no vectors.
  return isValid && (isVector || !canBe(kindOf(document), 'pages'));
}

/** Takes one package through the library and the exports, noting each step; answers whether all of it held. */
async function trySample(host: HostContext, file: string, folder: string, notes: string[]): Promise<boolean> {
  const { vault } = host;
  const { id, name } = await vault.importPackage(fs.readFileSync(file));
  const { made } = await generateCovers(host, [id], () => coverDocument(host, id));
  // Looks for the first word of the name. A name that is empty or begins with a space gives an
  // empty word, so "a" is searched for instead.
  const searchable = vault.search(name.split(' ')[0] || 'a').length > 0;
  notes.push(`"${name}"`, `${made} cover`, `search ${searchable ? 'ok' : 'FAILED'}`);
  const document = coverDocument(host, id)!;
  const baseName = baseNameOf(name);
  const kind = kindOf(document);
  // A kind that can't be pictures skips the pages and counts as sound so far; the film below then
  // decides.
  let isSound = !canBe(kind, 'pictures') || (await tryPages(host, document, folder, baseName, notes));
  // A plain design without video has no film to try.
  if (kind !== 'design' || isVideoDesign(document)) {
    const { film, isValid } = await exportMp4(host, document, path.join(folder, `${baseName}.mp4`));
    const { width, height, seconds, audio } = film;
    const outcome = isValid ? 'ok' : 'INVALID';
    notes.push(`video mp4 ${width}×${height} ${seconds}s${audio ? ' +sound' : ''} ${outcome}`);
    // Keeps an earlier failure of the pages, even when the film is valid.
    isSound &&= isValid;
  }
  return made === 1 && searchable && isSound;
}

async function runSample(host: HostContext, file: string, folder: string): Promise<boolean> {
  // Made here and handed in, so that the notes taken before a failure are still printed with it.
  const notes: string[] = [];
  const ok = await trySample(host, file, folder, notes).catch((failure: Error) => {
    notes.push(`FAILED — ${failure.message}`);
    return false;
  });
  console.log(`  ${ok ? 'ok  ' : 'FAIL'} ${path.basename(file)}: ${notes.join(' · ')}`);
  return ok;
}

/** Whether a build starts, finds its files, shows its library and takes real packages all the way through. */
export async function smokeRun(host: HostContext): Promise<boolean> {
  await passProfileSheet(host.mainWindow!, 'Smoke Test');
  // Read once before the waiting, so that the header has something to print however the wait ends.
  let ui = await readInterface(host);
  const isWhole = async (): Promise<boolean> => {
    ui = await readInterface(host);
    return ui.root && ui.library && ui.canCreate && ui.canImport && ui.nav >= HOME_PLACES;
  };
  // A library that never becomes whole counts as a failure but doesn't end the run: the header
  // shows the last reading, and the packages are still tried.
  let ok = await until(isWhole, 'The library').catch(() => false);
  printHeader(host, ui);
  // Only the first folder given counts; a relative one starts from the working directory.
  const kept = valuesOf('smoke-out')[0];
  const folder = kept ? path.resolve(kept) : fs.mkdtempSync(path.join(os.tmpdir(), 'pellu-smoke-'));
  if (kept) {
    fs.mkdirSync(folder, { recursive: true });
    fs.writeFileSync(path.join(folder, 'library.png'), await host.mainWindow!.capture());
  }
  // The package stands before "&& ok" so that it runs even when something has failed already.
  for (const file of valuesOf('import')) ok = (await runSample(host, file, folder)) && ok;
  // A folder that was asked for stays, with its exports; a temporary one goes with all that is in
  // it.
  if (kept) console.log(`  exports  : ${folder}`);
  else fs.rmSync(folder, { recursive: true, force: true });
  console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
  return ok;
}
