/*
 * Puts a few elements on a board, runs the editor's operations on them and reads the outcome from
 * the canvas objects, the layers, the selection or the serialised page. Operations that work on
 * the choice need a call of `Choosing` first. Ids and serialised elements run from the bottom of
 * the stack to the top, layers from the top down. Undo and `show` have to be awaited, and an
 * object from before them may no longer be the one on the page, so elements are found again by id.
 */
import { expect, test, vi } from 'vitest';
import type { Group, Textbox } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { Choosing } from './operations/choosing.ts';
import { Placing } from './operations/placing.ts';
import { ElementEffects } from './operations/effects.ts';
import { Stacking } from './operations/stacking.ts';
import { Styling } from './operations/styling.ts';
import { Locks } from './operations/locks.ts';
import { PageClipboard } from './operations/clipboard.ts';
import { Words } from './operations/words.ts';

/**
 * Reads from the stored form of the page, which gives places on the page even while several
 * elements are chosen and the objects themselves count from their selection.
 */
const places = (bridge: Awaited<ReturnType<typeof board>>['bridge']) =>
  bridge.serialisePage()!.elements.map(({ left, top }) => [left, top]);

test('elements are lined up, spaced and nudged where they stand, as one step', async () => {
  const { bridge } = await board([
    box('a', { left: 10, width: 20 }),
    box('b', { left: 50, width: 10 }),
    box('c', { left: 90, width: 30 }),
  ]);
  bridge.use(Choosing).selectAll();
  bridge.use(Placing).alignSelected('right');
  // The right edge of all three is 90 + 30 = 120, so `a` goes to 120 - 20 = 100 and `b` to 120 -
  // 10 = 110, while `c` stays.
  expect(places(bridge)).toEqual([
    [100, 0],
    [110, 0],
    [90, 0],
  ]);
  expect(bridge.selection()).toMatchObject({ count: 3, left: 90 });
  await bridge.undo();
  expect(bridge.selection()?.count).toBe(3);
  bridge.use(Placing).nudge(0, 5);
  bridge.use(Placing).alignToPage('left');
  // Against the page the three move as one block: its left edge goes from 10 to 0, and the
  // distances of 40 between them remain.
  expect(places(bridge)).toEqual([
    [0, 5],
    [40, 5],
    [80, 5],
  ]);
});

test('sizes are drawn sizes; a text box gets another width for its lines', async () => {
  const { bridge } = await board([
    box('a', { scaleX: 2, scaleY: 1 }),
    words('b', 'Hello there, how are you?'),
  ]);
  bridge.use(Choosing).selectLayer('a');
  // The second argument keeps the proportions: a drawn width of 100 becomes 50, so both scales are
  // halved, from 2 to 1 and from 1 to 0.5.
  bridge.use(Placing).setSize({ width: 50 }, true);
  expect(bridge.activeObject()).toMatchObject({ scaleX: 1, scaleY: 0.5 });
  bridge.use(Choosing).selectLayer('b');
  const { height } = bridge.activeObject()!;
  // A text box isn't scaled, as its letters would change size; the narrower box breaks its words
  // into more lines and so grows in height.
  bridge.use(Placing).setSize({ width: 100 });
  expect(bridge.activeObject()).toMatchObject({ scaleX: 1, width: 100 });
  expect(bridge.activeObject()!.height).toBeGreaterThan(height);
  bridge.use(Choosing).selectLayer('a');
  bridge.use(ElementEffects).setStrokeAt(0, { enabled: true, width: 10 });
  bridge.use(Choosing).selectAll();
  // Halving a selection of several has to take the outlines along, so the 10 set above becomes 5.
  bridge.use(Placing).setSize({ width: bridge.activeObject()!.width / 2 }, true);
  expect(bridge.find('a')!.strokeWidth).toBeCloseTo(5);
});

