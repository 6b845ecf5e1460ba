/*
 * Checks that groups can be opened for work on their members, saved meanwhile as if closed, and
 * closed again without a change, and that objects outside the current choice step back. Most tests
 * share one page, whose turned and stretched outer group makes errors in converting places show
 * up. Pages are compared as rounded records, because those conversions leave small differences in
 * the numbers.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import type { Group } from '../scene.ts';
import { closeGroup, openGroup, withGroupsClosed } from './open-group.ts';
import { stepBack } from './step-back.ts';

const group = (id: string, more: object, ...objects: object[]) =>
  rectangle({ type: 'group', qtvElementType: 'group', id, ...more, objects });

/** A turned, stretched group of two squares, one of them in a group of its own, between two other shapes. */
const draw = () => {
  const inner = group(
    'inner',
    { left: 0, top: -20, width: 20, height: 20, angle: 10 },
    square('b', -10, -10),
  );
  const outer = {
    left: 100,
    top: 60,
    width: 80,
    height: 40,
    angle: 30,
    scaleX: 2,
    opacity: 0.5,
    qtvName: 'Badge',
  };
  return drawPage([
    rectangle({ id: 'under' }),
    group('outer', outer, square('a', -40, -20), inner),
    rectangle({ id: 'over', left: 250 }),
  ]);
};
const square = (id: string, left: number, top: number) => rectangle({ id, left, top, width: 20, height: 20 });

const groupOn = (canvas: SceneCanvas, id: string) => canvas.getItem(id) as Group & SceneObject;
const rounded = (page: unknown): unknown =>
  JSON.parse(JSON.stringify(page), (_key, value) =>
    typeof value === 'number' ? Math.round(value * 100) / 100 : value,
  );

test('an open group is stored as it was, with its inner group too, and closes to the same', async () => {
  const { canvas } = await draw();
  // Closing fits the group's box to its members, so the record to compare with is taken after one
  // such round.
  const outer = openGroup(canvas, groupOn(canvas, 'outer'));
  closeGroup(canvas, outer);
  const before = rounded(canvas.toObject());
  // The inner group lies on the page only once the outer one is open, and withGroupsClosed expects
  // the innermost last.
  const opened = [openGroup(canvas, groupOn(canvas, 'outer')), openGroup(canvas, groupOn(canvas, 'inner'))];
  const places = rounded(canvas.getObjects().map((object) => object.getCoords()));
  expect(canvas.getObjects().map(({ id }) => id)).toEqual(['under', 'a', 'b', 'over']);
  // Chosen objects have places relative to the selection, so saving has to work from their full
  // matrices.
  canvas.selectObjects(['a', 'b']);
  expect(rounded(withGroupsClosed(canvas, opened, () => canvas.toObject()))).toEqual(before);
  canvas.discardActiveObject();
  expect(rounded(canvas.getObjects().map((object) => object.getCoords()))).toEqual(places);
  // The inner group has to close first: it must be back on the page to be gathered up as a member
  // of the outer one.
  for (const each of opened.toReversed()) closeGroup(canvas, each);
  expect(rounded(canvas.toObject())).toEqual(before);
});

test('a group comes back to its place in the stack, and not at all without members', async () => {
  const { canvas } = await draw();
  const outer = openGroup(canvas, groupOn(canvas, 'outer'));
  // The group still returns to index 1, right above the object it lay on, and not to where its
  // lowest member went.
  canvas.sendObjectToBack(canvas.getItem('a')!);
  closeGroup(canvas, outer);
  expect(canvas.getObjects().map(({ id }) => id)).toEqual(['under', 'outer', 'over']);
  const again = openGroup(canvas, groupOn(canvas, 'outer'));
  canvas.remove(...again.members);
  expect([closeGroup(canvas, again), canvas.getObjects().length]).toEqual([null, 2]);
});

test('what steps back is pale and can not be pressed', async () => {
  const { canvas } = await drawPage([square('a', 0, 0), square('b', 40, 0)]);
  const chosen = [canvas.getItem('b')!];
  stepBack(canvas, () => chosen)();
  canvas.renderAll();
  // The veil lays 66 percent white over red, so green rises from 0 to 0.66 × 255, about 168. The
  // chosen square is drawn above the veil and keeps 0.
  expect([pixel(canvas, 10, 10)[1], pixel(canvas, 50, 10)[1]]).toEqual([168, 0]);
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const at = (x: number) => new MouseEvent('mousedown', { clientX: left + x, clientY: top + 10 });
  expect([canvas.findTarget(at(10)).target, canvas.findTarget(at(50)).target?.id]).toEqual([undefined, 'b']);
});

test('what begins to blend in an open group goes on doing so when it is saved and closed, and what did so already stays as it was', async () => {
  const { canvas } = await draw();
  const blended = { globalCompositeOperation: 'multiply' } as const;
  const open = () => openGroup(canvas, groupOn(canvas, 'outer'));
  const blendsThrough = () => groupOn(canvas, 'outer').qtvStyles?.blendsThrough;
  // Nothing blends yet at this moment, and openGroup notes that. Only for this reason does the
  // later change to a member count as new.
  const first = open();
  canvas.getItem('a')!.set(blended);
  const saved = withGroupsClosed(canvas, [first], () => canvas.toObject()) as { objects: ElementRecord[] };
  expect(saved.objects[1]!.qtvStyles).toMatchObject({ blendsThrough: true });
  closeGroup(canvas, first);
  expect(blendsThrough()).toBe(true);
  // With the mark cleared, the next opening finds a member that blends already, so closing leaves
  // the group without the mark.
  groupOn(canvas, 'outer').qtvStyles = {};
  closeGroup(canvas, open());
  expect(blendsThrough()).toBeUndefined();
});
