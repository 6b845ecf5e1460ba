import { TestBed } from '@angular/core/testing';
import type { PageMenu, PageMenuItem } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { Dialogs } from '../../../controls/dialogs/dialogs.ts';
import { MyTemplateDialog } from '../sidebar/text/my-template-dialog.component.ts';
import { ContextActions } from './context-actions.ts';
import { Choosing } from '../page/operations/choosing.ts';
import { Locks } from '../page/operations/locks.ts';
import { Styling } from '../page/operations/styling.ts';
import { PageClipboard } from '../page/operations/clipboard.ts';
import { Words } from '../page/operations/words.ts';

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
  Object.assign(made.bridge.platform, { showContextMenu });
  return { ...made, seen, actions: TestBed.inject(ContextActions) };
};

test('a locked element offers to be unlocked and leaves the choice alone', async () => {
  const { bridge, seen, actions } = await menu('unlock');
  bridge.use(Choosing).selectLayer('a');
  await actions.open(bridge.find('b'));
  expect(labels(seen[0]!.items)).toEqual(['Unlock']);
  expect([bridge.find('b')!.locked, bridge.selection()?.id, actions.lockedHit()]).toEqual([false, 'a', null]);
});

test('all locked elements are unlocked at once, where there are several', async () => {
  const { bridge, seen, actions } = await menu('unlock:all');
  for (const id of ['a', 'c']) bridge.use(Locks).toggleLayerLock(id);
  await actions.open(bridge.find('b'));
  expect(seen[0]!.items).toMatchObject([{ label: 'Unlock' }, { label: 'Unlock all' }]);
  expect(bridge.pageElements().some(({ locked }) => locked)).toBe(false);
});

test('three elements can be spaced evenly, by their gaps or their centres', async () => {
  const { bridge, seen, actions } = await menu(null, 'space:centres-across');
  bridge.use(Locks).toggleLayerLock('b');
  for (const [id, left] of Object.entries({ a: 0, b: 10, c: 200 })) {
    bridge.use(Choosing).selectLayer(id);
    bridge.use(Styling).apply({ left });
  }
  bridge.use(Choosing).selectLayers(['a', 'b']);
  await actions.open();
  expect(labels(seen[0]!.items)).not.toContain('Space evenly');
  bridge.use(Choosing).selectAll();
  await actions.open();
  expect(labels(seen[1]!.items)).toContain('Space evenly');
  const [a, b, c] = ['a', 'b', 'c'].map((id) => bridge.find(id)!.getCenterPoint().x);
  expect(b! - a!).toBeCloseTo(c! - b!);
});

test('an empty spot offers only what can be done there', async () => {
  const { bridge, seen, actions } = await menu();
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(PageClipboard).copy();
  bridge.use(Choosing).deselect();
  await actions.open();
  expect(labels(seen[0]!.items)).toEqual(['Paste', 'Unlock all']);
});

test('Paste is offered for a picture of the system’s clipboard too, and never waits long for it', async () => {
  const { bridge, seen, actions } = await menu();
  const answers = [async () => false, async () => true, () => new Promise(() => {})];
  for (const clipboardHasImage of answers) {
    Object.assign(bridge.platform, { clipboardHasImage, addAssetBytes: () => {} });
    window.qtvCopyObject = undefined;
    await actions.open();
  }
  const offered = seen.map(({ items }) => items.some((item) => 'id' in item && item.id === 'paste'));
  expect(offered).toEqual([false, true, false]);
});

test('the menu offers what can be done with the choice, with its keys, and does it', async () => {
  const { bridge, seen, actions, ids } = await menu(
    'align:right',
    'text:full-control',
    'bring_to_front',
    'same:fill',
    'nonsense',
  );
  actions.keysOf = (command) => (command === 'cut' ? 'Ctrl+X' : '');
  bridge.use(Choosing).selectLayer('a');
  await actions.open();
  expect(seen[0]!.items).toContainEqual({ id: 'cut', label: 'Cut', enabled: true, keys: 'Ctrl+X' });
  expect(labels(seen[0]!.items)).not.toContain('Group');
  expect(bridge.find('a')!.left).toBe(350);
  bridge.use(Choosing).selectLayer('c');
  await actions.open();
  expect(labels(seen[1]!.items)).toContain('Show top and bottom handles');
  expect(bridge.use(Words).textFullControl()).toBe(true);
  bridge.use(Choosing).selectLayer('a');
  await actions.open();
  expect(ids()).toEqual(['b', 'c', 'a']);
  await actions.open();
  expect(bridge.selection()?.count).toBe(2);
  bridge.markClean();
  await actions.open();
  expect(bridge.dirty()).toBe(false);
});

test('texts and shapes can be kept as a template, where people keep any', async () => {
  const { bridge, seen, actions } = await menu(null, 'text:my-template');
  bridge.use(Choosing).selectLayer('a');
  await actions.open();
  Object.assign(bridge.platform, { myTemplates: {} });
  await actions.open();
  const offered = seen.map(({ items }) => labels(items).includes('Save as my template…'));
  expect(offered).toEqual([false, true]);
  await vi.waitFor(() =>
    expect(TestBed.inject(Dialogs).shown()).toMatchObject([{ screen: MyTemplateDialog }]),
  );
});