test('a group stands where its topmost member stood, and gives its members their places back', async () => {
  const { bridge, ids } = await board('abcdef'.split('').map((id, index) => box(id, { left: index * 10 })));
  bridge.use(Choosing).selectLayers(['b', 'd', 'e']);
  expect(bridge.use(Stacking).group()).toBe(true);
  const group = bridge.activeObject() as Group;
  // The topmost member is `e`, with only `f` above it, so the group stands right below `f`, and
  // `c` slips under the group although it lay above `b`.
  expect(ids()).toEqual(['a', 'c', group.id, 'f']);
  expect(bridge.layers()[1]!.members.map(({ id }) => id)).toEqual(['e', 'd', 'b']);
  // The group's left edge was that of `b`, 10, so this moves it by 100. Ungrouping has to hand
  // that move and the opacity on to the members.
  bridge.use(Styling).apply({ left: 110, opacity: 0.5 });
  expect(bridge.use(Stacking).ungroup()).toBe(true);
  expect(ids()).toEqual('acbdef'.split(''));
  expect(bridge.find('d')).toMatchObject({ opacity: 0.5 });
  // Members of a selection of several have `left` and `top` relative to it; only without one do
  // the objects give the places on the page, 10 + 100 and 30 + 100.
  bridge.use(Choosing).clearSelection();
  expect([bridge.find('b')!.left, bridge.find('d')!.left]).toEqual([110, 130]);
  await bridge.undo();
  expect(ids()).toEqual(['a', 'c', group.id, 'f']);
});

test('elements that had no ids in their group are found like any other afterwards', async () => {
  // The first member has the same id as the box beside the group and the second has none. Three
  // different ids at the end are possible only if one of the two `a` has got another.
  const members = [box('a', { left: -50, top: -20 }), { ...box('', { top: -20 }), id: undefined }];
  const group = { type: 'group', qtvElementType: 'group', width: 100, height: 40, objects: members };
  const { bridge } = await board([box('a'), { ...group, id: 'group' }]);
  bridge.use(Choosing).selectLayer('group');
  bridge.use(Stacking).ungroup();
  expect(new Set(bridge.layers().map(({ id }) => id || 'none')).size).toBe(3);
  expect(bridge.use(Choosing).selectSame('fill')).toBe(3);
});

/** A picture's part is played by a rectangle that a circle cuts out. */
const masked = (more: object = {}) => [
  box('mask', { type: 'circle', radius: 20, width: 40, height: 40, ...more }),
  box('photo', { clipPath: box('mask', { type: 'circle', radius: 20, absolutePositioned: true }) }),
];

test('deleting one end of a mask releases the other', async () => {
  const { bridge } = await board(masked());
  // The layers run from the top down, so the photo comes first and its mask second.
  expect(bridge.layers()).toMatchObject([{ clippedTo: { id: 'mask' } }, { clipBase: true }]);
  expect(bridge.read(bridge.find('mask'))?.masks).toEqual(['Shape']);
  bridge.use(Stacking).removeLayer('mask');
  expect(bridge.find('photo')!.clipPath).toBeUndefined();
  await bridge.undo();
  expect(bridge.find('photo')!.clipPath).toBeTruthy();
});

test('a cut-out follows its mask, also when nothing is chosen and after undo', async () => {
  const { bridge } = await board(masked());
  // Finds both ends anew with each call, because undo reloads the page in between. The mask is
  // moved directly on the object, so `changed` is what tells the page that the clip path has to
  // follow.
  const move = (): void => {
    const mask = bridge.find('mask')!;
    mask.set({ left: mask.left + 30 });
    bridge.changed([mask]);
    expect(bridge.find('photo')!.clipPath!.left).toBe(mask.left);
  };
  move();
  await bridge.undo();
  move();
});

