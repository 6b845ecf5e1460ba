// Sheets as they lie in the hand: what the printed PDF has on them, and whether the advice on both sides is true of it.
import { execFileSync } from 'node:child_process';
import path from 'node:path';
import { PAPER_SIZES, type ResolvedDocument, type Size } from '@vantelle/design-format';
import { readOptions } from '@vantelle/host-bridge';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { printerNote } from '../../screens/src/views/export/export-advice.ts';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { exportDesignPdf } from './export-pdf.ts';

let started: ExportDesktop;

beforeAll(async () => {
  started = await startExportDesktop();
}, 60_000);

afterAll(() => started.end());

const MM = 25.4;
const MM_PER_POINT = MM / 72;

/** Pages of so many millimetres, each with two words in its middle, one above the other. */
function numbered(width: number, height: number, pages: number): ResolvedDocument {
  const word = (text: string, top: number) => ({
    type: 'textbox',
    qtvElementType: 'text',
    text,
    fontFamily: 'DejaVu Sans',
    fontSize: 20,
    textAlign: 'center',
    left: 0,
    top,
    width: width * 5,
    fill: '#000000',
  });
  return {
    id: 'numbered',
    name: 'Numbered',
    width: width * 5,
    height: height * 5,
    print: { width, height, unit: 'mm' },
    pages: Array.from({ length: pages }, (_, index) => ({
      page_num: index + 1,
      background: '#ffffff',
      backgroundImage: null,
      elements: [word(`top${index + 1}`, height * 2.5 - 24), word(`end${index + 1}`, height * 2.5)],
    })),
  } as unknown as ResolvedDocument;
}

interface Copy {
  page: number;
  /** Its middle, in millimetres from the sheet's top left corner. */
  x: number;
  y: number;
  /** By how many quarters it is turned to the right. */
  turns: number;
}

interface Sheet extends Size {
  copies: Copy[];
}

/** What lies on the sheets of a PDF, by the places of its words. */
function sheetsOf(pdf: string): Sheet[] {
  const boxes = execFileSync('pdftotext', ['-bbox', pdf, '-'], { encoding: 'utf8' });
  return boxes
    .split('<page ')
    .slice(1)
    .map((sheet) => {
      const sides = [...sheet.matchAll(/(?:width|height)="([\d.]+)"/g)].map(
        ([, side]) => Number(side) * MM_PER_POINT,
      );
      const words = [
        ...sheet.matchAll(/xMin="(.+?)" yMin="(.+?)" xMax="(.+?)" yMax="(.+?)">(top|end)(\d+)/g),
      ].map(([, left, top, right, bottom, kind, page]) => ({
        kind,
        page: Number(page),
        x: ((Number(left) + Number(right)) / 2) * MM_PER_POINT,
        y: ((Number(top) + Number(bottom)) / 2) * MM_PER_POINT,
      }));
      const ends = words.filter(({ kind }) => kind === 'end');
      const copies = words
        .filter(({ kind }) => kind === 'top')
        .map(({ page, x, y }) => {
          const apart = (end: { x: number; y: number }) => Math.hypot(end.x - x, end.y - y);
          const end = ends.toSorted((one, other) => apart(one) - apart(other))[0]!;
          const turns = (Math.round(Math.atan2(end.y - y, end.x - x) / (Math.PI / 2)) + 3) % 4;
          return { page, x: (x + end.x) / 2, y: (y + end.y) / 2, turns };
        });
      return { width: sides[0]!, height: sides[1]!, copies };
    });
}

/** The sheet's pages row by row, as somebody reads them who holds the first one upright. */
function inHand({ width, height, copies }: Sheet): string {
  const held = copies.map(({ page, x, y }) => {
    const [across, down] = [
      [x, y],
      [y, width - x],
      [width - x, height - y],
      [height - y, x],
    ][copies[0]!.turns]!;
    return { page, across: Math.round(across!), down: Math.round(down!) };
  });
  const rows = Map.groupBy(
    held.toSorted((one, other) => one.down - other.down || one.across - other.across),
    ({ down }) => down,
  );
  return [...rows.values()].map((row) => row.map(({ page }) => page).join(' ')).join(' / ');
}

/** What lies behind each copy of a sheet once the next one is printed on its back, and whether it stands on its head there. */
function behind(
  front: Sheet,
  back: Sheet,
  edge: string,
): { page: number; back?: number; isOnHead: boolean }[] {
  const { width, height } = front;
  const isSideways = (edge === 'long') === width < height;
  const seen = back.copies.map(({ page, x, y, turns }) =>
    isSideways
      ? { page, x: width - x, y, turns: (4 - turns) % 4 }
      : { page, x, y: height - y, turns: (6 - turns) % 4 },
  );
  return front.copies.map(({ page, x, y, turns }) => {
    const other = seen.find((one) => Math.hypot(one.x - x, one.y - y) < 1);
    return { page, back: other?.page, isOnHead: other !== undefined && other.turns !== turns };
  });
}

