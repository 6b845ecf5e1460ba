/*
 * Checks the player by what lands on a 400 by 300 canvas: which objects are visible, where they
 * stand and what colour single pixels have. `load` builds canvas, film and player and leaves the
 * player in the shared `player`, which the hook after each test stops. Most tests then ask for
 * moments through `shown`, which goes through `step` and so waits for loading before anything is
 * read. Moments jump back and forth, since the picture may not depend on what was shown before.
 * The clip test instead lets `playOnScreen` run the film to its end.
 */
import { afterEach, expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { makeRecords } from '../../testing/records.ts';
import { VIDEO } from '../../testing/video.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { Canvas as LibraryCanvas } from '../scene.ts';
import { playOnScreen } from './on-screen.ts';
import { Player } from './player.ts';
import type { Film, FilmPage } from './records.ts';

let player: Player | undefined;
// Clips run on by themselves, so a test that fails halfway could else leave one playing during the
// next.
afterEach(() => player?.end());

/**
 * Pages last 2 seconds unless `more` says otherwise, so index n starts at second 2n and second 5
 * falls on index 2. `more` is spread last and wins over the defaults.
 */
const page = (elements: ElementRecord[], more: Partial<FilmPage> = {}): FilmPage => ({
  page_num: 1,
  elements,
  time: 2,
  background: '#ffffff',
  backgroundImage: null,
  ...more,
});

/** A player of these pages, on a canvas of its own. `shown` asks for a moment and answers whom it shows. */
function load(...pages: FilmPage[]) {
  const element = document.createElement('canvas');
  document.body.replaceChildren(element);
  const canvas = new LibraryCanvas(element, { width: 400, height: 300 }) as SceneCanvas;
  const film: Film = { width: 400, height: 300, pages };
  player = new Player(canvas, film);
  // The `!` hides a miss: an element whose page isn't loaded is not on the canvas, so `shown` has
  // to come first.
  const find = (id: string): SceneObject => canvas.getObjects().find((object) => object.id === id)!;
  const shown = async (seconds: number): Promise<string[]> => {
    await player!.step(seconds);
    // Other loaded pages stay on the canvas with `visible` off, so they must be filtered out. The
    // ids come in stacking order, lowest first; grounds have no id and are named by their fill.
    const visible = canvas.getObjects().filter((object) => object.visible);
    return visible.map(({ id, fill }) => id ?? `ground ${String(fill)}`);
  };
  return { canvas, film, find, shown };
}

const RED = [255, 0, 0, 255];
const WHITE = [255, 255, 255, 255];

/**
 * Reads the last picture drawn. `step` ends with `renderAll`, so nothing needs drawing here.
 */
const pixels = (canvas: SceneCanvas): Uint8ClampedArray => {
  const { width, height } = canvas.getElement();
  return canvas.getContext().getImageData(0, 0, width, height).data;
};

test('each page shows its own elements, in whatever order its moments are asked for', async () => {
  const { shown, canvas } = load(
    page([rectangle({ id: 'a', visible: false }), rectangle({ id: 'b' })], { background: null }),
    page([rectangle({ id: 'all', qtvShowOnAllPages: true })], { background: '#00ff00' }),
    page([rectangle({ id: 'c', left: 200 }), rectangle({ id: 'c' })], { background: '#0000ff' }),
  );
  // The third page is asked for first, so the second is loaded because 'all' stays on, and must
  // still be put beneath it. 'all' lands above the later ground and below the later elements, and
  // two elements may share the id 'c'.
  expect(await shown(5)).toEqual(['ground #0000ff', 'all', 'c', 'c']);
  expect([pixel(canvas, 20, 30), pixel(canvas, 210, 30)]).toEqual([RED, RED]);
  // Going back, 'all' must vanish again: it stays on from its own page onwards, not before it.
  expect(await shown(0)).toEqual(['b']);
  // A page without a colour is white, not see-through.
  expect(pixel(canvas, 5, 5)).toEqual(WHITE);
  // A page owns the second it starts at: 2 already belongs to the second page.
  expect(await shown(2)).toEqual(['ground #00ff00', 'all']);
  // The last page has no end, so a moment past the film still shows it.
  expect(await shown(99)).toEqual(['ground #0000ff', 'all', 'c', 'c']);
});

test('a long film keeps only the pages around its moment', async () => {
  const pages = Array.from({ length: 30 }, (_, index) => page([rectangle({ id: `${index}` })]));
  const { shown, canvas } = load(...pages);
  for (const seconds of [0, 20, 40, 59, 0, 2]) {
    // Ids equal page indexes: 59 / 2 rounds down to 29, the last page.
    expect(await shown(seconds)).toEqual(['ground #ffffff', `${Math.floor(seconds / 2)}`]);
    expect(canvas.getObjects().length).toBeLessThan(18);
  }
});

test('an element that can’t be read has its place in the film', async () => {
  const { shown } = load(page([]), page([{ type: 'nonsense', id: 'odd' }]));
  await shown(0);
  expect(await shown(2)).toContain('odd');
});

test.each(makeRecords().filter(([name]) => name !== 'picture with filters'))(
  'an element that has come in stands as on its page: %s',
  async (_name, record) => {
    // The element's own 'tumble' is set beside a page effect, so both ways of choosing an
    // animation are present at once.
    const { shown, canvas } = load(page([{ ...record, qtvAnimationType: 'tumble' }], { effect: 'effect1' }));
    // 0.2 is asked for on the way so that the objects have been moved before 1.9, where they must
    // stand at rest while their page still lasts.
    for (const seconds of [0, 0.2, 1.9]) await shown(seconds);
    const film = pixels(canvas);
    const drawn = pixels((await drawPage([record])).canvas);
    // Adds up the differences of all colour and alpha values. On 400 by 300 pixels that is 480,000
    // values, so 3000 allows slight smoothing differences but not a shifted element. Canvases of
    // different size would give NaN and fail.
    const difference = film.reduce((sum, value, at) => sum + Math.abs(value - drawn[at]!), 0);
    expect(difference).toBeLessThan(3000);
  },
);

test('texts that repeat themselves or each other are there all the same', async () => {
  const repeating = (id: string, qtvFlowObjectId: string) => textbox({ id, qtvFlowObjectId });
  // 'a' names itself as its leader, and 'b' and 'c' name each other. Following leaders without an
  // end, or dropping all followers, would lose them.
  const { shown } = load(page([repeating('a', 'a'), repeating('b', 'c'), repeating('c', 'b')]));
  expect(await shown(1)).toEqual(['ground #ffffff', 'a', 'b', 'c']);
});

test('an element comes in, and its page takes it away even when it hasn’t ended', async () => {
  const fading = {
    qtvAnimationType: 'fade',
    qtvAnimationOption: { startTime: 1, duration: 2, easing: 'none' },
  };
  const { shown, find } = load(page([rectangle({ id: 'a', opacity: 0.8, ...fading })]), page([]));
  expect(await shown(0.9)).toEqual(['ground #ffffff']);
  expect(await shown(1.5)).toContain('a');
  // The fade is 0.5 of its 2 seconds in, a quarter, and scales the element's own opacity: 0.25 ×
  // 0.8 = 0.2.
  expect(find('a').opacity).toBeCloseTo(0.2);
  // The fade would last until second 3, but the page ends at 2 and takes the element along.
  expect(await shown(2.5)).toEqual(['ground #ffffff']);
});

test('a framed photo moves, turns and fades with its frame, and comes back to its place', async () => {
  const frame = rectangle({ id: 'frame', left: 100, top: 100, width: 100, height: 50, fill: '#00ff00' });
  const photo = rectangle({
    id: 'photo',
    left: 80,
    top: 90,
    width: 200,
    height: 100,
    angle: 0,
    clipPath: { ...frame, absolutePositioned: true },
  });
  const out = { qtvAnimationType: 'slide-out', qtvAnimationParams: { direction: 'down', intensity: 'x' } };
  const { canvas, find, shown } = load(page([{ ...frame, ...out }, photo]));
  expect(await shown(0)).toEqual(['ground #ffffff', 'frame', 'photo']);
  // Both points lie inside the photo, but (90, 95) is outside the frame, which starts at (100,
  // 100), so it stays white.
  expect([pixel(canvas, 150, 110), pixel(canvas, 90, 95)]).toEqual([RED, WHITE]);
  await shown(1.4);
  const moved = find('frame').top - 100;
  expect(moved).toBeGreaterThan(2);
  // The photo rests with its centre at 90 + 100 / 2 = 140 and must have gone as far as the frame.
  // Centres are compared because they stay comparable if the object turns.
  expect(find('photo').getCenterPoint().y).toBeCloseTo(140 + moved);
  expect(find('photo').opacity).toBeCloseTo(find('frame').opacity);
  expect(pixel(canvas, 150, 101)).toEqual(WHITE);
  // Repeated plays would add up any offset that is measured from the last pose instead of the
  // resting place.
  for (let play = 0; play < 3; play++) for (const seconds of [0, 1.4, 1.9]) await shown(seconds);
  await shown(0);
  expect(find('photo')).toMatchObject({ left: 80, top: 90, opacity: 1, angle: 0 });
  // The clip path is a separate object from the frame on the page, so it has to return by itself.
  expect(find('photo').clipPath).toMatchObject({ left: 100, top: 100 });
});

const comingIn = {
  qtvAnimationType: 'fade',
  qtvAnimationOption: { startTime: 0, duration: 1, easing: 'none' },
};

test('a photo whose mask is hidden by its opacity comes in with that', async () => {
  const mask = rectangle({ id: 'mask' });
  const photo = rectangle({ id: 'photo', clipPath: { ...mask, absolutePositioned: true } });
  const { find, shown } = load(page([{ ...mask, opacity: 0, ...comingIn }, photo]));
  await shown(0.5);
  // The mask rests at opacity 0, and half of 0 is still 0. The photo must take the share of the
  // fade, 0.5, not the mask's resulting opacity.
  expect(find('photo').opacity).toBeCloseTo(0.5);
});

test('a group that blends with the page does so while it comes in, too', async () => {
  const yellow = rectangle({
    left: -50,
    top: -25,
    fill: '#ffff00',
    globalCompositeOperation: 'multiply',
  });
  const group = { type: 'group', objects: [yellow], qtvStyles: { blendsThrough: true }, ...comingIn };
  const { canvas, shown } = load(page([rectangle(group)], { background: '#00ffff' }));
  const colours: number[][] = [];
  for (const seconds of [0.5, 1.5, 0.5]) {
    await shown(seconds);
    colours.push(pixel(canvas, 60, 45).map((value) => Math.round(value / 10)));
  }
  // Values are divided by 10 to forgive rounding. Yellow multiplied with cyan is green, so blue
  // falls from 255 to 0 and is about 128, here 13, halfway. Red staying 0 proves the blend: plain
  // yellow at half strength would lift it to 13 as well.
  expect(colours).toEqual([
    [0, 26, 13, 26],
    [0, 26, 0, 26],
    [0, 26, 13, 26],
  ]);
});

test('a photo stays in its frame while their group moves', async () => {
  const cutOut = rectangle({ left: 100, top: 100, width: 60, height: 40, absolutePositioned: true });
  const photo = rectangle({ left: -100, top: -50, width: 200, height: 100, clipPath: cutOut });
  const down = { qtvAnimationType: 'slide-out', qtvAnimationParams: { direction: 'down', intensity: 'x' } };
  const place = { left: 80, top: 90, width: 200, height: 100 };
  const { canvas, find, shown } = load(
    page([rectangle({ ...place, type: 'group', id: 'group', objects: [photo], ...down })]),
  );
  await shown(1.4);
  const moved = find('group').top - 90;
  expect(moved).toBeGreaterThan(5);
  // Red over white lowers the green value even when the group is partly faded, so exact red isn't
  // asked for.
  const reddish = (x: number, y: number) => pixel(canvas, x, y)[1]! < 250;
  const edges = [100, 140].map((edge) => edge + moved);
  // Looks 3 units outside and inside the cut-out's upper and lower edges. Since the group has
  // moved more than 5, a cut-out that had stayed behind would fail at the lower edge.
  expect(edges.flatMap((y) => [reddish(130, y - 3), reddish(130, y + 3)])).toEqual([
    false,
    true,
    true,
    false,
  ]);
});

test('a framed photo that was animated itself brings its frame along as it was told to', async () => {
  const frame = rectangle({ id: 'frame', left: 100, top: 100, fill: '#00ff00' });
  const own = { qtvAnimationType: 'slide-out', qtvAnimationParams: { direction: 'down', intensity: 1 } };
  const photo = rectangle({ id: 'photo', ...own, clipPath: { ...frame, absolutePositioned: true } });
  for (const effect of ['own', 'effect1']) {
    const { find, shown } = load(page([frame, photo], { effect }));
    await shown(1.4);
    // The frame has no animation of its own, yet it moves as the photo was told to. Under
    // 'effect1' this must also win over what the page would choose.
    expect([find('frame').left, find('frame').top > 102]).toEqual([100, true]);
    expect(find('photo').clipPath!.top).toBeCloseTo(find('frame').top);
  }
});

const timing = { startTime: 0, duration: 1, easing: 'none', splitText: false };
/**
 * Measures darkness in a strip of columns over the full height: each pixel adds 255 minus its red
 * value, so white adds 0 and black 255. A magenta letter adds nothing, as its red is full.
 */
const ink = (canvas: SceneCanvas, left: number, right: number): number => {
  const { data } = canvas.getContext().getImageData(left, 0, right - left, 300);
  return data.reduce((sum, value, index) => sum + (index % 4 === 0 ? 255 - value : 0), 0);
};

test.each([
  ['a text box', {}],
  ['a text with a gradient of colours', { styles: { 0: { 1: { fill: '#ff00ff' } } } }],
  [
    'a text with a shadow and outlines below its letters',
    {
      stroke: '#000000',
      strokeWidth: 0.2,
      paintFirst: 'stroke',
      shadow: { color: '#000000', blur: 0, offsetX: 0, offsetY: 80 },
    },
  ],
  [
    'a curved text',
    { type: 'curvedText', radius: 400, originX: 'center', originY: 'center', left: 200, top: 100 },
  ],
])('letters of %s come in one by one, and end as the text itself', async (_kind, more) => {
  const record = textbox({
    left: 20,
    top: 50,
    width: 300,
    fontSize: 60,
    text: 'WWWWW',
    fill: '#000000',
    ...more,
  });
  const { canvas, shown } = load(
    page([{ ...record, qtvAnimationType: 'typewriter', qtvAnimationOption: timing }], { time: 5 }),
  );
  await shown(4);
  // The finished text at second 4 gives the reference amounts; going back to 0.9 afterwards also
  // proves that letters can be taken apart again.
  const first = ink(canvas, 0, 90);
  const last = ink(canvas, 200, 400);
  const all = ink(canvas, 0, 400);
  await shown(0.9);
  // Strips hold different amounts of ink, so each is compared with its own final amount. The left
  // one must lead by more than 0.2: 0.9 against 0.6 passes. The 1 avoids a division by zero.
  expect(ink(canvas, 0, 90) / Math.max(1, first)).toBeGreaterThan(ink(canvas, 200, 400) / last + 0.2);
  await shown(1.99);
  expect(Math.abs(ink(canvas, 0, 400) / all - 1)).toBeLessThan(0.02);
});

test('a text that is split plays its entrance letter by letter, and a block covers it first', async () => {
  const record = textbox({ left: 20, top: 50, width: 300, fontSize: 60, text: 'WWWWW', fill: '#000000' });
  const split = { qtvAnimationType: 'fade', qtvAnimationOption: { ...timing, splitText: true } };
  const block = { qtvAnimationType: 'block', qtvAnimationOption: { ...timing, duration: 4 } };
  const { canvas, shown } = load(
    page([{ ...record, ...split }], { time: 5 }),
    page([{ ...record, ...block }]),
  );
  // Halfway through, the first letters have some ink while the right end has none; a fade of the
  // whole text would show both.
  await shown(0.5);
  expect(ink(canvas, 0, 70)).toBeGreaterThan(0);
  expect(ink(canvas, 280, 400)).toBe(0);
  // The second page starts at 5, so this is 0.5 of the block's 4 seconds: it has reached x = 30
  // but not x = 300.
  await shown(5.5);
  expect([pixel(canvas, 30, 80), pixel(canvas, 300, 80)]).toEqual([[0, 0, 0, 255], WHITE]);
  // Now 1.2 of 4 seconds have passed. The point is just inside the box's corner at (20, 50), which
  // the block must have left.
  await shown(6.2);
  expect(pixel(canvas, 22, 52)).toEqual(WHITE);
});

test('a line draws itself from its start', async () => {
  const line = {
    type: 'line',
    id: 'line',
    left: 50,
    top: 100,
    x1: -100,
    y1: 0,
    x2: 100,
    y2: 0,
    width: 200,
    height: 0,
  };
  const looks = { stroke: '#ff0000', strokeWidth: 10, qtvElementType: 'shape', qtvAnimationType: 'draw-on' };
  const { canvas, shown, find } = load(
    page([{ ...line, ...looks, qtvAnimationOption: timing } as ElementRecord]),
  );
  await shown(0.5);
  // The line runs from x = 50 over 200 units, so half of it ends near 150. Its height is 0; y =
  // 105 is the middle of the 10 units of stroke.
  expect([pixel(canvas, 100, 105), pixel(canvas, 200, 105)]).toEqual([RED, WHITE]);
  await shown(1);
  expect(pixel(canvas, 240, 105)).toEqual(RED);
  // A finished line must be whole again, with no dashes left on it.
  expect(find('line').strokeDashArray).toBeNull();
});

// A busy computer may skip the moments that are looked at.
test(
  'a clip on three pages in a row runs on each of them, and again when the film is played once more',
  { retry: 2 },
  async () => {
    const clip = rectangle({ type: 'image', src: '', videoSrc: VIDEO, qtvCurrentTime: 0.1 });
    const element = { ...clip, left: 0, top: 0, width: 16, height: 16 };
    const { canvas } = load(page([element]), page([element]), page([element]));
    const play = player!;
    for (const _run of [1, 2]) {
      // The clip is red for a second, then blue.
      const shown = new Set<string>();
      // Looks at the pixel right after drawing, within windows that keep away from the page change
      // and from the colour change at 1. Second 4.6 gives `since` 0.6 and adds "page 2 first true"
      // when red leads.
      const advance = (seconds: number): void => {
        play.advance(seconds);
        const [red, , blue] = pixel(canvas, 8, 8);
        const since = seconds % 2;
        if (since > 0.5 && since < 0.8) shown.add(`page ${Math.floor(seconds / 2)} first ${red! > blue!}`);
        if (since > 1.5 && since < 1.9) shown.add(`page ${Math.floor(seconds / 2)} then ${red! > blue!}`);
      };
      const { promise, resolve, reject } = Promise.withResolvers<void>();
      // Wrapped because `prepare` uses private fields and would fail when called on the plain
      // object below.
      const prepare = (seconds: number) => play.prepare(seconds);
      playOnScreen({ seconds: play.seconds, prepare, advance }, { ended: resolve, failed: reject });
      await promise;
      play.end();
      const pages = [0, 1, 2].flatMap((at) => [`page ${at} first true`, `page ${at} then false`]);
      // The set drops repeats but keeps the order of arrival, so a wrong colour in any looked-at
      // frame adds an entry and fails, as does a page without its frames.
      expect([...shown]).toEqual(pages);
    }
  },
);
