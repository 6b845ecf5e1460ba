import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test, vi } from 'vitest';
import { WindowState } from '../../../services/window/window-state.ts';
import { box } from '../../../testing/board.fixture.ts';
import { editing, FakeLibrary } from '../../../testing/editing.fixture.ts';

const opened = async () => {
  const host = new FakeLibrary();
  host.add('a', [box('a1')]);
  host.add('b', [box('b1')]);
  const editor = await editing(host);
  await editor.open('a');
  const kept = (id: string): unknown => host.recovery.get(id)?.pages[0]!.elements[0]!['fill'];
  return { ...editor, host, kept };
};

test('unsaved changes are kept once, until they are saved', async () => {
  const { host, kept, paint, saving } = await opened();
  await saving.board.keepCopy();
  expect(host.recovery.size).toBe(0);
  paint('a1', '#00ff00');
  await saving.board.keepCopy();
  await saving.board.keepCopy();
  expect([kept('a'), host.calls.filter((call) => call === 'keep a').length]).toEqual(['#00ff00', 1]);
  paint('a1', '#0000ff');
  await saving.board.keepCopy();
  expect(kept('a')).toBe('#0000ff');
  await saving.save();
  await vi.waitFor(() => expect(host.recovery.size).toBe(0));
});

test('leaving the editor, another tab and closing the window keep a copy at once', async () => {
  const { kept, paint, tabs, draw } = await opened();
  const state = TestBed.inject(WindowState);
  paint('a1', '#00ff00');
  state.show('library');
  await vi.waitFor(() => expect(kept('a')).toBe('#00ff00'));
  state.show('editor');
  paint('a1', '#0000ff');
  await tabs.openDesign('b');
  await vi.waitFor(() => expect(kept('a')).toBe('#0000ff'));
  await draw();
  paint('b1', '#00ff00');
  const closing = new Event('beforeunload', { cancelable: true });
  window.dispatchEvent(closing);
  expect(closing.defaultPrevented).toBe(true);
  await vi.waitFor(() => expect(kept('b')).toBe('#00ff00'));
});

test('a save that fails keeps a copy at once', async () => {
  const { host, kept, paint, saving } = await opened();
  // The copy that comes every few seconds never does for somebody who works on.
  const regular = vi.spyOn(window, 'setInterval').mockReturnValue(undefined as never);
  onTestFinished(() => regular.mockRestore());
  host.duringSave = () => Promise.reject(new Error('The library is busy.'));
  paint('a1', '#00ff00');
  await saving.save({ auto: true });
  await vi.waitFor(() => expect(kept('a')).toBe('#00ff00'));
});

test('a restored design opens unsaved', async () => {
  const { openPage, tabs, host } = await opened();
  host.recovery.set('b', { ...host.designs.get('b')!, name: 'Restored' });
  await tabs.openDesign('b');
  expect([openPage.dirty(), host.calls.includes('load b')]).toEqual([true, false]);
  expect(TestBed.inject(WindowState).status()).toBe('1 page');
});
