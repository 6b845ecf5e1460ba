import { PAPER_SIZES, type Paper } from '@vantelle/design-format';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import type { PdfPreview } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import {
  emptyFramesNote,
  emptyFramesOn,
  isForHome,
  lengthIn,
  pdfSize,
  previewCaption,
  printCutNote,
  printerNote,
  resolutionLevels,
  sheetNote,
  type Copy,
  type SheetFilling,
} from './export-advice.ts';

const [LETTER, , LEDGER] = PAPER_SIZES as [Paper, Paper, Paper];
const copy = (width: number, height: number, more: Partial<Copy> = {}): Copy => ({
  inches: { width, height },
  bleed: 0,
  marks: 0,
  ...more,
});
const upTo = (count: number): number[] => Array.from({ length: count }, (_, index) => index + 1);
const EDGES = '. They touch: one cut or fold between neighbours parts them.';
const STRIPS =
  '. They fill the sheet, so their bleeds meet: cut on both trim lines and throw away the strip between.';

test.each<[Copy, Paper, Partial<SheetFilling>, string]>([
  [copy(12, 12), LETTER, {}, 'The design does not fit on this page size.'],
  [copy(8, 10), LETTER, {}, 'One per sheet, centred'],
  [copy(10, 8), LETTER, {}, 'One per sheet, centred, turned a quarter turn'],
  [copy(5, 7), LEDGER, {}, 'One per sheet, centred — up to 4 fit'],
  [
    copy(2.75, 2.75, { bleed: 0.125 }),
    LETTER,
    { multiple: true },
    '2 × 3 = 6 per sheet — copies of the same page, centred with even gaps',
  ],
  [copy(4.25, 5.5), LETTER, { multiple: true }, `2 × 2 = 4 per sheet — copies of the same page${EDGES}`],
  [copy(3, 3), LETTER, { multiple: true }, `2 × 3 = 6 per sheet — copies of the same page${EDGES}`],
  // One column: only the gap between rows counts. 0.01 in is a gap, less is none.
  [
    copy(7.75, 5.24, { bleed: 0.125 }),
    LETTER,
    { multiple: true },
    `1 × 2 = 2 per sheet — copies of the same page${STRIPS}`,
  ],
  [
    copy(7.75, 5.23, { bleed: 0.125 }),
    LETTER,
    { multiple: true },
    '1 × 2 = 2 per sheet — copies of the same page, centred with even gaps',
  ],
  [
    copy(4, 5.25, { bleed: 0.125 }),
    LETTER,
    { multiple: true },
    `2 × 2 = 4 per sheet — copies of the same page${STRIPS}`,
  ],
  [
    copy(2.625, 1),
    LETTER,
    { multiple: true },
    '3 × 10 = 30 per sheet — copies of the same page, as on sheets of labels that you buy in this size',
  ],
  ...(
    [
      [[1, 2], 'page 1 in front, 2 inside'],
      [[1, 2, 3], 'page 1 in front, 2 inside, 3 behind'],
      [[2, 3, 4, 5], 'page 2 in front, 3 and 4 inside, 5 behind'],
    ] as const
  ).map(([pages, order]): [Copy, Paper, Partial<SheetFilling>, string] => [
    copy(4.25, 5.5),
    LETTER,
    { multiple: true, fill: 'fold', pages },
    `2 × 2 = 4 per sheet — to be folded in the middle: ${order}`,
  ]),
  // The order ends with the pages that there are.
  ...(
    [
      [upTo(14), '1–6 on the first sheet, then the next 6'],
      [upTo(8), '1–6 on the first sheet, then the next 2'],
      [upTo(3), '1–3 on the first sheet'],
      [[2, 4, 5], '2, 4–5 on the first sheet'],
    ] as const
  ).map(([pages, order]): [Copy, Paper, Partial<SheetFilling>, string] => [
    copy(3, 3),
    LETTER,
    { multiple: true, fill: 'sequence', pages },
    `2 × 3 = 6 per sheet — the pages in order: ${order}${EDGES}`,
  ]),
])('a copy %o on %o with %o', (one, paper, filling, note) => {
  expect(sheetNote(one, paper, { multiple: false, fill: 'repeat', pages: [1], ...filling })).toBe(note);
});

const SIZE = 'Print at “Actual size” (100 %), not “Fit to page”.';
test.each<[string, Copy, Paper | undefined, boolean]>([
  ['a card', copy(5, 7), undefined, true],
  ['a card with its bleed on paper', copy(5, 7, { bleed: 0.125 }), LETTER, true],
  ['a card for a print shop', copy(5, 7, { bleed: 0.125 }), undefined, false],
  ['a poster', copy(18, 24), undefined, false],
  ['a poster on paper that is too small', copy(18, 24), LETTER, false],
])('%s is printed at home: %s', (_name, one, paper, atHome) => expect(isForHome(one, paper)).toBe(atHome));

test('both sides of the paper are told only where there are two', () => {
  const note = (pages: number[]) =>
    printerNote(copy(5, 7), LETTER, { multiple: true, fill: 'sequence', pages });
  expect([note([1, 2]), note([2, 4, 5])]).toEqual([
    SIZE,
    `${SIZE} To print on both sides, choose “Flip on long edge”: page 5 then lies behind page 4.`,
  ]);
});

