/*
 * Runs real adds on a board from the fixture and reads the outcome back as a user would meet it:
 * the choice and its centre, the serialised page, and how many undos lead back to nothing.
 * Pictures, texts and shapes go through NewElements, tables through Lines and pasted words through
 * PageClipboard, and all of them end up on the same OpenPage. Positions are worked out for a page
 * of 400 × 300, so its middle is 200, 150 and a step aside is 300 / 12 = 25. Adds that wait for a
 * file or font are also held up on purpose while the store moves to another page.
 */
import { expect, test } from 'vitest';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import { VIDEO } from '@vantelle/canvas-engine/testing/video';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { gif, png, svg } from '../../../testing/pictures.fixture.ts';
import { NewElements } from './new-elements.ts';
import { PagePictures } from './pictures/pictures.ts';
import { Lines } from './lines-and-tables/lines.ts';
import { Styling } from './looks/styling.ts';
import { Choosing } from './arranging/choosing.ts';
import { PageClipboard } from './incoming/clipboard.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

/** A page of 400 × 300. */
async function emptyBoard() {
  // The first page is empty and open; the second holds one box, so a test that changes pages can
  // tell by its id which one is on the board.
  const page = await board([], [box('other')]);
  const { openPage } = page;
  // Reads the active element at the moment of the call, so it has to be called after an add has
  // chosen something; with nothing chosen it throws.
  const centre = () => {
    const { x, y } = openPage.activeObject()!.getCenterPoint();
    return [Math.round(x), Math.round(y)];
  };
  return { ...page, centre };
}

test('a text comes to the middle, chosen, in a font that can be drawn', async () => {
  const { openPage, centre } = await emptyBoard();
  await openPage.use(NewElements).addText();
  expect(openPage.selection()).toMatchObject({ text: 'New text', fontFamily: 'Helvetica', type: 'textbox' });
  expect([centre(), openPage.use(FontRegistry).isLoaded('Helvetica')]).toEqual([[200, 150], true]);
  // A family that the registry can't use is replaced by the substitute, so the text still comes,
  // only in another font.
  await openPage.use(NewElements).addText('Hi', `qtvFont${'0'.repeat(24)}`);
  expect(openPage.selection()).toMatchObject({ text: 'Hi', fontFamily: 'Helvetica' });
  await openPage.undo();
  await openPage.undo();
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([0, false]);
});

test('a paragraph is a text box as wide as a share of the page; both are one step', async () => {
  const { openPage, centre } = await emptyBoard();
  // The live font size makes no step of its own, and the paragraph joins the step that the wrapper
  // holds open. Its width is 0.8 × 400 = 320, and it is laid into the middle again after the new
  // width is set, because growing would otherwise shift its centre.
  await openPage.asOneStep(async () => {
    await openPage.use(NewElements).addText('Words and more words');
    openPage.use(Styling).applyEach({ fontSize: 12 }, { live: true });
    openPage.use(NewElements).makeParagraph(0.8, 1.4);
  });
  const paragraph = openPage.activeObject() as Textbox;
  expect(paragraph).toMatchObject({ width: 320, textAlign: 'left', lineHeight: 1.4, fontSize: 12 });
  expect(centre()).toEqual([200, 150]);
  await openPage.undo();
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([0, false]);
});

// The scale is the least of 1, 200 / width and 150 / height. For 800 × 300 that is min(1, 0.25,
// 0.5) = 0.25, while the picture of 10 × 10 stays at 1, as nothing is ever enlarged. The SVG has
// no size but its viewBox.
test.each([
  ['photo.png', 'image/png', () => png(800, 300), { width: 800, height: 300, scaleX: 0.25 }],
  ['small.png', 'image/png', () => png(10, 10), { width: 10, scaleX: 1 }],
  [
    'star.svg',
    'image/svg+xml',
    () => svg('<path d="M0 0h9"/>', 'viewBox="0 0 50 30"'),
    { width: 50, height: 30 },
  ],
  ['clip.webm', 'video/webm', () => VIDEO, { width: 16, videoSrc: VIDEO, qtvMineType: 'video/mp4' }],
])('%s is placed at most half as large as the page', async (name, mime, address, record) => {
  const { openPage, centre } = await emptyBoard();
  await openPage.use(NewElements).addImage(address(), name, mime);
  expect(openPage.serialisePage()!.elements).toMatchObject([
    { qtvName: name, qtvElementType: 'image', ...record },
  ]);
  expect(centre()).toEqual([200, 150]);
  await openPage.undo();
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([0, false]);
});

