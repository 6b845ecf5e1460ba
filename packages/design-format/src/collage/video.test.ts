/*
 * Checks how a collage becomes a video: first the times and effects of each page's clips, then the
 * pictures that a page is split into. Small builders make the frames, shapes and collages, and
 * `clipsOn` and `layers` boil the results down to short arrays to compare. Times are in ticks, 120
 * to the second, so the default four-second page lasts 480.
 */
import { expect, test } from 'vitest';
import { checkProject, type PictureClip } from '../video/index.ts';
import type { BlendMode } from '../video/types.ts';
import {
  collageLayers,
  collageVideo,
  newCollage,
  type CollageProject,
  type FrameItem,
  type PageMotion,
  type ShapeItem,
} from './index.ts';

const MOTION: PageMotion = { seconds: 4, enter: 'pop', oneByOne: true, transition: 'fade' };

const frame = (id: string, more: Partial<FrameItem> = {}): FrameItem => ({
  kind: 'frame',
  id,
  shape: 'rect',
  box: { x: 400, y: 400, width: 200, height: 100, rotation: 90 },
  ...more,
});

const shape = (id: string, blend: BlendMode, more: Partial<ShapeItem> = {}): ShapeItem => ({
  kind: 'shape',
  id,
  shape: 'rect',
  fill: '#ff0000',
  x: 0,
  y: 0,
  width: 100,
  height: 100,
  rotation: 0,
  blend,
  shadow: { color: '#000000', blur: 100, x: 0, y: 0 },
  ...more,
});

/** A collage with the same three frames on pages that move as they are told. */
function collage(
  motions: Partial<PageMotion>[],
  items: CollageProject['items'] = ['a', 'b', 'c'].map((id) => frame(id)),
) {
  // The first page is the open one, so its things live on the collage itself; for index 0 the `&&`
  // yields 0, and spreading that adds no content.
  const pages = motions.map((motion, index) => ({
    id: `p${index}`,
    motion: { ...MOTION, ...motion },
    ...(index && { content: { items, background: { kind: 'none' as const } } }),
  }));
  return { ...newCollage({ id: 'c', size: 'square' }), items, pages, pageId: 'p0' };
}

const film = (project: CollageProject) => collageVideo(project, collageLayers(project).pages, { id: 'film' });

/** The clips of a page from its back to its front: when they begin and end, and how they come. */
const clipsOn = (project: CollageProject, page: number) =>
  film(project)
    .tracks.filter(({ id }) => id.startsWith(`cv-t${page}-`))
    .toReversed()
    .flatMap(({ clips }) => clips)
    .map((clip) => {
      const { start, duration, in: enters, transition } = clip as PictureClip;
      return [start, start + duration, enters?.preset ?? transition?.kind];
    });

test.each<[Partial<PageMotion>, (number | string | undefined)[][]]>([
  [
    {},
    [
      [0, 480, 'fade'],
      [96, 480, 'pop'],
    ],
  ],
  [
    { transition: 'none' },
    [
      [0, 480, undefined],
      [0, 480, 'pop'],
    ],
  ],
  [{ transition: 'slide', enter: 'none' }, [[0, 480, 'slide']]],
])('the first page comes as %o says, with others and alone', (motion, clips) => {
  // A page added after it must not change how the first one comes in.
  for (const more of [[], [{}]]) expect(clipsOn(collage([motion, ...more]), 1).slice(0, 2)).toEqual(clips);
});

test('pages arrive over the one before, and their things come in one after the other', () => {
  // The second page's ground starts 96 ticks before the first page ends (480 - 96 = 384) and
  // arrives over it; its frames wait until 480 and then follow 54 ticks apart.
  const two = collage([{}, {}]);
  expect(clipsOn(two, 2)).toEqual([
    [384, 960, 'fade'],
    [480, 960, 'pop'],
    [534, 960, 'pop'],
    [588, 960, 'pop'],
  ]);
  expect(film(two)).toMatchObject({ duration: 960, aspectRatio: '1:1', width: 1080 });
  expect(checkProject(film(two))).toEqual([]);
  // The one-second page has 120 ticks: its transition takes 40 instead of 96, and its three frames
  // enter together at 480 although oneByOne is on.
  const short = collage([{ transition: 'none' }, { seconds: 1, enter: 'slide' }, { oneByOne: false }]);
  expect(clipsOn(short, 1)[1]).toEqual([0, 480, 'pop']);
  expect(clipsOn(short, 2)).toEqual([[440, 600, 'fade'], ...Array(3).fill([480, 600, 'slide'])]);
  expect(clipsOn(short, 3).slice(1)).toEqual(Array(3).fill([600, 1080, 'pop']));
  expect(() => collageVideo(two, [], { id: '' })).toThrow('every page must be drawn');
});

const layers = (items: CollageProject['items'], motion: Partial<PageMotion> = {}) =>
  collageLayers(collage([motion], items)).layers.map(({ page, x, y, width, height, blend }) => [
    page.items.map(({ id }) => id).join(' '),
    [x, y, width, height].map(Math.round),
    ...(blend ? [blend] : []),
  ]);

const WHOLE = [0, 0, 1080, 1080];

test('a page is cut into as few pictures as its motion needs', () => {
  const a = frame('a');
  const b = frame('b');
  expect(layers([a, b], { enter: 'none' })).toEqual([['a b', WHOLE]]);
  // The 200 × 100 box, turned by 90° about its centre, fills x 450 to 550 and y 350 to 550; the
  // picture adds about 43 pixels on each side.
  const turned = [407, 307, 186, 286];
  const still = { enter: 'none' } as const;
  // Still neighbours share a picture, but a moving thing between them splits the stack so that the
  // order from back to front is kept.
  expect(
    layers([frame('s', still), a, frame('t', still), frame('u', still), frame('gone', { hidden: true })]),
  ).toEqual([
    ['s', WHOLE],
    ['a', turned],
    ['t u', WHOLE],
  ]);
  const outside = frame('o', { box: { x: 2000, y: 0, width: 10, height: 10, rotation: 0 } });
  // The frame at x 2000 is off the page and gets no picture. A blended shape has its own picture
  // even when still, and the moving one's grows from 100 to 250 with its shadow.
  expect(layers([a, outside, shape('m', 'multiply', still), shape('n', 'screen')])).toEqual([
    ['', WHOLE],
    ['a', turned],
    ['m', WHOLE, 'multiply'],
    ['n', [0, 0, 250, 250], 'screen'],
  ]);
});

test('a page without a background lies on white in a video, not on black', () => {
  // Layers 0 to 3 are the first page's ground and three frames, so index 4 is the ground of the
  // second page, whose background kind is 'none'.
  const { layers: drawn } = collageLayers(collage([{}, {}]));
  expect(drawn[4]).toMatchObject({ transparent: false, page: { background: { color: '#ffffff' } } });
});