test('the mask of an inverted cut-out shows again when its picture is deleted', async () => {
  // An inverted cut-out has its mask on the page with an opacity of 0, so a mask left behind
  // without its picture would stay invisible.
  const { bridge } = await board(masked({ opacity: 0, qtvStyles: { clipToInverted: true } }));
  bridge.use(Choosing).selectLayer('photo');
  bridge.use(Stacking).deleteSelected();
  expect(bridge.find('mask')!.opacity).toBe(1);
});

test('a masked picture stays in its mask when both are grouped and moved', async () => {
  const { bridge } = await board(masked());
  bridge.use(Choosing).selectAll();
  bridge.use(Stacking).group();
  bridge.use(Styling).apply({ left: 100 });
  const [mask, photo] = (bridge.activeObject() as Group).getObjects();
  // Being absolutely positioned, the clip path isn't carried by the group's own move; the centres
  // agree only when it has been moved along with the mask.
  const clip = photo!.clipPath!;
  expect(clip.getCenterPoint().x).toBeCloseTo(mask!.getCenterPoint().x);
});

test('locked and hidden elements are left out where several are chosen', async () => {
  const { bridge } = await board([box('a'), box('b'), box('c', { fill: '#00ff00' }), words('d', 'Hi')]);
  bridge.use(Locks).toggleLayerLock('a');
  bridge.use(Choosing).selectAll();
  // `b` is locked while it is chosen, so it has to drop out of the targets although the choice was
  // made before.
  bridge.use(Locks).toggleLayerLock('b');
  expect(bridge.eachTarget().map(({ id }) => id)).toEqual(['c', 'd']);
  // Several locked elements leave nothing to choose, whereas a locked one chosen alone, as below,
  // is selected and shown as locked.
  bridge.use(Choosing).selectLayers(['a', 'b']);
  expect(bridge.selection()).toBeNull();
  bridge.use(Choosing).selectLayer('a');
  expect([bridge.selection()?.locked, bridge.use(Locks).unlockAll()]).toEqual([true, 2]);
  // Unlocked again, `a` and `b` count once more, and the text has their fill too; only the green
  // `c` is left out.
  expect(bridge.use(Choosing).selectSame('fill')).toBe(3);
  bridge.use(Locks).toggleSelectedVisible();
  // From the top down these are `d`, `c`, `b` and `a`. With the others hidden, `c` is the only
  // shape that can still be chosen.
  expect(bridge.layers().map(({ visible }) => visible)).toEqual([false, true, false, false]);
  expect([bridge.use(Choosing).selectSame('shape'), bridge.selection()?.id]).toEqual([1, 'c']);
});

test('the next layer is the one below, and there is none behind the last', async () => {
  const { bridge } = await board([box('a'), box('b'), box('c')]);
  // Asks whether there is a next layer before going there, and marks a step that leads nowhere
  // with an exclamation mark.
  const next = (step: 1 | -1) => {
    const goesOn = bridge.use(Choosing).next(step) !== undefined;
    bridge.use(Choosing).selectNext(step);
    return bridge.selection()!.id! + (goesOn ? '' : '!');
  };
  // With nothing chosen the first step takes the topmost layer. At either end the choice stays
  // where it is instead of starting again from the other end.
  const walk = [next(1), next(1), next(1), next(1), next(-1), next(-1), next(-1)];
  expect(walk).toEqual(['c', 'b', 'a', 'a!', 'b', 'c', 'c!']);
});

test('a row that is copied goes on below the last one, and a card behind it is in nobody’s way', async () => {
  const row = { fontSize: 40, width: 200 };
  const { bridge } = await board([
    box('card', { width: 390, height: 290 }),
    words('a', 'Soup', { ...row, left: 20, top: 20 }),
    words('b', 'Cake', { ...row, left: 20, top: 80 }),
  ]);
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(PageClipboard).duplicate();
  const { left, top } = bridge.activeObject()!.getBoundingRect();
  const last = bridge.find('b')!.getBoundingRect();
  // The card reaches down to 290, so a copy that had to avoid it too would lie below that; a top
  // under 200 shows that only the row `b` was passed.
  expect([Math.round(left), top > last.top + last.height, top < 200]).toEqual([20, true, true]);
});

