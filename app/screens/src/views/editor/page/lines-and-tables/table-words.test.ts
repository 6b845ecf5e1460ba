/*
 * Checks that a table and the texts in its cells behave as one thing when they are typed in,
 * moved, sized, copied, restacked, pasted into and undone. All tests but the last start from
 * `filled`, a table with two written cells, and many compare the centres of the texts, since a
 * text belongs in the middle of its cell. Words get into a cell by choosing the table, opening the
 * cell with `writeInTable`, typing and ending the editing, in that order. Where a change must be
 * one step, a single `undo` has to bring back what was there before.
 */
import { TestBed } from '@angular/core/testing';
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test, vi } from 'vitest';
import { board, box, words, sceneText } from '../../../../testing/board.fixture.ts';
import { Templates } from '../incoming/templates.ts';
import type { OpenPage } from '../open-page.ts';
import type { Fit } from '../letters/fit-record.ts';
import { TableWords } from './table-words.ts';
import { TextSizes } from '../texts/text-size.ts';
import { Words } from '../texts/words.ts';
import { Lines } from './lines.ts';
import { Lists } from '../texts/lists.ts';
import { Placing } from '../arranging/placing.ts';
import { NewElements } from '../new-elements.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PageClipboard } from '../incoming/clipboard.ts';
import { Stacking } from '../groups/stacking.ts';
import { Regrouping } from '../groups/regrouping.ts';
import { isTable } from '../elements/table-cells.ts';

/** Types into the cell at a place on the page, as a double click there lets one. */
async function write(openPage: OpenPage, x: number, y: number, typed: string): Promise<void> {
  // `writeInTable` is given a point but no table, so the table has to be the chosen element first.
  openPage.choose([tableOn(openPage)]);
  await openPage.use(TableWords).writeInTable({ x, y });
  openPage.use(Words).insertText(typed);
  end(openPage);
}

const end = (openPage: OpenPage) => (openPage.activeObject() as IText).exitEditing();
const tableOn = (openPage: OpenPage) => openPage.pageElements().find(isTable)!;
const textsOn = (openPage: OpenPage) => openPage.pageElements().filter(isText) as unknown as IText[];
const centres = (openPage: OpenPage) =>
  textsOn(openPage).map((text) => {
    const { x, y } = text.getCenterPoint();
    return [text.text, Math.round(x), Math.round(y)];
  });

/** A table of 180 by 108 in the middle of the page, with words in two of its nine cells. */
async function filled() {
  // The table reaches from 110 to 290 across and from 96 to 204 down, so a cell is 60 by 36. The
  // point 140, 114 is the middle of the first cell and 260, 186 that of the last; the places
  // expected below follow from this.
  const made = await board([]);
  made.openPage.use(Lines).addTable();
  await write(made.openPage, 140, 114, 'Name');
  await write(made.openPage, 260, 186, 'Price');
  return made;
}

test('words typed into a cell stand in its middle, one step each; a cell left empty has no text', async () => {
  const { openPage } = await filled();
  expect(centres(openPage)).toEqual([
    ['Name', 140, 114],
    ['Price', 260, 186],
  ]);
  openPage.choose([tableOn(openPage)]);
  await openPage.use(TableWords).writeInTable({ x: 200, y: 150 });
  // Taken while the empty cell is still open, so its text must not show in the scene at that time
  // either.
  const before = sceneText(openPage);
  end(openPage);
  await Promise.resolve();
  expect([textsOn(openPage).length, sceneText(openPage)]).toEqual([2, before]);
  // This takes back Price, which shows that the empty cell left no step of its own.
  await openPage.undo();
  expect(centres(openPage)).toEqual([['Name', 140, 114]]);
  // The cell is written in again, not a second time.
  await write(openPage, 140, 114, 'First name');
  expect(centres(openPage)).toEqual([['First name', 140, 114]]);
  openPage.choose([tableOn(openPage)]);
  // Without a point it opens the first cell here. Its text goes once the field has been emptied,
  // and the table then has no `words` left.
  await openPage.use(TableWords).writeInTable();
  openPage.typedField()!.value = '';
  openPage.typedField()!.dispatchEvent(new Event('input'));
  end(openPage);
  await Promise.resolve();
  expect(textsOn(openPage)).toEqual([]);
  expect(tableOn(openPage).qtvTable).toEqual({ rows: 3, cols: 3 });
});

