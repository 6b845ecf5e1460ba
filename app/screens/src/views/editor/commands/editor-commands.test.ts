import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { IText } from '@vantelle/canvas-engine/scene';
import { drag, point } from '@vantelle/canvas-engine/testing/pointer';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box, words, sceneText } from '../../../testing/board.fixture.ts';
import { OpenPanel } from '../sidebar/open-panel.ts';
import { EscapeStack } from '../../../controls/floating/escape-stack.ts';
import { EDITOR_COMMANDS } from './editor-commands.ts';
import { ShortcutService } from '../../../services/shortcuts/shortcut.service.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Lines } from '../page/lines-and-tables/lines.ts';
import { Placing } from '../page/arranging/placing.ts';
import { Styling } from '../page/looks/styling.ts';
import { Words } from '../page/texts/words.ts';
import { TableWords } from '../page/lines-and-tables/table-words.ts';
import { TextStyles } from '../page/texts/text-styles.ts';
import { PageClipboard } from '../page/incoming/clipboard.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

let keys: ShortcutService;
const isEditor = signal(true);
beforeEach(() => localStorage.clear());

const editor = async () => {
  isEditor.set(true);
  const made = await board([box('a'), box('b'), words('c', 'Hello')]);
  keys = TestBed.inject(ShortcutService);
  const isAwaited = made.openPage.use(TableWords).areComing;
  const typing = made.openPage.use(Words);
  keys.attach({ isShown: isEditor, commands: EDITOR_COMMANDS, typing, isAwaited });
  return made;
};

/** Presses a key; true when the shortcuts let it go. */
const press = (combination: string, target: Element = document.body): boolean => {
  const parts = combination.split('+');
  const code = parts.pop()!;
  const key = /^Key(.)$/.exec(code)?.[1]!.toLowerCase() ?? code;
  const held = {
    ctrlKey: parts.includes('mod'),
    shiftKey: parts.includes('shift'),
    altKey: parts.includes('alt'),
  };
  return target.dispatchEvent(
    new KeyboardEvent('keydown', { key, code, bubbles: true, cancelable: true, ...held }),
  );
};

const add = (markup: string): HTMLElement => {
  document.body.insertAdjacentHTML('beforeend', markup);
  return document.body.lastElementChild as HTMLElement;
};

test('no two commands share their keys', () => {
  keys = TestBed.inject(ShortcutService);
  const combos = EDITOR_COMMANDS.flatMap((command) => command.combos);
  expect(combos.toSorted()).toEqual([...new Set(combos)].toSorted());
});

test('keys work on the page, and belong to fields, dialogs and other views while these have them', async () => {
  const { openPage, ids } = await editor();
  const field = add('<input>');
  const slider = add('<input type="range">');
  expect([press('mod+KeyA', field), press('Delete', slider), openPage.selection()]).toEqual([
    true,
    true,
    null,
  ]);
  press('mod+KeyA', slider);
  press('ArrowRight');
  press('shift+ArrowDown');
  expect(openPage.selection()).toMatchObject({ count: 3, left: 1, top: 10 });
  const dialog = add('<dialog open></dialog>');
  expect(press('Delete')).toBe(true);
  dialog.remove();
  const button = add('<button>Panel</button>');
  expect([press('Delete', button), ids().length]).toEqual([true, 3]);
  button.remove();
  press('Delete');
  expect(ids()).toEqual([]);
  isEditor.set(false);
  expect(press('mod+KeyZ')).toBe(true);
});

test('arrow keys move by the pixels that people read', async () => {
  const { openPage } = await editor();
  openPage.changeDesign((store) =>
    store.resize({ width: 540, height: 960, print: null, screen: { width: 1080, height: 1920 } }, false),
  );
  openPage.use(Choosing).selectLayer('a');
  const { left, top } = openPage.activeObject()!;
  press('ArrowRight');
  press('shift+ArrowDown');
  expect(openPage.activeObject()).toMatchObject({ left: left + 0.5, top: top + 5 });
});