test('copies land a step away, on whatever page is open, and duplicating keeps what was copied', async () => {
  const { bridge, store, show, ids } = await board([box('a'), box('b', { left: 50 })], [box('c')]);
  const written = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  bridge.use(Choosing).selectLayer('a');
  // Isn't awaited, so the words must reach the system's clipboard before `copy` waits for
  // anything.
  void bridge.use(PageClipboard).copy();
  // The system must not hold an older copy that would win.
  expect(written).toHaveBeenCalledWith('Shape');
  await bridge.use(PageClipboard).paste();
  await bridge.use(PageClipboard).paste();
  expect(places(bridge)).toEqual([
    [0, 0],
    [50, 0],
    [40, 40],
    [80, 80],
  ]);
  bridge.use(Choosing).selectLayers(['a', 'b']);
  await bridge.use(PageClipboard).duplicate();
  expect(bridge.selection()).toMatchObject({ count: 2, left: 40, top: 40 });
  await bridge.undo();
  expect(ids()).toHaveLength(4);
  store.goToPage(1);
  await show();
  // This is the third paste of `a`, so it lands 3 × 40 = 120 away: the steps go on counting on
  // another page, and the duplicate of two elements in between hasn't replaced what was copied.
  await bridge.use(PageClipboard).paste();
  expect(places(bridge)).toEqual([
    [0, 0],
    [120, 120],
  ]);
  await bridge.use(PageClipboard).cut();
  expect([ids(), bridge.use(PageClipboard).canPaste()]).toEqual([['c'], true]);
});

test('a copy keeps its size on paper in a design with other pixels', async () => {
  const clipPath = box('frame', { left: 10, absolutePositioned: true });
  const { bridge, store, show } = await board([
    box('frame', { left: 10 }),
    box('photo', { left: 10, stroke: '#333333', strokeWidth: 3, clipPath }),
    words('words', 'Hello', { width: 150, stroke: '#333333', strokeWidth: 3 }),
  ]);
  // The paper changes while the canvas keeps its pixels. From 4 to 2 inches each inch gets twice
  // the pixels, so a copy needs the scale 2 to stay as large on paper.
  const open = (width: number) =>
    store.open({ ...store.document()!, print: { unit: 'in', width, height: width * 0.75 } });
  open(4);
  await show();
  bridge.use(Choosing).selectLayer('photo');
  await bridge.use(PageClipboard).copy();
  open(2);
  await show();
  await bridge.use(PageClipboard).paste();
  bridge.use(Choosing).deselect();
  // The left edge is 10 × 2 + 40 = 60. The frame comes along with the photo, whose outline doubles
  // from 3 to 6 and whose clip path gets the same place and scale.
  const place = { left: 60, top: 40, scaleX: 2, scaleY: 2 };
  expect(bridge.pageElements().slice(3)).toMatchObject([
    place,
    { ...place, strokeWidth: 6, clipPath: place },
  ]);
  await bridge.use(PageClipboard).paste();
  bridge.use(Choosing).deselect();
  // The second paste is only one step of 40 further; the factor isn't applied again to the first
  // copy.
  expect(bridge.pageElements().at(-1)).toMatchObject({ left: 100, top: 80, scaleX: 2 });
  open(4);
  await show();
  bridge.use(Choosing).selectLayer('words');
  await bridge.use(PageClipboard).copy();
  open(2);
  await show();
  await bridge.use(PageClipboard).paste();
  // Unlike the photo's outline, that of a text keeps its number of 3 while the scale doubles.
  expect(bridge.activeObject()).toMatchObject({ scaleX: 2, strokeWidth: 3 });
});

