/*
 * Adds elements of each kind to a drawn page through the engine and checks what lands on the
 * canvas, what is selected and what would be saved. Most tests start from an empty page that also
 * records the loading and change events in the order they come. Colours in use and the frame flag
 * reach the factories through CanvasService, whose options are shared by all tests here.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { drawPage, rectangle, textbox } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';
import { VIDEO } from '../../testing/video.ts';
import { CanvasService } from './canvas-service.ts';
import type { SceneObject } from '../contracts.ts';
import type { Group, Textbox } from '../scene.ts';

// The options outlive a page. Colours left behind would decide the fill of the next test's text,
// and a flag left on would keep its picture from reporting a change.
afterEach(() => {
  CanvasService.setOption('colors', []);
  CanvasService.setOption('puttingImageIntoFrame', false);
});

/**
 * The view box equals the size, so one unit of the drawing is one pixel. The markup is encoded
 * because characters such as # have a meaning of their own in a URL.
 */
const svg = (width: number, height: number, body = '<rect width="100" height="100"/><circle r="50"/>') =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`,
  )}`;
const centre = (object: SceneObject) =>
  [object.getCenterPoint().x, object.getCenterPoint().y].map(Math.round);

/**
 * The zoom and the margin are there on purpose: expected places are in page units, so a factory
 * that mixed in screen pixels would miss them. Listening starts once the page is drawn, so the
 * events are those of the test's own additions. Entries in `more` override the zoom.
 */
async function emptyPage(width = 1000, height = 800, more: object = {}) {
  const { engine, canvas } = await drawPage([], { width, height, zoom: 0.5, ...more }, { pageMargin: 30 });
  const events: string[] = [];
  canvas.on('qtv:canvas_loading', ({ loading }) => void events.push(`loading ${loading}`));
  canvas.on('qtv:data_changed', () => void events.push('changed'));
  return { canvas, elements: engine.elements(), events };
}

describe('a new text', () => {
  // The box takes 95% of the page of 1000 (950) and 90% of the page of 180 (162).
  test.each([
    [1000, 112, 950],
    [180, 120, 162],
  ])('on a page %s wide has letters of %s in a box of %s', async (width, fontSize, boxWidth) => {
    const { canvas, elements, events } = await emptyPage(width, 300);
    const text = (await elements.add('textbox', { isCenter: true })) as Textbox;
    expect(text).toMatchObject({ fontSize, text: 'Enter text here...', fill: '#000000' });
    // A word that is wider than the box widens it.
    expect(text.width).toBeGreaterThanOrEqual(boxWidth);
    // The whole list of events is compared, so a second report of the same addition would fail
    // too.
    expect([centre(text), canvas.getActiveObject() === text, events]).toEqual([
      [width / 2, 150],
      true,
      ['changed'],
    ]);
    expect(text.isControlVisible('mt')).toBe(false);
  });

  test('stands out from the page, or takes the colour in use', async () => {
    const { elements } = await emptyPage(1000, 800, { background: '#123456' });
    // Each channel is taken from 255: 12 becomes ed, 34 becomes cb and 56 becomes a9.
    expect(await elements.add('textbox', { text: 'Hi' })).toMatchObject({ fill: '#edcba9', text: 'Hi' });
    CanvasService.setOption('colors', ['#111111', '#222222']);
    // The last colour of the list wins over the contrast with the page, and is kept in the styles
    // as well as in the fill.
    expect(await elements.add('textbox', {})).toMatchObject({
      fill: '#222222',
      qtvStyles: { color: '#222222' },
    });
  });
});

test('copies of texts keep their looks and their links to each other', async () => {
  const { engine, canvas } = await drawPage();
  const leader = textbox({ id: 'leader', styles: { 0: { 1: { fill: '#00ff00' } } } });
  // Both go in one call, so the follower's link has to move from the old leader to the leader's
  // copy.
  await engine.addCopyTextElements([leader, textbox({ id: 'follower', qtvFlowObjectId: 'leader' })]);
  const [first, second] = canvas.getObjects() as Textbox[];
  expect(first).toMatchObject({ left: 10, styles: leader.styles });
  expect(first!.id).not.toBe('leader');
  expect(second!.qtvFlowObjectId).toBe(first!.id);
});

