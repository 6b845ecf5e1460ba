/*
 * Exercises collages, which are sets of frames that photos are cut into, from filling them to
 * changing their spacing, layout, shapes and colours. A collage is known by the set that
 * `addCollage` or `addMosaic` returns, and its present frames are asked for again through that set
 * after a change. Photos are counted as image elements of the page, apart from the frames, so a
 * test can tell a lost photo from an emptied frame. Filling and swapping are awaited; the other
 * changes to a collage take effect at once. Undo is checked along the way, as one action on many
 * elements has to be one step.
 */
import { expect, test } from 'vitest';
import { frameBoxes } from '@vantelle/design-format/collage/layouts';
import { layoutById } from '@vantelle/design-format/collage/layouts.table';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { roundTo } from '../../../../controls/rounding.ts';
import { board } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Collages } from './collages.ts';
import { FrameDrops } from './frame-drops.ts';
import { Frames } from './frames.ts';
import { PagePictures } from './pictures.ts';
import { Masks } from './masks.ts';
import { PageClipboard } from './clipboard.ts';

/**
 * Frame boxes are worked out from this size, and the places expected below follow from it together
 * with the spacing and margin of `LOOK`.
 */
const PAGE = { width: 400, height: 300 };
const LOOK = { spacing: 10, margin: 20, radius: 0, fill: EMPTY_FRAME };
const HEART =
  'M50 96C18 70 2 52 2 31C2 15 14 5 27 5C37 5 45 10 50 19C55 10 63 5 73 5C86 5 98 15 98 31C98 52 82 70 50 96Z';

const boxesOf = (id: string, look = LOOK) => frameBoxes(layoutById(id)!, PAGE, look);
/**
 * The index becomes one digit of the colour, so photo 3 is #000030; indexes from 0 to 9 give a
 * colour of six digits.
 */
const photos = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    url: png(300, 200, `#0000${index}0`),
    name: `${index}.png`,
    mime: 'image/png',
  }));

/**
 * With fewer photos than frames the later frames stay empty, which some tests rely on: 'grid-2'
 * with one photo has a full first frame and an empty second one.
 */
const filled = async (id: string, count: number) => {
  const made = await board([]);
  const set = made.bridge.use(Collages).addCollage(id, boxesOf(id), LOOK)!;
  await made.bridge.use(Collages).fillCollage(set, photos(count));
  return { ...made, set };
};

const picturesOf = ({ bridge }: Awaited<ReturnType<typeof board>>) =>
  bridge.pageElements().filter(({ type }) => type === 'image');

test('photos go into the empty frames from the chosen one on, all in one step', async () => {
  const made = await board([]);
  const { bridge } = made;
  const set = bridge.use(Collages).addCollage('grid-3', boxesOf('grid-3'), LOOK)!;
  // Filling starts at the third frame and goes on from the beginning, so two photos land in the
  // third and the first, and the second stays empty.
  bridge.chooseElements([bridge.find(bridge.use(Collages).collage(set)!.frames[2]!.id)!]);
  expect(await bridge.use(Collages).fillCollage(set, photos(2))).toBe(2);
  expect(
    bridge
      .use(Collages)
      .collage(set)!
      .frames.map((frame) => frame.filled),
  ).toEqual([true, false, true]);
  // Five photos meet one empty frame. The result counts those that were placed, and the other four
  // don't end up on the page.
  expect(await bridge.use(Collages).fillCollage(set, photos(5))).toBe(1);
  expect(picturesOf(made)).toHaveLength(3);
  // Two fills, two steps. The frames remain because adding the collage was a step before them.
  await bridge.undo();
  await bridge.undo();
  expect([picturesOf(made).length, bridge.use(Collages).collage(set)!.frames.length]).toEqual([0, 3]);
});

test('pictures that are added while a collage is chosen go into it, one after the other', async () => {
  const made = await board([]);
  const { bridge } = made;
  const set = bridge.use(Collages).addCollage('grid-2', boxesOf('grid-2'), LOOK)!;
  // One after the other on purpose: a photo has to find the frame taken that the one before it
  // went into.
  for (const { url, name, mime } of photos(3)) await bridge.use(FrameDrops).placePicture(url, name, mime);
  expect(
    bridge
      .use(Collages)
      .collage(set)!
      .frames.map(({ filled }) => filled),
  ).toEqual([true, true]);
  // Two frames hold two photos; the third finds none empty and stands on the page by itself.
  expect(picturesOf(made)).toHaveLength(3);
});