test('keys mean the page beside an open colour box; no undo of the browser reaches a field that was left', async () => {
  const { openPage } = await editor();
  const box = add('<div popover="manual"><div role="dialog"><button>Colour</button></div></div>');
  press('mod+KeyA', box.querySelector('button')!);
  expect(openPage.selection()).toMatchObject({ count: 3 });
  const dialog = add('<dialog open><button>Close</button><input></dialog>');
  const [button, field] = dialog.children;
  expect([press('mod+KeyZ', button), press('mod+KeyZ', field)]).toEqual([false, true]);
  for (const one of [box, dialog]) one.remove();
});

test('words of the window that are selected are copied by the browser, and not the page’s elements', async () => {
  await editor();
  const words = add('<p>Saved</p>');
  getSelection()!.selectAllChildren(words);
  expect(press('mod+KeyC')).toBe(true);
  words.remove();
  expect(press('mod+KeyC')).toBe(false);
});

test('Escape closes the newest layer, then ends typing, then lets go of the choice', async () => {
  const { openPage } = await editor();
  const stack = TestBed.inject(EscapeStack);
  const close = () => stack.remove(close);
  openPage.use(Choosing).selectLayer('c');
  const text = openPage.activeObject() as IText;
  text.enterEditing();
  stack.add(close);
  press('Escape', text.hiddenTextarea!);
  expect([stack.any(), text.isEditing]).toEqual([false, true]);
  expect(press('mod+KeyA', text.hiddenTextarea!)).toBe(true);
  press('Escape', text.hiddenTextarea!);
  expect([text.isEditing, openPage.selection()?.id]).toEqual([false, 'c']);
  const slider = add('<input type="range">');
  press('Escape', slider);
  slider.remove();
  expect(openPage.selection()).toBeNull();
});

test('Escape puts back what is being dragged, and keeps the change before it', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('b');
  openPage.use(Styling).apply({ left: 200, top: 100 });
  const escape = async (...places: [number, number][]): Promise<void> => {
    drag(openPage.canvas!, places, {}, false);
    press('Escape');
    await openPage.afterUndo();
    point(openPage.canvas!, 'mouseup', places.at(-1)!);
  };
  await escape([220, 120], [250, 160], [300, 200]);
  expect(openPage.selection()).toMatchObject({ id: 'b', left: 200, top: 100 });
  expect(openPage.canRedo()).toBe(true);
  // Nothing has moved, so nothing is taken back.
  await escape([220, 120]);
  expect(openPage.selection()).toMatchObject({ id: 'b', left: 200, top: 100 });
});

test('Ctrl+A takes the words of a new text, and not the page', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Words).expectWords();
  press('mod+KeyA');
  const text = openPage.activeObject() as IText;
  expect([text.isEditing, text.selectionStart, text.selectionEnd]).toEqual([true, 0, 5]);
});

test('the keys that lock what is chosen unlock it again', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('a');
  const states = [1, 2, 3].map(() => {
    press('mod+KeyL');
    return [openPage.find('a')!.locked, openPage.selection()?.id];
  });
  expect(states).toEqual([
    [true, undefined],
    [false, 'a'],
    [true, undefined],
  ]);
});

test('Enter and F2 type into the chosen text, and Enter still presses the button that has the focus', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('a');
  // The panel of layers renames it.
  expect(press('F2')).toBe(true);
  openPage.use(Choosing).selectLayer('c');
  expect([press('Enter', add('<button>Panel</button>')), openPage.isEditingText()]).toEqual([true, false]);
  press('F2');
  const text = openPage.activeObject() as IText;
  expect([text.isEditing, text.selectionStart, text.selectionEnd]).toEqual([true, 5, 5]);
});

test('whoever comes to a text with Tab goes on with it, through the elements and off the page', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('b');
  press('shift+Tab');
  const text = openPage.activeObject() as IText;
  const tab = (shiftKey: boolean): void => {
    press('Enter');
    const key = { key: 'Tab', keyCode: 9, shiftKey, cancelable: true };
    text.hiddenTextarea!.dispatchEvent(new KeyboardEvent('keydown', key));
  };
  tab(false);
  expect([text.isEditing, text.text, openPage.selection()?.id]).toEqual([false, 'Hello', 'b']);
  openPage.use(Choosing).selectLayer('c');
  tab(true);
  expect([text.isEditing, text.text, openPage.selection()?.id]).toEqual([false, 'Hello', 'c']);
  expect([press('Tab'), press('Tab'), openPage.selection()?.id]).toEqual([false, false, 'a']);
  expect([press('Tab'), press('shift+Tab'), openPage.selection()?.id]).toEqual([true, false, 'b']);
});

