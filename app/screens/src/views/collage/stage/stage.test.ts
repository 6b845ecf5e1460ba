/*
 * Runs the stage in a real browser and checks what pointer, wheel, keyboard and drop events do to
 * the collage, the selection and the undo steps. Each test that needs a stage gets it from
 * stage(), whose helpers take places in collage pixels and send events to whatever element shows
 * there, so marks and grips above the page take part. Drags wait for the page to settle before and
 * after, because grips and boxes follow the signals only once Angular has rendered.
 */
import { TestBed } from '@angular/core/testing';
import {
  itemBox,
  itemOf,
  type CollageItem,
  type CollageProject,
  type FrameItem,
  type MosaicItem,
  type TextItem,
} from '@vantelle/design-format/collage/index';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { MEDIA_DRAG_TYPE } from '../../../services/media/drag-kinds.ts';
import { collage, frame, openCollage, photo } from '../collage-studio.fixture.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { turnedTo } from './stage-shaping.ts';
import { CollageStage } from './stage.component.ts';
import { setViewport } from '../../../testing/viewport.fixture.ts';

type At = readonly [x: number, y: number];

/**
 * A frame with a box of its own instead of a cell in the grid. `more` comes last and can replace
 * any of it.
 */
const free = (id: string, x: number, y: number, more: Partial<FrameItem> = {}): FrameItem => ({
  kind: 'frame',
  id,
  shape: 'rect',
  box: { x, y, width: 200, height: 200, rotation: 0 },
  ...more,
});
const held = (media: string) => ({ media, zoom: 1, panX: 0, panY: 0, rotation: 0 });
/**
 * Its lower right corner is at 500, 900, where the sizing test takes hold of it.
 */
const WORDS = {
  kind: 'text',
  id: 'words',
  text: 'Hello',
  x: 100,
  y: 800,
  width: 400,
  height: 100,
  rotation: 0,
  font: 'inter',
  weight: 400,
  size: 80,
  color: '#000000',
  align: 'left',
  opacity: 1,
  letterSpacing: 0,
  lineHeight: 1.2,
} as TextItem;
/**
 * A plain square from 600 to 1000 both ways. Without a gap its four parts are 200 wide and high,
 * so p2 begins at 800, 600.
 */
const HEART = {
  kind: 'mosaic',
  id: 'heart',
  x: 600,
  y: 600,
  width: 400,
  height: 400,
  rotation: 0,
  outline: { kind: 'shape', path: 'M0 0h100v100h-100z' },
  arrange: 'grid',
  rows: 2,
  cols: 2,
  gap: 0,
  seed: 1,
} as MosaicItem;
/**
 * Place and size are shares of the mosaic's box, not pixels.
 */
const part = (id: string, x: number, y: number): FrameItem => ({
  kind: 'frame',
  id,
  shape: 'rect',
  tile: { of: 'heart', x, y, w: 0.5, h: 0.5 },
});
const PARTS = [part('p1', 0, 0), part('p2', 0.5, 0), part('p3', 0, 0.5), part('p4', 0.5, 0.5)];
const PHOTOS = ['a', 'b'].map(photo);

/** The stage with a collage of 1080 × 1080 on it, and a pointer that moves in collage pixels. */
async function stage(items: readonly CollageItem[], more: Partial<CollageProject> = {}) {
  await setViewport(700, 700);
  const opened = await openCollage(collage(items, { spacing: 0, margin: 0, media: PHOTOS, ...more }));
  const fixture = TestBed.createComponent(CollageStage);
  const root = fixture.nativeElement as HTMLElement;
  root.style.height = '100vh';
  // Until the area is measured the board has no proper size, and places would be worked out
  // wrongly. A board that is not there yet throws as well, and is waited for in the same way.
  const board = await vi.waitFor(() => {
    const found = root.querySelector('[data-board]')!;
    expect(found.clientWidth).toBeGreaterThan(500);
    return found;
  });
  const send = (make: (at: MouseEventInit) => Event, [x, y]: At, more: MouseEventInit = {}): void => {
    const { left, top, width } = board.getBoundingClientRect();
    const clientX = left + (x / 1080) * width;
    // The width serves for the height, too, as the page is square.
    const clientY = top + (y / 1080) * width;
    // A dispatched event does no hit testing of its own, so the topmost element is looked up.
    // Outside the window there is none, and the board takes the event.
    const target = document.elementFromPoint(clientX, clientY) ?? board;
    target.dispatchEvent(make({ clientX, clientY, bubbles: true, cancelable: true, ...more }));
  };
  const point = (type: string, at: At, more?: MouseEventInit) =>
    send((given) => new PointerEvent(type, given), at, more);
  // The way is one single jump. An empty `end` leaves the drag under way, so that a test can look
  // at it or change something meanwhile.
  const drag = async (from: At, to: At, more: MouseEventInit = {}, end = 'pointerup') => {
    await fixture.whenStable();
    point('pointerdown', from, more);
    point('pointermove', to, more);
    if (end) point(end, to, more);
    await fixture.whenStable();
  };
  // No click event is sent: the choice comes from the pointer events alone.
  const click = (at: At, more?: MouseEventInit) => drag(at, at, more);
  const twice = async (at: At) => {
    await click(at);
    await click(at);
    // The browser makes no double click out of dispatched presses, so it is sent by hand.
    send((given) => new MouseEvent('dblclick', given), at);
    await fixture.whenStable();
  };
  const box = (id: string) => {
    const project = opened.studio.project()!;
    return itemBox(project, itemOf(project, id)!);
  };
  const find = <Item extends CollageItem>(id: string) => itemOf(opened.studio.project()!, id) as Item;
  return { ...opened, fixture, root, send, point, drag, click, twice, box, find };
}

