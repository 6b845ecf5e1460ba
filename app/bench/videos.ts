// How long a moving design takes to become a video, and whether that moves. Without a library, ten seconds are made for it;
// with one, the newest design is taken, and each element is given an animation:
// npx node app/bench/videos.ts [library folder] [design id]
import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { mayShow } from '@vantelle/vault/assets/stored-files';
import { inTurn, millisecondsOf, reportTime } from '../../packages/vault/bench/measure.ts';
import { resolveDesign } from '../base/documents/resolve-design.ts';
import { exportFilm, type VideoResult } from '../exports/video/export-video.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { likeness } from './likeness.ts';
import { framesOf } from './stage-and-file.ts';
import { makePhotos, PHOTO_ADDRESSES } from './workload.ts';

const ASSETS = path.resolve(import.meta.dirname, '../../content/assets');
const OUT = path.resolve(import.meta.dirname, '../bench-out/video');
const ANIMATIONS = ['fade', 'rise', 'pan', 'pop', 'breathe', 'drift', 'tumble'];
const SIZE = { width: 1280, height: 720 };

const photo = (index: number, more: object) => ({
  type: 'image',
  qtvElementType: 'image',
  src: PHOTO_ADDRESSES[index % 2],
  width: 1200,
  height: 900,
  ...more,
});
const words = (text: string, more: object) => ({
  type: 'textbox',
  qtvElementType: 'text',
  text,
  fontFamily: 'DejaVu Sans',
  fill: '#203a72',
  ...more,
});

/** A page as people make them for a post: a photo, two texts and some shapes, all of which move. */
const page = (index: number) => ({
  page_num: index + 1,
  background: '#fff4dd',
  backgroundImage: null,
  effect: 'effect1',
  time: 2.5,
  elements: [
    photo(index, { left: 40, top: 60, scaleX: 0.5, scaleY: 0.5 }),
    ...Array.from({ length: 12 }, (_, at) => ({
      type: 'rect',
      qtvElementType: 'shape',
      left: 660 + (at % 4) * 140,
      top: 420 + Math.floor(at / 4) * 90,
      width: 120,
      height: 70,
      rx: 12,
      ry: 12,
      fill: `hsl(${at * 30} 70% 60%)`,
    })),
    words('A better morning', { left: 680, top: 80, width: 560, fontSize: 64 }),
    words('Coffee, slowly', { left: 680, top: 260, width: 560, fontSize: 40, qtvAnimationType: 'pulse' }),
  ],
});
const madeUp = {
  id: 'film',
  name: 'Film',
  ...SIZE,
  fontUrls: {},
  pages: [0, 1, 2, 3].map(page),
} as unknown as ResolvedDocument;

/** A design of the library whose elements all move. */
function movingDesign(folder: string, id?: string): ResolvedDocument {
  const vault = Vault.open(folder);
  try {
    const doc = resolveDesign(vault, id ?? vault.list({ limit: 1 })[0]?.id ?? '');
    if (!doc) throw new Error('The library has no such design.');
    for (const each of doc.pages) {
      each.effect = 'effect1';
      for (const [at, element] of each.elements.entries())
        element.qtvAnimationType = ANIMATIONS[at % ANIMATIONS.length];
    }
    return doc;
  } finally {
    vault.close();
  }
}

/** Frames that are looked at, and decibels below which one shows something else than the one before. */
const SAMPLES = 20;
const MOVED = 42;

/** Whether the file shows a film: one that stands still has as many frames, and hardly fewer bytes. */
function reportMotion(file: string, film: VideoResult, pages: number): void {
  const chosen = Array.from({ length: SAMPLES }, (_, at) => Math.floor((at * film.frames) / SAMPLES));
  const samples = framesOf(file, film, chosen);
  const moved = samples.filter((frame, at) => at && likeness(frame, samples[at - 1]!) < MOVED).length;
  // Pages that stand still are new when they come.
  const holds = moved >= pages && samples.every(({ length }) => length > 0);
  console.log(`motion: ${moved} of ${SAMPLES - 1} steps show something new, ${holds ? 'PASS' : 'FAIL'}`);
  if (!holds) process.exitCode = 1;
}

const [given, id] = process.argv.slice(2);
const root = given && path.resolve(given);
if (root && !fs.existsSync(root)) throw new Error(`There is no folder ${given}.`);
const { desktop, library, end } = await (root
  ? startExportDesktop(ASSETS, (place) => mayShow(root, place), root)
  : startExportDesktop());
try {
  if (!root) await makePhotos(library);
  const doc = root ? movingDesign(root, id) : madeUp;
  const elements = doc.pages.reduce((count, each) => count + each.elements.length, 0);
  console.log(`${doc.name}: ${doc.width} × ${doc.height}, ${doc.pages.length} pages, ${elements} elements`);

  fs.mkdirSync(OUT, { recursive: true });
  const outFile = path.join(OUT, 'film.mp4');
  const ours = () => exportFilm(desktop, { doc, outFile, shortSide: 720 });
  const film = await ours();
  const { width, height, frames, seconds, bytes, playsEverywhere } = film;
  const codec = playsEverywhere ? 'H.264' : 'VP9 or VP8';
  const size = `${width} × ${height}, ${frames} frames, ${seconds} s, ${(bytes / 1024).toFixed(0)} KB`;
  console.log(`${path.relative('', outFile)}: MP4 with ${codec}, ${size}`);
  reportMotion(outFile, film, doc.pages.length);
  if (root) {
    const time = await millisecondsOf(ours);
    console.log(`${time.toFixed(0)} ms, ${((1000 * frames) / time).toFixed(0)} frames a second`);
  } else reportTime('10 s of 1280 × 720 to MP4', (await inTurn({ ours }, 5)).ours, 3000);
} finally {
  await end();
}