test.each([
  [5, 7, '5.00 × 7.00 in — fits a Print then Cut on Letter.'],
  [9.94, 7.44, '9.94 × 7.44 in — inside the Letter limits'],
  [6, 8, '6.00 × 8.00 in — fits'],
  [6.5, 8.5, 'near both, and the corners hold the sensor marks'],
  [8, 10, '(7.44 × 9.94 in at most). Make it smaller, or use Tabloid or A3.'],
  [12, 18, 'at this size only a Venture can, on larger paper.'],
  [24, 30, 'larger than any Cricut can Print then Cut (22.94 × 26.94 in, on a Venture).'],
])('cutting around a print of %d × %d in', (width, height, advice) => {
  expect(printCutNote({ width, height })).toContain(advice);
});

test('pictures are offered in the dots of their print, or in multiples of their pixels', () => {
  const facts = { still: true, motion: null, pageCount: 1, bleed: 0.125, bleedOn: false };
  const levels = (width: number, height: number, inches: Copy['inches'] | null) =>
    resolutionLevels({ ...facts, width, height, inches }).map(({ label, px }) => [label, px.w, px.h]);
  expect(levels(1275, 1650, { width: 8.5, height: 11 })).toEqual([
    ['150 DPI — draft', 1275, 1650],
    ['300 DPI — print', 2550, 3300],
    ['600 DPI', 5100, 6600],
  ]);
  // A picture has 20,000 pixels at most on its longer side.
  expect(levels(500, 333, { width: 60, height: 40 }).map(([label]) => label)).toEqual([
    '150 DPI — draft',
    '300 DPI — print',
  ]);
  expect(levels(500, 50, { width: 100, height: 10 })).toEqual([
    ['150 DPI — draft', 15_000, 1500],
    ['200 DPI — the most for this size', 20_000, 2000],
  ]);
  expect(levels(500, 50, { width: 200, height: 20 })).toEqual([
    ['100 DPI — the most for this size', 20_000, 2000],
  ]);
  // Pixels that somebody typed for something to print.
  const typed = { width: 1080, height: 1080 };
  const poster = { ...facts, ...typed, inches: { width: 36, height: 36 }, screen: typed };
  expect(resolutionLevels(poster)[0]).toMatchObject({
    scale: 1,
    label: '1080 × 1080 px — as typed',
    isUsual: true,
  });
  expect(levels(1000.6, 500, null)[0]).toEqual(['1× — 1001 px wide', 1001, 500]);
});

test('empty photo frames of the chosen pages are told', () => {
  const framesIn = (...fills: string[]) => ({
    elements: fills.map((fill, id) => ({
      type: 'rect',
      id: `${id}`,
      qtvElementType: 'shape',
      qtvStyles: { isFrame: true },
      fill,
    })),
  });
  const frames = emptyFramesOn([
    framesIn(EMPTY_FRAME, EMPTY_FRAME),
    framesIn(),
    framesIn(EMPTY_FRAME, '#ff0000'),
  ]);
  expect([[1, 2, 3], [3], [2]].map((pages) => emptyFramesNote(frames, pages))).toEqual([
    '3 photo frames on pages 1, 3 are still empty and are left out. 1 photo frame on page 3 is empty and shows its own colour.',
    '1 photo frame is still empty and is left out. 1 photo frame is empty and shows its own colour.',
    '',
  ]);
});

test('sizes are told in the unit that the design was made in', () => {
  const card = copy(127 / 25.4, 178 / 25.4, { bleed: 3 / 25.4, marks: 0.25 });
  expect([
    pdfSize(copy(5, 7), undefined, 'in'),
    pdfSize(card, undefined, 'mm'),
    pdfSize(card, LETTER, 'mm'),
    pdfSize(copy(4.25, 5.5), LETTER, 'in', true),
    lengthIn('mm', card.bleed),
    lengthIn('in', 0.0625),
  ]).toEqual([
    '5 × 7 in',
    '145.7 × 196.7 mm, cut to 127 × 178 mm',
    '8.5 × 11 in (Letter), cut to 127 × 178 mm',
    '8.5 × 11 in (Letter), folded to 4.25 × 5.5 in',
    '3 mm',
    '0.0625 in',
  ]);
});

test('the caption says what the sheet shows', () => {
  const shown: PdfPreview = {
    image: '',
    copies: 1,
    rotated: false,
    fill: 'repeat',
    page: 3,
    pages: [3],
    sheetIndex: 0,
    sheets: 1,
    route: 'vector',
    bleed: 0.125,
    marks: true,
    background: true,
    transparent: false,
    sheet: { width: 5.75, height: 7.75, paper: 'the design size' },
  };
  const letter = { ...LETTER, paper: LETTER.label };
  expect([
    previewCaption(shown, 'in'),
    previewCaption({ ...shown, sheet: letter, copies: 2, rotated: true, bleed: 0, marks: false }, 'in'),
    previewCaption(
      { ...shown, sheet: letter, copies: 4, fill: 'sequence', pages: [1, 2, 3, 4], background: false },
      'mm',
    ),
  ]).toEqual([
    'Page 3 on 5.75 × 7.75 in, with bleed and trim marks',
    'Page 3, 2 copies on 8.5 × 11 in (Letter), turned',
    'Pages 1–4 on 8.5 × 11 in (Letter), with bleed and trim marks, without the background colour',
  ]);
});
