/*
 * Runs the clipboard, stacking, turning and aligning commands on a drawn page and checks where the
 * objects end up. Most tests draw records, select by id, run an action or a bare command, then
 * read positions, ids or stack order back from the canvas. The copied object lives on window and
 * outlasts a test, so tests that paste make their own copy first.
 */
import { expect, test, vi } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import type { Alignment, SceneObject } from '../contracts.ts';
import { FabricImage, Group, Rect } from '../scene.ts';
import { Cut, Duplicate, Order, Paste, Rotate } from './actions.ts';
import { AlignToPageCommand, OrderCommand } from './arrange-commands.ts';
import { CopyCommand } from './clipboard-commands.ts';
import { Invoker } from './invoker.ts';
import { copyOf } from './copies.ts';

/**
 * The extra fields come last so that they replace the defaults: a left of 130 moves the square and
 * keeps its size.
 */
const square = (id: string, more: object = {}) =>
  rectangle({ id, left: 100, top: 100, width: 50, height: 50, ...more });

const places = (objects: SceneObject[]) => objects.map(({ left, top }) => [left, top]);

/**
 * Copies through the invoker but doesn't paste, so that a test starts with a filled clipboard and
 * its sources still selected.
 */
async function copied(ids: string[], ...records: Parameters<typeof drawPage>[0] & object) {
  const { canvas } = await drawPage(records);
  const invoker = new Invoker();
  canvas.selectObjects(ids);
  invoker.setCommand(new CopyCommand(canvas));
  await invoker.execute();
  return { canvas, invoker };
}

test('each paste lands a step further, with an id of its own, and is there when it is announced', async () => {
  const { canvas, invoker } = await copied(['a'], square('a'));
  const counts: number[] = [];
  // Counting inside the listener shows what a host would find at that moment: announcing before
  // the copy is added would give 1, 2, 3 instead of 2, 3, 4.
  canvas.on('qtv:data_changed', () => void counts.push(canvas.getObjects().length));
  for (let time = 0; time < 3; time++) await new Paste(canvas, invoker).execute();
  const pasted = canvas.getObjects().slice(1);
  expect(places(pasted)).toEqual([
    [140, 140],
    [180, 180],
    [220, 220],
  ]);
  expect(new Set(pasted.map((object) => object.id)).size).toBe(3);
  expect(canvas.getActiveObject()).toBe(pasted[2]);
  // The buffer moves along with each paste, from 100 to 140, 180 and 220, which is how the next
  // paste knows where to go.
  expect(window.qtvCopyObject).toMatchObject({ left: 220, top: 220 });
  expect(counts).toEqual([2, 3, 4]);
});

test('a pasted selection stays together, and its links lead to the copies', async () => {
  const photo = square('photo', { clipPath: square('frame', { absolutePositioned: true }) });
  const { canvas, invoker } = await copied(['frame', 'photo', 'text'], square('frame'), photo, textbox());
  await new Paste(canvas, invoker).execute();
  const [frame, copy] = canvas.getObjects().slice(3) as [SceneObject, SceneObject];
  expect(canvas.getActiveObjects()).toHaveLength(3);
  expect(frame.id).not.toBe('frame');
  expect((copy.clipPath as SceneObject).id).toBe(frame.id);
  // Objects in a multiple selection have positions relative to it. Letting go of it gives them
  // page positions again, here 100 + 40.
  canvas.discardActiveObject();
  expect(places([frame, copy])).toEqual([
    [140, 140],
    [140, 140],
  ]);
});

test('a copied picture is cut where its copied mask lies; without that it takes its cut-out along', async () => {
  const photo = square('photo', {
    clipPath: square('frame', { left: 130, absolutePositioned: true }),
  });
  const { canvas, invoker } = await copied(['frame', 'photo'], square('frame', { left: 130 }), photo);
  for (let time = 0; time < 2; time++) await new Paste(canvas, invoker).execute();
  canvas.discardActiveObject();
  // Two sources and a first paste of two come before index 4, so these are from the second paste.
  // The frame has gone two steps: 130 + 80 = 210 and 100 + 80 = 180.
  const [frame, both] = canvas.getObjects().slice(4) as [SceneObject, SceneObject];
  expect(places([frame, both.clipPath as SceneObject])).toEqual([
    [210, 180],
    [210, 180],
  ]);
  canvas.selectObject('photo');
  await new Duplicate(canvas, invoker).execute();
  const alone = canvas.getActiveObject()!;
  const cutOut = alone.clipPath as SceneObject;
  expect(cutOut.absolutePositioned).toBe(false);
  // The cut-out is now measured from the picture's middle. Its own middle was at 130 + 25 = 155
  // and the picture's at 100 + 25 = 125, which leaves 30 across and 0 down.
  expect(cutOut.getCenterPoint()).toMatchObject({ x: 30, y: 0 });
});

