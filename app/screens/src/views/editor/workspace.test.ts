import { TestBed } from '@angular/core/testing';
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { LibraryDocuments } from '../../services/open-work/library-documents.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { box, words } from '../../testing/board.fixture.ts';
import { OpenPage } from './page/open-page.ts';
import { Choosing } from './page/arranging/choosing.ts';
import { Lines } from './page/lines-and-tables/lines.ts';
import { Words } from './page/texts/words.ts';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { installKeptFocus } from '../../controls/keys-and-pointer/kept-focus.ts';
import { dialogShown } from '../../controls/keys-and-pointer/keys.ts';
import { DesignNews, DesignSaving, DesignTabs } from './open-designs/index.ts';
import { FakeLibrary } from '../../testing/editing.fixture.ts';
import { setViewport } from '../../testing/viewport.fixture.ts';
import { Workspace } from './workspace.component.ts';

installKeptFocus();

/** The whole editor with its own board, and a design of five pages on it. */
const show = async (width = 1200) => {
  await setViewport(width, 800);
  const library = new FakeLibrary();
  library.add('a', ...[1, 2, 3, 4, 5].map((page) => [box(`a${page}`)]));
  library.add('b', [box('b1')]);
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: library.bridge }] });
  const prefs = TestBed.inject(EditorPrefs);
  prefs.setAutosave(false);
  onTestFinished(() => prefs.setAutosave(true));
  const fixture = TestBed.createComponent(Workspace);
  const tabs = TestBed.inject(DesignTabs);
  TestBed.inject(DesignNews);
  const openPage = TestBed.inject(OpenPage);
  const drawn = async (): Promise<void> => {
    await vi.waitFor(() => expect(openPage.shownPage).not.toBeNull());
    await fixture.whenStable();
  };
  await tabs.openDesign('b');
  await tabs.openDesign('a');
  await drawn();
  const find = (selector: string): HTMLElement => fixture.nativeElement.querySelector(selector);
  const button = (name: string): HTMLButtonElement =>
    [...fixture.nativeElement.querySelectorAll('button')].find(
      (one: HTMLButtonElement) => one.title === name || one.textContent.trim() === name,
    )!;
  const press = async (name: string): Promise<void> => {
    await userEvent.click(button(name));
    await drawn();
  };
  return { library, fixture, tabs, openPage, drawn, find, button, press };
};

test('an edit shows as unsaved until it is saved', async () => {
  const { library, openPage, drawn, find, button, press } = await show();
  expect([button('Saved').disabled, find('.current .unsaved')]).toEqual([true, null]);
  const element = openPage.find('a1')!;
  element.set({ fill: '#00ff00' });
  openPage.changed([element]);
  await drawn();
  expect(find('.current .unsaved')).not.toBeNull();
  await press('Save');
  await vi.waitFor(() => expect([button('Saved').disabled, find('.current .unsaved')]).toEqual([true, null]));
  // “Save as…” leaves it so, too.
  const { chosen } = TestBed.inject(LibraryDocuments).held('a')!;
  const fills = [library.designs.get('a')!, chosen].map(({ pages }) => pages[0]!.elements[0]!['fill']);
  expect(fills).toEqual(['#00ff00', '#00ff00']);
});

test('on a phone the page has the whole width, and what can be changed stands below it', async () => {
  const { find, press } = await show(390);
  expect([find('pellu-inspector'), find('main').clientWidth]).toEqual([null, 390]);
  await press('Change');
  await vi.waitFor(() => expect(find('pellu-sidebar pellu-inspector')).not.toBeNull());
  const [board, panel] = ['main', 'pellu-inspector'].map((place) => find(place).getBoundingClientRect());
  expect([board!.bottom <= panel!.top, board!.height > 200, panel!.width]).toEqual([true, true, 390]);
});

test('on a phone a button above the page shows its panel, whatever stood below the page', async () => {
  const { openPage, find, press, drawn } = await show(390);
  openPage.choose([openPage.find('a1')!]);
  await drawn();
  const shown = () => find('pellu-sidebar h3')?.textContent.trim();
  for (const panel of ['Text', 'Images']) {
    await press(panel);
    await vi.waitFor(() => expect(shown()).toBe(panel));
    await userEvent.click(find('pellu-toolbar [title^=Shadow]'));
    await vi.waitFor(() => expect(shown()).toBe('Shadow'));
  }
});

test('the name is changed in place, and by Enter only', async () => {
  const { library, find, press } = await show();
  await press('Rename: Design a');
  await userEvent.keyboard('Other{Escape}');
  expect(library.designs.get('a')!.name).toBe('Design a');
  await press('Rename: Design a');
  await userEvent.keyboard('  Card {Enter}');
  await vi.waitFor(() => expect(library.designs.get('a')!.name).toBe('Card'));
  await vi.waitFor(() => expect(find('.current .name').textContent.trim()).toBe('Card'));
});

