/*
 * Reads one package that has to pass and a table of packages that have to fail. Apart from null,
 * the failing ones are made by spreading `good` and spoiling a part of it, so each message belongs
 * to that part. The checks stop at the first failure, so a row depends on their order as well.
 */
import { expect, test } from 'vitest';
import { readShareDesignPackage } from './share-design.ts';
import { ShareDesignError } from './share-files.ts';

const PHOTO = 'a-0123456789abcdef01234567.png';
const SONG = 'a-0123456789abcdef01234567.mp3';
const FONT = 'f-0123456789abcdef01234567.woff2';
/**
 * Used both as a key of the design's fonts and as the id in the package's list.
 */
const FAMILY = 'qtvFontaaaaaaaaaaaaaaaaaaaaaaaa';

const page = (...elements: object[]) => ({ page_num: 1, elements, background: null, backgroundImage: null });

const design = {
  id: 'runtime',
  width: 100,
  height: 100,
  pages: [page({ src: PHOTO, clipTo: 'function', fontUrls: 1, qtvShapeSrc: 'data:image/svg+xml,<svg/>' })],
  fonts: { [FAMILY]: FONT },
};
/**
 * Reads despite its oddities: the blank title becomes 'Design', the photo listed twice counts
 * once, the label 7 becomes null and `physical: false` means no size.
 */
const good = {
  schema: 'vantelle.share.v4',
  revision: 1,
  title: ' ',
  files: [PHOTO, FONT, PHOTO],
  design,
  fonts: [{ id: FAMILY, file: FONT, label: 7 }],
  formats: ['mp4', 'png', 'jpg', 'png'],
  physical: false,
};

/**
 * nested(2) gives [[1]]. Under a key of an element the outer list is at depth 5, so nested(35)
 * would just fit in 40 and nested(40) doesn't.
 */
const nested = (levels: number): unknown => (levels ? [nested(levels - 1)] : 1);

test('a shared design is read without what it must not carry', () => {
  const read = readShareDesignPackage(JSON.parse(JSON.stringify(good)));
  // Without video only png, jpg and pdf are allowed, so mp4 goes and the second png is merged with
  // the first.
  expect(read).toMatchObject({ title: 'Design', formats: ['png', 'jpg'], physical: null, video: false });
  expect(read.fonts).toEqual([{ id: FAMILY, file: FONT, label: null }]);
  expect(read.design).not.toHaveProperty('id');
  expect(read.design.pages[0]!.elements).toEqual([
    { src: PHOTO, fontUrls: 1, qtvShapeSrc: 'data:image/svg+xml,<svg/>' },
  ]);
});

test.each([
  ['not a package', null],
  ['not a whole-design share (v3)', { ...good, schema: 'v3' }],
  ['not a whole-design share (object)', { ...good, schema: { toString: 1 } }],
  ['revision', { ...good, revision: '1' }],
  ['not a package file: ../x.png', { ...good, files: ['../x.png'] }],
  ['not a package file: object', { ...good, files: [{ toString: 1 }] }],
  ['src is not a file of this package', { ...good, files: [FONT] }],
  ['src is not a file of this package', withElement({ src: 'https://x.example/a.png' })],
  ['src is not a file of this package', withElement({ src: 'data:image/png;base64,aGk=' })],
  [`${SONG} is listed but not used`, { ...good, files: [...good.files, SONG] }],
  ['music is not a sound of this package', { ...good, design: { ...design, music: { url: PHOTO } } }],
  ['the design has no size', { ...good, design: { ...design, width: 20_001 } }],
  ['the design has no pages, or too many', { ...good, design: { ...design, pages: Array(51).fill(page()) } }],
  ['page 1 has too many elements', withElement(...Array(1001).fill({}))],
  ['the design is nested too deeply', withElement({ deep: nested(40) })],
  ['font x is not a font of this package', { ...good, design: { ...design, fonts: { x: PHOTO } } }],
  ['a font has no usable id', { ...good, fonts: [{ id: 'a{}', file: FONT }] }],
  ['no download format', { ...good, video: true, formats: ['jpg'] }],
  ['physical', { ...good, physical: { width: 200, height: 5 } }],
])('"%s" is why a link is refused', (reason, given) => {
  // Given an error object, toThrow compares the whole message, where a plain string would also
  // match a part.
  expect(() => readShareDesignPackage(given)).toThrow(new ShareDesignError(reason));
});

/**
 * PHOTO stays listed though these elements may not use it, so a row has to fail in readDesign,
 * before the check for unused files.
 */
function withElement(...elements: object[]) {
  return { ...good, design: { ...design, pages: [page(...elements)] } };
}
