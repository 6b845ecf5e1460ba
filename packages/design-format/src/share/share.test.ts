import { expect, test } from 'vitest';
import { readShareObject } from './share-elements.ts';
import { readSharePackage, sharePackageFiles } from './share.ts';
import { ShareFormatError } from './share-values.ts';

const page = {
  index: 0,
  width: 1500,
  height: 2100,
  background: { full: 'p1.jpg', preview: 'p1-small.jpg', previewWidth: 1000, previewHeight: 1400 },
};
const box = { x: 1, y: 2, w: 300, h: 40, angle: 0 };
const style = { font: 'f1', size: 96, color: '#336699', align: 'left', lineHeight: 1, letterSpacing: 0 };
const field = {
  id: 'name',
  page: 0,
  label: 'Name',
  default: 'Emma',
  maxLength: 40,
  box,
  style: { ...style, weight: 400 },
  permissions: { fontFamily: true, fontSize: true },
  fontChoices: ['f1', 'f1'],
  sizeRange: [30, 200],
};
const slot = { id: 'photo', page: 0, label: 'Photo', box, shape: 'rect', default: 's1.png', defaultBox: box };
const emma = { type: 'textbox', text: 'Emma: 3', fontFamily: 'qtvFont1', fontSize: 48 };
const engine = {
  width: 750,
  height: 1050,
  scale: 2,
  fonts: { f1: 'qtvFont1' },
  objects: {
    name: {
      ...emma,
      qtvReviewSrc: 'https://x.example',
      styles: { a: {}, 0: { 1: { fill: '#fff', src: 'x' } } },
    },
    photo: { type: 'image', src: 's1.png' },
    star: { type: 'group', objects: [{ type: 'path', path: [['M', 1, 2]] }] },
  },
  extras: { name: [null, { above: true, object: emma }] },
};
const good = {
  schema: 'vantelle.share.v3',
  revision: 2,
  title: 'Card',
  formats: ['png', 'mp4', 'png'],
  pages: [page],
  fonts: [{ key: 'f1', file: 'f1.woff2', label: 'Lato' }],
  palette: ['#ABCDEF'],
  fields: [field],
  slots: [slot],
  shapes: [{ id: 'star', page: 0, label: 'Star' }],
  engine,
};
const video = { pages: [{ time: 3 }], layers: [[]], replaceSound: true };

const sent = (given: unknown): unknown => JSON.parse(JSON.stringify(given));

test('a package of chosen items is read with its defaults, and without what it must not hold', () => {
  const read = readSharePackage(sent(good));
  expect(read).toMatchObject({ formats: ['png', 'mp4'], physical: null, palette: ['#abcdef'] });
  expect(read.fields[0]).toMatchObject({
    fit: 'shrink',
    anchor: 'top',
    followers: [],
    overlay: null,
    fontChoices: ['f1'],
    style: { fallback: 'sans-serif', opacity: 1, stretch: 1, stroke: null, italic: false },
    permissions: { content: true, fontFamily: true, move: false },
  });
  expect(read.engine!.objects.name).toEqual({ ...emma, styles: { 0: { 1: { fill: '#fff' } } } });
  expect(read.engine!.extras).toEqual({ name: [{ above: true, object: emma }], photo: [] });
  expect(sharePackageFiles(read).toSorted()).toEqual(['f1.woff2', 'p1-small.jpg', 'p1.jpg', 's1.png']);
});

test('older packages are read as they were meant: the first version changes words and photos only', () => {
  const { engine: _none, ...rest } = good;
  const read = readSharePackage({ ...rest, schema: 'vantelle.share.v1', formats: ['png'] });
  expect(read.fields[0]).toMatchObject({ permissions: { content: true, fontFamily: false } });
  expect(read.fields[0]).not.toHaveProperty('fontChoices');
  expect(read).toMatchObject({ palette: [], shapes: [], fonts: [{ key: 'f1', file: 'f1.woff2' }] });
});

test('a video may be shared for its sound alone', () => {
  const silent = { ...good, fields: [], slots: [], shapes: [] };
  expect(readSharePackage({ ...silent, engine: { ...engine, video } }).engine!.video).toEqual({
    ...video,
    music: null,
    pages: [{ time: 3, effect: null }],
  });
  expect(() => readSharePackage(silent)).toThrow('nothing to personalize');
});