test('a copy keeps the pixels that people read in a design whose canvas has fewer', async () => {
  const { bridge, store, show } = await board([box('a', { left: 20 })]);
  const { width, height } = store.document()!;
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(PageClipboard).copy();
  store.open({ ...store.document()!, video: true });
  await show();
  await bridge.use(PageClipboard).paste();
  // The document's own size is the same before and after, so a factor taken from it would be 1;
  // the 0.5 has to come from the canvas.
  expect([store.document()!.width, store.document()!.height]).toEqual([width, height]);
  expect(bridge.activeObject()).toMatchObject({ scaleX: 0.5, scaleY: 0.5 });
});

test('what has no room on a smaller page comes to its middle, as small as it has to be', async () => {
  const { bridge, store, show } = await board([box('a', { left: 250, top: 200, width: 150, height: 90 })]);
  const open = (width: number) =>
    store.open({ ...store.document()!, print: { unit: 'in', width, height: width * 0.75 } });
  open(16);
  await show();
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(PageClipboard).copy();
  open(4);
  await show();
  await bridge.use(PageClipboard).paste();
  // From 16 to 4 inches the copy would be four times as large, 600 × 360 on a page of 400 × 300.
  // It is brought down to 360 × 216, nine tenths of the page's width, and centred: (400 - 360) / 2
  // = 20 and (300 - 216) / 2 = 42.
  expect(bridge.selection()).toMatchObject({ left: 20, top: 42, width: 360, height: 216 });
  // Nobody would see a second one that lay on the first.
  await bridge.use(PageClipboard).paste();
  expect(bridge.selection()).toMatchObject({ left: 60, top: 82, width: 360, height: 216 });
  open(16);
  await show();
  await bridge.use(PageClipboard).paste();
  // What was copied keeps its own size, so the shrinking on the small page leaves no trace here.
  expect(bridge.selection()).toMatchObject({ width: 150, height: 90 });
});

test('a copy that would lie beside the page, or nearly so, comes to its middle', async () => {
  const { bridge } = await board([box('a', { left: 350, top: 0 })]);
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(PageClipboard).duplicate();
  // A step of 40 would put the left edge at 390 and leave only 10 of the page's 400 pixels for it.
  // In the middle it stands at (400 - 50) / 2 = 175 and (300 - 40) / 2 = 130.
  expect(bridge.selection()).toMatchObject({ left: 175, top: 130 });
});

test('a look set on several elements is kept by each of them', async () => {
  const { bridge } = await board([box('a'), words('b', 'Hello')]);
  bridge.use(Choosing).selectAll();
  // A live change is a step still under way, as with a slider; the next call finishes it, and both
  // make one step for undo. That leaves three undos below for four calls.
  bridge.use(Styling).apply({ opacity: 0.5 }, { live: true });
  bridge.use(Styling).apply({ opacity: 0.4 });
  bridge.use(Styling).setBlendMode('multiply');
  bridge.use(Styling).applyEach({ fontSize: 40 });
  expect(bridge.selection()).toMatchObject({ opacity: 0.4, mixed: [], fontSize: 40, textCount: 1 });
  const looks = { opacity: 0.4, globalCompositeOperation: 'multiply' };
  expect(bridge.serialisePage()!.elements).toMatchObject([looks, { ...looks, fontSize: 40 }]);
  await bridge.undo();
  await bridge.undo();
  await bridge.undo();
  expect([bridge.find('a')!.opacity, bridge.canUndo()]).toEqual([1, false]);
});

