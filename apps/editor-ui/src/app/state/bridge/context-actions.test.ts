import { TestBed } from '@angular/core/testing';
import type { CanvasMenuState } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { board, box, words } from './board.fixture.ts';
import { ContextActions } from './context-actions.ts';

/** A menu in which the person picks these answers, one after the other. */
const menu = async (...answers: (string | null)[]) => {
  const seen: CanvasMenuState[] = [];
  const showContextMenu = (state: CanvasMenuState) => {
    seen.push(state);
    return Promise.resolve(answers.shift() ?? null);
  };
  const made = await board([box('a'), box('b', { locked: true }), words('c', 'Hello')]);
  Object.assign(made.bridge.platform, { showContextMenu });
  return { ...made, seen, actions: TestBed.inject(ContextActions) };
};

test('a locked element offers to be unlocked and leaves the choice alone', async () => {
  const { bridge, seen, actions } = await menu('unlock');
  bridge.selectLayer('a');
  await actions.open(bridge.find('b'));
  expect(seen).toEqual([{ lockedHit: true, canPaste: bridge.canPaste(), theme: 'system' }]);
  expect([bridge.find('b')!.locked, bridge.selection()?.id, actions.lockedHit()]).toEqual([false, 'a', null]);
});

test('the menu offers what can be done with the choice, and does it', async () => {
  const { bridge, seen, actions, ids } = await menu(
    'align:right',
    'text:full-control',
    'bring_to_front',
    'same:fill',
    'nonsense',
  );
  bridge.selectLayer('a');
  await actions.open();
  expect(seen[0]).toMatchObject({ canLock: true, hasSelection: true, canSameFill: true, canGroup: false });
  expect([seen[0]!.textFullControl, bridge.find('a')!.left]).toEqual([undefined, 350]);
  bridge.selectLayer('c');
  await actions.open();
  expect([seen[1]!.textFullControl, bridge.textFullControl()]).toEqual([false, true]);
  bridge.selectLayer('a');
  await actions.open();
  expect(ids()).toEqual(['b', 'c', 'a']);
  await actions.open();
  expect(bridge.selection()?.count).toBe(2);
  bridge.markClean();
  await actions.open();
  expect(bridge.dirty()).toBe(false);
});
