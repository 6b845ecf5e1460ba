/*
 * Takes collages through their life on a board that starts with no elements: frames are laid out,
 * filled, moved, reshaped, recoloured and copied, and the page is read back to see what holds. The
 * tests keep a collage's id and look its frames up again after a change, because another layout,
 * shape or cut puts new objects in place of the old ones. Many steps lean on what is chosen on the
 * page, which decides where photos go first and what the selection tells.
 */
import { expect, test } from 'vitest';
import { frameBoxes } from '@vantelle/design-format/collage/layouts';
import { layoutById } from '@vantelle/design-format/collage/layouts.table';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import { board } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Collages } from './collages.ts';
import { FrameDrops } from './frame-drops.ts';
import { Frames } from './frames.ts';
import { PagePictures } from '../pictures/pictures.ts';
import { Masks } from '../groups/masks.ts';
import { PageClipboard } from '../incoming/clipboard.ts';

const PAGE = { width: 400, height: 300 };
/**
 * The margin and spacing set the numbers expected below: on a page 400 wide, two columns share 400
 * - 2 * 20 - 10 = 350, so each is 175 wide.
 */
const LOOK = { spacing: 10, margin: 20, radius: 0, fill: EMPTY_FRAME };
const HEART =
  'M50 96C18 70 2 52 2 31C2 15 14 5 27 5C37 5 45 10 50 19C55 10 63 5 73 5C86 5 98 15 98 31C98 52 82 70 50 96Z';

const boxesOf = (id: string, look = LOOK) => frameBoxes(layoutById(id)!, PAGE, look);
/**
 * Counts up to 10 give valid colours; index 10 would make one of seven digits.
 */
const photos = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    url: png(300, 200, `#0000${index}0`),
    name: `${index}.png`,
    mime: 'image/png',
  }));

/**
 * Filling ends by choosing every frame and photo of the collage, so tests that start here can read
 * it from the selection at once.
 */
const filled = async (id: string, count: number) => {
  const made = await board([]);
  const set = made.openPage.use(Collages).addCollage(id, boxesOf(id), LOOK)!;
  await made.openPage.use(Collages).fillCollage(set, photos(count));
  return { ...made, set };
};

/**
 * Counts loose pictures as well as framed ones, so a photo that missed its frame still shows up
 * here.
 */
const picturesOf = ({ openPage }: Awaited<ReturnType<typeof board>>) =>
  openPage.pageElements().filter(({ type }) => type === 'image');

test('photos go into the empty frames from the chosen one on, all in one step', async () => {
  const made = await board([]);
  const { openPage } = made;
  const set = openPage.use(Collages).addCollage('grid-3', boxesOf('grid-3'), LOOK)!;
  // With the third frame chosen, the free ones are taken in the order 2, 0, 1, so two photos leave
  // the middle one empty.
  openPage.choose([openPage.find(openPage.use(Collages).collage(set)!.frames[2]!.id)!]);
  expect(await openPage.use(Collages).fillCollage(set, photos(2))).toBe(2);
  expect(
    openPage
      .use(Collages)
      .collage(set)!
      .frames.map((frame) => frame.filled),
  ).toEqual([true, false, true]);
  // One frame is free, so four of the five photos are not placed, nor put loose on the page.
  expect(await openPage.use(Collages).fillCollage(set, photos(5))).toBe(1);
  expect(picturesOf(made)).toHaveLength(3);
  // Each filling is one step however many photos it placed; two undos reach the empty frames but
  // not the step that added them.
  await openPage.undo();
  await openPage.undo();
  expect([picturesOf(made).length, openPage.use(Collages).collage(set)!.frames.length]).toEqual([0, 3]);
});

test('pictures that are added while a collage is chosen go into it, one after the other', async () => {
  const made = await board([]);
  const { openPage } = made;
  const set = openPage.use(Collages).addCollage('grid-2', boxesOf('grid-2'), LOOK)!;
  // One at a time, since each picture needs to see which frames the earlier ones filled. The third
  // finds none free and stays on the page by itself.
  for (const { url, name, mime } of photos(3)) await openPage.use(FrameDrops).placePicture(url, name, mime);
  expect(
    openPage
      .use(Collages)
      .collage(set)!
      .frames.map(({ filled }) => filled),
  ).toEqual([true, true]);
  expect(picturesOf(made)).toHaveLength(3);
});

