import type { DesignDocument } from '@vantelle/design-format';
import { readCollage } from '@vantelle/design-format/collage/index';
import { readProject } from '@vantelle/design-format/video/index';
import { shape, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { refuseCrowdIn } from './refuse-crowd.ts';

const ZIGZAG = 'L99 0L0 99'.repeat(1900);
const outlines = (count: number, length: number) =>
  Array.from({ length: count }, (_, at) => {
    const own = at % 2 ? { path: ZIGZAG } : { faces: [ZIGZAG] };
    return shape(`${at}`, [at * length, 60], { width: 9999, shape: 'path', ...own });
  });
const blurred = Array.from({ length: 1000 }, (_, at) =>
  shape(`${at}`, [0, 60], { width: 1080, height: 1080, effects: { blur: 9 } }),
);
const confetti = Array.from({ length: 5000 }, (_, at) =>
  shape(`${at}`, [0, 60], { width: 20, height: 20, shape: 'path', path: 'L99 0L0 99'.repeat(20) }),
);
const filmOf = (clips: ReturnType<typeof outlines>) => ({ timeline: video([track('graphic', clips)]) });
const collageOf = (items: object[]) => ({ collage: { items } });
const secondPage = {
  collage: { items: [], pageId: 'a', pages: [{ id: 'a' }, { id: 'b', content: { items: blurred } }] },
};

const zigzag = Array.from({ length: 2000 }, (_, at) => ['L', at % 2 ? 0 : 99, 50]);
const pagesOf = (...elements: object[]) => ({ width: 600, height: 900, pages: [{ elements }] });
const drawn = (more: object) => ({ type: 'path', path: [['M', 0, 0], ...zigzag], ...more });
const novel = (length: number) => ({ type: 'textbox', text: 'ab '.repeat(length / 3) });
const neon = (count: number, blur = 30) => ({
  ...novel(9),
  qtvStyles: { shadowLayers: Array(count).fill({ blur }) },
});
const endless = { type: 'group', scaleX: 1e200, objects: [{ type: 'rect', scaleX: 1e200 }] };
const dot = { type: 'circle', radius: 4, width: 8, qtvStyles: { shadowLayers: [{ blur: 6 }] } };
const without = { qtvStyles: { shadowLayers: Array(2000).fill({ blur: 30, enabled: false }) } };
const softName = { ...novel(9), width: 40, fontSize: 12, qtvStyles: { shadowLayers: [{ blur: 6 }] } };

test.each<[string, object, boolean]>([
  ['a page with the letters of several novels', pagesOf({ type: 'group', objects: [novel(900_000)] }), true],
  ['a page with those of a story', pagesOf(novel(90_000)), false],
  ['a page of lines that all cross it', pagesOf(...Array(60).fill(drawn({ scaleX: 9, scaleY: 9 }))), true],
  ['a word with thousands of shadows', pagesOf(neon(2000)), true],
  ['the same of a word that says it is narrow', pagesOf({ ...neon(2000), width: 1 }), true],
  ['the same of a circle', pagesOf({ ...neon(2000), type: 'circle', text: '', radius: 300, width: 1 }), true],
  ['the same beside a blur of less than nothing', pagesOf(neon(1, -1e9), neon(2000)), true],
  ['the same beside a size beyond all numbers', pagesOf(endless, neon(2000)), true],
  ['a page of neon words', pagesOf(...Array(50).fill(neon(5))), false],
  ['a list of guests in letters with a soft shadow', pagesOf(...Array(1500).fill(softName)), false],
  ['a page of dots with a soft shadow', pagesOf(...Array(1500).fill(dot)), false],
  ['a word whose shadows are switched off', pagesOf({ ...novel(9), ...without }), false],
  ['a page of small drawings with as many lines', pagesOf(...Array(60).fill(drawn({ scaleX: 0.3 }))), false],
  ['a film of outlines that all show together', filmOf(outlines(120, 0)), true],
  ['a film of as many, one after the other', filmOf(outlines(120, 60)), false],
  ['a collage of outlines', collageOf(outlines(120, 60)), true],
  ['a collage of large blurred things', collageOf(blurred), true],
  ['a collage that has them on another page', secondPage, true],
  ['a collage of confetti', collageOf(confetti), false],
  ['a video of a newer version', { timeline: { schema: 'vantelle.video.v9', tracks: [] } }, false],
])('%s, from a stranger', (_, shown, isRefused) => {
  const refuse = (): void => refuseCrowdIn({ pages: [], ...shown } as unknown as DesignDocument);
  if (isRefused) expect(refuse).toThrow('more at once than can be drawn');
  else refuse();
});

test('what people have made themselves opens, however much it shows', () => {
  expect(readProject(filmOf(outlines(120, 0)).timeline).tracks[0]!.clips).toHaveLength(120);
  expect(readCollage(collageOf(blurred).collage).items).toHaveLength(1000);
});
