import fs from 'node:fs';
import path from 'node:path';
import { record, whole } from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';
import { makeFolderIn } from '@vantelle/vault/database/library-folder';
import { libraryFileIfAny } from '@vantelle/vault/library-file';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { HostContext } from '../../base/context.ts';
import { exportPages } from '../../exports/pages/export-pages.ts';
import { withinWork } from '../../exports/pages/within-work.ts';
import { knownDrawings } from '../drawings/known-drawings.ts';
import { jsonOrNull } from '../json-or-null.ts';
import { drawingsOf } from './drawings.ts';

/** The first page (counted from 0) that may keep a window busy: nobody has drawn it yet, or it took too long. */
export interface Doubt {
  page: number;
  isSlow: boolean;
  /** The window stood still while it was open. Something else may be to blame: it is tried out of sight. */
  wasSilent?: boolean;
  /** So it was, and took no time. */
  isTried?: boolean;
}

/** A page that takes more work is asked about before it is opened: a window would stand still as long. */
export const BUSY_MS = 10_000;
/** So long all pages of a design may take at a time; the others follow when it is next drawn. */
const TRIAL_MS = 60_000;

const placeOf = (id: string): string => path.join('thumbnails', id, 'doubt.json');

/** What stands against opening a design without a question; null for most. */
export function doubtOf(vault: Vault, id: string): Doubt | null {
  const file = libraryFileIfAny(vault.root, placeOf(id));
  if (!file) return null;
  const { page, isSlow, wasSilent, isTried } = record(jsonOrNull(fs.readFileSync(file, 'utf8')));
  const silence = { wasSilent: true, ...(isTried === true && { isTried }) };
  return { page: whole(page, 0), isSlow: isSlow === true, ...(wasSilent === true && silence) };
}

/** The first drawings under way. One that is no longer here was overtaken, and what it finds out doesn't count. */
const trials = new Map<string, Promise<void>>();

/** Notes beside its cover what stands against opening a design, so that it goes where the library goes. */
export function setDoubt(vault: Vault, id: string, doubt: Doubt | null): void {
  trials.delete(id);
  const place = placeOf(id);
  if (!doubt) return fs.rmSync(path.join(vault.root, place), { force: true });
  makeFolderIn(vault.root, path.dirname(place));
  writeFileWhole(path.join(vault.root, place), JSON.stringify(doubt));
}

/** Notes that nobody knows a design yet. Whoever takes one in from elsewhere does that. */
export const distrust = (vault: Vault, id: string): void => setDoubt(vault, id, { page: 0, isSlow: false });

/** Whatever is made of a design that is in doubt, as its next version or a copy, has to be drawn first. */
export function passDoubt(vault: Vault, from: string, to = from): void {
  if (doubtOf(vault, from)) distrust(vault, to);
}

/** Draws pages until one takes too long, or fails to be drawn: a window may get further with that. */
async function firstDoubt(host: HostContext, id: string, from: number): Promise<Doubt | null> {
  await knownDrawings(host).knowNamed(JSON.stringify(host.vault.get(id)?.document));
  const end = performance.now() + TRIAL_MS;
  const drawings = await drawingsOf(host, id);
  for (let page = from; page < drawings.length; page++) {
    if (performance.now() > end) return { page, isSlow: false };
    const draw = drawings[page]!;
    const isQuick = await exportPages(host.desktop)
      .use((exportPage) => withinWork(exportPage, BUSY_MS, () => draw(exportPage)))
      .then(() => true)
      .catch(() => false);
    if (!isQuick) return { page, isSlow: true };
  }
  return null;
}

/** Draws what nobody has drawn yet of a design, out of sight, and notes what that showed. */
export function tryDrawing(host: HostContext, id: string): Promise<void> {
  const { vault } = host;
  const doubt = doubtOf(vault, id);
  if (!doubt || doubt.isSlow || doubt.isTried) return Promise.resolve();
  const known = trials.get(id);
  if (known) return known;
  const trial = firstDoubt(host, id, doubt.page)
    .catch((): Doubt => ({ page: doubt.page, isSlow: true }))
    .then((found) => {
      if (trials.get(id) !== trial || vault.isClosed || !vault.has(id)) return;
      setDoubt(vault, id, found ?? (doubt.wasSilent ? { ...doubt, isTried: true } : null));
    });
  trials.set(id, trial);
  return trial;
}
