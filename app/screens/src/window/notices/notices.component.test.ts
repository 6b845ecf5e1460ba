import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { box } from '../../testing/board.fixture.ts';
import { editing, FakeLibrary } from '../../testing/editing.fixture.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { Notices } from './notices.component.ts';

const lost = (id: string, file: string) => box(id, { type: 'image', src: file });

test('pictures that are gone go from the stored design and the open one, whose unsaved changes stay', async () => {
  const library = new FakeLibrary();
  library.add('a', [box('a1')], [lost('a2', 'assets/images/x.png'), box('a3')]);
  Object.assign(library.designs.get('a')!, { missingAssets: ['assets/images/x.png'] });
  const { open, paint, store, saving } = await editing(library);
  const fixture = TestBed.createComponent(Notices);
  const element = fixture.nativeElement as HTMLElement;
  await open('a');
  await fixture.whenStable();
  expect(element.textContent.replace(/\s+/g, ' ')).toContain(
    '1 picture used here isn’t in your library — it was deleted, or is still on its way from another computer.',
  );
  paint('a1', '#00ff00');
  await userEvent.click(element.querySelector('button')!);
  await fixture.whenStable();
  expect(element.querySelector('button')).toBeNull();
  expect([store.dirty(), TestBed.inject(WindowState).status()]).toEqual([
    true,
    '1 element removed — their pictures were gone',
  ]);
  await saving.save();
  expect([library.pages('a'), library.designs.get('a')!.pages[0]!.elements[0]!['fill']]).toEqual([
    [['a1'], ['a3']],
    '#00ff00',
  ]);
});

test('pictures that arrive after their design are shown when the person asks for them', async () => {
  const library = new FakeLibrary();
  library.add('a', [box('a1')]);
  const missing = ['assets/images/x.png'];
  Object.assign(library.designs.get('a')!, { missingAssets: missing });
  Object.assign(library.bridge, { missingFiles: async () => missing.slice(1) });
  const { open, paint, openPage } = await editing(library);
  const fixture = TestBed.createComponent(Notices);
  const element = fixture.nativeElement as HTMLElement;
  await open('a');
  await fixture.whenStable();
  paint('a1', '#00ff00');
  window.dispatchEvent(new Event('focus'));
  await expect.poll(() => element.textContent).toContain('have arrived');
  const load = library.bridge.loadDesign!;
  Object.assign(library.bridge, {
    loadDesign: async (id: string) => ({ ...(await load(id)), missingAssets: [] }),
  });
  await userEvent.click(element.querySelector('button')!);
  await expect.poll(() => element.querySelector('button')).toBeNull();
  expect([library.designs.get('a')!.pages[0]!.elements[0]!['fill'], openPage.dirty()]).toEqual([
    '#00ff00',
    false,
  ]);
});

test('a picture that has just come back is not taken out: it can be shown', async () => {
  const library = new FakeLibrary();
  library.add('a', [lost('a1', 'assets/images/x.png')]);
  Object.assign(library.designs.get('a')!, { missingAssets: ['assets/images/x.png'] });
  const { open, store } = await editing(library);
  const fixture = TestBed.createComponent(Notices);
  const element = fixture.nativeElement as HTMLElement;
  await open('a');
  await fixture.whenStable();
  Object.assign(library.bridge, { missingFiles: async () => [] });
  await userEvent.click(element.querySelector('button')!);
  await expect.poll(() => element.querySelector('button')!.textContent).toBe('Show them');
  expect([store.document()!.pages[0]!.elements.length, library.pages('a')]).toEqual([1, [['a1']]]);
});

test('what is missing in a design is not said of the collage that shows in its place', async () => {
  const library = new FakeLibrary();
  library.add('a', [lost('a1', 'assets/images/x.png')]);
  Object.assign(library.designs.get('a')!, { missingAssets: ['assets/images/x.png'] });
  const { open } = await editing(library);
  const fixture = TestBed.createComponent(Notices);
  const state = TestBed.inject(WindowState);
  await open('a');
  const shown: boolean[] = [];
  for (const view of ['editor', 'collage', 'editor'] as const) {
    state.show(view);
    await fixture.whenStable();
    shown.push(fixture.nativeElement.textContent.includes('isn’t in your library'));
  }
  expect(shown).toEqual([true, false, true]);
});

test('an error stays until it is closed, and with it the status', async () => {
  await editing(new FakeLibrary());
  const state = TestBed.inject(WindowState);
  const fixture = TestBed.createComponent(Notices);
  const alert = () => (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.danger');
  state.say('Import failed: no such file', 'error');
  await fixture.whenStable();
  const heard = (role: string) =>
    fixture.nativeElement.querySelector(`.only-heard[role=${role}]`).textContent;
  expect([alert()!.innerText, heard('alert'), heard('status')]).toEqual([
    'Import failed: no such file',
    'Import failed: no such file',
    '',
  ]);
  await userEvent.click(alert()!.querySelector('button')!);
  await fixture.whenStable();
  expect([alert(), state.status()]).toEqual([null, '']);
});

test('a question leaves the focus with whoever types', async () => {
  await editing(new FakeLibrary());
  const dialogs = TestBed.inject(AppDialogs);
  const fixture = TestBed.createComponent(Notices);
  const element = document.body.appendChild(fixture.nativeElement as HTMLElement);
  const field = document.body.appendChild(document.createElement('textarea'));
  const answers: number[] = [];
  const question = { type: 'question', title: '', detail: '', defaultId: 0, cancelId: 0 };
  const buttons = ["Don't allow", 'Allow this folder'];
  await userEvent.type(field, 'Dear');
  dialogs.show({ ...question, message: 'Let them?', buttons, done: (at) => answers.push(at) });
  await expect.poll(() => element.textContent).toContain('Let them?');
  await userEvent.keyboard(' Ben ');
  expect([field.value, answers, dialogs.current()]).toEqual(['Dear Ben ', [], null]);
  await userEvent.click(element.querySelectorAll('[data-question] button')[1]!);
  expect([answers, dialogs.beside()]).toEqual([[1], null]);
  field.remove();
});