test('a text box is brought in to its words, about the side that the words stand at', async () => {
  const { bridge } = await board([words('a', 'Hello', { textAlign: 'right', angle: 90, left: 100 })]);
  bridge.use(Choosing).selectLayer('a');
  const box = bridge.activeObject() as Textbox;
  // Turned by 90 degrees, the line runs down the page, so a narrower box keeps this side in place
  // only if its `top` changes and not its `left`.
  const right = box.getPositionByOrigin('right', 'center');
  // The calls run in this order: the second fitting answers false because the first has left
  // nothing to take away.
  expect([
    bridge.use(Words).canFitTextBox(),
    bridge.use(Words).fitTextBox(),
    bridge.use(Words).fitTextBox(),
  ]).toEqual([true, true, false]);
  expect(box.width).toBe(Math.ceil(box.getLineWidth(0)) + 1);
  expect(box.getPositionByOrigin('right', 'center').distanceFrom(right)).toBeLessThan(0.01);
  bridge.use(Words).setTextCase('upper');
  // An address with a scheme that isn't taken answers null; one without a scheme is completed, and
  // that form is what the page stores.
  expect([
    bridge.layers()[0]!.label,
    bridge.use(Words).setTextLink('ftp://a.b'),
    bridge.use(Words).setTextLink('a.com'),
  ]).toEqual(['HELLO', null, 'https://a.com/']);
  expect(bridge.serialisePage()!.elements).toMatchObject([{ qtvLink: 'https://a.com/' }]);
});

test('letters keep their own looks where one before them becomes two in capitals', async () => {
  const { bridge } = await board([words('a', 'Große Straße', { styles: { 0: { 6: { fill: '#ff0000' } } } })]);
  bridge.use(Choosing).selectLayer('a');
  bridge.use(Words).setTextCase('upper');
  const { text, styles } = bridge.activeObject() as Textbox;
  // The red letter is the S at 6. The ß before it becomes two letters and moves it to 7; the
  // second ß comes after it and moves nothing.
  expect([text, styles]).toEqual(['GROSSE STRASSE', { 0: { 7: { fill: '#ff0000' } } }]);
});

test('a colour goes to the letters that are chosen, and to all of a text that is not being typed', async () => {
  const { bridge } = await board([words('a', 'Hello'), words('b', 'Hello', { qtvFlowObjectId: 'a' })]);
  bridge.use(Choosing).selectLayer('a');
  const text = bridge.activeObject() as Textbox;
  text.enterEditing();
  text.setSelectionStart(0);
  text.setSelectionEnd(1);
  bridge.use(Styling).apply({ fill: '#0000ff' });
  // While letters are chosen in the typing, only their own style changes and the fill of the whole
  // text stays.
  expect([text.fill, text.getStyleAtPosition(0).fill]).toEqual(['#ff0000', '#0000ff']);
  text.exitEditing();
  bridge.use(Styling).apply({ fill: '#00ff00', text: 'Bye' });
  // Outside the typing the colour is for the whole text, so the blue of the first letter has to
  // go, or it would still cover the new fill.
  expect([text.fill, text.styles]).toEqual(['#00ff00', {}]);
  // `b` repeats the text of `a` through its `qtvFlowObjectId`, so it gets the new words without
  // being chosen.
  expect(bridge.read(bridge.find('b'))).toMatchObject({
    text: 'Bye',
    follow: { leaderId: 'a', leaders: [{ id: 'a' }] },
  });
});

test('characters that are picked take the place of the chosen ones, and typing goes on behind them', async () => {
  const { bridge } = await board([words('a', 'Cafe')]);
  bridge.use(Choosing).selectLayer('a');
  const text = bridge.activeObject() as Textbox;
  text.enterEditing();
  text.setSelectionStart(3);
  text.setSelectionEnd(4);
  bridge.use(Words).insertText('é');
  // The hidden textarea must hold the same words as the text, since the next key typed is read
  // from there and would otherwise bring the old ones back.
  expect([text.text, text.selectionStart, text.selectionEnd, text.hiddenTextarea!.value]).toEqual([
    'Café',
    4,
    4,
    'Café',
  ]);
  text.exitEditing();
  // Without typing there is no caret, so the characters go to the end, as a step of their own that
  // undo takes back alone.
  bridge.use(Words).insertText(' ☕');
  expect(bridge.layers()[0]!.label).toBe('Café ☕');
  await bridge.undo();
  expect(bridge.layers()[0]!.label).toBe('Café');
});
