import type { SceneObject } from '@vantelle/canvas-engine';
import { expect, test } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { elementOfRow } from '../elements/layer-rows.ts';
import { Regrouping } from './regrouping.ts';
import { OpenGroups } from './open-groups.ts';
import { Masks } from './masks.ts';
import { Choosing } from '../arranging/choosing.ts';

const group = (id: string, left: number, objects: object[], more: object = {}) =>
  box(id, {
    type: 'group',
    qtvElementType: 'group',
    left,
    top: 50,
    width: 100,
    height: 40,
    objects,
    ...more,
  });

/** A turned, stretched group with another in it, between two shapes; then all the page's layers as the list has them. */
async function draw() {
  const inner = group('inner', 0, [box('c', { left: -20, top: -20 })], { top: -20, width: 40, angle: 20 });
  const outer = [box('a', { left: -50, top: -20 }), inner];
  const made = await board([
    box('under', { left: 30, angle: 15 }),
    group('outer', 100, outer, { angle: 30, scaleX: 2, opacity: 0.5 }),
    box('over', { left: 300 }),
    box('top', { left: 200, top: 200 }),
  ]);
  const { openPage } = made;
  const element = (id: string): SceneObject => elementOfRow(openPage.pageElements(), id)!;
  const layers = () =>
    openPage
      .layers()
      .map(({ id, members }) => [id, ...members.map((one) => '>'.repeat(one.depth) + one.id)].join(' '));
  const places = () =>
    ['under', 'a', 'c', 'over', 'top'].map((id) =>
      element(id)
        .calcTransformMatrix()
        .map((value) => Math.round(value * 100) / 100 + 0),
    );
  return { ...made, element, layers, places };
}
const START = ['top', 'over', 'outer >inner >>c >a', 'under'];

test.each([
  ['into a group', ['under'], 'outer', 'into', ['top', 'over', 'outer >under >inner >>c >a']],
  ['several together', ['top', 'under'], 'a', 'below', ['over', 'outer >inner >>c >a >top >under']],
  ['into an inner group', ['over'], 'c', 'above', ['top', 'outer >inner >>over >>c >a', 'under']],
  ['out of a group', ['a'], 'top', 'above', ['a', 'top', 'over', 'outer >inner >>c', 'under']],
  ['the last one out: its group goes', ['c'], 'inner', 'below', ['top', 'over', 'outer >c >a', 'under']],
  ['a group out of a group', ['inner'], 'under', 'below', ['top', 'over', 'outer >a', 'under', 'inner >c']],
  ['within a group', ['a'], 'inner', 'above', ['top', 'over', 'outer >a >inner >>c', 'under']],
  ['on the page', ['top', 'over'], 'under', 'below', ['outer >inner >>c >a', 'under', 'top', 'over']],
] as const)('layers are dragged %s, in one step that moves nothing', async (_what, ids, id, side, after) => {
  const { openPage, layers, places } = await draw();
  const before = places();
  expect(layers()).toEqual(START);
  openPage.use(Regrouping).moveLayers(ids, { id, side });
  expect([layers(), places()]).toEqual([after, before]);
  await openPage.undo();
  expect([layers(), places(), openPage.canUndo()]).toEqual([START, before, false]);
});

test('a group never lands in itself, and a locked one keeps its members', async () => {
  const { openPage, element } = await draw();
  const can = (id: string, target: string, side: 'above' | 'into') =>
    openPage.use(Regrouping).canMoveLayers([id], { id: target, side });
  expect([can('outer', 'c', 'above'), can('outer', 'inner', 'into'), can('over', 'under', 'into')]).toEqual([
    false,
    false,
    false,
  ]);
  element('outer').lock();
  expect([can('over', 'inner', 'into'), can('a', 'top', 'above'), can('outer', 'top', 'above')]).toEqual([
    false,
    false,
    true,
  ]);
});

test('an open group stays open while its members change places, and closes when one leaves', async () => {
  const { openPage, layers } = await draw();
  openPage.use(OpenGroups).enterIsolation(openPage.find('outer'));
  openPage.use(Regrouping).moveLayers(['a'], { id: 'inner', side: 'above' });
  expect([layers(), openPage.isolation()?.path]).toEqual([
    ['top', 'over', 'a', 'inner >c', 'under'],
    ['Group'],
  ]);
  openPage.use(Regrouping).moveLayers(['a'], { id: 'top', side: 'above' });
  expect([layers(), openPage.isolation()]).toEqual([['a', 'top', 'over', 'outer >inner >>c', 'under'], null]);
});

test('a picture goes into a group with its mask, and what was chosen stays so', async () => {
  const { openPage } = await board([
    box('mask'),
    box('photo', { type: 'image', qtvElementType: 'image', src: PIXEL, width: 1, height: 1 }),
    group('group', 100, [box('a', { left: -50, top: -20 })]),
  ]);
  await openPage.use(Masks).maskImage('mask', 'photo');
  openPage.use(Choosing).selectLayer('photo');
  openPage.use(Regrouping).moveLayers(['photo'], { id: 'group', side: 'into' });
  const [row] = openPage.layers();
  expect([row!.members.map(({ id }) => id), openPage.selection()?.id]).toEqual([
    ['photo', 'mask', 'a'],
    'group',
  ]);
});

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