test('another spacing moves frames and photos in one step, and back again to the same place', async () => {
  const made = await filled('grid-2', 2);
  const { openPage, set } = made;
  const places = () =>
    picturesOf(made).map((photo) => Object.values(photo.getBoundingRect()).map(Math.round));
  const before = places();
  expect(before).toEqual([
    [20, 20, 175, 260],
    [205, 20, 175, 260],
  ]);
  openPage
    .use(Collages)
    .placeCollage(set, boxesOf('grid-2', { ...LOOK, spacing: 50 }), { ...LOOK, spacing: 50 });
  // The columns now share 360 - 50 = 310, which makes 155 each, and the second starts at 20 + 155
  // + 50 = 225.
  expect(places()[1]).toEqual([225, 20, 155, 260]);
  expect(openPage.selection()!.collage!.look.spacing).toBe(50);
  openPage.use(Collages).placeCollage(set, boxesOf('grid-2'), LOOK);
  expect(places()).toEqual(before);
  await openPage.undo();
  await openPage.undo();
  expect([places(), openPage.use(Collages).collage(set)!.look.spacing]).toEqual([before, 10]);
});

test('another layout keeps the photos that it has frames for', async () => {
  const made = await filled('grid-4', 4);
  const { openPage, set } = made;
  // Four photos are held for three frames, so one is spare and leaves the page; a single undo
  // brings back both it and the old layout.
  expect(openPage.use(Collages).relayCollage(set, 'grid-3', boxesOf('grid-3'))).toEqual({ spare: 1 });
  expect([picturesOf(made).length, openPage.use(Collages).collage(set)!.layout]).toEqual([3, 'grid-3']);
  await openPage.undo();
  expect([picturesOf(made).length, openPage.use(Collages).collage(set)!.frames.length]).toEqual([4, 4]);
});

test('a mosaic is made again where it stands, as large as it is, and never loses its photos to a gap', async () => {
  const made = await board([]);
  const { openPage } = made;
  const spec = {
    outline: { kind: 'shape', path: HEART } as const,
    rows: 3,
    cols: 3,
    arrange: 'grid' as const,
  };
  const set = openPage
    .use(Collages)
    .addMosaic({ ...spec, gap: 2, seed: 1 }, { x: 0, y: 0, width: 100, height: 100 }, EMPTY_FRAME)!;
  // The number of tiles depends on how the outline is cut, so it is read from the page.
  const count = openPage.use(Collages).collage(set)!.frames.length;
  await openPage.use(Collages).fillCollage(set, photos(count));
  // No spare photo means that the wide gap left at least as many tiles as there were photos.
  expect(openPage.use(Collages).remakeMosaic(set, { gap: 90 })).toEqual({ spare: 0 });
  expect(picturesOf(made)).toHaveLength(count);
  openPage.use(Collages).remakeMosaic(set, { gap: 0 });
  // Remaking chooses all the new tiles and photos, so this is the whole mosaic, which is then
  // doubled, turned and put in the middle of the page.
  const chosen = openPage.activeObject()!;
  chosen.set({ scaleX: 2, scaleY: 2, angle: 30 });
  chosen.setXY(chosen.getCenterPoint().setXY(200, 150), 'center', 'center');
  const corner = () => {
    const tile = openPage.find(openPage.use(Collages).collage(set)!.frames[0]!.id)!;
    return [tile.getCenterPoint().x, tile.getCenterPoint().y, tile.angle].map(Math.round);
  };
  // In a selection, places are relative to it; letting go makes the tile's centre and angle those
  // on the page. The same is needed after the next remake, which chooses everything again.
  openPage.choose([]);
  const before = corner();
  openPage.use(Collages).remakeMosaic(set, { gap: 0, fill: '#ffffff' });
  openPage.choose([]);
  expect(corner()).toEqual(before);
  // An outline without any area yields no tiles, and the answer is null before any old frame is
  // removed.
  expect(openPage.use(Collages).remakeMosaic(set, { outline: { kind: 'shape', path: 'M0 0' } })).toBeNull();
  expect(picturesOf(made)).toHaveLength(count);
});