test('while a text is typed, undo takes back the words there, and after another change that change', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Words).startTyping();
  const isTextsOwn = (): boolean => press('mod+KeyZ', openPage.typedField()!);
  openPage.use(Words).insertText('Bye');
  openPage.canvas!.fire('text:changed', { target: openPage.activeObject() as IText });
  expect([isTextsOwn(), press('mod+KeyZ', add('<input>'))]).toEqual([true, true]);
  openPage.use(TextStyles).setTextStyle('fontWeight', 'bold');
  expect([press('mod+KeyA', openPage.typedField()!), isTextsOwn()]).toEqual([true, false]);
  await openPage.undo();
  expect(openPage.selection()).toMatchObject({ text: 'Bye', textStyle: { bold: false } });
});

test('undo and redo of a look leave the person typing, with the same letters marked', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Words).startTyping();
  await userEvent.keyboard('{ArrowRight}{Shift>}{ArrowLeft}{ArrowLeft}{/Shift}');
  openPage.use(TextStyles).setTextStyle('fontWeight', 'bold');
  const seen = [];
  for (const walk of ['undo', 'redo', 'undo'] as const) {
    await openPage[walk]();
    const text = openPage.activeObject() as IText;
    seen.push([text.isEditing, text.getSelectedText(), openPage.selection()?.textStyle?.bold]);
  }
  expect(seen).toEqual([
    [true, 'lo', false],
    [true, 'lo', true],
    [true, 'lo', false],
  ]);
  await openPage.redo();
  await userEvent.keyboard('p{Control>}zz{/Control}');
  await openPage.afterUndo();
  await userEvent.keyboard('-');
  expect(openPage.find('c')).toMatchObject({ text: 'Hel-lo', isEditing: true });
});

test('undo while typing ends at the end of a word, also after a new line, and redo types it again', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Words).startTyping();
  const text = openPage.activeObject() as IText;
  await userEvent.keyboard('Zweiter Satz{Enter}und noch');
  const said = [text.text];
  for (const keys of ['z', 'z', 'z', 'z', '{Shift>}z{/Shift}', '{Shift>}z{/Shift}']) {
    await userEvent.keyboard(`{Control>}${keys}{/Control}`);
    said.push(text.text);
  }
  expect(said).toEqual([
    'Zweiter Satz\nund noch',
    'Zweiter Satz\nund ',
    'Zweiter Satz\n',
    'Zweiter ',
    'Hello',
    'Zweiter ',
    'Zweiter Satz\n',
  ]);
  await userEvent.keyboard('oder');
  expect([text.text, text.isEditing]).toEqual(['Zweiter Satz\noder', true]);
});

test('once all typed words are taken back, undo goes on with the step before', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Placing).nudge(10, 0);
  const { left } = openPage.activeObject()!;
  const before = openPage.historyStep();
  openPage.use(Words).startTyping();
  // The step before is whole by then, however fast somebody types on.
  expect(openPage.historyStep()).toBe(before + 1);
  await userEvent.keyboard('Ein Tee{Control>}zz{/Control}');
  expect([openPage.typedField()?.value, openPage.find('c')!.left]).toEqual(['Hello', left]);
  await userEvent.keyboard('{Control>}z{/Control}');
  await openPage.afterUndo();
  expect(openPage.find('c')).toMatchObject({ text: 'Hello', left: left - 10 });
  const repeated = [];
  for (let steps = 0; steps < 2; steps++) {
    await openPage.redo();
    repeated.push([(openPage.find('c') as IText).text, openPage.find('c')!.left]);
  }
  expect(repeated).toEqual([
    ['Hello', left],
    ['Ein Tee', left],
  ]);
});