test('words go with their table, and the table with its words', async () => {
  const { openPage } = await filled();
  openPage.choose([tableOn(openPage)]);
  openPage.use(Placing).nudge(10, 20);
  expect(centres(openPage)).toEqual([
    ['Name', 150, 134],
    ['Price', 270, 206],
  ]);
  openPage.choose([textsOn(openPage)[0]! as never]);
  // Only the text is chosen, yet its table comes along, from 210, 170 back to 200, 150.
  openPage.use(Placing).nudge(-10, -20);
  expect(tableOn(openPage).getCenterPoint()).toMatchObject({ x: 200, y: 150 });
  openPage.choose([tableOn(openPage)]);
  openPage.use(Placing).rotateBy(180);
  expect(centres(openPage)).toEqual([
    ['Name', 260, 186],
    ['Price', 140, 114],
  ]);
  await openPage.undo();
  expect(centres(openPage)[0]).toEqual(['Name', 140, 114]);
});

test('a frame around some words of a table chooses these, and one around all of them the table, too', async () => {
  const { openPage } = await filled();
  // Both frames cross the table's outline without enclosing it. What brings the table in is that
  // the higher frame, down to 200, takes Price as well as Name.
  const framed = (height: number) =>
    openPage.canvas!.collectObjects({ left: 100, top: 90, width: 250, height }).map(({ type }) => type);
  expect([framed(40), framed(110)]).toEqual([['textbox'], ['textbox', 'textbox', 'path']]);
});

test('a table that is lined up with others keeps its words in their cells', async () => {
  const { openPage } = await filled();
  openPage.use(NewElements).addShape('rect');
  openPage.use(Choosing).selectAll();
  const before = centres(openPage);
  // The table already has the leftmost edge, so it stays. Lined up one by one, its texts would be
  // taken to that edge, out of the middle of their cells.
  openPage.use(Placing).alignSelected('left');
  expect([centres(openPage), openPage.selection()?.count]).toEqual([before, 4]);
});

test('the marks of a list have room in their cell, those of lines that are typed as well', async () => {
  const { openPage } = await filled();
  const list = textsOn(openPage)[0]!;
  // A cell is 36 high and 60 wide, and words take nine tenths of the width: 54, with a little left
  // over for rounding.
  const isWithin = (): boolean => list.height <= 36 && list.calcTextWidth() <= 54.1;
  await write(openPage, 140, 114, 'Tea and cake\nScones, tea');
  const { fontSize } = list;
  openPage.use(Lists).setTextList('number');
  expect([list.fontSize < fontSize, isWithin()]).toEqual([true, true]);
  list.enterEditing();
  list.setSelectionStart(list.text.length);
  list.setSelectionEnd(list.text.length);
  // Typed letter by letter, as a person would. Two line breaks turn the two lines into four, the
  // last one empty.
  for (const letter of '\nSandwich\n') openPage.use(Words).insertText(letter);
  expect([list.text.split('\n').length, isWithin()]).toEqual([4, true]);
});

test('a word that is longer than its cell has smaller letters, and the next cell begins with letters as large as at first', async () => {
  const { openPage } = await filled();
  const [name] = textsOn(openPage);
  const { width, fontSize } = name!;
  await write(openPage, 140, 114, 'Schokoladenstreuseln');
  expect([name!.width, name!.textLines.length]).toEqual([width, 1]);
  expect(name!.calcTextWidth()).toBeLessThanOrEqual(width);
  openPage.choose([name as never]);
  openPage.use(TextSizes).setTextSize(2 * fontSize);
  expect(name!.width).toBeCloseTo(width);
  // The first size is chosen again before the next cell is written. The long word still needs
  // smaller letters than that, and Tea below it must not take those over.
  openPage.use(TextSizes).setTextSize(fontSize);
  await write(openPage, 140, 150, 'Tea');
  expect(textsOn(openPage).find(({ text }) => text === 'Tea')!.fontSize).toBe(fontSize);
  await write(openPage, 140, 114, 'Name');
  expect(name).toMatchObject({ fontSize, width });
});

test('a chosen size ends at the cell also where an earlier version has stored the words', async () => {
  const { openPage } = await filled();
  const [name] = textsOn(openPage) as (IText & SceneObject)[];
  // Leaves `cell` out of the stored fit, so the size has to find the cell's limits without it.
  const { cell: _cell, ...fit } = name!.qtvStyles!.fit as Fit;
  name!.qtvStyles = { ...name!.qtvStyles, fit };
  openPage.choose([name!]);
  openPage.use(TextSizes).setTextSize(16);
  await write(openPage, 140, 114, 'Schokolade');
  expect(name!.calcTextWidth()).toBeLessThan(60);
});