test('what is added stands in the middle in its full size, and a step aside of others like it that lie there', async () => {
  const { openPage, centre } = await emptyBoard();
  await openPage.use(NewElements).addImage(png(9, 9), 'ground', 'image/png');
  // A ground that is larger than a photo by at least one step each way isn't hidden by it, so the
  // first photo may keep the middle although an image already lies there.
  openPage.use(PagePictures).fitImageToPage('fill');
  const centres: number[][] = [];
  // The side of 100 still counts as lying on the 90, since it would take 125 to show around it.
  // The last photo finds 200, 225, 250 and 275 taken; its fourth move goes 4 steps left and 3 up,
  // from 275, 225 to 175, 150, where the next row begins.
  for (const side of [90, 100, 90, 90, 90]) {
    await openPage.use(NewElements).addImage(png(side, side), 'photo', 'image/png');
    centres.push(centre());
  }
  expect(centres).toEqual([
    [200, 150],
    [225, 175],
    [250, 200],
    [275, 225],
    [175, 150],
  ]);
  for (const place of [
    [200, 150],
    [225, 175],
  ]) {
    // The photos in the middle differ from a table in type and box, so the first table stays there
    // and only the second steps off the first.
    openPage.use(Lines).addTable();
    expect([openPage.activeObject()!.width, centre()]).toEqual([180, place]);
  }
});

test('pasted words never lie on those that were pasted before them, however full the page is', async () => {
  const { openPage, centre } = await emptyBoard();
  for (let before = 0, count = 0; count < 6; count++) {
    await openPage.use(PageClipboard).pasteWords('Open on Sundays');
    // Each paste is compared with the one just before it, by height alone; the first is measured
    // against 0.
    expect(Math.abs(centre()[1]! - before)).toBeGreaterThan(20);
    before = centre()[1]!;
  }
});

test('a GIF is played from its frames where these can be stored', async () => {
  const { openPage } = await emptyBoard();
  const storeSprite = async () => ({ ref: '', url: 'pellu://vault/frames.png', bytes: 1 });
  // The method is put on the injected bridge itself, since NewElements holds that same object.
  // Both files could be stored now, so the null of the second comes from the file.
  Object.assign(openPage.use(PLATFORM_BRIDGE), { storeSprite });
  await openPage.use(NewElements).addImage(gif(2), 'wave.gif', 'image/gif');
  await openPage.use(NewElements).addImage(gif(1), 'still.gif', 'image/gif');
  const [wave, still] = openPage.serialisePage()!.elements;
  expect(wave).toMatchObject({ spriteSrc: 'pellu://vault/frames.png', qtvFrameTime: 70, width: 4 });
  expect(still!.spriteSrc).toBeNull();
});

test('two adds at once land each in its own place; a file that can’t be had moves nothing', async () => {
  const { openPage } = await board([box('there')]);
  openPage.use(Choosing).selectLayer('there');
  // The place is passed in, so nextAddAt is not touched. The chosen box is the witness: the end of
  // an add centres the active element on a waiting place, which must not happen to this one.
  const failed = openPage.use(NewElements).addImage('/none.png', 'none.png', 'image/png', { x: 10, y: 10 });
  await expect(failed).rejects.toThrow('could not load none.png');
  await expect(openPage.use(NewElements).addImage(png(1, 1), 'a.mp4', 'video/mp4')).rejects.toThrow(
    'could not read a.mp4',
  );
  expect([openPage.find('there')!.left, openPage.canUndo()]).toEqual([0, false]);
  // Each call keeps its own place while it loads. Left and top are the centre less half the side,
  // as in 50 − 10 = 40 and 150 − 5 = 145. Which file is ready first isn't fixed, hence no order is
  // expected.
  await Promise.all([
    openPage.use(NewElements).addImage(png(20, 20), 'one', 'image/png', { x: 50, y: 60 }),
    openPage.use(NewElements).addImage(png(10, 10), 'two', 'image/png', { x: 150, y: 160 }),
  ]);
  const places = openPage.pageElements().map(({ qtvName, left, top }) => [qtvName, left, top]);
  expect(places).toEqual(
    expect.arrayContaining([
      ['one', 40, 50],
      ['two', 145, 155],
    ]),
  );
});

test('what is added while another page is opened lands on neither', async () => {
  const { openPage, store, show, ids } = await emptyBoard();
  // Both are started but not awaited, so they are still loading when the page changes. They must
  // settle without rejecting, or Promise.all would fail.
  const adds = [
    openPage.use(NewElements).addImage(png(9, 9), 'late', 'image/png'),
    openPage.use(NewElements).addText('late'),
  ];
  store.goToPage(1);
  await Promise.all([show(), ...adds]);
  expect([ids(), openPage.dirty(), openPage.canUndo()]).toEqual([['other'], false, false]);
  expect(store.document()!.pages[0]!.elements).toEqual([]);
});