test('a press chooses what shows there: a whole shape first, then one of its parts', async () => {
  const { studio, click, root } = await stage([
    frame('left', [0, 0.5]),
    free('hidden', 300, 300, { hidden: true }),
    free('locked', 50, 50, { locked: true }),
    HEART,
    ...PARTS,
  ]);
  const chosen = async (at: At, more?: MouseEventInit) => {
    await click(at, more);
    return studio.selection().join(' ');
  };
  // The hidden frame covers this place, too, but is passed over.
  expect(await chosen([400, 350])).toBe('left');
  expect(await chosen([100, 100])).toBe('locked');
  // A locked item can be chosen, yet shows no grips.
  expect(root.querySelector('[data-grip]')).toBeNull();
  // Nothing lies here. With Shift such a press keeps the selection; without it, as further down,
  // it empties it.
  expect(await chosen([800, 100], { shiftKey: true })).toBe('locked');
  expect(await chosen([400, 350], { ctrlKey: true })).toBe('left locked');
  // Both are chosen already, so the press itself changes nothing; letting go in place leaves this
  // one alone.
  expect(await chosen([400, 350])).toBe('left');
  expect(await chosen([800, 100])).toBe('');
  expect(await chosen([700, 700])).toBe('heart');
  // The place before was over p1 but chose the whole shape. Now that the shape is chosen, a click
  // goes to the part, and from one part the next click goes straight to another.
  expect(await chosen([950, 700])).toBe('p2');
  expect(await chosen([700, 900])).toBe('p3');
});

test('a frame whose photo is gone is marked until it gets another; presses go through the mark', async () => {
  const { studio, root, click, edits } = await stage([
    frame('one', [0, 0.5], 'a'),
    frame('two', [0.5, 0.5]),
    free('hidden', 0, 0, { image: held('a'), hidden: true }),
  ]);
  const marked = () =>
    [...root.querySelectorAll<HTMLElement>('[data-missing-photo]')].map((mark) => mark.ariaLabel);
  // Two frames hold this photo, but the hidden one gets no mark.
  await vi.waitFor(() => expect(marked()).toEqual(['a.png is missing']));
  await click([270, 540]);
  expect(studio.selection()).toEqual(['one']);
  edits.clearPhoto('one');
  // An empty frame lacks no photo, so clearing it removes the mark as well.
  await vi.waitFor(() => expect(marked()).toEqual([]));
});

test('a drag is one step, snaps, and leaves in place what came meanwhile', async () => {
  const { studio, drag, point, box, find } = await stage([free('a', 100, 100), free('b', 700, 500)]);
  // Alt turns snapping off, or the 5 pixels down could be lost to a line nearby. The frame now
  // stands at 400, 105.
  await drag([150, 150], [450, 155], { altKey: true });
  expect(box('a').y).toBeCloseTo(105, 0);
  // The pointer alone would bring the frame to 445, 497. Its top is 3 short of 500 and its middle,
  // at 545, is 5 past 540; both are within reach, so it snaps to 440, 500.
  await drag([450, 155], [495, 547], {}, '');
  // Its top meets that of the other one, its middle that of the page.
  expect([box('a').y, box('a').x].map(Math.round)).toEqual([500, 440]);
  // The drag is still under way. Its change is applied to the collage as it is now, not to a copy
  // from the press, so the new photo has to survive.
  studio.work.apply((project) => ({
    ...project,
    items: project.items.map((item) => (item.id === 'b' ? { ...item, image: held('a') } : item)),
  }));
  point('pointerup', [495, 547]);
  expect([Math.round(box('a').y), find<FrameItem>('b').image?.media]).toEqual([500, 'a']);
  studio.work.undo();
  expect(box('a').y).toBeCloseTo(105, 0);
  // A cancelled drag leaves nothing behind: the frame is back and no change is being tried.
  await drag([450, 155], [300, 400], {}, 'pointercancel');
  expect([box('a').y.toFixed(), studio.work.isTrying()]).toEqual(['105', false]);
});