test('words that were stored while somebody typed, and then taken back, come with a redo of their own', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Placing).nudge(10, 0);
  const { left } = openPage.activeObject()!;
  openPage.use(Words).startTyping();
  await userEvent.keyboard('Ein Tee');
  openPage.foldPage();
  await userEvent.keyboard('{Control>}zz{/Control}');
  (openPage.activeObject() as IText).exitEditing();
  await openPage.undo();
  await openPage.redo();
  expect(openPage.find('c')).toMatchObject({ text: 'Hello', left });
  await openPage.redo();
  expect(openPage.find('c')).toMatchObject({ text: 'Ein Tee', left });
});

test('words that begin before their cell is there are one step', async () => {
  const { openPage } = await editor();
  openPage.use(Lines).addTable();
  const empty = sceneText(openPage);
  await userEvent.keyboard('Tee');
  await expect.poll(() => (openPage.activeObject() as IText).text).toBe('Tee');
  (openPage.activeObject() as IText).exitEditing();
  await openPage.undo();
  expect(sceneText(openPage)).toBe(empty);
});

test('undo goes on behind words that were taken back from a new cell, and redo brings no empty text', async () => {
  const { openPage } = await editor();
  openPage.use(Lines).addTable();
  const table = openPage.activeObject()!;
  const empty = sceneText(openPage);
  await openPage.use(TableWords).writeInTable();
  await userEvent.keyboard('Tee');
  (openPage.activeObject() as IText).exitEditing();
  const written = sceneText(openPage);
  openPage.choose([table]);
  await openPage.use(TableWords).writeInTable(table.getCenterPoint());
  await userEvent.keyboard('Eis{Control>}z{/Control}');
  // The design is stored meanwhile.
  openPage.foldPage();
  await userEvent.keyboard('{Control>}z{/Control}');
  await expect.poll(() => sceneText(openPage)).toBe(empty);
  await openPage.redo();
  expect(sceneText(openPage)).toBe(written);
});

test.each([
  ['zz', 'Hello'],
  ['z', 'Ein '],
])(
  'words that were taken back with Ctrl+%s can still be repeated when the typing has ended',
  async (keys, left) => {
    const { openPage } = await editor();
    openPage.use(Choosing).selectLayer('c');
    openPage.use(Words).startTyping();
    await userEvent.keyboard(`Ein Tee{Control>}${keys}{/Control}`);
    (openPage.activeObject() as IText).exitEditing();
    const said = () => (openPage.find('c') as IText).text;
    const all = [said()];
    for (const walk of ['redo', 'undo', 'undo'] as const) {
      await openPage[walk]();
      all.push(said());
    }
    expect(all).toEqual([left, 'Ein Tee', left, 'Hello']);
  },
);

test('words that were taken back are marked as before one typed over them, and Ctrl+Y repeats what was typed', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Words).startTyping();
  const text = openPage.activeObject() as IText;
  await userEvent.keyboard('Kaffee{Control>}z{/Control}Tee');
  expect(text.text).toBe('Tee');
  await userEvent.keyboard('{Control>}zy{/Control}!');
  expect(text.text).toBe('Tee!');
});

test('the first letter takes the place of a new text’s sample words; the space bar and other texts are left alone', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  press('KeyX');
  expect(openPage.isEditingText()).toBe(false);
  openPage.use(Words).expectWords();
  for (const key of [' ', 'ArrowUp']) press(key);
  expect(openPage.isEditingText()).toBe(false);
  press('KeyX', add('<button>Add</button>'));
  const text = openPage.activeObject() as IText;
  expect([text.isEditing, text.getSelectedText()]).toEqual([true, 'Hello']);
});

test('what is typed goes into the first cell of a new table, into the cell whose words are chosen, and into the one that was pressed', async () => {
  const { openPage } = await editor();
  openPage.use(Lines).addTable();
  await userEvent.keyboard('12{Escape}');
  const text = openPage.activeObject() as IText;
  expect([text.text, text.isEditing]).toEqual(['12', false]);
  await userEvent.keyboard('34{Escape}');
  expect(text.text).toBe('34');
  drag(openPage.canvas!, [[260, 186]]);
  await userEvent.keyboard('56');
  const { x, y } = openPage.activeObject()!.getCenterPoint();
  expect([Math.round(x), Math.round(y)]).toEqual([260, 186]);
});