test('the page field leads to the page that is typed, and back to the truth', async () => {
  const { drawn, find } = await show();
  const field = find('pellu-page-bar input') as HTMLInputElement;
  const shown: string[] = [];
  for (const typed of ['3', 'abc', '99', '0', '-3', '2nd']) {
    await userEvent.fill(field, typed);
    await userEvent.keyboard('{Enter}');
    await drawn();
    shown.push(field.value);
  }
  expect(shown).toEqual(['3', '3', '5', '1', '1', '2']);
  await userEvent.fill(field, '4');
  await userEvent.keyboard('{Escape}');
  await drawn();
  expect([field.value, document.activeElement === field]).toEqual(['2', false]);
});

test('several pages go after a question, and undo brings them back', async () => {
  const { openPage, tabs, drawn, button, press } = await show();
  const dialogs = TestBed.inject(AppDialogs);
  tabs.goToPage(1);
  await drawn();
  await press('Delete pages');
  await press('Delete all pages after this one');
  expect(dialogs.current()).toMatchObject({
    message: 'Delete 3 pages after this one?',
    detail: 'Undo brings them back.',
    buttons: ['Cancel', 'Delete 3 pages'],
    defaultId: 0,
  });
  dialogs.answer(1);
  await vi.waitFor(() => expect(openPage.store.pageCount()).toBe(2));
  expect(TestBed.inject(WindowState).status()).toBe('Pages 3–5 deleted');
  await press('Delete pages');
  expect(button('Delete all pages after this one').disabled).toBe(true);
  await press('Delete this page');
  await press('Undo (Ctrl+Z)');
  await press('Undo (Ctrl+Z)');
  expect(openPage.store.document()!.pages.map(({ elements }) => elements[0]!['id'])).toEqual(
    [1, 2, 3, 4, 5].map((page) => `a${page}`),
  );
});

test('the menu of the pages is used with the keyboard alone', async () => {
  const { openPage, find } = await show();
  const pages = openPage.store.pageCount();
  const focused = () => document.activeElement!.textContent.trim();
  await userEvent.keyboard('{Tab}');
  find('[title="Delete pages"]').focus();
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(focused()).toBe('Delete this page'));
  await userEvent.keyboard('{ArrowDown}');
  expect(focused()).toBe('Delete all pages after this one');
  await userEvent.keyboard('{Escape}');
  expect((document.activeElement as HTMLElement).title).toBe('Delete pages');
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(focused()).toBe('Delete this page'));
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(openPage.store.pageCount()).toBe(pages - 1));
});

test('a middle click closes a tab', async () => {
  const { tabs, find } = await show();
  await userEvent.click(find('[data-id=b] .name'), { button: 'middle' });
  await vi.waitFor(() => expect(tabs.tabs().map(({ id }) => id)).toEqual(['a']));
});

test('F6 leads from the page to what can be changed, through the bars and back; Shift turns round', async () => {
  const { openPage } = await show();
  const titles: string[] = [];
  for (const key of [...Array(7).fill('{F6}'), '{Shift>}{F6}{/Shift}']) {
    await userEvent.keyboard(key);
    const { title, textContent } = document.activeElement as HTMLElement;
    titles.push(document.activeElement!.matches('[data-board]') ? 'page' : title || textContent.trim());
  }
  expect(titles).toEqual([
    ...['px', 'Next page', 'Back to the library', 'Export', 'Design b', 'Designs', 'page'],
    'Designs',
  ]);
  openPage.use(Choosing).selectAll();
  await vi.waitFor(() => expect(document.querySelector('pellu-toolbar button')).not.toBeNull());
  await userEvent.keyboard('{F6}{F6}');
  expect(document.activeElement!.closest('pellu-toolbar')).not.toBeNull();
});

test('on an empty page that was just opened, Tab begins at the top', async () => {
  const { library, tabs, drawn } = await show();
  library.add('empty', []);
  (document.activeElement as HTMLElement).blur();
  await tabs.openDesign('empty');
  await drawn();
  await vi.waitFor(() => expect(document.activeElement).toBe(document.body));
  await userEvent.tab();
  expect((document.activeElement as HTMLElement).title).toBe('Back to the library');
});

test('after a menu was closed, letters go into the text that is being typed', async () => {
  const { library, tabs, openPage, drawn, press } = await show();
  library.add('text', [words('words', 'Hello')]);
  await tabs.openDesign('text');
  await drawn();
  openPage.use(Choosing).selectLayer('words');
  openPage.use(Words).startTyping();
  await press('Export');
  await userEvent.keyboard('{Escape}');
  await expect.poll(dialogShown).toBe(false);
  await userEvent.keyboard('Oh');
  expect((openPage.activeObject() as IText).text).toBe('Oh');
});