test('frames change photos where one is held over the middle of the other, unless it is locked', async () => {
  const grid = [frame('one', [0, 0.5], 'a'), frame('two', [0.5, 0.5], 'b')];
  const { studio, drag, find, root, edits } = await stage(grid);
  const photos = () => ['one', 'two'].map((id) => find<FrameItem>(id).image?.media).join('');
  // The middle of the second frame reaches 0.35 × 540 = 189 to each side of 810, so from 621 to
  // 999. At 600 the pointer is over the frame but not over its middle.
  await drag([200, 500], [600, 500]);
  expect(photos()).toBe('ab');
  await drag([200, 500], [810, 500], {}, '');
  expect(root.textContent).toContain('Swap photos');
  // Finishing keeps what the drag shows at this moment, without the pointer being let go.
  studio.work.finish();
  expect(photos()).toBe('ba');
  edits.patch('two', { locked: true });
  await drag([200, 500], [810, 500]);
  expect(photos()).toBe('ba');
});

test('the line between frames is drawn by itself and by a frame’s side', async () => {
  const { drag, find, root, studio } = await stage([frame('one', [0, 0.5]), frame('two', [0.5, 0.5])]);
  const share = () => find<FrameItem>('one').cell!.w.toFixed(2);
  // 108 of 1080 pixels are a tenth of the page, so the share grows from 0.50 to 0.60. A press on
  // the line chooses nothing.
  await drag([540, 300], [648, 300]);
  expect([share(), studio.selection()]).toEqual(['0.60', []]);
  studio.select(['two']);
  await vi.waitFor(() => expect(root.querySelector('[data-grip]')).not.toBeNull());
  // The other three sides lie at the margin, where there is no line to draw, so only the left one
  // has a grip.
  expect(
    [...root.querySelectorAll<HTMLElement>('[data-grip]')].map(({ dataset }) => dataset['grip']),
  ).toEqual(['w']);
  await drag([648, 540], [540, 540]);
  expect(share()).toBe('0.50');
});

test('a corner sizes a text with its letters, a frame freely', async () => {
  const { studio, drag, box, find } = await stage([WORDS, free('a', 100, 100)]);
  studio.select(['words']);
  // A text keeps its shape: twice the width gives twice the height, and the letters grow by the
  // same factor, from 80 to 160.
  await drag([500, 900], [900, 1000]);
  expect(box('words')).toMatchObject({ x: 100, y: 800, width: 800, height: 200 });
  expect(find<TextItem>('words').size).toBe(160);
  studio.select(['a']);
  // The opposite corner stays at 300, 300, which leaves 260 × 170. Alt keeps lines nearby from
  // catching the edges.
  await drag([100, 100], [40, 130], { altKey: true });
  const { x, y, width, height } = box('a');
  expect([x, y, width, height].map(Math.round)).toEqual([40, 130, 260, 170]);
});

// Below 3 degrees an item stands upright, at 3 it does not. In steps, -172 is nearest to -165,
// while 187 is first taken as -173, rounds to -180 and comes out as 180, since -180 itself is not
// in the range.
test.each([
  [2.9, false, 0],
  [3, false, 3],
  [-2.9, false, 0],
  [180, false, 180],
  [270, false, -90],
  [-172, true, -165],
  [187, true, 180],
])('a pointer at %f degrees turns an item by %f', (angle, inSteps, rotation) => {
  expect(turnedTo(angle, inSteps)).toBe(rotation);
});

test('the wheel makes no photo smaller that was typed larger than it goes', async () => {
  const image = { ...held('a'), zoom: 8 };
  const { studio, send, find } = await stage([free('a', 100, 100, { image })]);
  studio.editing.set('a');
  // A turn that enlarges must leave the 8 alone instead of pulling it down to the wheel's own
  // limit.
  send((given) => new WheelEvent('wheel', { ...given, deltaY: -100 }), [200, 200]);
  expect(find<FrameItem>('a').image!.zoom).toBe(8);
});