test('letters grow with the whole table, new ones too, and have more room in a wider one', async () => {
  const { openPage } = await filled();
  const [text] = textsOn(openPage);
  const { width } = text!;
  openPage.choose([tableOn(openPage)]);
  // Twice the width alone makes columns of 120: the letters stay as they are, and the text gets
  // 108 instead of 54.
  openPage.use(Placing).setSize({ width: 360 });
  expect([text!.scaleX, text!.width]).toEqual([1, 2 * width]);
  // Now the table grows as a whole, so the text is scaled by 2. Its own width stays 108 and is
  // seen as 216.
  openPage.use(Placing).setSize({ width: 720 }, true);
  expect(text!.scaleX).toBeCloseTo(2);
  expect(text!.width).toBeCloseTo(2 * width);
  const { x, y } = tableOn(openPage).getCenterPoint();
  await write(openPage, x, y, 'Tea');
  const added = textsOn(openPage).find((one) => one.text === 'Tea')!;
  // Growth may lie in the font size or in the scale, so only their product is compared.
  expect(added.fontSize * added.scaleY).toBeCloseTo(2 * text!.fontSize);
});

test('a table is copied, restacked and deleted with its words; a copied text belongs to no table', async () => {
  const { openPage, ids } = await filled();
  const [table, name, price] = ids();
  openPage.choose([tableOn(openPage)]);
  await openPage.use(PageClipboard).duplicate();
  const copy = openPage.activeObject()!;
  expect([isTable(copy), ids().length]).toEqual([true, 6]);
  openPage.use(Placing).nudge(0, 10);
  // The copy lies 40 to the right and 40 down, and the nudge adds 10: Name goes from 140, 114 to
  // 180, 164. The two centres left out are those of the first table.
  expect(centres(openPage).slice(2)).toEqual([
    ['Name', 180, 164],
    ['Price', 300, 236],
  ]);
  // One step back takes the copy below the whole first table, not in between that and its words.
  openPage.use(Stacking).order('bring_backward');
  expect(ids().slice(3)).toEqual([table, name, price]);
  openPage.use(Stacking).deleteSelected();
  expect(ids()).toEqual([table, name, price]);
  openPage.use(Choosing).selectLayer(name!);
  // Only the text is copied here. Were its copy tied to the table, the nudge would take the table
  // along.
  await openPage.use(PageClipboard).duplicate();
  openPage.use(Placing).nudge(5, 5);
  expect(tableOn(openPage).getCenterPoint()).toMatchObject({ x: 200, y: 150 });
});

test('a table is kept with its words, which belong to the copy when it is used again', async () => {
  const { openPage, ids } = await filled();
  openPage.choose([tableOn(openPage)]);
  const kept = (await TestBed.inject(Templates).captureSelection())!;
  expect([kept.objects.length, openPage.chosen()]).toEqual([3, [tableOn(openPage)]]);
  await TestBed.inject(Templates).addSavedObjects(kept, []);
  // The fourth id is the added table, after the first one and its two texts. Only the last two
  // centres may therefore move by 20.
  openPage.choose([openPage.find(ids()[3]!)!]);
  const before = centres(openPage);
  openPage.use(Placing).nudge(20, 0);
  expect(centres(openPage)).toEqual(
    before.map(([word, x, y], index) => [word, +x! + (index > 1 ? 20 : 0), y]),
  );
});

test('a table leaves a group with its words', async () => {
  const { openPage, ids } = await filled();
  const own = ids();
  openPage.use(NewElements).addShape('rect');
  openPage.use(Choosing).selectAll();
  openPage.use(Stacking).group();
  // Only the table's id is given, but its two texts have to leave the group with it, in the same
  // order.
  openPage.use(Regrouping).moveLayers([own[0]!], { id: ids()[0]!, side: 'above' });
  expect([ids().slice(1), tableOn(openPage).qtvTable!.words!.length]).toEqual([own, 2]);
});

test('words in a row that goes, go with it; the others keep to their cells', async () => {
  const { openPage } = await filled();
  openPage.choose([tableOn(openPage)]);
  // Two rows leave a table 72 high with its top still at 96, so Name stays where it is, while
  // Price was in the third row.
  openPage.use(Lines).setTableGrid({ rows: 2 });
  expect(centres(openPage)).toEqual([['Name', 140, 114]]);
  await openPage.undo();
  expect(centres(openPage)).toHaveLength(2);
});

