/*
 * Checks that trying an animation on an edited canvas leaves no trace and runs with the right
 * timing. `interrupt` plays a rehearsal partway and ends it, after which the canvas is compared
 * with its stored form and, for single elements, with its pixels. The last test follows the
 * opacity of an element and its photo, then lets `playOnScreen` drive a plain object to see which
 * moments it passes.
 */
import { expect, test } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import { makeRecords } from '../../testing/records.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { ANIMATIONS } from './catalogue.ts';
import { playOnScreen } from './on-screen.ts';
import { rehearse } from './rehearsal.ts';

const frame = rectangle({ id: 'frame', left: 100, top: 100 });
const photo = rectangle({ id: 'photo', left: 80, top: 90, clipPath: { ...frame, absolutePositioned: true } });
const pixels = (canvas: SceneCanvas): Uint8ClampedArray => {
  // A rehearsal's `end` merely requests a drawing, so the picture is drawn here before it is read.
  canvas.renderAll();
  const { width, height } = canvas.getElement();
  return canvas.getContext().getImageData(0, 0, width, height).data;
};

/** Plays an animation in part, and ends it in the middle. */
function interrupt(canvas: SceneCanvas, object: SceneObject, id: string): void {
  const rehearsal = rehearse(canvas, object, id, 3);
  // Stops at 0.7 so that `end` has to restore a pose from mid-motion. Drawing each step brings in
  // whatever drawing itself changes.
  for (const share of [0, 0.3, 0.7]) {
    rehearsal.advance(share * rehearsal.seconds);
    canvas.renderAll();
  }
  rehearsal.end();
}

const KINDS = ['typewriter', 'tumble', 'spin', 'draw-on', 'stomp', 'slide-out', 'block'];

test.each(makeRecords())('after an animation was tried, the page is as it was: %s', async (_name, record) => {
  const { canvas } = await drawPage([record]);
  const stored = JSON.stringify(canvas.toObject());
  const shown = pixels(canvas);
  // The same canvas serves all kinds, so leftovers of one would show in the next. Pixels are
  // compared too, as the stored form can't tell whether the drawing is stale.
  for (const id of KINDS) {
    interrupt(canvas, canvas.getObjects()[0]!, id);
    expect(JSON.stringify(canvas.toObject()), id).toBe(stored);
    const now = pixels(canvas);
    const difference = now.reduce((sum, value, at) => sum + Math.abs(value - shown[at]!), 0);
    expect(difference, id).toBeLessThan(3000);
  }
});

test('framed photos and repeated texts are left as they were, too', async () => {
  const text = textbox({ id: 'text', angle: 20 });
  const { canvas } = await drawPage([frame, photo, text, { ...text, id: 'again', qtvFlowObjectId: 'text' }]);
  const stored = JSON.stringify(canvas.toObject());
  // Index 0 is the frame, which takes its photo along, and 2 the text, which takes its repetition.
  for (const at of [0, 2])
    for (const { id } of ANIMATIONS) {
      interrupt(canvas, canvas.getObjects()[at]!, id);
      expect(JSON.stringify(canvas.toObject()), id).toBe(stored);
    }
});

test('an animation is tried at once, for the element’s own time, with what belongs to the element', async () => {
  const own = { qtvAnimationOption: { startTime: 2, duration: 0.2, easing: 'none', splitText: false } };
  const { canvas } = await drawPage([{ ...frame, ...own }, photo]);
  const [moving, framed] = canvas.getObjects() as [SceneObject, SceneObject];
  const rehearsal = rehearse(canvas, moving, 'fade', 3);
  // The stored start of 2 is ignored: a rehearsal begins at once and lasts the element's own 0.2
  // seconds.
  expect(rehearsal.seconds).toBe(0.2);
  rehearsal.advance(0.1);
  expect([moving.opacity, framed.opacity]).toEqual([0.5, 0.5]);
  const moments: number[] = [];
  const play = { seconds: 0.2, advance: (seconds: number) => void moments.push(seconds) };
  await new Promise<void>((ended) => {
    playOnScreen(play, { ended });
  });
  expect(moments[0]).toBeLessThan(0.2);
  // The final moment must be exactly the length, or the animation would stop just short of its
  // end.
  expect(moments.at(-1)).toBe(0.2);
});
