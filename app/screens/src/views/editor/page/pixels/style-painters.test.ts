/*
 * Hires hand-made workers, one at work at most, so that each answer or failure comes exactly when
 * the test calls for it.
 */
import { expect, test } from 'vitest';
import { type StyleRequest, StylePainters } from './style-painters.ts';

/** A worker that answers when it is told to. */
class SlowWorker {
  onmessage?: (event: { data: unknown }) => void;
  onerror?: () => void;
  isGone = false;
  request?: StyleRequest;
  postMessage(request: StyleRequest): void {
    this.request = request;
  }
  terminate(): void {
    this.isGone = true;
  }
}

test('a picture gets the last style that it asked for; a worker that fails is replaced', async () => {
  const workers: SlowWorker[] = [];
  const hire = () => workers[workers.push(new SlowWorker()) - 1] as unknown as Worker;
  const painters = new StylePainters(hire, 1);
  const pixels = { data: new Uint8ClampedArray(4), width: 1, height: 1 };
  const one = {};
  const other = {};
  const first = painters.paint(pixels, 'comic', one);
  // Takes the place of nothing yet: 'comic' is already with the worker. The 'metal' request after
  // it pushes this one out of the queue, so its promise gives null at once.
  const passed = painters.paint(pixels, 'flat', one);
  const last = painters.paint(pixels, 'metal', one);
  const next = painters.paint(pixels, 'pixel', other);
  expect([await passed, workers.length]).toEqual([null, 1]);
  workers[0]!.onmessage!({ data: pixels });
  expect([await first, workers[0]!.request!.style]).toEqual([pixels, 'metal']);
  // The failed worker never returns to the free ones, so the waiting 'pixel' job makes `hire` run
  // a second time.
  workers[0]!.onerror!();
  expect([await last, workers[0]!.isGone, workers[1]!.request!.style]).toEqual([null, true, 'pixel']);
  workers[1]!.onmessage!({ data: pixels });
  expect(await next).toBe(pixels);
});