test('another spacing moves frames and photos in one step, and back again to the same place', async () => {
  const made = await filled('grid-2', 2);
  const { bridge, set } = made;
  const places = () =>
    picturesOf(made).map((photo) => Object.values(photo.getBoundingRect()).map(Math.round));
  const before = places();
  // Of 400 pixels, two margins of 20 and a spacing of 10 leave 350, so a frame is 175 wide and the
  // second starts at 20 + 175 + 10 = 205. The height is 300 - 40 = 260.
  expect(before).toEqual([
    [20, 20, 175, 260],
    [205, 20, 175, 260],
  ]);
  // The look is given twice, once to work out the boxes and once to be recorded with the collage;
  // the two have to agree.
  bridge
    .use(Collages)
    .placeCollage(set, boxesOf('grid-2', { ...LOOK, spacing: 50 }), { ...LOOK, spacing: 50 });
  // A spacing of 50 leaves 310 for two frames: 155 each, the second from 20 + 155 + 50 = 225.
  expect(places()[1]).toEqual([225, 20, 155, 260]);
  expect(bridge.selection()!.collage!.look.spacing).toBe(50);
  bridge.use(Collages).placeCollage(set, boxesOf('grid-2'), LOOK);
  expect(places()).toEqual(before);
  await bridge.undo();
  await bridge.undo();
  expect([places(), bridge.use(Collages).collage(set)!.look.spacing]).toEqual([before, 10]);
});

test('another layout keeps the photos that it has frames for', async () => {
  const made = await filled('grid-4', 4);
  const { bridge, set } = made;
  // Four photos and three frames leave one over. It leaves the page, and a single undo brings it
  // back with the fourth frame.
  expect(bridge.use(Collages).relayCollage(set, 'grid-3', boxesOf('grid-3'))).toEqual({ spare: 1 });
  expect([picturesOf(made).length, bridge.use(Collages).collage(set)!.layout]).toEqual([3, 'grid-3']);
  await bridge.undo();
  expect([picturesOf(made).length, bridge.use(Collages).collage(set)!.frames.length]).toEqual([4, 4]);
});

test('a mosaic is made again where it stands, as large as it is, and never loses its photos to a gap', async () => {
  const made = await board([]);
  const { bridge } = made;
  const spec = {
    outline: { kind: 'shape', path: HEART } as const,
    rows: 3,
    cols: 3,
    arrange: 'grid' as const,
  };
  const set = bridge
    .use(Collages)
    .addMosaic({ ...spec, gap: 2, seed: 1 }, { x: 0, y: 0, width: 100, height: 100 }, EMPTY_FRAME)!;
  // Asked for instead of taken as 3 * 3, since the tiles depend on the outline too. One photo per
  // frame means that a lost tile would show as a spare photo.
  const count = bridge.use(Collages).collage(set)!.frames.length;
  await bridge.use(Collages).fillCollage(set, photos(count));
  expect(bridge.use(Collages).remakeMosaic(set, { gap: 90 })).toEqual({ spare: 0 });
  expect(picturesOf(made)).toHaveLength(count);
  bridge.use(Collages).remakeMosaic(set, { gap: 0 });
  const chosen = bridge.activeObject()!;
  // Turns and enlarges the chosen mosaic as a whole, the way a person would by its handles, and
  // puts its middle on that of the page.
  chosen.set({ scaleX: 2, scaleY: 2, angle: 30 });
  chosen.setXY(chosen.getCenterPoint().setXY(200, 150), 'center', 'center');
  const corner = () => {
    const tile = bridge.find(bridge.use(Collages).collage(set)!.frames[0]!.id)!;
    return [tile.getCenterPoint().x, tile.getCenterPoint().y, tile.angle].map(Math.round);
  };
  // While a tile is part of a selection, its angle is relative to that selection. Letting go
  // before both measurements makes them comparable.
  bridge.chooseElements([]);
  const before = corner();
  bridge.use(Collages).remakeMosaic(set, { gap: 0, fill: '#ffffff' });
  bridge.chooseElements([]);
  expect(corner()).toEqual(before);
  // A path of a single point encloses nothing. The answer is null, and the mosaic keeps its
  // photos.
  expect(bridge.use(Collages).remakeMosaic(set, { outline: { kind: 'shape', path: 'M0 0' } })).toBeNull();
  expect(picturesOf(made)).toHaveLength(count);
});

