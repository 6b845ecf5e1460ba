/** The browser's side: a collage of 24 photos of 12 megapixels on a page of 2400 × 3000 pixels. */
import { newCollage, type CollageProject, type FrameItem } from '@vantelle/design-format/collage/index';
import { createCollageEngine } from '../src/collage/index.ts';
import { seeded } from './workload.ts';

const PHOTO = { width: 4000, height: 3000 };
const ROWS = 6;
const COLS = 4;
/** Pixels of the page on the stage of a large window. */
const STAGE = { width: 960, height: 1200 };

async function photo(seed: number): Promise<string> {
  const g = new OffscreenCanvas(PHOTO.width, PHOTO.height).getContext('2d')!;
  const random = seeded(seed + 1);
  for (let box = 0; box < 6000; box++) {
    g.fillStyle = `hsl(${random() * 360} 60% ${random() * 100}%)`;
    g.fillRect(random() * 4000, random() * 3000, random() * 300, random() * 200);
  }
  return URL.createObjectURL(await g.canvas.convertToBlob({ type: 'image/jpeg', quality: 0.92 }));
}

const places = Array.from({ length: ROWS * COLS }, (_, index) => index);

const frame = (index: number): FrameItem => ({
  kind: 'frame',
  id: `f${index}`,
  shape: 'rounded',
  cell: { x: (index % COLS) / COLS, y: Math.floor(index / COLS) / ROWS, w: 1 / COLS, h: 1 / ROWS },
  image: { media: `m${index}`, zoom: 1.2, panX: 0.3, panY: 0, rotation: 0 },
});

const collage = (): CollageProject => ({
  ...newCollage({ id: 'c', size: 'print-8x10' }),
  media: places.map((index) => ({ id: `m${index}`, ref: `${index}.jpg`, ...PHOTO })),
  items: places.map(frame),
});

const median = (times: number[]): number => times.sort((one, other) => one - other)[times.length >> 1]!;

/** Reading a pixel back makes the browser finish what it has queued. */
function timed(canvas: HTMLCanvasElement, draw: () => void): number {
  const start = performance.now();
  draw();
  canvas.getContext('2d')!.getImageData(0, 0, 1, 1);
  return performance.now() - start;
}

let urls: Record<string, string> = {};

const bench = {
  async photos(): Promise<void> {
    for (const index of places) urls = { ...urls, [`m${index}`]: await photo(index) };
  },

  /** Milliseconds until all photos show, the longest time in which the window stood still, and a redraw after that. */
  async stage(changes: Partial<CollageProject> = {}) {
    let arrived = 0;
    const engine = createCollageEngine({
      fonts: async () => ({}),
      registerFonts: async () => {},
      mediaUrls: async () => urls,
      arrived: () => (arrived += 1),
    });
    const canvas = Object.assign(document.createElement('canvas'), STAGE);
    const project = { ...collage(), ...changes };
    const start = performance.now();
    let [last, still] = [start, 0];
    while (arrived <= places.length) {
      engine.draw(canvas, project);
      await new Promise(requestAnimationFrame);
      still = Math.max(still, performance.now() - last);
      last = performance.now();
    }
    const shown = performance.now() - start;
    const redraws = places.map(() => timed(canvas, () => engine.draw(canvas, project)));
    engine.dispose();
    return { shown: Math.round(shown), still: Math.round(still), redraw: Number(median(redraws).toFixed(1)) };
  },

  async file(scale: number) {
    const engine = createCollageEngine({
      fonts: async () => ({}),
      registerFonts: async () => {},
      mediaUrls: async () => urls,
    });
    const start = performance.now();
    const { width, height } = await engine.render(collage(), scale);
    return { width, height, ms: Math.round(performance.now() - start) };
  },
};

export type CollageBench = typeof bench;
Object.assign(window, { bench });