test('a frame takes another shape with its photo; two frames trade theirs', async () => {
  const made = await filled('grid-2', 1);
  const { openPage, set } = made;
  const [first, second] = openPage.use(Collages).collage(set)!.frames;
  // The circle takes the shorter side of 175 by 260, a radius of 87.5, and the photo's cut-out is
  // made anew to match.
  expect(openPage.use(Collages).changeFrameShape(first!.id, { id: 'circle', name: 'Circle' })).toBe(true);
  expect([openPage.find(first!.id)!.type, picturesOf(made)[0]!.clipPath!.type]).toEqual([
    'ellipse',
    'ellipse',
  ]);
  expect(openPage.use(Collages).changeFrameShape(first!.id, { id: 'nothing', name: '' })).toBe(false);
  // It is as large as the shape before, which was narrower than its place.
  openPage.use(Collages).changeFrameShape(first!.id, { id: 'rect', name: 'Rectangle' });
  expect(openPage.find(first!.id)!.getBoundingRect()).toMatchObject({ width: 175, height: 175 });
  // Three elements, two frames and a photo, show that the heart replaced the chosen photo's frame
  // and was not added beside it.
  await openPage.use(Frames).putInFrame({ id: 'heart', name: 'Heart', d: HEART });
  expect([openPage.use(Collages).collage(set)!.frames[0], openPage.pageElements().length]).toMatchObject([
    { shape: 'heart', filled: true },
    3,
  ]);
  openPage.use(PagePictures).setCrop({ x: 0, y: 0, width: 100, height: 100 });
  const crop = () => Object.values(openPage.use(PagePictures).cropRect()!).map((side) => roundTo(side, 6));
  const shown = crop();
  for (const holds of [
    [false, true],
    [true, false],
  ]) {
    // The first trade moves the photo into the empty frame and the second brings it back. As it
    // was chosen alone, it stays the one thing chosen.
    await openPage.use(Collages).swapPhotos(first!.id, second!.id);
    expect(
      openPage
        .use(Collages)
        .collage(set)!
        .frames.map((frame) => frame.filled),
    ).toEqual(holds);
    expect(openPage.selection()!.collage!.chosen).toHaveLength(1);
  }
  openPage.choose(picturesOf(made));
  // The crop has to survive both trades; rounding to six places hides what is left over from the
  // arithmetic.
  expect(crop()).toEqual(shown);
});

test.each([
  ['grid-2', ''],
  ['po-two', '#ffffff'],
])('the colour of an empty frame of %s is never seen through a photo', async (layout, paper) => {
  const { openPage, set } = await filled(layout, 1);
  const fills = () =>
    openPage
      .use(Collages)
      .collage(set)!
      .frames.map(({ id }) => openPage.find(id)!.fill);
  expect(fills()).toEqual([paper, EMPTY_FRAME]);
  // A filled frame just notes the new colour and shows it once its photo is released, while the
  // empty one is painted right away.
  openPage.use(Collages).setCollageFill(set, '#ffeecc');
  openPage.use(Masks).releaseMask(openPage.use(Collages).collage(set)!.frames[0]!.id);
  expect(fills()).toEqual(['#ffeecc', '#ffeecc']);
  const edge = () => openPage.find(openPage.use(Collages).collage(set)!.frames[1]!.id)!.strokeWidth;
  const before = edge();
  openPage.use(Collages).changeFrameShape(openPage.use(Collages).collage(set)!.frames[1]!.id, {
    id: 'heart',
    name: 'Heart',
    d: HEART,
  });
  // The new shape takes over the old frame's stroke, so the edge of a print outlasts the change.
  expect([edge(), edge() > 0]).toEqual([before, paper !== '']);
});

test('a copy is a collage of its own', async () => {
  const { openPage, set } = await filled('grid-2', 2);
  // Frames and photos are chosen together, so that both are duplicated.
  openPage.use(Collages).chooseCollage(set);
  await openPage.use(PageClipboard).duplicate();
  const copy = openPage.selection()!.collage!;
  expect([copy.set === set, copy.frames.map((frame) => frame.filled)]).toEqual([false, [true, true]]);
  // Frames are gathered by the collage's id, so a copy that kept the old id would make this four.
  expect(openPage.use(Collages).collage(set)!.frames).toHaveLength(2);
});