test('people choose their own keys; two commands never have the same', async () => {
  const { openPage } = await editor();
  expect(keys.conflict('group', 'mod+KeyD')?.id).toBe('duplicate');
  expect(keys.rebind('group', 'mod+KeyD')?.label).toBe('Duplicate');
  expect([keys.rebind('group', 'mod+KeyJ'), keys.rebind('lock', 'mod+KeyG')]).toEqual([undefined, undefined]);
  press('mod+KeyA');
  press('mod+KeyJ');
  expect([openPage.selection()?.type, keys.customised(), keys.comboFor('group')]).toEqual([
    'group',
    2,
    'mod+KeyJ',
  ]);
  expect(keys.rebind('group')?.id).toBe('lock');
  keys.resetAll();
  expect([keys.comboFor('group'), keys.customised(), keys.comboFor('none')]).toEqual(['mod+KeyG', 0, '']);
});

test('a command that runs while people type goes by their own keys too', async () => {
  const { openPage } = await editor();
  const panel = TestBed.inject(OpenPanel);
  const tabAfter = (combination: string) => {
    panel.open('pages');
    press(combination, field);
    return panel.tab();
  };
  const field = add('<input>');
  keys.rebind('layers', 'mod+KeyJ');
  expect([tabAfter('mod+KeyJ'), tabAfter('F7')]).toEqual(['layers', 'layers']);
  keys.rebind('layers', 'KeyJ');
  expect(tabAfter('KeyJ')).toBe('pages');
  keys.rebind('save', 'mod+KeyE');
  keys.rebind('all', 'mod+KeyS');
  press('mod+KeyS');
  expect(openPage.selection()?.count).toBe(3);
});

test('the help shows each thing that a key does once', async () => {
  await editor();
  const rows = Object.fromEntries(
    keys.help().map(({ group, rows }) => [group, rows.map((row) => `${row.label}: ${row.keys}`)]),
  );
  expect(rows.Move).toEqual(['Move 1 px: ← ↑ → ↓', 'Move 10 px: Shift+← ↑ → ↓']);
  expect(rows.Edit!.filter((row) => row.startsWith('Redo'))).toEqual(['Redo: Ctrl+Shift+Z']);
});

test('keys that follow a paste at once mean what is pasted', async () => {
  const { openPage, ids } = await editor();
  const clipboard = Promise.withResolvers<null>();
  Object.assign(openPage.use(PLATFORM_BRIDGE), {
    clipboardImage: () => clipboard.promise,
    addAssetBytes: () => {},
  });
  openPage.use(Choosing).selectLayer('a');
  await openPage.use(PageClipboard).copy();
  for (const key of ['mod+KeyV', 'mod+KeyV', 'Delete', 'ArrowRight']) press(key);
  expect(ids()).toEqual(['a', 'b', 'c']);
  clipboard.resolve(null);
  await expect.poll(() => ids().length).toBe(4);
  expect([ids().slice(0, 3), openPage.selection()]).toEqual([['a', 'b', 'c'], null]);
});

test('bold, italic and underline have keys, for a chosen text and for the letters chosen in it', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  press('mod+KeyB');
  press('mod+KeyU');
  expect(openPage.selection()!.textStyle).toMatchObject({ bold: true, underline: true });
  press('mod+KeyB');
  openPage.use(Words).startTyping();
  const text = openPage.activeObject() as IText;
  text.setSelectionStart(0);
  text.setSelectionEnd(2);
  press('mod+KeyI', openPage.typedField()!);
  expect([0, 1, 2].map((at) => text.getStyleAtPosition(at, true).fontStyle)).toEqual([
    'italic',
    'italic',
    'normal',
  ]);
  expect(openPage.isEditingText()).toBe(true);
});

test('the board shows at once that a typed word was taken back', async () => {
  const { openPage } = await editor();
  openPage.use(Choosing).selectLayer('c');
  openPage.use(Words).startTyping();
  await userEvent.keyboard('{End} mit Tee');
  const text = openPage.activeObject() as IText;
  const shown: string[] = [];
  openPage.canvas!.on('after:render', () => shown.push(text.text));
  await userEvent.keyboard('{Control>}z{/Control}');
  await expect.poll(() => shown).toContain('Hello mit ');
});
