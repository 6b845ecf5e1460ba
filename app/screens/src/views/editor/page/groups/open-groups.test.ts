/*
 * Checks what opening and closing groups and clipping pairs does to the board, the stored page,
 * the choice and the undo steps. An open group's members lie singly on the board, while the
 * serialised page still holds them inside their group. The tests compare these two views after
 * edits, undo, a change of page and the loss of a member.
 */
import { expect, test, vi } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { OpenGroups } from './open-groups.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Stacking } from './stacking.ts';
import { NewElements } from '../new-elements.ts';
import { Placing } from '../arranging/placing.ts';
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
  // Members count their place from the middle of the group: -50 and -20 are the top left corner of
  // one that is 100 by 40.
  const made = await board([
    box('under'),
    group('badge', 100, box('a', { left: -50, top: -20 }), box('b', { left: 0, top: -20 })),
    box('over', { left: 300 }),
  ]);
  const { openPage } = made;
  expect(openPage.use(OpenGroups).enterIsolation(openPage.find('badge'))).toBe(true);
  // A group is written with its members in brackets, as in badge(a,b), so that one list shows both
  // order and nesting.
  const stored = () =>
    openPage
      .serialisePage()!
      .elements.map(({ id, objects }) => (objects ? `${id}(${objects.map((one) => one.id)})` : id));
  return { ...made, stored };
}

test('an open group shows its members, and is stored as a group; neither way is a step', async () => {
  const { openPage, ids, stored } = await opened();
  expect([ids(), stored()]).toEqual([
    ['under', 'a', 'b', 'over'],
    ['under', 'badge(a,b)', 'over'],
  ]);
  expect([openPage.isolation(), openPage.dirty(), openPage.canUndo()]).toEqual([
    { kind: 'group', path: ['badge'] },
    false,
    false,
  ]);
  openPage.use(OpenGroups).exitIsolation();
  // Had opening and closing altered the stored page, this commit would record a step and canUndo
  // would be true.
  openPage.commit();
  expect([ids(), openPage.selection()?.id, openPage.canUndo()]).toEqual([
    ['under', 'badge', 'over'],
    'badge',
    false,
  ]);
});

test('only the members are chosen and changed; new elements join them', async () => {
  const { openPage, ids, stored } = await opened();
  openPage.use(Choosing).selectAll();
  openPage.use(Stacking).deleteSelected();
  expect(ids()).toEqual(['under', 'over']);
  // Undo loads the page with its groups closed and then opens the badge again by its id, so a and
  // b lie singly once more.
  await openPage.undo();
  expect([ids(), openPage.isolation()?.path]).toEqual([['under', 'a', 'b', 'over'], ['badge']]);
  openPage.use(NewElements).addShape('rect');
  const added = openPage.selection()!.id;
  expect(stored()).toEqual(['under', `badge(a,b,${added})`, 'over']);
  // This layer lies outside the open group, so choosing it closes the group first.
  openPage.use(Choosing).selectLayer('over');
  expect([ids(), openPage.isolation()]).toEqual([['under', 'badge', 'over'], null]);
});

test('a change inside is one step, and undo keeps the group open', async () => {
  const { openPage, ids } = await opened();
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Placing).setSize({ width: 80 });
  await openPage.undo();
  // canUndo is false after one undo, so the new size was the only step and opening the group added
  // none.
  expect([openPage.find('a')!.getScaledWidth(), openPage.isolation()?.path, openPage.canUndo()]).toEqual([
    50,
    ['badge'],
    false,
  ]);
  openPage.use(OpenGroups).exitAllIsolation();
  expect(ids()).toEqual(['under', 'badge', 'over']);
});

test('another page knows nothing of what was open', async () => {
  const { openPage, store, show } = await opened();
  openPage.changeDesign(() => store.addPage());
  await show();
  expect([openPage.isolation(), openPage.pageElements()]).toEqual([null, []]);
  // The group was still open when the page was left, yet it counts as one element here, next to
  // the two others.
  expect(store.document()!.pages[0]!.elements).toHaveLength(3);
});

test('a picture and its mask open as a pair, and close when one of them goes', async () => {
  const { openPage } = await board([
    box('mask'),
    box('photo', { type: 'image', qtvElementType: 'image', src: PIXEL, width: 1, height: 1 }),
  ]);
  await openPage.use(Masks).maskImage('mask', 'photo');
  expect(openPage.use(OpenGroups).enterIsolation(openPage.find('mask'))).toBe(true);
  expect([openPage.isolation()?.kind, openPage.selection()?.id]).toEqual(['clip', 'mask']);
  openPage.use(OpenGroups).isoChoose('image');
  expect(openPage.selection()?.id).toBe('photo');
  openPage.use(Stacking).removeLayer('mask');
  // A pair closes in a microtask, not at once, because a removed element may come straight back
  // under its id. Hence the wait.
  await vi.waitFor(() => expect(openPage.isolation()).toBeNull());
});

/**
 * Can stand below the test that reads it, because tests run only after the whole module has been
 * evaluated.
 */
const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
