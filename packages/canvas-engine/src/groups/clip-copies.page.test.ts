/*
 * Checks that a cut-out follows the mask it was made from, mostly by reading single pixels of a
 * small drawn page. The shared setup clips a photo with the mask below it and lists the cut-out by
 * the mask's id. Tests then change the mask, bring the cut-out up to date and render again, as
 * syncClipCopies only marks the photo for redrawing.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import type { ElementRecord } from '../element-record.ts';
import { indexClipCopies, syncClipCopies } from './clip-copies.ts';
import { ActiveSelection, Group, type Path, Textbox } from '../scene.ts';
import { setPathData } from '../paths/path-data.ts';

const RED = [255, 0, 0, 255];
const WHITE = [255, 255, 255, 255];

/** A red sheet that a mask of 100 × 50 at (10, 20) cuts out; the mask itself is invisible. */
async function masked(mask: object = {}) {
  const frame = { id: 'frame', opacity: 0, ...mask };
  const photo = rectangle({ id: 'photo', left: 0, top: 0, width: 400, height: 300 });
  const { canvas } = await drawPage([rectangle(frame), photo]);
  const [shape, picture] = canvas.getObjects();
  await canvas.qtvClipPath(picture!, shape!);
  indexClipCopies(canvas);
  return { canvas, shape: shape!, picture: picture! };
}

// Turned by 90 degrees about (200, 50), the mask's doubled width spans y 50 to 250 and its height
// x 150 to 200. The point at y 240 is red only if the stretch counts, as otherwise the mask would
// end at y 150.
test('a mask that was moved, turned and stretched cuts where it stands', async () => {
  const { canvas, shape } = await masked();
  expect([pixel(canvas, 50, 40), pixel(canvas, 50, 100)]).toEqual([RED, WHITE]);
  shape.set({ left: 200, top: 50, angle: 90, scaleX: 2 });
  shape.qtvUpdateClipPath();
  canvas.renderAll();
  expect([pixel(canvas, 50, 40), pixel(canvas, 175, 240), pixel(canvas, 215, 60)]).toEqual([
    WHITE,
    RED,
    WHITE,
  ]);
});

test('it does so as part of a selection, and in a group', async () => {
  const { canvas, shape, picture } = await masked();
  const selection = new ActiveSelection([shape, picture], { canvas });
  canvas.setActiveObject(selection);
  selection.set({ left: 200 });
  syncClipCopies([selection]);
  canvas.renderAll();
  expect([pixel(canvas, 50, 40), pixel(canvas, 250, 40)]).toEqual([WHITE, RED]);
  canvas.discardActiveObject();
  canvas.remove(shape, picture);
  const group = new Group([shape, picture]);
  canvas.add(group);
  indexClipCopies(canvas);
  // The mask now spans x 210 to 310 and y 120 to 170. Passing the group alone is enough, because
  // syncClipCopies goes through its members.
  group.set({ left: group.left, top: group.top + 100 });
  expect(syncClipCopies([group])).toBe(true);
  canvas.renderAll();
  expect([pixel(canvas, 250, 40), pixel(canvas, 250, 150)]).toEqual([WHITE, RED]);
});

test('rounding the corners of a frame changes the photo inside', async () => {
  const { canvas, shape } = await masked();
  // The corner's arc will have its middle at (35, 45), about 32.5 away from this point and so
  // beyond the radius of 25.
  expect(pixel(canvas, 12, 22)).toEqual(RED);
  shape.set({ rx: 25, ry: 25 });
  shape.qtvUpdateClipPath();
  canvas.renderAll();
  expect([pixel(canvas, 12, 22), pixel(canvas, 60, 40)]).toEqual([WHITE, RED]);
});

test('a path that got new data cuts along it', async () => {
  const square = [['M', 0, 0], ['L', 50, 0], ['L', 50, 50], ['L', 0, 50], ['Z']];
  const { canvas, shape } = await masked({ type: 'path', path: square });
  setPathData(shape as Path, 'M0 0H150V50H0Z');
  shape.qtvUpdateClipPath();
  canvas.renderAll();
  expect([pixel(canvas, 150, 40), pixel(canvas, 200, 40)]).toEqual([RED, WHITE]);
});

test('a text cuts with its present words and letters', async () => {
  const { shape, picture } = await masked(textbox({ id: 'frame', opacity: 0, width: 300 }));
  shape.set({ text: 'Other', fontSize: 33 });
  shape.qtvUpdateClipPath();
  const copy = picture.clipPath as Textbox;
  expect([copy.text, copy.fontSize, copy.height]).toEqual(['Other', 33, (shape as Textbox).height]);
});

// Only the leader is told to update, so the cut-out's new left shows that the change went on
// through the repeating text to its copy.
test('a text that repeats another one cuts where that one goes', async () => {
  const { canvas, picture } = await masked(textbox({ id: 'frame', qtvFlowObjectId: 'leader' }));
  const leader = new Textbox('Hello', { id: 'leader', qtvElementType: 'text', left: 200, strokeWidth: 0 });
  canvas.add(leader);
  leader.qtvUpdateFlowObject();
  expect((picture.clipPath as Textbox).left).toBe(200);
});

const circle = rectangle({ type: 'circle', radius: 80, width: 160, height: 160 });

test.each([
  ['letters', textbox({ fontSize: 90, width: 380, angle: 5 }), false],
  ['a circle', circle, false],
  ['a circle in a group', circle, true],
])('a photo in %s covers the soft edge of what lies below', async (_, form, isGrouped) => {
  const mask = { ...form, id: 'frame', fill: '#000000' };
  const size = { left: 0, top: 0, width: 400, height: 300 };
  const clipPath = { ...mask, absolutePositioned: true };
  const pair: ElementRecord[] = [mask, rectangle({ id: 'photo', ...size, clipPath })];
  // Members are placed from the middle of their group, here (200, 150), while the clip path keeps
  // its place on the page.
  const inGroup = pair.map((one) => ({ ...one, left: Number(one.left) - 200, top: Number(one.top) - 150 }));
  const { canvas } = await drawPage(
    isGrouped ? [{ ...rectangle({ type: 'group', ...size }), objects: inGroup }] : pair,
  );
  const { data } = canvas.getContext().getImageData(0, 0, 400, 200);
  // A pixel half covered by the black mask would have about 128 here, well below the limit.
  const reds = data.filter((_red, at) => at % 4 === 0);
  // Red and white have all of it, black has none.
  expect(Math.min(...reds)).toBeGreaterThan(220);
  // White has full green and red has none, so a zero proves that the photo was drawn at all.
  expect(data.filter((_green, at) => at % 4 === 1)).toContain(0);
});
