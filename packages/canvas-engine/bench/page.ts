/** The browser's side of the measurements: each is an operation of `window.bench` that answers milliseconds. */
import { Canvas } from '../src/index.ts';
import type { SceneCanvas } from '../src/contracts.ts';
import { crowd, drawPlain, page, seeded } from './workload.ts';

const SIZE = { width: 1280, height: 720 };

const median = (times: number[]): number => times.sort((one, other) => one - other)[times.length >> 1]!;

/** Reading a pixel back makes the browser finish what it has queued. */
function timed(canvases: readonly HTMLCanvasElement[], step: () => void): number {
  const start = performance.now();
  step();
  for (const canvas of canvases) canvas.getContext('2d')!.getImageData(0, 0, 1, 1);
  return performance.now() - start;
}

const repeated = (times: number, step: (index: number) => number): number =>
  median(Array.from({ length: times }, (_, index) => step(index)));

const nextFrame = () => new Promise(requestAnimationFrame);

/** The time of a frame, from the change to the picture on the screen; the browser runs without a frame limit. */
async function frames(change: (index: number) => void): Promise<number> {
  const count = 120;
  for (let index = 0; index < 5; index++) {
    change(index);
    await nextFrame();
  }
  const start = performance.now();
  for (let index = 0; index < count; index++) {
    change(index);
    await nextFrame();
  }
  return (performance.now() - start) / count;
}

function plainCanvas(): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), SIZE);
  document.body.replaceChildren(canvas);
  return canvas.getContext('2d')!;
}

/** Two photos of 1200 × 900 pixels, as files. */
async function photos(): Promise<[string, string]> {
  const make = async (hue: number) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1200, height: 900 });
    const context = canvas.getContext('2d')!;
    const random = seeded(hue);
    for (let index = 0; index < 4000; index++) {
      context.fillStyle = `hsl(${hue + random() * 60} 60% ${random() * 100}%)`;
      context.fillRect(random() * 1200, random() * 900, random() * 90, random() * 90);
    }
    const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.9));
    return URL.createObjectURL(file!);
  };
  return [await make(20), await make(200)];
}

const PAPER = { width: 1500, height: 2100, zoom: 0.5 };

async function crowdedPage(count: number): Promise<SceneCanvas> {
  document.body.innerHTML = '<canvas id="page"></canvas>';
  const engine = new Canvas();
  engine.setConfig({ enableContextMenu: false });
  return engine.draw('page', {
    ...SIZE,
    zoom: 1,
    background: '#ffffff',
    objects: crowd(count, SIZE.width, SIZE.height),
  });
}

const bench = {
  plainRedraw(count: number): number {
    const context = plainCanvas();
    const records = crowd(count, SIZE.width, SIZE.height);
    return repeated(11, () =>
      timed([context.canvas], () => {
        context.clearRect(0, 0, SIZE.width, SIZE.height);
        for (const record of records) drawPlain(context, record);
      }),
    );
  },

  async redraw(count: number): Promise<number> {
    const canvas = await crowdedPage(count);
    return repeated(11, () => timed([canvas.lowerCanvasEl], () => canvas.renderAll()));
  },

  /** A frame of one finished picture and one element, drawn and shown: what a drag comes down to. */
  async plainDrag(count: number): Promise<number> {
    const context = plainCanvas();
    const records = crowd(count, SIZE.width, SIZE.height);
    const picture = Object.assign(document.createElement('canvas'), SIZE);
    for (const record of records) drawPlain(picture.getContext('2d')!, record);
    return frames((index) => {
      context.clearRect(0, 0, SIZE.width, SIZE.height);
      context.drawImage(picture, 0, 0);
      drawPlain(context, { ...records[0]!, left: index });
    });
  },

  /** Drags the element in the middle of the stack with the pointer. */
  async drag(count: number): Promise<number> {
    const canvas = await crowdedPage(count);
    const object = canvas.getObjects()[Math.floor(count / 2 / 10) * 10]!;
    canvas.setActiveObject(object);
    // Others lie above it: with this key the press goes to the selected one.
    canvas.altSelectionKey = 'ctrlKey';
    const { x, y } = object.getCenterPoint();
    const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
    const send = (type: string, dx: number, target: EventTarget) =>
      target.dispatchEvent(
        new MouseEvent(type, {
          bubbles: true,
          clientX: left + x + dx,
          clientY: top + y,
          buttons: 1,
          ctrlKey: true,
        }),
      );
    send('mousedown', 0, canvas.upperCanvasEl);
    const time = await frames((index) => send('mousemove', index, document));
    send('mouseup', 60, document);
    if (Math.abs(object.getCenterPoint().x - x) < 50)
      throw new Error('The element did not follow the pointer.');
    return time;
  },

  /** A frame of a page that somebody zooms into and out of. */
  async zoom(count: number): Promise<number> {
    await crowdedPage(count);
    const engine = window.quorrinEngine as Canvas;
    return frames((index) => engine.setZoom(0.7 + Math.sin(index / 20) * 0.2));
  },

  /** Pages that differ, with the same two photos: the photos are decoded once. */
  async plainPages(): Promise<number> {
    const files = await photos();
    const pictures = new Map<string, HTMLImageElement>();
    for (const src of files) {
      const picture = Object.assign(new Image(), { src });
      await picture.decode();
      pictures.set(src, picture);
    }
    const context = plainCanvas();
    Object.assign(context.canvas, { width: PAPER.width * PAPER.zoom, height: PAPER.height * PAPER.zoom });
    context.scale(PAPER.zoom, PAPER.zoom);
    return repeated(30, (index) =>
      timed([context.canvas], () => {
        context.fillStyle = '#ffffff';
        context.fillRect(0, 0, PAPER.width, PAPER.height);
        for (const record of page(index + 1, files, PAPER.width, PAPER.height))
          drawPlain(context, record, pictures);
      }),
    );
  },

  async pages(): Promise<number> {
    const files = await photos();
    document.body.innerHTML = '<canvas id="page"></canvas>';
    const engine = new Canvas();
    engine.setConfig({ enableContextMenu: false });
    const record = (seed: number) => ({
      ...PAPER,
      background: '#ffffff',
      objects: page(seed, files, PAPER.width, PAPER.height),
    });
    const canvas = await engine.draw('page', record(100));
    const times: number[] = [];
    for (let index = 0; index < 30; index++) {
      const next = record(index + 1);
      const start = performance.now();
      await engine.update(next);
      canvas.getContext().getImageData(0, 0, 1, 1);
      times.push(performance.now() - start);
    }
    return median(times);
  },

  /** Megabytes that 200 reloads of a page with filtered photos leave behind, as undo does them. */
  async reloads(): Promise<number> {
    const files = await photos();
    document.body.innerHTML = '<canvas id="page"></canvas>';
    const engine = new Canvas();
    engine.setConfig({ enableContextMenu: false });
    const objects = page(1, files, PAPER.width, PAPER.height).map((record) =>
      record.type === 'image' ? { ...record, filters: [{ type: 'Brightness', brightness: 0.1 }] } : record,
    );
    await engine.draw('page', { ...PAPER, objects });
    const used = () => {
      (window as { gc?(): void }).gc?.();
      return (performance as never as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize / 2 ** 20;
    };
    for (let index = 0; index < 20; index++) await engine.reloadCanvas({ objects });
    const before = used();
    for (let index = 0; index < 200; index++) await engine.reloadCanvas({ objects });
    return used() - before;
  },
};

Object.assign(window, { bench });
export type Bench = typeof bench;
