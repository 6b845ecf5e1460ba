/*
 * Drives studios through the real home screen, with a fake library as host and a small notes
 * studio whose document is a single text. Most tests start from `show`, which opens the document
 * 'notes' with the text 'one'. They then follow opening and closing, saving and recovery, new
 * documents, chosen files and keys, comparing what is on screen with what the library has stored.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { installKeptFocus } from '../../controls/keys-and-pointer/kept-focus.ts';
import { DesignUse, PickImage } from '../../shared/files/index.ts';
import { hashOf, picture } from '../../testing/files.fixture.ts';
import { Home } from '../home/index.ts';
import { editing, FakeLibrary } from '../../testing/editing.fixture.ts';
import { WindowState } from '../../services/window/window-state.ts';
import type { Command } from '../../services/shortcuts/command.ts';
import { box } from '../../testing/board.fixture.ts';
import { addStudio, NotesStudio } from '../../testing/studio.fixture.ts';
import { STUDIOS } from './studios.ts';
import type { StudioParts } from '../../shared/studio/studio-parts.ts';

const show = async (more: Partial<StudioParts> = {}) => {
  const ran: string[] = [];
  const run = (): unknown => ran.push('menu');
  // `more` is spread last, so a test can add parts or replace the menu.
  addStudio({ menu: [{ label: 'Count the words', run }], ...more });
  const host = new FakeLibrary();
  host.add('design', [box('a1')]);
  host.add('notes');
  host.designs.get('notes')!.collage = { text: 'one' };
  const { tabs } = await editing(host);
  await tabs.openDesign('notes');
  const fixture = TestBed.createComponent(Home);
  const root = fixture.nativeElement as HTMLElement;
  const studio = TestBed.inject(NotesStudio);
  const find = (selector: string) => root.querySelector<HTMLInputElement>(selector);
  // The studio's parts load asynchronously; waiting for the text lets tests use the screen at
  // once.
  await vi.waitFor(() => expect(find('.notes')?.textContent).toBe('one'));
  // Looks the document up at each call, so it tells what is stored at that moment.
  const stored = (): unknown => host.designs.get('notes')!.collage?.['text'];
  return { host, tabs, fixture, find, studio, stored, ran, state: TestBed.inject(WindowState) };
};

test('a document of its kind opens in the studio, which has the whole window until it is closed', async () => {
  const { find, state, tabs, ran } = await show();
  // The document replaces the navigation and doesn't appear among the tabs; its name stands in the
  // head's field.
  expect([state.view(), tabs.tabs(), find('nav'), find('[data-collage-name]')!.value]).toEqual([
    'collage',
    [],
    null,
    'Design notes',
  ]);
  await userEvent.click(find('[title=More]')!);
  await userEvent.click(find('[role=menuitem]')!);
  expect([ran, find('[role=menuitem]')]).toEqual([['menu'], null]);
  await userEvent.click(find('[data-collage-back]')!);
  // Going back closes the document but leaves the studio in view: its screen is empty, the
  // navigation returns and the head disappears.
  await vi.waitFor(() => expect(find('.notes')!.textContent).toBe('Nothing open'));
  expect([find('nav')!.textContent, find('pellu-studio-head')]).toEqual([
    expect.stringMatching(/Designs.*Collage/s),
    null,
  ]);
});

test('over an open design a document can have a large window, and closing it leads back to the design', async () => {
  addStudio();
  STUDIOS.find(({ kind }) => kind === 'collage')!.opensOver = true;
  const host = new FakeLibrary();
  host.add('design', [box('a1')]);
  host.add('notes');
  host.designs.get('notes')!.collage = { text: 'one' };
  const { tabs } = await editing(host);
  await tabs.openDesign('design');
  const dialogs = TestBed.inject(Dialogs);
  const state = TestBed.inject(WindowState);
  const open = async (answer?: string) => {
    // Not awaited yet, because opening waits for the dialog's answer and the next lines have to
    // give it.
    const opening = tabs.openDesign('notes');
    await vi.waitFor(() => expect(dialogs.shown()).toHaveLength(1));
    dialogs.shown()[0]!.dialog.close(answer);
    await opening;
    return [state.view(), state.isOver()];
  };
  // The calls run in order. Closing the dialog without an answer leaves the editor in view, while
  // 'over' shows the studio above the design.
  expect([await open(), await open('over')]).toEqual([
    ['editor', false],
    ['collage', true],
  ]);
  const home = TestBed.createComponent(Home).nativeElement as HTMLElement;
  await vi.waitFor(() => expect(home.querySelector('[data-collage-back]')).not.toBeNull());
  await userEvent.click(home.querySelector('[data-collage-back]')!);
  await vi.waitFor(() => expect([state.view(), tabs.activeTab()]).toEqual(['editor', 'design']));
});

test('changes are kept at once, saved by themselves, and taken back by the usual keys', async () => {
  const { host, fixture, find, studio, stored } = await show();
  studio.type('two');
  await fixture.whenStable();
  expect(find('[data-collage-saved]')!.textContent).toBe('Not saved yet');
  // The recovery copy appears before the save; once the text is stored, the copy is removed, which
  // the next line checks with a longer limit because the save starts by itself.
  await vi.waitFor(() => expect(host.recovery.get('notes')?.collage).toMatchObject({ text: 'two' }));
  await vi.waitFor(() => expect([stored(), host.recovery.size]).toEqual(['two', 0]), 3000);
  studio.type('three');
  // The text goes from 'three' back to 'two' and 'one', then forward to 'two', which is saved.
  // 'three' can still be redone, so `canRedo` is true after the save.
  await userEvent.keyboard(
    '{Control>}z{/Control}{Control>}z{/Control}{Control>}y{/Control}{Control>}s{/Control}',
  );
  await vi.waitFor(() => expect(find('[data-collage-saved]')!.textContent).toBe('Saved'));
  expect([stored(), studio.work.canRedo()]).toEqual(['two', true]);
});

test('work that can not be saved holds the window, and is kept when the person closes it all the same', async () => {
  const { host, studio, state, stored } = await show();
  host.duringSave = () => Promise.reject(new Error('The disk is full.'));
  // Replaced by a stub, so that the test page isn't closed and the call can be counted.
  const close = vi.spyOn(window, 'close').mockImplementation(() => {});
  // `dispatchEvent` returns false when a listener prevented the event, so true here means that the
  // window is being held.
  const closing = (): boolean => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  expect(closing()).toBe(false);
  studio.type('two');
  // The answer to the question that follows the failed save; 'cancel' keeps the document open with
  // its change.
  host.answers = ['cancel'];
  expect(closing()).toBe(true);
  await vi.waitFor(() => expect(host.calls).toContain('ask Design notes'));
  expect([studio.work.saving.state(), state.status()]).toEqual([
    'failed',
    'Could not save: The disk is full.',
  ]);
  host.duringSave = () => {};
  // A save that succeeds also clears the message of the failed one.
  await studio.work.save();
  expect(state.status()).toBe('');
  host.duringSave = () => Promise.reject(new Error('The disk is full.'));
  studio.type('three');
  host.answers = ['discard'];
  expect(closing()).toBe(true);
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  // 'discard' closes the document without storing 'three', so the library still has 'two'. The
  // recovery copy keeps the newer text.
  expect([stored(), studio.work.designId()]).toEqual(['two', null]);
  expect(host.recovery.get('notes')?.collage).toMatchObject({ text: 'three' });
});

test('a new document is made, stored and opened; what was open is saved first', async () => {
  const { host, studio, stored } = await show();
  const createDesign = async (): Promise<{ id: string }> => {
    // Puts the new document into the fake library, so that there is a place for its content to be
    // stored.
    host.add('fresh');
    return { id: 'fresh' };
  };
  Object.assign(host.bridge, { createDesign });
  // Left unsaved on purpose: finding 'two' stored afterwards shows that `create` saved the open
  // document first. Undo starts empty for the new one.
  studio.type('two');
  await studio.work.create({ name: 'Shopping', text: 'bread' }, { width: 10, height: 10 });
  expect([
    stored(),
    host.designs.get('fresh')!.collage,
    studio.work.designId(),
    studio.work.canUndo(),
  ]).toEqual(['two', { id: 'fresh', name: 'Shopping', text: 'bread' }, 'fresh', false]);
});

test('files that are chosen in a studio belong to its document, not to the design behind it', async () => {
  const { host, tabs, studio } = await show();
  // Opens a design and then returns to the notes, so that a design has been open too and the files
  // could be put down to the wrong document.
  await tabs.openDesign('design');
  await tabs.openDesign('notes');
  const usePicture = vi.fn(async () => ({ url: `pellu://vault/${hashOf(1)}.png`, mime: 'image/png' }));
  Object.assign(host.bridge, { usePicture, listPictures: async () => [] });
  const pick = TestBed.inject(PickImage);
  // The promise settles once a picture is taken, so it is kept here and awaited after the choice.
  const answer = pick.choose();
  await pick.takeFromLibrary(picture(1));
  studio.type((await answer)!.url);
  // The host is asked on behalf of 'notes', and the picture counts as used after its address has
  // been typed into the text.
  expect([usePicture.mock.calls, TestBed.inject(DesignUse).now().hashes]).toEqual([
    [['notes', hashOf(1)]],
    new Set([hashOf(1)]),
  ]);
});

test('a studio takes keys before its commands do, and a button that has the focus keeps those that it may mean', async () => {
  const ran: string[] = [];
  const command = (id: string, ...combos: Command['combos']): Command => ({
    id,
    group: 'Play',
    label: id,
    combos,
    run: () => ran.push(id),
  });
  const play = command('play', 'Space');
  const taken = new Map([
    ['Escape', 'put down'],
    ['Enter', 'finish'],
  ]);
  // A function means that the studio takes the key; null leaves it to the commands. Space and S
  // aren't in the map, so they reach 'play' and 'split'.
  const take = ({ key }: KeyboardEvent) => (taken.has(key) ? () => ran.push(taken.get(key)!) : null);
  const { find } = await show({ keys: [play, command('split', 'KeyS', 'alt+KeyS')], take });
  installKeptFocus();
  Object.assign(find('.notes')!, { tabIndex: -1 }).dataset['home'] = '';
  // Space runs 'play', and Escape is taken by the studio as 'put down'.
  await userEvent.keyboard(' {Escape}{Tab}');
  find('[title=More]')!.focus();
  // With the focus on the button, S runs nothing and Space opens the menu; Enter opens it too
  // instead of running 'finish'. The Escape after each closes the menu without adding 'put down'
  // again.
  for (const press of ['s ', '{Enter}']) {
    await userEvent.keyboard(press);
    expect([ran, find('[role=menuitem]')]).toEqual([['play', 'put down'], expect.anything()]);
    await userEvent.keyboard('{Escape}');
  }
  // Whoever has clicked it means the studio again.
  await userEvent.click(find('[title=More]')!);
  // The second click closes the menu that the first one opened, so the missing menu at the end
  // shows that Space went to 'play' and not to the button.
  await userEvent.click(find('[title=More]')!);
  await userEvent.keyboard('s ');
  expect([ran.slice(2), find('[role=menuitem]')]).toEqual([['split', 'play'], null]);
});
