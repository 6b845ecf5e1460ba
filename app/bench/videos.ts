// Ten seconds of a moving design as a video, beside what the browser needs to encode them: npx node app/bench/videos.ts
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import { inTurn, reportTime } from '../../packages/vault/bench/measure.ts';
import { exportFilm } from '../exports/video/export-video.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { makePhotos, PHOTO_ADDRESSES } from './workload.ts';

const SIZE = { width: 1280, height: 720 };
const { desktop, library, end } = await startExportDesktop();
await makePhotos(library);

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
const doc = {
  id: 'film',
  name: 'Film',
  ...SIZE,
  fontUrls: {},
  pages: [0, 1, 2, 3].map(page),
} as unknown as ResolvedDocument;

const outFile = path.join(library, 'film.mp4');
const ours = () => exportFilm(desktop, { doc, outFile, shortSide: 720 });
console.log(await ours());
const times = await inTurn({ ours }, 5);
reportTime('10 s of 1280 × 720 to MP4', times.ours, 3000);
if (process.argv.includes('--keep')) console.log(outFile);
else await end();