test('duplicate and cut work on what is selected, and do nothing without it', async () => {
  const { canvas, invoker } = await copied(['a'], square('a'), square('b', { left: 0 }));
  canvas.selectObject('b');
  await new Duplicate(canvas, invoker).execute();
  // The square b starts at 0, 100, so this place shows that its copy replaced the earlier one of
  // a, which would have landed at 140, 140.
  expect(places(canvas.getObjects().slice(2))).toEqual([[40, 140]]);
  canvas.selectObject('a');
  await new Cut(canvas, invoker).execute();
  expect([canvas.getItem('a'), window.qtvCopyObject?.id]).toEqual([null, 'a']);
  const changed = vi.fn();
  canvas.on('qtv:data_changed', changed);
  // The cut has left nothing selected while a is still in the clipboard, so a duplicate that
  // didn't check the selection would add a third object and announce it.
  await new Duplicate(canvas, invoker).execute();
  await new Cut(canvas, invoker).execute();
  expect([canvas.getObjects().length, changed.mock.calls.length]).toEqual([2, 0]);
});

test('a copied video shows what its source shows', async () => {
  const video = document.createElement('video');
  const clip = new FabricImage(video, { width: 160, height: 90 }).set({ videoSrc: 'clip.mp4' });
  const copy = await copyOf(new Group([clip, new Rect({ width: 10, height: 10 })]));
  // Source and copy share one video element. It has no file loaded, so the size of 160 by 90 has
  // to come from the copied object.
  expect((copy.getObjects()[0] as FabricImage).getElement()).toBe(video);
  expect(copy.getObjects()[0]).toMatchObject({ width: 160, height: 90 });
});

// The letters give the stack from the bottom up. With c and d going forward, d is at the end and c
// has a selected neighbour, so neither moves. With b and d going backward, b passes a, then d
// passes c. A type that isn't known, such as sideways, finds no step and leaves the order as it
// is.
test.each([
  ['bring_forward', ['b'], 'acbd'],
  ['bring_forward', ['c', 'd'], 'abcd'],
  ['bring_backward', ['b', 'd'], 'badc'],
  ['bring_to_front', ['a', 'b'], 'cdab'],
  ['send_to_back', ['b', 'd'], 'bdac'],
  ['sideways' as 'send_to_back', ['b'], 'abcd'],
] as const)('%s moves %j in the stack', async (type, ids, order) => {
  const { canvas } = await drawPage(['a', 'b', 'c', 'd'].map((id) => square(id)));
  canvas.selectObjects(ids);
  new OrderCommand(canvas, type).execute();
  expect(
    canvas
      .getObjects()
      .map((object) => object.id)
      .join(''),
  ).toBe(order);
});

test('a new order is announced before the grid lines hear of it', async () => {
  const { canvas } = await drawPage([square('a'), square('b')]);
  const heard: string[] = [];
  for (const event of ['qtv_sorted', 'qtv:data_changed'] as const)
    canvas.on(event, () => void heard.push(event));
  canvas.selectObject('a');
  await new Order(canvas, new Invoker(), 'bring_to_front').execute();
  expect(heard).toEqual(['qtv:data_changed', 'qtv_sorted']);
});

test.each<[Alignment, [number, number]]>([
  ['left', [50, 125]],
  ['right', [350, 125]],
  ['top', [125, 50]],
  ['bottom', [125, 250]],
  ['horizontal_center', [200, 125]],
  ['vertical_center', [125, 150]],
  ['center_both', [200, 150]],
])('aligns a turned square to the page: %s', async (type, centre) => {
  // A square with this side has a diagonal of 100, so turned by 45 degrees its bounding box is 100
  // wide and high. At the left edge its centre is at 50; on this page of 400 by 300 the right edge
  // gives 400 - 50 = 350. An axis that isn't aligned stays at 125.
  const side = 100 / Math.SQRT2;
  const turned = {
    originX: 'center',
    originY: 'center',
    angle: 45,
    left: 125,
    top: 125,
    width: side,
    height: side,
  };
  const { canvas } = await drawPage([square('a', turned)]);
  canvas.selectObject('a');
  new AlignToPageCommand(canvas, type).execute();
  const { x, y } = canvas.getItem('a')!.getCenterPoint();
  expect([Math.round(x), Math.round(y)]).toEqual(centre);
});

test('turns about the middle', async () => {
  const { canvas } = await drawPage([rectangle({ id: 'a', angle: 30 })]);
  canvas.selectObject('a');
  const before = canvas.getItem('a')!.getCenterPoint();
  await new Rotate(canvas, new Invoker(), 90).execute();
  expect(canvas.getItem('a')!.angle).toBe(90);
  // The centre is worked out in floating point, so it may differ by a rounding error but by no
  // visible distance.
  expect(canvas.getItem('a')!.getCenterPoint().distanceFrom(before)).toBeLessThan(1e-6);
});
