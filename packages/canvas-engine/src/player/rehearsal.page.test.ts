import { expect, test } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import type { SceneObject } from '../contracts.ts';
import { ANIMATIONS } from './catalogue.ts';
import { playOnScreen } from './on-screen.ts';
import { rehearse } from './rehearsal.ts';

const frame = rectangle({ id: 'frame', left: 100, top: 100 });
const photo = rectangle({ id: 'photo', left: 80, top: 90, clipPath: { ...frame, absolutePositioned: true } });
const more = { angle: 20, shadow: { color: '#000', blur: 4, offsetX: 2, offsetY: 2 }, underline: true };
const line = rectangle({
  type: 'line',
  id: 'line',
  x1: 0,
  y1: 0,
  x2: 50,
  y2: 50,
  fill: '',
  stroke: '#000',
  strokeWidth: 2,
});

test('whatever is tried out, the page is stored as it was', async () => {
  const { canvas } = await drawPage([
    ...[
      frame,
      photo,
      line,
      textbox({ id: 'box', ...more }),
      textbox({ id: 'again', qtvFlowObjectId: 'box' }),
    ],
    textbox({ type: 'curvedText', id: 'curved', radius: 200, left: 200, top: 200 }),
  ]);
  const stored = (): string => JSON.stringify(canvas.toObject());
  const before = stored();
  for (const object of canvas.getObjects())
    for (const { id } of ANIMATIONS) {
      const rehearsal = rehearse(canvas, object, id, 3);
      for (const share of [0, 0.2, 0.5, 0.99]) {
        rehearsal.advance(share * rehearsal.seconds);
        canvas.renderAll();
      }
      rehearsal.end();
      expect(stored(), `${object.id} ${id}`).toBe(before);
    }
});

test('an animation is tried at once, for the element’s own time, with what belongs to the element', async () => {
  const own = { qtvAnimationOption: { startTime: 2, duration: 0.2, easing: 'none', splitText: false } };
  const { canvas } = await drawPage([{ ...frame, ...own }, photo]);
  const [moving, framed] = canvas.getObjects() as [SceneObject, SceneObject];
  const rehearsal = rehearse(canvas, moving, 'fade', 3);
  expect(rehearsal.seconds).toBe(0.2);
  rehearsal.advance(0.1);
  expect([moving.opacity, framed.opacity]).toEqual([0.5, 0.5]);
  const moments: number[] = [];
  const play = { seconds: 0.2, advance: (seconds: number) => void moments.push(seconds) };
  await new Promise<void>((ended) => {
    playOnScreen(play, { ended });
  });
  expect([moments[0], moments.at(-1)]).toEqual([0, 0.2]);
});
