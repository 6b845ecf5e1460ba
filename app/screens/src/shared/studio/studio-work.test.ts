import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { editing, FakeLibrary } from '../../testing/editing.fixture.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { DesignRenames } from '../../services/open-work/design-renames.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { hashOf } from '../../testing/files.fixture.ts';
import { addStudio, NotesStudio } from '../../testing/studio.fixture.ts';

const opened = async () => {
  addStudio();
  const host = new FakeLibrary();
  host.add('notes');
  host.designs.get('notes')!.collage = { text: 'one' };
  const { tabs } = await editing(host);
  await tabs.openDesign('notes');
  const studio = TestBed.inject(NotesStudio);
  const stored = (): unknown => host.designs.get('notes')!.collage?.['text'];
  const words = (text: string) => studio.work.preview((notes) => ({ ...notes, text }));
  return { host, tabs, studio, work: studio.work, stored, words };
};

/** Closes the window; true when it stays open for a question or a save. */
const isHeld = (): boolean => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));

test('what is changed while the cover is drawn is saved, too, and the window can be closed afterwards', async () => {
  const { studio, work, stored } = await opened();
  const cover = Promise.withResolvers<void>();
  const drawing = vi.spyOn(studio, 'drawCover').mockReturnValue(cover.promise);
  const closing = work.close();
  await vi.waitFor(() => expect(drawing).toHaveBeenCalled());
  studio.type('two');
  cover.resolve();
  expect([await closing, stored(), work.designId(), isHeld()]).toEqual([true, 'two', null, false]);
});

test('what undo may bring back of a closed document is held before files are deleted', async () => {
  const { host, studio, work } = await opened();
  const holdFiles = vi.fn(async () => null);
  Object.assign(host.bridge, { holdFiles });
  studio.type(`pellu://vault/assets/${hashOf(1)}.png`);
  studio.type('two');
  await work.close();
  await TestBed.inject(OpenWorks).holdFiles();
  expect(holdFiles.mock.calls).toEqual([['notes', [hashOf(1)]]]);
});

test('a cover shows no changes that are given up', async () => {
  const { host, studio, work } = await opened();
  const drawing = vi.spyOn(studio, 'drawCover');
  host.duringSave = () => Promise.reject(new Error('The disk is full.'));
  host.answers = ['discard'];
  studio.type('two');
  expect([await work.close(), drawing.mock.calls]).toEqual([true, []]);
});

test('opening the open document only shows it; one that can not be read leaves it open', async () => {
  const { host, tabs, studio, work } = await opened();
  studio.type('two');
  await tabs.openDesign('notes');
  expect([work.project()!.text, work.canUndo(), host.calls]).toEqual(['two', true, ['load notes']]);
  host.add('broken');
  host.designs.get('broken')!.collage = { text: null };
  await tabs.openDesign('broken');
  expect(work.designId()).toBe('notes');
});

test('words that are being typed hold the window, are saved when asked, and are one step', async () => {
  const { work, stored, words } = await opened();
  vi.spyOn(window, 'close').mockImplementation(() => {});
  words('t');
  words('two');
  expect([work.canUndo(), work.saving.state(), await work.save(), stored()]).toEqual([
    true,
    'unsaved',
    true,
    'two',
  ]);
  work.undo();
  expect([work.project()!.text, work.canUndo()]).toEqual(['one', false]);
  await work.save();
  words('three');
  expect(isHeld()).toBe(true);
  await vi.waitFor(() => expect([stored(), work.designId()]).toEqual(['three', null]));
});

test('a field tells its words before they are saved, and keeps the caret', async () => {
  const { studio, work, stored } = await opened();
  const field = document.body.appendChild(document.createElement('input'));
  field.addEventListener('change', () => studio.type(field.value));
  field.focus();
  document.execCommand('insertText', false, 'two');
  await work.save();
  expect([stored(), document.activeElement]).toEqual(['two', field]);
  field.remove();
});

test('a gesture goes on over what others change, until it is taken back', async () => {
  const { work, words } = await opened();
  words('dragged');
  work.apply((notes) => ({ ...notes, name: 'Photos came' }));
  expect(work.project()).toMatchObject({ name: 'Photos came', text: 'dragged' });
  work.undo();
  expect([work.isTrying(), work.project()]).toMatchObject([false, { name: 'Photos came', text: 'one' }]);
  work.redo();
  expect(work.project()!.text).toBe('dragged');
  words('elsewhere');
  work.discard();
  expect(work.project()!.text).toBe('dragged');
});

test('a name that the library gives holds in every step', async () => {
  const { studio, work } = await opened();
  studio.type('two');
  TestBed.inject(DesignRenames).renamed('notes', 'Shopping');
  work.undo();
  expect(work.project()).toMatchObject({ name: 'Shopping', text: 'one' });
});

test('a document that was put away keeps its steps, unless it has changed meanwhile', async () => {
  const { host, tabs, studio, work } = await opened();
  const reopen = async (news: object): Promise<void> => {
    await work.close();
    Object.assign(host.designs.get('notes')!, news);
    await tabs.openDesign('notes');
  };
  studio.type('two');
  studio.type('three');
  work.undo();
  await reopen({ name: 'Shopping' });
  expect(work.saving.state()).toBe('saved');
  work.undo();
  expect(work.project()).toMatchObject({ name: 'Shopping', text: 'one' });
  work.redo();
  work.redo();
  expect(work.project()).toMatchObject({ name: 'Shopping', text: 'three' });
  await reopen({ collage: { text: 'from another computer' } });
  expect([work.project()!.text, work.canUndo()]).toEqual(['from another computer', false]);
});

test.each([
  ['at once', [], 'imported', 'one', 'imported'],
  ['once the person has agreed', [1], 'imported', 'mine', 'imported'],
  ['never, when they keep theirs', [0], 'mine', 'one', 'mine'],
])('an import that replaces the open document shows %s', async (_, answers, shown, before, kept) => {
  const { host, studio, work, stored } = await opened();
  const dialogs = TestBed.inject(AppDialogs);
  host.designs.get('notes')!.collage = { text: 'imported' };
  if (answers.length) studio.type('mine');
  TestBed.inject(DesignRenames).replaced('notes');
  for (const answer of answers) {
    await vi.waitFor(() => expect(dialogs.current()?.title).toBe('Design replaced'));
    // The question may wait for longer than changes do.
    await work.save();
    dialogs.answer(answer);
  }
  await vi.waitFor(() => expect(work.project()!.text).toBe(shown));
  await work.bringUpToDate();
  expect(stored()).toBe(kept);
  work.undo();
  expect(work.project()!.text).toBe(before);
});

test('a document gets the size that its project has', async () => {
  const { host, work } = await opened();
  work.apply((notes) => ({ ...notes, width: 90, height: 160 }));
  await work.save();
  expect(host.designs.get('notes')).toMatchObject({ width: 90, height: 160 });
});