test('a button that was reached with the keyboard keeps its keys, one that was clicked leaves them to the page', async () => {
  const { openPage } = await show();
  openPage.use(Choosing).selectLayer('a1');
  await vi.waitFor(() => expect(document.querySelector('pellu-toolbar button')).not.toBeNull());
  (document.activeElement as HTMLElement).blur();
  await userEvent.keyboard('{F6}');
  const reached = document.activeElement as HTMLElement;
  await userEvent.keyboard('{ArrowRight}{Delete}');
  expect([reached.tagName, openPage.find('a1')?.left]).toEqual(['BUTTON', 0]);
  await userEvent.click(document.querySelector('pellu-page-bar [title=Guides]')!);
  await userEvent.keyboard('{ArrowRight}');
  expect(openPage.find('a1')?.left).toBe(1);
  await userEvent.keyboard('{Delete}');
  expect(openPage.find('a1')).toBeNull();
});

/** Presses keys at once, such as "ctrl+Tab", before anything that one of them asks for can have come. */
const strike = (...keys: string[]): void => {
  for (const pressed of keys) {
    const key = pressed.replace('ctrl+', '');
    const more = { ctrlKey: key !== pressed, bubbles: true, cancelable: true };
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, code: key, ...more }));
  }
};

test('who types faster than pages load finds each word on its page; a held key leafs on', async () => {
  const { library, tabs, openPage } = await show();
  library.add('badges', ...[1, 2, 3, 4].map((page) => [words(`b${page}`, '-')]));
  await tabs.openDesign('badges');
  strike('Tab', 'Enter', 'A', 'n', 'x', 'Backspace', 'n', 'Escape', 'PageDown');
  strike('Tab', 'Enter', 'B', 'o', 'Escape', 'PageDown', 'PageDown', 'Tab', 'Delete');
  const texts = (): unknown[] => {
    openPage.foldPage();
    return openPage.store.document()!.pages.map(({ elements }) => elements[0]?.['text']);
  };
  await expect.poll(texts).toEqual(['-Ann', '-Bo', '-', undefined]);
  strike('PageUp', 'PageUp', 'PageUp');
  expect(openPage.store.pageIndex()).toBe(0);
});

test('saving waits for no page that is still drawn', async () => {
  const { library, openPage } = await show();
  openPage.use(Choosing).selectLayer('a1');
  strike('ArrowRight', 'PageDown', 'Delete', 'ctrl+s');
  await vi.waitFor(() => expect(library.designs.get('a')!.pages[0]!.elements[0]!.left).toBe(1));
});

test('keys after a turn of the page that still waits for a mockup mean the page that is turned to', async () => {
  const { library, openPage, drawn } = await show();
  const drawing = Promise.withResolvers<void>();
  let late: Promise<void> | null = drawing.promise;
  openPage.onCatchUp(() => late);
  strike('PageDown', 'PageDown', 'Tab', 'Delete');
  late = null;
  drawing.resolve();
  await expect.poll(() => openPage.store.pageIndex()).toBe(2);
  await drawn();
  await expect.poll(() => openPage.pageElements().length).toBe(0);
  await openPage.use(DesignSaving).save();
  expect(library.pages('a').map((ids) => ids.length)).toEqual([1, 1, 0, 1, 1]);
});

test('keys that follow the way to another design mean that one', async () => {
  const { library, openPage, drawn } = await show();
  const saving = Promise.withResolvers<void>();
  library.duringSave = () => saving.promise;
  openPage.use(Choosing).selectLayer('a1');
  strike('ArrowRight');
  void openPage.use(DesignSaving).save();
  strike('ctrl+Tab', 'Tab', 'Delete');
  saving.resolve();
  await expect.poll(() => openPage.store.document()!.id).toBe('b');
  await drawn();
  await expect.poll(() => openPage.pageElements().length).toBe(0);
  expect(library.pages('a')[0]).toEqual(['a1']);
});

test('keys for a page that the person has left with the pointer are dropped, as are those for the editor', async () => {
  const { openPage, drawn } = await show();
  strike('PageDown', 'Tab', 'Delete');
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  openPage.changeDesign((store) => store.goToPage(3));
  await drawn();
  await userEvent.keyboard('{Tab}');
  expect([openPage.selection()?.id, openPage.canUndo()]).toEqual(['a4', false]);
  strike('PageUp', 'Tab', 'Enter');
  const state = openPage.use(WindowState);
  state.show('library');
  const heard = vi.fn<() => void>();
  document.addEventListener('keydown', heard);
  onTestFinished(() => document.removeEventListener('keydown', heard));
  await drawn();
  expect(heard).not.toHaveBeenCalled();
});

test('words that are typed before the next cell of a table is there go into it', async () => {
  const { openPage, drawn } = await show();
  openPage.use(Lines).addTable();
  await drawn();
  strike('Enter', 'T', 'e', 'a', 'Tab', '3', 'Tab', 'Tab', 'I', 'c', 'e', 'Escape');
  const said = () => openPage.pageElements().flatMap((one) => (one as IText).text ?? []);
  await expect.poll(said).toEqual(['Tea', '3', 'Ice']);
});