test('rows that are added keep the height of the others as far as the page goes', async () => {
  const { openPage } = await filled();
  openPage.choose([tableOn(openPage)]);
  const place = () => {
    const { top, height } = tableOn(openPage).getBoundingRect();
    return [Math.round(top), Math.round(height)];
  };
  // Five rows of 36 make 180, and the stroke adds 2. The foot at 277 is still within 285, which is
  // 0.95 of the page's height of 300.
  openPage.use(Lines).setTableGrid({ rows: 5 });
  expect([place(), centres(openPage)[0]]).toEqual([
    [95, 182],
    ['Name', 140, 114],
  ]);
  // Ten rows of 36 would need 360, so the table stops at 285, which is 95 + 190.
  openPage.use(Lines).setTableGrid({ rows: 10 });
  expect(place()).toEqual([95, 190]);
});

test('Tab in the last cell begins another row, by which the table grows while the page has room', async () => {
  const { openPage } = await filled();
  const tab = () => openPage.typedField()!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab' }));
  openPage.choose([tableOn(openPage)]);
  await openPage.use(TableWords).writeInTable({ x: 260, y: 186 });
  // The first `tab` of each round leaves the last cell and begins a row. The two after the word
  // pass the other cells, so the next round starts from the last cell again.
  for (const word of ['Tea', 'Cake']) {
    tab();
    // The next cell opens only some time after the key, so typing has to wait for its empty field.
    await vi.waitFor(() => expect(openPage.typedField()?.value).toBe(''));
    openPage.use(Words).insertText(word);
    for (const _ of [1, 2]) {
      tab();
      await vi.waitFor(() => expect(openPage.typedField()?.value).toBe(''));
    }
  }
  end(openPage);
  expect(centres(openPage)).toEqual([
    ['Name', 140, 114],
    ['Price', 260, 186],
    ['Tea', 140, 222],
    ['Cake', 140, 258],
  ]);
});

test('copied lines with tabs fill cells and rows from the one that is written in, or pointed at, as one step', async () => {
  const { openPage } = await filled();
  // From the third row and second column on, three lines need five rows, and two tabs need a
  // fourth column. The empty field between Cake and 4 makes no text.
  const paste = 'Tea\t2.50\r\nCake\t\t4\r\n\tmore';
  const before = sceneText(openPage);
  openPage.choose([tableOn(openPage)]);
  await openPage.use(TableWords).writeInTable({ x: 200, y: 186 });
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', paste);
  openPage.typedField()!.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  const cells = () =>
    tableOn(openPage).qtvTable!.words!.map(({ id, row, col }) => [
      (openPage.find(id) as unknown as IText).text,
      row,
      col,
    ]);
  // `2.50` comes second because it takes over the entry of Price, whose cell it lands in.
  const pasted = [
    ['Name', 0, 0],
    ['2.50', 2, 2],
    ['Tea', 2, 1],
    ['Cake', 3, 1],
    ['4', 3, 3],
    ['more', 4, 2],
  ];
  await vi.waitFor(() => expect(cells()).toEqual(pasted));
  expect(tableOn(openPage).qtvTable).toMatchObject({ rows: 5, cols: 4 });
  // Each in the middle of its cell.
  const { top, height } = tableOn(openPage).getBoundingRect();
  // Tea is in the third of five rows, so its middle is the table's. A precision of -0.5 allows
  // about 1.6 pixels, as the centres are rounded.
  const [, , tea] = centres(openPage);
  expect(tea![2]).toBeCloseTo(top + height / 2, -0.5);
  await vi.waitFor(() => expect(openPage.activeObject()).toMatchObject({ text: 'Tea' }));
  await openPage.undo();
  expect(sceneText(openPage)).toBe(before);
});

test('a text that was copied goes into the cell that is chosen, with all its lines and as one step', async () => {
  const { openPage } = await filled();
  const [name, price] = textsOn(openPage);
  name!.set({ text: 'Name\nand age' });
  openPage.choose([name!]);
  void openPage.use(PageClipboard).copy();
  openPage.choose([price!]);
  // Unlike copied lines with tabs, the two lines stay together in one cell, so the table keeps its
  // three rows.
  await openPage.use(PageClipboard).paste();
  expect([centres(openPage)[1], openPage.chosen()]).toEqual([['Name\nand age', 260, 186], [price]]);
  expect(tableOn(openPage).qtvTable).toMatchObject({ rows: 3 });
  await openPage.undo();
  expect(centres(openPage)[1]).toEqual(['Price', 260, 186]);
});

test('the words of a new row look like those above them', async () => {
  const { openPage } = await filled();
  await write(openPage, 140, 150, 'Tea');
  await write(openPage, 260, 150, '2.50');
  const [, , tea, price] = textsOn(openPage);
  // The two alignments differ to show which text is followed: Cake stands below Tea in the first
  // column, so it must be left.
  tea!.set({ textAlign: 'left' });
  price!.set({ textAlign: 'right' });
  await write(openPage, 140, 186, 'Cake');
  expect(textsOn(openPage).at(-1)).toMatchObject({ text: 'Cake', textAlign: 'left' });
});

