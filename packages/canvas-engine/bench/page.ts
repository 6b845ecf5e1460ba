/** The browser's side of the measurements: each is an operation of `window.bench` that answers milliseconds. */
import { Canvas } from '../src/index.ts';
import type { SceneCanvas } from '../src/contracts.ts';
import { crowd, drawPlain } from './workload.ts';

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

function plainCanvas(): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), SIZE);
  document.body.replaceChildren(canvas);
  return canvas.getContext('2d')!;
}

async function page(count: number): Promise<SceneCanvas> {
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
    const canvas = await page(count);
    return repeated(11, () => timed([canvas.lowerCanvasEl], () => canvas.renderAll()));
  },

  /** One finished picture and one element: what a frame of a drag comes down to. */
  plainDrag(count: number): number {
    const context = plainCanvas();
    const records = crowd(count, SIZE.width, SIZE.height);
    const picture = Object.assign(document.createElement('canvas'), SIZE);
    for (const record of records) drawPlain(picture.getContext('2d')!, record);
    return repeated(60, (index) =>
      timed([context.canvas], () => {
        context.clearRect(0, 0, SIZE.width, SIZE.height);
        context.drawImage(picture, 0, 0);
        drawPlain(context, { ...records[0]!, left: index });
      }),
    );
  },

  /** Drags the element in the middle of the stack with the pointer. */
  async drag(count: number): Promise<number> {
    const canvas = await page(count);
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
    const time = repeated(60, (index) =>
      timed([canvas.lowerCanvasEl, canvas.upperCanvasEl], () => {
        send('mousemove', index, document);
        canvas.renderAll();
      }),
    );
    send('mouseup', 60, document);
    if (Math.abs(object.getCenterPoint().x - x - 59) > 2)
      throw new Error('The element did not follow the pointer.');
    return time;
  },
};

Object.assign(window, { bench });
export type Bench = typeof bench;