const withField = (change: object) => ({ ...good, fields: [{ ...field, ...change }] });
const withStyle = (change: object) => withField({ style: { ...field.style, ...change } });
const withPage = (change: object) => ({ ...good, pages: [{ ...page, ...change }] });
const withEngine = (change: object) => ({ ...good, engine: { ...engine, ...change } });

test.each([
  ['not a share package', [good]],
  ['unsupported share package', { ...good, schema: { toString: 1 } }],
  ['revision is not a whole number', { ...good, revision: 1.5 }],
  ['unknown format', { ...good, schema: 'vantelle.share.v2' }],
  ['page 0 is too large', withPage({ width: 4096, height: 4096 })],
  ['pages[0].background.full is not a package file', withPage({ background: { full: 'a/b.png' } })],
  ['too many fonts', { ...good, fonts: Array(9).fill(good.fonts[0]) }],
  ['fields[0].id', withField({ id: '__proto__' })],
  ['fields[0].page is out of range', withField({ page: 1 })],
  ['fields[0].default is not text', withField({ maxLength: 3 })],
  ['fields[0].box is missing', withField({ box: null })],
  ['fields[0].box.x is out of range', withField({ box: { ...box, x: '1' } })],
  ['fields[0].sizeRange[1] is out of range', withField({ sizeRange: [40, 30] })],
  ['fields[0].fontChoices[0]', withField({ fontChoices: ['constructor'] })],
  ['fields[0].style.color', withStyle({ color: '#abc' })],
  ['fields[0].style.fill.kind', withStyle({ fill: { kind: 'toString' } })],
  [
    'fields[0].style.fill.file is not a package file',
    withStyle({ fill: { kind: 'pattern', file: 'X.png' } }),
  ],
  ['slots[0].id', { ...good, slots: [{ ...slot, id: 'name' }] }],
  [
    'slots[0].default.box.angle is out of range',
    { ...good, slots: [{ ...slot, defaultBox: { ...box, angle: 5 } }] },
  ],
  ['too many fields', { ...good, fields: Array(1e6).fill(field) }],
  ['engine is missing', { ...good, engine: null }],
  ['engine.objects has no element for star', withEngine({ objects: { name: emma, photo: emma } })],
  ['engine.fonts has no name for f1', withEngine({ fonts: {} })],
  ['engine.video.pages does not match the pages', withEngine({ video: { ...video, pages: [] } })],
  [
    'engine.video.music.file is not a package sound',
    withEngine({ video: { ...video, music: { file: 'a.flac' } } }),
  ],
])('"%s" is why a package is refused', (reason, given) => {
  expect(() => readSharePackage(given)).toThrow(new ShareFormatError(reason));
});

const nested = (levels: number): unknown => (levels ? { offset: nested(levels - 1) } : 1);
const rect = { type: 'rect' };

test.each([
  ['qtvLink names a location', { ...emma, qtvLink: 'https://x.example' }],
  ['fill names a location', { ...emma, fill: 'URL( https://x.example/a.svg)' }],
  ['fill names a location', { ...emma, fill: ' javascript:1' }],
  ['src is not a package file', { type: 'image', src: '../a.png' }],
  ['source is not a package file', { ...emma, fill: { type: 'pattern', source: 'a.svg' } }],
  ['a pattern has no picture', { ...emma, fill: { type: 'pattern' } }],
  ['fontFamily is not a font name', { ...emma, fontFamily: 'a;b' }],
  ['text is too long', { ...emma, text: 'a'.repeat(5001) }],
  ['element type rect is not allowed', rect],
  [
    'element type image is not allowed',
    { ...emma, clipPath: { type: 'group', objects: [{ type: 'image' }] } },
  ],
  ['a group is too large', { ...emma, clipPath: { type: 'group', objects: Array(401).fill(rect) } }],
  ['filter BlendImage is not allowed', { type: 'image', filters: [{ type: 'BlendImage' }] }],
  ['an element is nested too deeply', { ...emma, shadow: nested(9) }],
  ['an element is too large', { ...emma, strokeDashArray: Array(60).fill(Array(1000).fill(1)) }],
])('"%s" is why an element is refused', (reason, element) => {
  expect(() => readShareObject(element, (name) => name === 'a.png')).toThrow(new ShareFormatError(reason));
});
