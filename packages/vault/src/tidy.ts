import fs from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { PACKAGE_ID } from '@vantelle/package-io';
import { catchUpAll } from './arrivals/catch-up.ts';
import { pruneAssetLinks } from './assets/unused-files.ts';
import { endLongWaits, isWaitedFor } from './assets/waiting-files.ts';
import { coverFolder } from './designs/design-files.ts';
import { hasDesign } from './designs/design-rows.ts';
import { recountPages } from './designs/recount-pages.ts';
import { findEtsyLinks } from './designs/etsy-link.ts';
import { renewSearchEntries } from './designs/renew-search.ts';
import type { Library } from './library.ts';
import { removeParts } from './stores/json-files.ts';

const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

/**
 * Takes in what other programs have changed, then clears up what no design needs any more, unless that was done within
 * the last week: it reads every document. False when it wasn't due.
 */
export async function tidy(library: Library, isUnsaved: (designId: string) => boolean): Promise<boolean> {
  await catchUpAll(library, isUnsaved);
  await findEtsyLinks(library);
  await renewSearchEntries(library);
  await recountPages(library);
  const { database } = library;
  const last = database.get<{ value: string }>("SELECT value FROM meta WHERE key = 'tidied_at'")?.value;
  const age = Date.now() - Date.parse(last ?? '');
  if (age >= 0 && age < WEEK_MS) return false;
  await removeLostCovers(library);
  await pruneAssetLinks(library, isUnsaved);
  endLongWaits(library);
  database.run("INSERT OR REPLACE INTO meta VALUES ('tidied_at', ?)", library.now());
  return true;
}

/** Removes covers and notes that were made while their design was being deleted, and parts of covers. */
async function removeLostCovers(library: Library): Promise<void> {
  const ids = fs.readdirSync(library.absolute('thumbnails')).filter((name) => PACKAGE_ID.test(name));
  for (const id of ids) {
    await setImmediate();
    const folder = library.absolute(coverFolder(id));
    removeParts(folder);
    if (hasDesign(library, id) || isWaitedFor(library, id)) continue;
    for (const name of ['cover.jpg', 'doubt.json']) fs.rmSync(`${folder}/${name}`, { force: true });
    // Whatever else may lie there isn't ours to delete.
    if (fs.readdirSync(folder).length === 0) fs.rmdirSync(folder);
  }
}
