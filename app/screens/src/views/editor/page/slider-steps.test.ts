import type { SceneCanvas } from '@vantelle/canvas-engine';
import type { ElementRecord } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { Styling } from './looks/styling.ts';
import { Choice } from './choice.ts';

/** The same numbers below `limit` in every run. */
function seeded(seed: number): (limit: number) => number {
  let state = seed;
  return (limit) => (state = (state * 48271) % 2147483647) % limit;
}

const shadow = { color: 'rgba(0, 0, 0, 0.6)', blur: 12, offsetX: 14, offsetY: 9 };

/** Elements of all kinds that reach beyond their boxes, into others, or follow others. */
function crowd(random: (limit: number) => number): ElementRecord[] {
  return Array.from({ length: 130 }, (_, index) => {
    const place = { left: random(340), top: random(260), fill: `hsl(${random(360)} 70% 50%)` };
    const looks = [
      { shadow },
      { opacity: 0.5 },
      { angle: random(90) },
      { stroke: '#123456', strokeWidth: 5 },
    ];
    const more = { ...place, ...looks[random(12)] };
    if (index % 31 === 7) return box(`${index}`, { ...more, globalCompositeOperation: 'multiply' });
    if (index % 17 === 3) return words(`${index}`, 'Words', more);
    if (index % 17 === 4) return words(`${index}`, '', { ...place, qtvFlowObjectId: `${index - 1}` });
    const mask = box(`${index - 1}`, { left: 60, top: 50, width: 90, height: 70, absolutePositioned: true });
    if (index % 29 === 10)
      return { ...mask, fill: '#00000010', absolutePositioned: undefined, id: `${index}` };
    if (index % 29 === 11) return box(`${index}`, { ...place, width: 200, height: 150, clipPath: mask });
    if (index % 13 !== 5) return box(`${index}`, more);
    const objects = [box('', { left: -25, top: -20 }), box('', { left: 0, top: 0, fill: '#00ff00', shadow })];
    return box(`${index}`, {
      ...place,
      type: 'group',
      qtvElementType: 'group',
      width: 75,
      height: 60,
      objects,
    });
  });
}

const nextFrame = () => new Promise(requestAnimationFrame);

/** How many values of the canvas differ from a full drawing, which comes after it. Seen through each other, kept pictures round. */
function wrong(canvas: SceneCanvas): number {
  const { width, height } = canvas.lowerCanvasEl;
  const read = () => canvas.getContext().getImageData(0, 0, width, height).data;
  const shown = read();
  const full = (canvas.renderAll(), read());
  return shown.filter((value, index) => Math.abs(value - full[index]!) > 8).length;
}

test.each([1, 2])('steps of a slider show and tell what a full look at the page does (%i)', async (seed) => {
  const random = seeded(seed);
  const { openPage } = await board(crowd(random));
  const canvas = openPage.canvas!;
  const found: unknown[] = [];
  const steps = [
    () => ({ opacity: 0.2 + random(8) / 10 }),
    () => ({ left: random(300) }),
    () => ({ angle: random(90) }),
  ];
  for (let run = 0; run < 12; run++) {
    const element = openPage.pageElements()[random(130)]!;
    openPage.choose([element]);
    const step = steps[run % steps.length]!;
    for (let count = 0; count < 4; count++) {
      openPage.use(Styling).apply(step(), { live: true });
      await nextFrame();
    }
    const told = openPage.selection();
    found.push(wrong(canvas), JSON.stringify(openPage.use(Choice).modelOf(element)) === JSON.stringify(told));
    // Every other run is followed by one that nobody has ended.
    if (run % 2) openPage.commit();
  }
  expect(found).toEqual(Array.from({ length: 12 }, () => [0, true]).flat());
});