const A4 = PAPER_SIZES.find(({ id }) => id === 'a4')!;
const REPEAT = { paper: 'a4', multiple: true };
const SEQUENCE = { ...REPEAT, fill: 'sequence' } as const;
const FOLD = { ...REPEAT, fill: 'fold' } as const;

test.each<[string, [width: number, height: number, pages: number], object, string[], string]>([
  ['a folded card', [148, 210, 4], FOLD, ['4 1', '2 3'], 'long: 3 behind 4'],
  ['two small folded cards', [105, 148, 4], FOLD, ['4 1 / 4 1', '2 3 / 2 3'], 'long: 3 behind 4'],
  ['a folded card that opens upwards', [210, 148, 4], FOLD, ['4 / 1', '2 / 3'], 'short: 3 behind 4'],
  ['a folded card of three pages', [148, 210, 3], FOLD, ['3 1', '2'], 'long: 2 behind 3'],
  ['a folded card without a back', [148, 210, 2], FOLD, ['1', '2'], ''],
  ['pages of a card in the order of its sheet', [148, 210, 4], SEQUENCE, ['1 2', '3 4'], 'long: 3 behind 2'],
  [
    'such pages of a card that is folded at its top',
    [210, 148, 4],
    SEQUENCE,
    ['1 / 2', '3 / 4'],
    'long: 3 behind 1, short: 3 behind 2',
  ],
  ['a leaflet', [210, 297, 2], {}, ['1', '2'], 'long: 2 behind 1'],
  ['a wide leaflet', [297, 210, 2], {}, ['1', '2'], 'short: 2 behind 1'],
  ['a wide leaflet on paper', [297, 210, 2], { paper: 'a4' }, ['1', '2'], 'long: 2 behind 1'],
  ['two leaflets to a sheet', [148, 210, 2], REPEAT, ['1 1', '2 2'], 'long: 2 behind 1'],
  ['four leaflets to a sheet', [105, 148, 2], REPEAT, ['1 1 / 1 1', '2 2 / 2 2'], 'long: 2 behind 1'],
  ['pages to cut apart', [105, 148, 7], SEQUENCE, ['1 2 / 3 4', '5 6 / 7'], 'long: 5 behind 2'],
  ['labels', [63.5, 33.9, 1], REPEAT, [Array(8).fill('1 1 1').join(' / ')], ''],
  ['a poster', [420, 594, 1], {}, ['1'], ''],
])('%s', async (name, [width, height, count], options, hands, backs) => {
  const outFile = path.join(started.library, `${name}.pdf`);
  await exportDesignPdf(started.desktop, { doc: numbered(width, height, count), outFile, options });
  const sheets = sheetsOf(outFile);
  expect(sheets.map(inHand)).toEqual(hands);

  const { paper, multiple, fill } = readOptions('pdf', options);
  const copy = { inches: { width: width / MM, height: height / MM }, bleed: 0, marks: 0 };
  const pages = Array.from({ length: count }, (_, index) => index + 1);
  const note = printerNote(copy, paper ? A4 : undefined, { multiple, fill, pages });
  const told = [...note.matchAll(/“Flip on (\w+) edge”: page (\d+) then lies behind page (\d+)/g)];
  expect(told.map(([, edge, back, front]) => `${edge}: ${back} behind ${front}`).join(', ')).toBe(backs);
  told.forEach(([, edge, back, front]) => {
    const pairs = behind(sheets[0]!, sheets[1]!, edge!);
    // What opens upwards is read on after it was turned over that way.
    const isOnHead = edge === 'short' && hands[0]!.includes('/');
    expect(pairs).toContainEqual({ page: Number(front), back: Number(back), isOnHead });
    expect(pairs.filter(({ back }) => back !== undefined)).toHaveLength(sheets[1]!.copies.length);
  });
});

test('labels lie where the sheets that people buy have them', async () => {
  const outFile = path.join(started.library, 'labels.pdf');
  await exportDesignPdf(started.desktop, { doc: numbered(63.5, 33.9, 1), outFile, options: REPEAT });
  const { copies } = sheetsOf(outFile)[0]!;
  expect(copies).toHaveLength(24);
  // These begin 12.9 mm from the top and 7.2 mm from the left, with 2.5 mm between columns.
  copies.forEach(({ x, y }, place) => {
    expect(Math.abs(x - 7.2 - 66 * (place % 3) - 63.5 / 2)).toBeLessThan(1);
    expect(Math.abs(y - 12.9 - 33.9 * (Math.floor(place / 3) + 0.5))).toBeLessThan(1);
  });
});