test('a photo is moved and sized within its frame until a press beside it', async () => {
  const { studio, edits, twice, drag, click, send, find } = await stage([
    free('a', 100, 100, { image: held('a') }),
    free('b', 700, 100),
  ]);
  const image = () => find<FrameItem>('a').image!;
  await twice([200, 200]);
  expect(studio.editing()).toBe('a');
  await drag([200, 200], [240, 200]);
  expect(image().panX).toBeGreaterThan(0.2);
  // Two turns up and one down leave a single step of 1.06.
  for (const deltaY of [-100, -100, 100])
    send((given) => new WheelEvent('wheel', { ...given, deltaY }), [200, 200]);
  expect(image().zoom).toBeCloseTo(1.06);
  // One press does both: it ends the editing and chooses the frame that it hits.
  await click([720, 110]);
  expect([studio.editing(), studio.selection()]).toEqual([null, ['b']]);
  // The three turns are undone together, while the move before them stays, as a step of its own.
  studio.work.undo();
  expect([image().zoom, image().panX > 0.2]).toEqual([1, true]);
  await twice([200, 200]);
  await userEvent.keyboard('{Escape}');
  expect([studio.editing(), studio.selection()]).toEqual([null, ['a']]);
  studio.editing.set('a');
  // Without its photo a frame has nothing to edit, so this ends by itself.
  edits.clearPhoto('a');
  expect(studio.editing()).toBeNull();
});

test('words are written where they stand, as one step', async () => {
  const { studio, twice, click, find, root } = await stage([WORDS, free('a', 100, 100)]);
  await twice([200, 850]);
  await vi.waitFor(() => expect(document.activeElement).toBe(root.querySelector('[data-typing]')));
  // The typed words replace the old ones, so the text opens with all of it selected.
  await userEvent.keyboard('Good day');
  // Saving asks for the words, and the person writes on.
  studio.work.finish();
  await userEvent.keyboard('s');
  expect([find<TextItem>('words').text, studio.typing()]).toEqual(['Good days', 'words']);
  await click([200, 200]);
  expect([studio.typing(), studio.selection()]).toEqual([null, ['a']]);
  // Finishing in between may split the typing, but two undos are enough to get back to the start:
  // no letter is a step by itself.
  studio.work.undo();
  studio.work.undo();
  expect([find<TextItem>('words').text, studio.work.canUndo()]).toEqual(['Hello', false]);
});

test('the page grows from under the pointer', async () => {
  const { studio, root, fixture, send } = await stage([free('a', 100, 100)]);
  const x = 600;
  const y = 300;
  /** What of the page lies at one place of the window, in collage pixels. */
  const under = (): At => {
    const { left, top, width } = root.querySelector('[data-board]')!.getBoundingClientRect();
    return [((x - left) / width) * 1080, ((y - top) / width) * 1080];
  };
  // At twice the size the page is larger than the area and can scroll; one that fits would just
  // stay in the middle.
  studio.zoom.set(2);
  await fixture.whenStable();
  const before = under();
  // These collage pixels are turned back into the same window place, so the wheel is at x, y.
  send((given) => new WheelEvent('wheel', { ...given, deltaY: -100, ctrlKey: true }), before);
  await fixture.whenStable();
  expect(studio.zoom()).toBeCloseTo(2.2);
  // Scroll positions may be rounded, hence the two pixels of leeway.
  expect(under().map((place, side) => Math.abs(place - before[side]!) < 2)).toEqual([true, true]);
});

test('dropped photos are meant for the frame under them, unless it is locked', async () => {
  const { send } = await stage([free('open', 100, 100), free('locked', 700, 100, { locked: true })]);
  // Only the arguments matter here, so no photo is really placed.
  const use = vi.spyOn(TestBed.inject(CollagePhotos), 'usePhoto').mockReturnValue(true);
  const dataTransfer = new DataTransfer();
  dataTransfer.setData(MEDIA_DRAG_TYPE, 'a');
  for (const at of [
    [200, 200],
    [800, 200],
  ] as const)
    send((given) => new DragEvent('drop', { ...given, dataTransfer }), at);
  // Over the locked frame the photo is still used, but with no frame named for it.
  expect(use.mock.calls).toEqual([
    ['a', 'open'],
    ['a', undefined],
  ]);
});
