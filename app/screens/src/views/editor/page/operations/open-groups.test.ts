import { expect, test, vi } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { OpenGroups } from './open-groups.ts';
import { Choosing } from './choosing.ts';
import { Stacking } from './stacking.ts';
import { NewElements } from './new-elements.ts';
import { Placing } from './placing.ts';
import { Masks } from './masks.ts';

const group = (id: string, left: number, ...objects: object[]) =>
  box(id, {
    type: 'group',
    qtvElementType: 'group',
    qtvName: id,
    left,
    top: 50,
    width: 100,
    height: 40,
    objects,
  });

/** A page with a group of "a" and "b", which is open, between two other elements. */
async function opened() {
  const made = await board([
    box('under'),
    group('badge', 100, box('a', { left: -50, top: -20 }), box('b', { left: 0, top: -20 })),
    box('over', { left: 300 }),
  ]);
  const { bridge } = made;
  expect(bridge.use(OpenGroups).enterIsolation(bridge.find('badge'))).toBe(true);
  const stored = () =>
    bridge
      .serialisePage()!
      .elements.map(({ id, objects }) => (objects ? `${id}(${objects.map((one) => one.id)})` : id));
  return { ...made, stored };
}

test('an open group shows its members, and is stored as a group; neither way is a step', async () => {
  const { bridge, ids, stored } = await opened();
  expect([ids(), stored()]).toEqual([
    ['under', 'a', 'b', 'over'],
    ['under', 'badge(a,b)', 'over'],
  ]);
  expect([bridge.isolation(), bridge.dirty(), bridge.canUndo()]).toEqual([
    { kind: 'group', path: ['badge'] },
    false,
    false,
  ]);
  bridge.use(OpenGroups).exitIsolation();
  bridge.commit();
  expect([ids(), bridge.selection()?.id, bridge.canUndo()]).toEqual([
    ['under', 'badge', 'over'],
    'badge',
    false,
  ]);
});

test('only the members are chosen and changed; new elements join them', async () => {
  const { bridge, ids, stored } = await opened();
  bridge.use(Choosing).selectAll();
  bridge.use(Stacking).deleteSelected();
  expect(ids()).toEqual(['under', 'over']);
  await bridge.undo();
  expect([ids(), bridge.isolation()?.path]).toEqual([['under', 'a', 'b', 'over'], ['badge']]);
  bridge.use(NewElements).addShape('rect');
  const added = bridge.selection()!.id;
  expect(stored()).toEqual(['under', `badge(a,b,${added})`, 'over']);
  bridge.use(Choosing).selectLayer('over');
  expect([ids(), bridge.isolation()]).toEqual([['under', 'badge', 'over'], null]);
});

test('a change inside is one step, and undo keeps the group open', async () => {
  const { bridge, ids } = await opened();
  bridge.use(Choosing).selectLayer('a');
  bridge.use(Placing).setSize({ width: 80 });
  await bridge.undo();
  expect([bridge.find('a')!.getScaledWidth(), bridge.isolation()?.path, bridge.canUndo()]).toEqual([
    50,
    ['badge'],
    false,
  ]);
  bridge.use(OpenGroups).exitAllIsolation();
  expect(ids()).toEqual(['under', 'badge', 'over']);
});

test('another page knows nothing of what was open', async () => {
  const { bridge, store, show } = await opened();
  bridge.changeDesign(() => store.addPage());
  await show();
  expect([bridge.isolation(), bridge.pageElements()]).toEqual([null, []]);
  expect(store.document()!.pages[0]!.elements).toHaveLength(3);
});

test('a picture and its mask open as a pair, and close when one of them goes', async () => {
  const { bridge } = await board([
    box('mask'),
    box('photo', { type: 'image', qtvElementType: 'image', src: PIXEL, width: 1, height: 1 }),
  ]);
  await bridge.use(Masks).maskImage('mask', 'photo');
  expect(bridge.use(OpenGroups).enterIsolation(bridge.find('mask'))).toBe(true);
  expect([bridge.isolation()?.kind, bridge.selection()?.id]).toEqual(['clip', 'mask']);
  bridge.use(OpenGroups).isoChoose('image');
  expect(bridge.selection()?.id).toBe('photo');
  bridge.use(Stacking).removeLayer('mask');
  await vi.waitFor(() => expect(bridge.isolation()).toBeNull());
});

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