describe('a new picture', () => {
  test('is saved with all that was said about it', async () => {
    const { elements, events } = await emptyPage();
    const src = picture(40, 20);
    const options = {
      src,
      width: 40,
      height: 20,
      qtvMineType: 'image/gif',
      review_src: 'small',
      isCenter: true,
    };
    const added = await elements.add('image', options);
    expect(centre(added!)).toEqual([500, 400]);
    // The change is reported while loading is still on; a host that saves at "changed" does so
    // before "loading false".
    expect(events).toEqual(['loading true', 'changed', 'loading false']);
    // The options name no sprite, frame time or second type, so null, 30 and null are the values
    // filled in for them.
    expect(added!.toObject()).toMatchObject({
      type: 'image',
      src,
      qtvElementType: 'image',
      qtvElementType2: null,
      qtvStyles: {},
      crossOrigin: 'anonymous',
      qtvReviewSrc: 'small',
      canRemoveBg: false,
      qtvIsWatermark: false,
      spriteSrc: null,
      qtvFrameTime: 30,
    });
  });

  test('on its way into a frame reports no change', async () => {
    const { elements, events } = await emptyPage();
    CanvasService.setOption('puttingImageIntoFrame', true);
    const added = await elements.add('image', { src: picture(4, 4), qtvMineType: 'image/png' });
    expect(events).not.toContain('changed');
    // The flag serves one picture: adding it turns the flag off and leaves the picture in
    // puttingImageIntoFrameItem for whoever fills the frame.
    const { puttingImageIntoFrame, puttingImageIntoFrameItem } = CanvasService.getOptions();
    expect([puttingImageIntoFrame, puttingImageIntoFrameItem === added]).toEqual([false, true]);
  });

  test('whose file cannot be had is not added, and the caller hears of it', async () => {
    const { canvas, elements, events } = await emptyPage();
    await expect(elements.add('image', { src: '/none.png', qtvMineType: 'image/png' })).rejects.toThrow(
      'none.png',
    );
    // Loading has to end after a failure as well, or a host would go on waiting.
    expect([canvas.getObjects().length, events]).toEqual([0, ['loading true', 'loading false']]);
  });

  test('made from a video is saved with its clip', async () => {
    const { elements } = await emptyPage();
    const added = await elements.add('image', {
      src: VIDEO,
      width: 16,
      height: 16,
      qtvMineType: 'video/webm',
    });
    // The file given as `src` is saved as `videoSrc`, and the type becomes video/mp4 even for a
    // webm clip.
    expect(added!.toObject()).toMatchObject({
      src: '',
      videoSrc: VIDEO,
      qtvCurrentTime: 0.1,
      qtvMineType: 'video/mp4',
      width: 16,
    });
  });
});

describe('a new shape', () => {
  // A width of 400 comes out as 150 on the large page (0.375) and as 50 on the small one (0.125),
  // a quarter of its side. The drawing 120 wide keeps its size although it is 400 high.
  test.each([
    [1000, 400, 200, 0.375],
    [200, 400, 200, 0.125],
    [1000, 120, 400, 1],
  ])('on a page of %s, a drawing of %s × %s comes at scale %s', async (side, width, height, scale) => {
    const { canvas, elements } = await emptyPage(side, side);
    const shape = await elements.add('shape', { src: svg(width, height), width, height, isCenter: true });
    expect(shape).toMatchObject({ scaleX: scale, scaleY: scale, qtvElementType: 'shape' });
    // Unlike a new text or group, a new shape is not selected.
    expect([centre(shape!), canvas.getActiveObject()]).toEqual([[side / 2, side / 2], undefined]);
  });

  test('named Line is a line', async () => {
    const { elements } = await emptyPage();
    // No name is given in the options, so "Line" has to come from the file name in the address.
    const line = await elements.add('shape', { src: 'pellu://shapes/Line.svg', width: 100, height: 10 });
    expect(line).toMatchObject({
      type: 'line',
      qtvName: 'Line',
      strokeWidth: 5,
      stroke: '#000000',
      width: 100,
    });
  });

  test('that would make every save slow is refused', async () => {
    const { canvas, elements } = await emptyPage();
    // A real alert would hold the page up until somebody closed it.
    const told = vi.spyOn(window, 'alert').mockImplementation(() => {});
    // Each of the 20,000 repeats is 12 characters long, which makes a path of some 240,000.
    // Refusing it answers undefined and does not reject, as a missing file does.
    const body = `<path d="M0 0${'L1.234 5.678'.repeat(20_000)}"/>`;
    expect(
      await elements.add('shape', { src: svg(100, 100, body), width: 100, height: 100 }),
    ).toBeUndefined();
    expect(told).toHaveBeenCalledExactlyOnceWith('Large Shape! Please Using It is Photo');
    expect(canvas.getObjects()).toEqual([]);
    told.mockRestore();
  });
});

test('a new group has its members in their places, with ids of their own', async () => {
  const { canvas, elements } = await emptyPage();
  // Places count from the middle of the group: in a box of 100 × 50 the top left corner is -50,
  // -25, and the second rectangle ends at the opposite corner, 50, 25.
  const objects = [
    rectangle({ id: 'a', left: -50, top: -25 }),
    rectangle({ id: 'b', left: 0, top: 0, width: 50, height: 25 }),
  ];
  const group = await elements.add('group', {
    group: { left: 100, top: 100, width: 100, height: 50, objects },
    scaleX: 2,
  });
  const members = (group as Group).getObjects();
  expect(members.map(({ left, top }) => [left, top])).toEqual([
    [-50, -25],
    [0, 0],
  ]);
  expect(members.map(({ id }) => id)).not.toContain('a');
  // Doubling the width leaves the top left corner at 100, 100, so the box grows to the right only.
  expect(group!.getBoundingRect()).toMatchObject({ left: 100, top: 100, width: 200, height: 50 });
  expect(canvas.getActiveObject()).toBe(group);
});

test('the outline of what will be printed stays above everything new; an unknown kind adds nothing', async () => {
  const { engine, canvas } = await drawPage([rectangle({ id: 'printAreaRect' })]);
  await engine.elements().add('textbox', { text: 'Hi' });
  // The cast gets past the type check. The manager finds no factory under that name and answers
  // before anything on the canvas is touched.
  expect(await engine.elements().add('spaceship' as never, {})).toBeUndefined();
  // The outline was there first, yet comes last in the list, which is the top of the stack.
  expect(canvas.getObjects().map(({ type }) => type)).toEqual(['textbox', 'rect']);
});