test('words that are higher than their cell have smaller letters, and the table stays as it was placed', async () => {
  const { openPage } = await filled();
  await write(openPage, 200, 150, 'Tea');
  // The whole table is kept as a string, as neither the long words nor their smaller letters may
  // change anything about it.
  const table = JSON.stringify(tableOn(openPage).toObject());
  const text = textsOn(openPage)[2]!;
  const { fontSize } = text;
  openPage.choose([tableOn(openPage)]);
  await openPage.use(TableWords).writeInTable({ x: 200, y: 150 });
  openPage.typedField()!.value = 'a cake with berries and cream\nand more of each on top';
  openPage.typedField()!.dispatchEvent(new Event('input'));
  // They stand in the middle while somebody types, not only after it.
  expect(text.getCenterPoint().y).toBeCloseTo(150);
  end(openPage);
  expect(text.height).toBeLessThan(36);
  expect(text.fontSize).toBeLessThan(fontSize);
  await write(openPage, 200, 150, 'Tea');
  expect([text.fontSize, JSON.stringify(tableOn(openPage).toObject())]).toEqual([fontSize, table]);
});

test('rows and columns are added beside the chosen words and taken away with theirs, one step each', async () => {
  const { openPage } = await filled();
  const before = sceneText(openPage);
  const choose = (index: number) => openPage.choose([textsOn(openPage)[index] as never]);
  // The words of the last cell are in its third row and column.
  choose(1);
  expect(openPage.use(TableWords).pointedCell()).toMatchObject({
    row: 2,
    col: 2,
    grid: { rows: 3, cols: 3 },
  });
  // Price moves on from the third row to the fourth, whose middle is 96 + 3.5 * 36 = 222.
  await openPage.use(TableWords).addCells('row', 'before');
  expect(centres(openPage)).toEqual([
    ['Name', 140, 114],
    ['Price', 260, 222],
  ]);
  choose(0);
  // Four columns share the same 180, so each is 45 wide. The first middle is 110 + 22.5 and the
  // last 110 + 157.5, both rounded up.
  await openPage.use(TableWords).addCells('col', 'after');
  expect(centres(openPage)).toEqual([
    ['Name', 133, 114],
    ['Price', 268, 222],
  ]);
  choose(0);
  await openPage.use(TableWords).deleteCells('row');
  expect(centres(openPage)).toEqual([['Price', 268, 186]]);
  expect(tableOn(openPage).qtvTable).toMatchObject({ rows: 3, cols: 4, words: [{ row: 2, col: 3 }] });
  // One undo for each of the three changes; the steps made by `filled` are still there to be
  // undone.
  for (const _ of [1, 2, 3]) await openPage.undo();
  expect([sceneText(openPage), openPage.canUndo()]).toEqual([before, true]);
});

test('a table that hangs over the edge of the page gets shorter with its rows', async () => {
  const { openPage } = await filled();
  openPage.choose([tableOn(openPage)]);
  // Takes the left edge to -40. The page only limits how far a table grows, so one that hangs over
  // must still shrink to two thirds.
  openPage.use(Placing).nudge(-150, 0);
  const before = tableOn(openPage).getScaledHeight();
  await openPage.use(TableWords).deleteCells('row');
  expect(tableOn(openPage).getScaledHeight() / before).toBeCloseTo(2 / 3, 1);
});

test('words that a stranger gives to a table that has no such cell or text stay where they are', async () => {
  // In turn: no entry at all, a row beyond the two there are, a row that is no number, and a text
  // that isn't on the page.
  const given = [
    null,
    { id: 'a', row: 7, col: 0 },
    { id: 'b', row: 'x', col: 0 },
    { id: 'gone', row: 0, col: 0 },
  ];
  const path = [
    ['M', 0, 0],
    ['L', 90, 0],
    ['L', 90, 90],
  ];
  const { openPage } = await board([
    {
      ...box('t', { fill: '', stroke: '#000000' }),
      type: 'path',
      path,
      qtvTable: { rows: 2, cols: 2, words: given },
    },
    box('a', { left: 300 }),
    words('text', 'Tea'),
  ]);
  openPage.use(Choosing).selectLayer('text');
  openPage.use(Words).startTyping();
  openPage.use(Words).insertText('Coffee');
  end(openPage);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(Placing).nudge(10, 0);
  // `a` hasn't been drawn into a cell, and the unusable entries are gone from the table.
  expect([openPage.find('a')!.left, tableOn(openPage).qtvTable]).toEqual([300, { rows: 2, cols: 2 }]);
});
