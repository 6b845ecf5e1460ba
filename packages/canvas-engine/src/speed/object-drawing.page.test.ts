/*
 * Draws small pages and reads their pixels back to check that bitmaps don't spoil how objects
 * look. Some tests draw the same thing in two ways, such as directly and by way of a bitmap, or
 * alone and in a group, and allow a small difference in each colour value. Others look at single
 * points or at a stretch beside a group, where a wrong way of drawing gives a clearly different
 * colour.
 */
import { describe, expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { makeRecords } from '../../testing/records.ts';
import type { SceneCanvas } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';

const pixels = (canvas: SceneCanvas): Uint8ClampedArray =>
  canvas.getContext().getImageData(0, 0, canvas.lowerCanvasEl.width, canvas.lowerCanvasEl.height).data;

/** The largest difference of one colour value between two drawings of a page: as it is, and by way of bitmaps. */
async function differenceToBitmaps(objects: ElementRecord[], zoom: number): Promise<number> {
  const { canvas } = await drawPage(objects, { zoom });
  const direct = pixels(canvas);
  expect(direct.some((value) => value !== 255)).toBe(true);
  // The object's own `shouldCache` hides the one from its prototype, and with it the choice made
  // in `chooseBitmaps`. It has to set `ownCaching` too, which `drawAsOneThing` reads.
  for (const object of canvas.getObjects())
    object.shouldCache = () => {
      object.ownCaching = true;
      return true;
    };
  canvas.renderAll();
  const wayround = pixels(canvas);
  return direct.reduce((most, value, index) => Math.max(most, Math.abs(value - wayround[index]!)), 0);
}

const PLAIN = ['rect', 'circle', 'ellipse', 'triangle', 'polygon', 'text', 'i-text with a character map'];

describe('an object looks the same whether it is drawn directly or on a bitmap first', () => {
  const records = makeRecords().filter(([name]) => PLAIN.includes(name));
  const styled: [string, ElementRecord][] = [
    ['outlined', rectangle({ stroke: '#00ff00', strokeWidth: 6, strokeLineJoin: 'round', scaleX: 1.5 })],
    [
      'dashed',
      rectangle({ stroke: '#00ff00', strokeWidth: 6, strokeDashArray: [9, 4], paintFirst: 'stroke' }),
    ],
    ['spaced', textbox({ charSpacing: 200, width: 200 })],
    ['justified', textbox({ text: 'one two three four five six', textAlign: 'justify', width: 150 })],
    ['outlined text', textbox({ stroke: '#ff0000', strokeWidth: 2, fontSize: 50, width: 250 })],
  ];
  test.each([...records, ...styled])('%s', async (_name, record) => {
    expect(await differenceToBitmaps([record], 1)).toBeLessThan(12);
    expect(await differenceToBitmaps([record], 0.73)).toBeLessThan(12);
  });
});

/**
 * A member's place counts from its group's centre: with the group at 0, 0 and 400 by 300 in size,
 * -190 and -130 come to 10 and 20 on the page.
 */
const inGroup = (member: ElementRecord, more: object = {}): ElementRecord => ({
  ...rectangle({ type: 'group', left: 0, top: 0, width: 400, height: 300, ...more }),
  objects: [{ ...member, left: -190, top: -130 }],
});
const outlined = rectangle({ fill: '#0000ff', stroke: '#ff0000', strokeWidth: 10 });

test.each([
  ['by itself', { ...outlined, opacity: 0.5 }],
  ['in a group', inGroup({ ...outlined, opacity: 0.5 })],
  ['as a group', inGroup(outlined, { opacity: 0.5 })],
  ['as a group with shadows', inGroup({ ...outlined, shadow: { blur: 4 } }, { opacity: 0.5 })],
])('a see-through object is one thing: its outline hides its fill, %s', async (_name, seeThrough) => {
  const { canvas } = await drawPage([seeThrough]);
  // On the inner half of the outline.
  const [red, green, blue] = pixel(canvas, 60, 28);
  // Half-clear red over white gives 255, 128, 128, and 12.8 rounds to 13. If the blue fill lay
  // half-clear beneath, red would fall to about 191.
  expect([red, Math.round(green! / 10), Math.round(blue! / 10)]).toEqual([255, 13, 13]);
});

test('what multiplies in a group does so with the page where its group says it, and with the group alone otherwise', async () => {
  const yellow = rectangle({ fill: '#ffff00', globalCompositeOperation: 'multiply' });
  const below = rectangle({ left: 0, top: 0, width: 400, height: 300, fill: '#00ffff' });
  const colour = async (more: object) => {
    const { canvas } = await drawPage([below, inGroup(yellow, more)]);
    return [...pixel(canvas, 30, 40)].slice(0, 3);
  };
  const through = { qtvStyles: { blendsThrough: true } };
  // In the group's bitmap yellow finds nothing below to multiply with and stays yellow. Drawn
  // through to the page it meets #00ffff, and the products of the channels are 0, 255 and 0.
  expect(await colour({})).toEqual([255, 255, 0]);
  expect(await colour(through)).toEqual([0, 255, 0]);
  // Seen through, a group is one thing: yellow lies over the blue then.
  expect((await colour({ ...through, opacity: 0.5 }))[0]).toBeGreaterThan(100);
});

test('see-through letters are as sharp as solid ones', async () => {
  const drawn = async (opacity: number) => {
    const { canvas } = await drawPage([textbox({ left: 10.3, top: 20.7, fill: '#000000', opacity })], {
      zoom: 0.9,
    });
    return pixels(canvas);
  };
  const solid = await drawn(1);
  const faint = await drawn(0.5);
  // Half-clear over white, each value should land midway to 255: 0 becomes 127.5, and 255 stays.
  const isOff = solid.some((value, index) => Math.abs((255 + value) / 2 - faint[index]!) > 12);
  expect(isOff).toBe(false);
});

test('see-through letters are whole, also where they climb out of their text', async () => {
  const lowest = async (opacity: number) => {
    const tall = textbox({ text: `A${'\u0323'.repeat(12)}`, left: 100, top: 40, fontSize: 60, opacity });
    const drawn = pixels((await drawPage([tall])).canvas);
    // Values run row by row from the top, so the last dark one lies in the lowest row that the
    // marks reach. A bitmap too short for them would cut them off and give a smaller index.
    return drawn.findLastIndex((value) => value < 200);
  };
  expect(await lowest(0.5)).toBe(await lowest(1));
});

test.each([0, 20])(
  'letters in a group are as sharp as those of a text by itself, turned by %i°',
  async (angle) => {
    const text = textbox({ fill: '#000000' });
    const turn = (angle * Math.PI) / 180;
    // Turns the member's offset of 10 and 20 about the group's corner, so that the lone text lies
    // on the same spot. At 0° that gives 160.3 and 20.7, at 20° about 152.9 and 22.9.
    const left = 150.3 + 10 * Math.cos(turn) - 20 * Math.sin(turn);
    const top = 0.7 + 10 * Math.sin(turn) + 20 * Math.cos(turn);
    const drawn = async (record: ElementRecord) => pixels((await drawPage([record], { zoom: 0.9 })).canvas);
    const alone = await drawn({ ...text, left, top, angle });
    const grouped = await drawn(inGroup(text, { left: 150.3, top: 0.7, angle }));
    expect(alone.some((value) => value < 100)).toBe(true);
    expect(alone.some((value, index) => Math.abs(value - grouped[index]!) > 12)).toBe(false);
  },
);

const small = (...objects: ElementRecord[]): ElementRecord => ({
  ...rectangle({ type: 'group', left: -40, top: -30, width: 80, height: 60 }),
  objects,
});
const wideWord = textbox({ left: -40, top: -30, width: 300, text: 'MMMM', fontSize: 60 });

test.each([
  ['a wide word', small(wideWord)],
  ['one in a group within', small(small(wideWord))],
])('a group shows what sticks out of it: %s', async (_name, group) => {
  const { canvas } = await drawPage([{ ...group, left: 100, top: 100 }]);
  // The group ends at 100 + 80 = 180, so what is dark from 190 on comes from letters beyond its
  // edge.
  const beside = canvas.getContext().getImageData(190, 100, 100, 60).data;
  expect(beside.filter((value, at) => at % 4 === 0 && value < 100).length).toBeGreaterThan(500);
});

test('the shadow of a group is as dark at the edge of the page as within', async () => {
  const member = rectangle({ left: -150, top: -25, width: 300, shadow: { color: '#ff0000', blur: 1 } });
  const shadow = { color: '#000000', blur: 20, offsetX: 10, offsetY: 60 };
  const group = rectangle({ type: 'group', left: -150, top: 10, width: 300, objects: [member], shadow });
  const { canvas } = await drawPage([group]);
  // The shadow reaches from -140 to 160, so 0 and 60 both lie much further inside than its blur of
  // 20. A surface that ended at the page's edge would let it fade at 0.
  for (const x of [0, 60]) expect(pixel(canvas, x, 95)[0]).toBeLessThan(10);
});