test('a frame takes another shape with its photo; two frames trade theirs', async () => {
  const made = await filled('grid-2', 1);
  const { bridge, set } = made;
  const [first, second] = bridge.use(Collages).collage(set)!.frames;
  // The frame keeps its id although its type changes, and the photo's clip path has to change with
  // it.
  expect(bridge.use(Collages).changeFrameShape(first!.id, { id: 'circle', name: 'Circle' })).toBe(true);
  expect([bridge.find(first!.id)!.type, picturesOf(made)[0]!.clipPath!.type]).toEqual(['ellipse', 'ellipse']);
  // An id that isn't known and comes without path data is refused.
  expect(bridge.use(Collages).changeFrameShape(first!.id, { id: 'nothing', name: '' })).toBe(false);
  // The shape before was narrower than its place.
  bridge.use(Collages).changeFrameShape(first!.id, { id: 'rect', name: 'Rectangle' });
  // A circle in a place of 175 by 260 is only 175 high. Measuring the old shape instead of the
  // place would make the rectangle too low.
  expect(bridge.find(first!.id)!.getBoundingRect()).toMatchObject({ width: 175, height: 260 });
  await bridge.use(Frames).putInFrame({ id: 'heart', name: 'Heart', d: HEART });
  // Two frames and one photo: the heart replaced the shape of the chosen frame and wasn't added as
  // another element.
  expect([bridge.use(Collages).collage(set)!.frames[0], bridge.pageElements().length]).toMatchObject([
    { shape: 'heart', filled: true },
    3,
  ]);
  bridge.use(PagePictures).setCrop({ x: 0, y: 0, width: 100, height: 100 });
  const crop = () => Object.values(bridge.use(PagePictures).cropRect()!).map((side) => roundTo(side, 6));
  const shown = crop();
  // The only photo goes to the second frame and back to the first. Its crop has to survive a stay
  // in a frame of another shape.
  for (const holds of [
    [false, true],
    [true, false],
  ]) {
    await bridge.use(Collages).swapPhotos(first!.id, second!.id);
    expect(
      bridge
        .use(Collages)
        .collage(set)!
        .frames.map((frame) => frame.filled),
    ).toEqual(holds);
    expect(bridge.selection()!.collage!.chosen).toHaveLength(1);
  }
  // `cropRect` reads from what is chosen, and after a swap that is a frame's worth of the collage,
  // so the photo is chosen explicitly.
  bridge.chooseElements(picturesOf(made));
  expect(crop()).toEqual(shown);
});

test.each([
  ['grid-2', ''],
  ['po-two', '#ffffff'],
])('the colour of an empty frame of %s is never seen through a photo', async (layout, paper) => {
  const { bridge, set } = await filled(layout, 1);
  const fills = () =>
    bridge
      .use(Collages)
      .collage(set)!
      .frames.map(({ id }) => bridge.find(id)!.fill);
  expect(fills()).toEqual([paper, EMPTY_FRAME]);
  // The new colour is set while the first frame still holds its photo, and only shows once the
  // photo is released. So it has to be remembered for full frames as well.
  bridge.use(Collages).setCollageFill(set, '#ffeecc');
  bridge.use(Masks).releaseMask(bridge.use(Collages).collage(set)!.frames[0]!.id);
  expect(fills()).toEqual(['#ffeecc', '#ffeecc']);
  const edge = () => bridge.find(bridge.use(Collages).collage(set)!.frames[1]!.id)!.strokeWidth;
  const before = edge();
  bridge.use(Collages).changeFrameShape(bridge.use(Collages).collage(set)!.frames[1]!.id, {
    id: 'heart',
    name: 'Heart',
    d: HEART,
  });
  // The frames of 'po-two' have a border, which has to keep its width when the shape changes.
  expect([edge(), edge() > 0]).toEqual([before, paper !== '']);
});

test('a copy is a collage of its own', async () => {
  const { bridge, set } = await filled('grid-2', 2);
  bridge.use(Collages).chooseCollage(set);
  await bridge.use(PageClipboard).duplicate();
  const copy = bridge.selection()!.collage!;
  // Had the copy kept the set of its source, the two would be one collage, and the source would
  // count four frames below.
  expect([copy.set === set, copy.frames.map((frame) => frame.filled)]).toEqual([false, [true, true]]);
  expect(bridge.use(Collages).collage(set)!.frames).toHaveLength(2);
});
