/*
 * Drives the layers panel in a real browser against a page that the board fixture fills, and
 * checks that the list and the page agree. In the usual path a gesture goes to a row, the test
 * waits until the component is stable, and the result is read from the page or from the rows.
 * Without that wait the rows may still show the state before the gesture. Bridge functions that a
 * test replaces are put in place before the panel is created. Rows stand in reverse page order:
 * the element added last is at the top.
 */
import { TestBed } from '@angular/core/testing';
import type { PageMenu } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { dropMark } from './layer-choice.ts';
import { LayersPanel } from './layers-panel.component.ts';

test('what is below a group is shown below its members', () => {
  // ANY is declared further down. That works because the callback runs after the whole module has
  // been evaluated; calling member while the module loads would throw.
  const member = (id: string, depth: number) => ({ ...ANY, id, depth });
  const rows = [
    { id: 'group', members: [member('inner', 1), member('deep', 2), member('last', 1)] },
    { id: 'under', members: [] },
  ];
  const marked = (id: string) => dropMark(rows, { id, side: 'below' });
  // The mark goes to the last row of what belongs to the layer, with the depth of the layer
  // itself. Below "inner" (depth 1) it lands under "deep", which lies inside it, yet keeps depth
  // 1. "group" and "last" both end at row "last", so only the depth, 0 or 1, tells whether the
  // drop leaves the group or stays in it.
  expect(['group', 'inner', 'last', 'under'].map(marked)).toEqual([
    { id: 'last', side: 'below', depth: 0 },
    { id: 'deep', side: 'below', depth: 1 },
    { id: 'last', side: 'below', depth: 1 },
    { id: 'under', side: 'below', depth: 0 },
  ]);
});
const ANY = { label: '', type: 'rect', qtvType: 'shape', visible: true };

test('a layer is hidden and shown again in the list, one step each', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  const press = async (word: string): Promise<void> => {
    // The title tells the two states apart: the button is found by "Hide" while the layer is
    // visible and by "Show" while it is hidden, so a press in the wrong state finds nothing to
    // click.
    await userEvent.click(fixture.nativeElement.querySelector(`[data-id=a] [title^="${word}"]`));
    await fixture.whenStable();
  };
  // Both are chosen so that the next check can tell that hiding takes only the hidden layer out of
  // the selection and leaves "b" chosen.
  openPage.choose([openPage.find('a')!, openPage.find('b')!]);
  await fixture.whenStable();
  await press('Hide');
  expect([openPage.find('a')!.visible, openPage.selection()?.id]).toEqual([false, 'b']);
  await press('Show');
  expect(openPage.find('a')!.visible).toBe(true);
  await openPage.undo();
  expect(openPage.find('a')!.visible).toBe(false);
  await openPage.undo();
  // Two undos use up the history, so choosing layers left no step of its own and each press left
  // exactly one.
  expect([openPage.find('a')!.visible, openPage.canUndo()]).toEqual([true, false]);
});

test('layers are chosen, found by kind and renamed in the list', async () => {
  const { openPage } = await board([box('a'), words('t', 'Hello'), box('b')]);
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  const find = (selector: string): HTMLElement => fixture.nativeElement.querySelector(selector);
  const names = (): string[] =>
    [...fixture.nativeElement.querySelectorAll('.layer .name')].map(({ textContent }) => textContent.trim());
  expect(names()).toEqual(['Shape', 'Hello', 'Shape']);
  await userEvent.click(find('[data-id=t] .name'));
  expect(openPage.selection()!.id).toBe('t');
  await userEvent.click(find('[data-filter=shape]'));
  await userEvent.dblClick(find('[data-id=a] .name'));
  // Control+A selects the name that is already in the field, so that "Sun" replaces it and isn't
  // added to it.
  await userEvent.keyboard('{Control>}a{/Control}Sun{Enter}');
  await fixture.whenStable();
  // The shape filter is still on, so the words "Hello" are missing: "b" comes first with its usual
  // name, then "a" with the new one.
  expect([names(), openPage.find('a')!.qtvName, openPage.canUndo()]).toEqual([['Shape', 'Sun'], 'Sun', true]);
});

test('F2 renames the chosen layer also from the page, which has the keyboard after a click', async () => {
  const { openPage } = await board([box('a')]);
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  await userEvent.click(fixture.nativeElement.querySelector('[data-id=a] .name'));
  // With the focus taken off the list, F2 no longer starts from the row, so it has to be handled
  // for the page as a whole.
  (document.activeElement as HTMLElement).blur();
  await userEvent.keyboard('{F2}');
  await vi.waitFor(() => expect(fixture.nativeElement.querySelector('[data-id=a] input')).not.toBeNull());
  // No Control+A here: the name is "Sun" alone only if typing replaces what the field starts with.
  await userEvent.keyboard('Sun{Enter}');
  expect(openPage.find('a')!.qtvName).toBe('Sun');
});