test('words that are pasted while another page is opened leave its texts alone', async () => {
  const { openPage, store, show } = await board([], [words('t', 'line\n'.repeat(9))]);
  const font = Promise.withResolvers<boolean>();
  // Keeps the paste waiting for its font until the other page is shown and its text is chosen,
  // which is when a paste that works on the active text would alter the wrong one.
  openPage.use(FontRegistry).usable = () => font.promise;
  const paste = openPage.use(PageClipboard).pasteWords('late');
  store.goToPage(1);
  await show();
  openPage.use(Choosing).selectLayer('t');
  font.resolve(false);
  await paste;
  expect((openPage.find('t') as Textbox).fontSize).toBe(20);
});

test('a circle is a fifth of the page, and lands where it was dropped', async () => {
  const { openPage, centre } = await emptyBoard();
  openPage.use(NewElements).addShape('ellipse');
  expect(openPage.selection()).toMatchObject({ type: 'ellipse', width: 60, height: 60, fill: '#3b6cf0' });
  // The place serves one add and is cleared by it.
  openPage.use(NewElements).nextAddAt = { x: 100, y: 90 };
  openPage.use(NewElements).addShape('rect');
  expect([centre(), openPage.use(NewElements).nextAddAt]).toEqual([[100, 90], null]);
  // One of the same size would hide it, whatever it is.
  openPage.use(NewElements).addShape('rect');
  // Middle and ellipse share a centre, and a square of 60 has the same box as the ellipse, so a
  // differing type doesn't help and it moves by 25.
  expect(centre()).toEqual([225, 175]);
  expect(openPage.layers().map(({ label }) => label)).toEqual(['Rectangle', 'Rectangle', 'Ellipse']);
});

test('a page of a video grows to the length of its clip, and never shrinks', async () => {
  const { openPage, store } = await emptyBoard();
  const time = () => store.page()!.time;
  openPage.use(NewElements).fitPageToClip(10);
  expect(time()).toBeUndefined();
  store.open({ ...store.document()!, video: true });
  // The rows build on each other. 0.05 is taken off before rounding up, so 10.04 gives 10 and
  // 10.06 gives 11; 5 is less than the 11 reached by then, and 900 is cut to the limit of 300. The
  // 2 doesn't exceed the default length, so nothing is stored.
  for (const [seconds, expected] of [
    [2, undefined],
    [10.04, 10],
    [10.06, 11],
    [5, 11],
    [900, 300],
  ] as const) {
    openPage.use(NewElements).fitPageToClip(seconds);
    expect(time()).toBe(expected);
  }
  expect(openPage.use(NewElements).pageClipSeconds()).toBe(0);
});

test('undo takes back a clip with the length that its page got for it, also where both are part of a larger change', async () => {
  const { openPage, store, ids, show } = await emptyBoard();
  store.replace({ ...store.document()!, video: true });
  await show();
  // The length is set before the element is placed, in the order that addImage uses, so that the
  // step of the add takes it in.
  const add = (): void => {
    openPage.use(NewElements).fitPageToClip(12);
    openPage.use(NewElements).addShape('rect');
  };
  const now = (): unknown[] => [ids().length, store.page()!.time, openPage.canUndo(), openPage.canRedo()];
  const before = ids().length;
  // The closing undo brings the page back to its start for the second way.
  for (const way of [() => Promise.resolve(add()), () => openPage.asOneStep(add)]) {
    await way();
    expect(now()).toEqual([before + 1, 12, true, false]);
    await openPage.undo();
    expect(now()).toEqual([before, undefined, false, true]);
    await openPage.redo();
    expect(now()).toEqual([before + 1, 12, true, false]);
    await openPage.undo();
  }
});

test('a place in the window is found on the page, at any zoom', async () => {
  const { openPage } = await emptyBoard();
  openPage.canvas!.setViewportTransform([2, 0, 0, 2, 30, 10]);
  const { left, top } = openPage.canvas!.upperCanvasEl.getBoundingClientRect();
  // The canvas corner is taken off first, then the shift and the zoom: (50 − 30) / 2 = 10 and (50
  // − 10) / 2 = 20.
  expect(openPage.use(NewElements).pagePoint(left + 50, top + 50)).toEqual({ x: 10, y: 20 });
});
