// Whether the application is as its sources are. Plain JavaScript, because every start asks, and reading types would
// take longer than the answer.
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

const root = path.resolve(import.meta.dirname, '..', '..');
const PLACES = ['package-lock.json', 'tsconfig.json', 'tools/build', 'app', 'packages', 'content'];
/** What the screens are built from. */
export const OF_SCREENS = [
  'package-lock.json',
  'tsconfig.json',
  'tools/build/screens.ts',
  'app/screens',
  ...['design-format', 'selling', 'recipes', 'artwork', 'canvas-engine', 'host-bridge'].map(
    (name) => `packages/${name}`,
  ),
];
/** What no build reads. */
const OTHER = /^(node_modules|bench|test|testing|dist.*|\..*)$|\.test\.ts$/;

const filesIn = (place) =>
  fs.statSync(place).isFile()
    ? [place]
    : fs.readdirSync(place, { withFileTypes: true }).flatMap((entry) => {
        const inside = `${place}/${entry.name}`;
        if (OTHER.test(entry.name)) return [];
        return entry.isDirectory() ? filesIn(inside) : [inside];
      });

/** Names, sizes and times of all that a build reads, or a part of one: another text as soon as anything of it has changed. */
export function sourcesNow(places = PLACES) {
  const hash = createHash('sha256');
  for (const file of places.flatMap((place) => filesIn(path.join(root, place)))) {
    const { size, mtimeMs } = fs.statSync(file);
    hash.update(`${file} ${size} ${mtimeMs}\n`);
  }
  return hash.digest('hex');
}

/** Whether the build in this folder was made from the sources as they are now. */
export function isUpToDate(folder, places = PLACES) {
  const mark = path.join(folder, 'built-from');
  return fs.existsSync(mark) && fs.readFileSync(mark, 'utf8') === sourcesNow(places);
}