test('a layer is renamed with the keyboard alone, and from its menu', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  let asked: PageMenu | undefined;
  // Stands for a user who picks "Rename" at once, and keeps the menu so that its items can be
  // checked later.
  const showContextMenu = async (menu: PageMenu) => {
    asked = menu;
    return 'rename';
  };
  Object.assign(TestBed.inject(PLATFORM_BRIDGE), { showContextMenu });
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  const row = (): HTMLElement => fixture.nativeElement.querySelector('[data-id=a] .name');
  const names: (string | undefined)[] = [];
  // Notes the name after every round of typing, so one list at the end shows what each round did.
  const type = async (keys: string): Promise<void> => {
    await userEvent.keyboard(keys);
    await fixture.whenStable();
    names.push(openPage.find('a')!.qtvName);
  };
  row().focus();
  await userEvent.keyboard('{F2}');
  await type('{Control>}a{/Control}Sun{Enter}');
  // The first Enter chooses the layer.
  await userEvent.keyboard('{Enter}');
  await fixture.whenStable();
  // The second Enter opens the name for editing. Both presses need the keyboard to be back on the
  // row once the first renaming has ended.
  await userEvent.keyboard('{Enter}');
  await type('{Control>}a{/Control}Moon{Enter}');
  await userEvent.click(row(), { button: 'right' });
  await vi.waitFor(() => expect(fixture.nativeElement.querySelector('[data-id=a] input')).not.toBeNull());
  await type('{Control>}a{/Control}Star{Escape}');
  // The third entry is still "Moon", since Escape drops the "Star" that was typed.
  expect(names).toEqual(['Sun', 'Moon', 'Moon']);
  expect(asked!.items).toContainEqual({ id: 'rename', label: 'Rename', enabled: true });
  expect(document.activeElement).toBe(row());
});

test('a layer can be renamed from its menu while that of another layer is open', async () => {
  await board([box('a'), box('b')]);
  const menus: { offered: boolean; close(choice: null): void }[] = [];
  // Holds the answer to the latest clipboard question, so the test decides when it comes. Before
  // the first question it does nothing.
  const clipboard = { answer: (_hasPicture: boolean): void => {} };
  Object.assign(TestBed.inject(PLATFORM_BRIDGE), {
    showContextMenu: ({ items }: PageMenu) => {
      const { promise, resolve: close } = Promise.withResolvers<null>();
      menus.push({ offered: items.some((item) => 'id' in item && item.id === 'rename'), close });
      return promise;
    },
    addAssetBytes: async () => ({}),
    clipboardHasImage: () => new Promise<boolean>((resolve) => (clipboard.answer = resolve)),
  });
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  for (const id of ['a', 'b']) {
    await userEvent.click(fixture.nativeElement.querySelector(`[data-id=${id}] .name`), { button: 'right' });
    // In the first round there is no menu yet and nothing is closed. In the second, this closes
    // the menu of "a" after "b" has been pressed.
    menus.at(-1)?.close(null);
    // A frame passes before the clipboard answers, so what follows from closing the menu of "a"
    // can happen while the menu of "b" is still being prepared. This is the order in which "b"
    // could lose its "Rename".
    await new Promise(requestAnimationFrame);
    clipboard.answer(false);
    await vi.waitFor(() => expect(menus).toHaveLength(id === 'a' ? 1 : 2));
  }
  expect(menus.map(({ offered }) => offered)).toEqual([true, true]);
});

test('layers that are dragged onto a group, all that are chosen, go into it', async () => {
  const group = { type: 'group', qtvElementType: 'group', objects: [box('member')] };
  const { openPage } = await board([box('a'), box('b'), box('c'), box('group', group)]);
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  const row = (id: string): HTMLElement => fixture.nativeElement.querySelector(`[data-id=${id}]`);
  await userEvent.click(row('a').querySelector('.name')!);
  await userEvent.click(row('c').querySelector('.name')!, { modifiers: ['Control'] });
  // Only the row of "a" is dragged; "c" goes along because it is chosen too.
  await userEvent.dragAndDrop(row('a'), row('group'));
  await fixture.whenStable();
  const rows = [...fixture.nativeElement.querySelectorAll('li')] as HTMLElement[];
  // Both land above the old member and keep their order, "c" over "a", while "b" stays outside.
  // The members are listed although groups begin folded, so the drop has opened the group.
  expect(rows.map(({ dataset }) => dataset['id'])).toEqual(['group', 'c', 'a', 'member', 'b']);
  await openPage.undo();
  // One undo brings back all four top elements and empties the history: moving two layers is a
  // single step.
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([4, false]);
});

test('groups begin folded, and each opens by itself', async () => {
  const group = (...objects: object[]) => ({ type: 'group', qtvElementType: 'group', objects });
  await board([box('a'), box('balloons', group(box('string'), box('balloon', group(box('shine')))))]);
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  const rows = (): (string | undefined)[] =>
    [...fixture.nativeElement.querySelectorAll('li')].map(({ dataset }: HTMLElement) => dataset['id']);
  const seen = [rows()];
  for (const id of ['balloons', 'balloon', 'balloons']) {
    await userEvent.click(fixture.nativeElement.querySelector(`[data-id=${id}] .fold`));
    await fixture.whenStable();
    seen.push(rows());
  }
  // Opening "balloons" leaves the inner "balloon" folded, so "shine" appears only after the second
  // press. Folding "balloons" hides the inner group's members as well.
  expect(seen).toEqual([
    ['balloons', 'a'],
    ['balloons', 'balloon', 'string', 'a'],
    ['balloons', 'balloon', 'shine', 'string', 'a'],
    ['balloons', 'a'],
  ]);
});

test('a layer that is let go as soon as it reaches another one lands there', async () => {
  await board([box('a'), box('b')]);
  const fixture = TestBed.createComponent(LayersPanel);
  await fixture.whenStable();
  const isTaken = (type: string, id: string): boolean => {
    const event = new DragEvent(type, { bubbles: true, cancelable: true });
    // dispatchEvent returns false when a handler has called preventDefault, which is how a row
    // says that it accepts a drop.
    return !fixture.nativeElement.querySelector(`[data-id=${id}]`).dispatchEvent(event);
  };
  isTaken('dragstart', 'a');
  // No dragover is sent, so entering "b" must be enough to accept the drop. The dragged row itself
  // refuses.
  expect(['a', 'b'].map((id) => isTaken('dragenter', id))).toEqual([false, true]);
});
