import { TestBed } from '@angular/core/testing';
import type { PageMenu, PageMenuItem } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { MyTemplateDialog } from '../sidebar/text/my-template-dialog.component.ts';
import { ContextActions } from './context-actions.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Locks } from '../page/arranging/locks.ts';
import { Styling } from '../page/looks/styling.ts';
import { PageClipboard } from '../page/incoming/clipboard.ts';
import { Words } from '../page/texts/words.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

const labels = (items: readonly PageMenuItem[]): string[] =>
  items.flatMap((item) => ('label' in item ? [item.label] : []));

/** A menu in which the person picks these answers, one after the other. */
const menu = async (...answers: (string | null)[]) => {
  const seen: PageMenu[] = [];
  const showContextMenu = (state: PageMenu) => {
    seen.push(state);
    return Promise.resolve(answers.shift() ?? null);
  };
  const made = await board([box('a'), box('b', { locked: true }), words('c', 'Hello')]);
  Object.assign(made.openPage.use(PLATFORM_BRIDGE), { showContextMenu });
  return { ...made, seen, actions: TestBed.inject(ContextActions) };
};

test('a locked element offers to be unlocked and leaves the choice alone', async () => {
  const { openPage, seen, actions } = await menu('unlock');
  openPage.use(Choosing).selectLayer('a');
  await actions.open(openPage.find('b'));
  expect(labels(seen[0]!.items)).toEqual(['Unlock']);
  expect([openPage.find('b')!.locked, openPage.selection()?.id, actions.lockedHit()]).toEqual([
    false,
    'a',
    null,
  ]);
});

test('all locked elements are unlocked at once, where there are several', async () => {
  const { openPage, seen, actions } = await menu('unlock:all');
  for (const id of ['a', 'c']) openPage.use(Locks).toggleLayerLock(id);
  await actions.open(openPage.find('b'));
  expect(seen[0]!.items).toMatchObject([{ label: 'Unlock' }, { label: 'Unlock all' }]);
  expect(openPage.pageElements().some(({ locked }) => locked)).toBe(false);
});

test('three elements can be spaced evenly, by their gaps or their centres', async () => {
  const { openPage, seen, actions } = await menu(null, 'space:centres-across');
  openPage.use(Locks).toggleLayerLock('b');
  for (const [id, left] of Object.entries({ a: 0, b: 10, c: 200 })) {
    openPage.use(Choosing).selectLayer(id);
    openPage.use(Styling).apply({ left });
  }
  openPage.use(Choosing).selectLayers(['a', 'b']);
  await actions.open();
  expect(labels(seen[0]!.items)).not.toContain('Space evenly');
  openPage.use(Choosing).selectAll();
  await actions.open();
  expect(labels(seen[1]!.items)).toContain('Space evenly');
  const [a, b, c] = ['a', 'b', 'c'].map((id) => openPage.find(id)!.getCenterPoint().x);
  expect(b! - a!).toBeCloseTo(c! - b!);
});

test('an empty spot offers only what can be done there', async () => {
  const { openPage, seen, actions } = await menu();
  openPage.use(Choosing).selectLayer('a');
  await openPage.use(PageClipboard).copy();
  openPage.use(Choosing).deselect();
  await actions.open();
  expect(labels(seen[0]!.items)).toEqual(['Paste', 'Unlock all']);
});

test('Paste is offered for a picture of the system’s clipboard too, and never waits long for it', async () => {
  const { openPage, seen, actions } = await menu();
  const answers = [async () => false, async () => true, () => new Promise(() => {})];
  for (const clipboardHasImage of answers) {
    Object.assign(openPage.use(PLATFORM_BRIDGE), { clipboardHasImage, addAssetBytes: () => {} });
    window.qtvCopyObject = undefined;
    await actions.open();
  }
  const offered = seen.map(({ items }) => items.some((item) => 'id' in item && item.id === 'paste'));
  expect(offered).toEqual([false, true, false]);
});

test('the menu offers what can be done with the choice, with its keys, and does it', async () => {
  const { openPage, seen, actions, ids } = await menu(
    'align:right',
    'text:full-control',
    'bring_to_front',
    'same:fill',
    'nonsense',
  );
  actions.keysOf = (command) => (command === 'cut' ? 'Ctrl+X' : '');
  openPage.use(Choosing).selectLayer('a');
  await actions.open();
  expect(seen[0]!.items).toContainEqual({ id: 'cut', label: 'Cut', enabled: true, keys: 'Ctrl+X' });
  expect(labels(seen[0]!.items)).not.toContain('Group');
  expect(openPage.find('a')!.left).toBe(350);
  openPage.use(Choosing).selectLayer('c');
  await actions.open();
  expect(labels(seen[1]!.items)).toContain('Show top and bottom handles');
  expect(openPage.use(Words).textFullControl()).toBe(true);
  openPage.use(Choosing).selectLayer('a');
  await actions.open();
  expect(ids()).toEqual(['b', 'c', 'a']);
  await actions.open();
  expect(openPage.selection()?.count).toBe(2);
  openPage.dirty.set(false);
  await actions.open();
  expect(openPage.dirty()).toBe(false);
});

test('texts and shapes can be kept as a template, where people keep any', async () => {
  const { openPage, seen, actions } = await menu(null, 'text:my-template');
  openPage.use(Choosing).selectLayer('a');
  await actions.open();
  Object.assign(openPage.use(PLATFORM_BRIDGE), { myTemplates: {} });
  await actions.open();
  const offered = seen.map(({ items }) => labels(items).includes('Save as my template…'));
  expect(offered).toEqual([false, true]);
  await vi.waitFor(() =>
    expect(TestBed.inject(Dialogs).shown()).toMatchObject([{ screen: MyTemplateDialog }]),
  );
});
