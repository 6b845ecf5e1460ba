import { expect, test } from 'vitest';
import {
  gridToCanvas,
  musicUrl,
  normaliseQuorrinDesign,
  QUORRIN_CDN,
  resolveCanvasSize,
  resolvePrintSize,
} from './normalise.ts';

const page = (fields: object = {}): object => ({ page_num: 1, elements: [], ...fields });

test('a design of the web shop becomes a document', () => {
  const element = { type: 'image', src: 'https://shop.example/a.png' };
  const document = normaliseQuorrinDesign(
    {
      canvas_width: '750.4',
      canvas_height: 1050.6,
      width: 5,
      height: 7,
      unit: 'in',
      dpi: 'none',
      bleed: 1,
      bleed_value: '0.125',
      type: 'video',
      type_design: 'invitation',
      grid: { v: [{ value: 2.5 }, 120, null, 'x'] },
      music: { url: '/songs/a.mp3', name: '', type: 'audio/mpeg', total_time: '20', start_time: 0 },
      pages: [
        page({ elements: [element], background: '#fff', effect: 'effect2', time: '4' }),
        page({ elements: undefined, effect: '', time: 0, extra: 1 }),
      ],
    },
    'party',
  );
  expect(document).toEqual({
    name: 'party',
    width: 750,
    height: 1051,
    unit: 'px',
    dpi: 300,
    bleed: true,
    bleed_value: 0.125,
    pages: [
      { page_num: 1, elements: [element], background: '#fff', effect: 'effect2', time: 4 },
      { page_num: 1, elements: [] },
    ],
    print: { width: 5, height: 7, unit: 'in' },
    type: 'invitation',
    video: true,
    grid: { unit: 'px', v: [375, 120], h: [] },
    music: { url: `${QUORRIN_CDN}/songs/a.mp3`, mime_type: 'audio/mpeg', total_time: 20 },
    sizeSource: 'canvas_width',
  });
});

test('a list is the design in it, or the design of its pages', () => {
  expect(normaliseQuorrinDesign([{ name: 'Card', pages: [page()] }]).name).toBe('Card');
  expect(normaliseQuorrinDesign([page(), page()])).toMatchObject({ name: 'Untitled', pages: [{}, {}] });
});

const background = { width: 1500, height: 2100, scaleX: 0.5, scaleY: 0.5 };

test.each<[string, object, object[], [number, number, string]]>([
  [
    'a background',
    { width: 5, height: 7, unit: 'in' },
    [page(), page({ backgroundImage: background })],
    [750, 1050, 'backgroundImage'],
  ],
  ['inches', { width: 5, height: 7, unit: 'in' }, [page()], [1500, 2100, 'physical']],
  ['centimetres', { width: 2.54, height: 5.08, unit: 'cm', dpi: 100 }, [], [100, 200, 'physical']],
  ['nothing', { width: 5, height: 7, unit: 'px' }, [], [800, 600, 'elementBounds']],
  [
    'elements',
    {},
    [page({ elements: [{ top: 100.5, height: 100, scaleY: 2 }, null] })],
    [800, 301, 'elementBounds'],
  ],
])('the canvas size comes from %s', (_what, design, pages, [width, height, source]) => {
  const { pages: read } = normaliseQuorrinDesign({ pages });
  expect(resolveCanvasSize(design, read)).toEqual({ width, height, source });
});

test('only a physical size is a print size; a PDF without a unit has points', () => {
  const points = { width: 360, height: 504, format: 'pdf' };
  expect(resolvePrintSize(points)).toEqual({ width: 5, height: 7, unit: 'in' });
  expect(resolvePrintSize({ ...points, unit: 'px' })).toBeUndefined();
  expect(resolvePrintSize({ ...points, height: 0 })).toBeUndefined();
});

test('guide lines follow the canvas, each side by its own factor', () => {
  const grid = { unit: 'in', v: [{ value: 1 }], h: [{ value: 1 }, 0] };
  expect(gridToCanvas({ grid, width: 3, height: 0 }, 100, 200)).toEqual({
    unit: 'in',
    v: [33.33],
    h: [1, 0],
  });
});

test.each([
  [{ url_full: ' https://a.example/a.mp3 ', url: 'b.mp3' }, 'https://a.example/a.mp3'],
  [{ url: 'songs/b.mp3' }, `${QUORRIN_CDN}/songs/b.mp3`],
  [{ url: '//a.example/b.mp3' }, '//a.example/b.mp3'],
  [{ url: 'https://a.example/b.mp3' }, 'https://a.example/b.mp3'],
  [{ url: ' ' }, undefined],
  ['song', undefined],
])('the soundtrack %o plays from %s', (music, address) => {
  expect(musicUrl(music)).toBe(address);
});
