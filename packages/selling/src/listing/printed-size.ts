import {
  PER_INCH,
  printInches,
  readPrintSize,
  type SizedDocument,
} from '@vantelle/design-format/print/print';
import type { PrintSize } from '@vantelle/design-format/types';
import { sizeWith } from './preset-words.ts';

/** The sides of the largest papers of the series A and B, in millimetres. */
const LARGEST = [
  [841, 1189],
  [1000, 1414],
] as const;
const SIZES_OF_SERIES = 9;

/** Each paper is half of the one before it. */
const PAPERS = LARGEST.flatMap((largest) => {
  const papers: [short: number, long: number][] = [[...largest]];
  while (papers.length < SIZES_OF_SERIES) {
    const [short, long] = papers.at(-1)!;
    papers.push([Math.floor(long / 2), short]);
  }
  return papers;
});

/** People write metric papers in hundredths of an inch. */
const SAME_INCHES = 0.005 + 1e-9;

function metricPaper({ width, height }: PrintSize): PrintSize | null {
  const isSame = (inches: number, side: number): boolean => Math.abs(inches - side / 25.4) <= SAME_INCHES;
  const sizes = PAPERS.flatMap(([short, long]) => [
    { width: short, height: long },
    { width: long, height: short },
  ]);
  const paper = sizes.find((size) => isSame(width, size.width) && isSame(height, size.height));
  return paper ? { ...paper, unit: 'mm' } : null;
}

/**
 * A design's printed size as its buyers read it, or null when it has none: in the unit in which it was made, and in
 * millimetres for metric papers, whatever their unit.
 */
export function buyersSize(doc: Pick<SizedDocument, 'print'>): PrintSize | null {
  const print = readPrintSize(doc.print);
  return print?.unit === 'in' ? (metricPaper(print) ?? print) : (print ?? null);
}

/** The papers that printers at home take, in inches: Letter, and A4 for what is metric. */
const LETTER = [8.5, 11] as const;
const A4 = [210 / 25.4, 297 / 25.4] as const;
/** What computed sides of the same length may differ by. */
const HAIR = 1e-6;

/** How large a print is beside the paper that its buyers have at home. */
export function besideHomePaper(print: PrintSize): 'smaller' | 'same' | 'larger' {
  const { width, height } = printInches({ print })!;
  const [short, long] = print.unit === 'in' ? LETTER : A4;
  const more = [Math.min(width, height) - short, Math.max(width, height) - long];
  if (more.some((inches) => inches > HAIR)) return 'larger';
  return more.some((inches) => inches < -HAIR) ? 'smaller' : 'same';
}

/** A printed size in words: "5 × 7 in", "105 × 148 mm". */
export const printedWords = (print: PrintSize, between = ' × '): string =>
  `${sizeWith(between, print)} ${print.unit}`;

/** A printed size as names of files and searches have it: "5x7", "105x148mm". */
export const closeWords = (print: PrintSize | null, between = 'x'): string =>
  print ? sizeWith(between, print) + (print.unit === 'in' ? '' : print.unit) : '';

/** Sizes as people write them: "5x7", "8.5 × 11". */
const NAMED_SIZES = /(?<![\d.,])(\d+(?:\.\d+)?)\s?[x×]\s?(\d+(?:\.\d+)?)(?![.,]?\d)/gi;
/** Inches by which they round them. */
const ROUNDED = 0.1;

const shorterFirst = (sides: readonly string[]): number[] =>
  sides.map(Number).toSorted((one, other) => one - other);

/** The size of before, as `closeWords` has it, where a text still names that and not also the printed one, in whatever unit. */
export function oldSizeIn(text: string, before: string, print: PrintSize): string {
  const { width, height } = printInches({ print })!;
  const printed = [Math.min(width, height), Math.max(width, height)];
  const old = shorterFirst(before.match(/[\d.]+/g) ?? []).join(' ');
  const isPrinted = ([, ...sides]: RegExpExecArray): boolean =>
    Object.values(PER_INCH).some((unit) =>
      shorterFirst(sides).every((side, at) => Math.abs(side / unit - printed[at]!) <= ROUNDED),
    );
  const sizes = [...text.matchAll(NAMED_SIZES)];
  if (sizes.some(isPrinted)) return '';
  return sizes.find(([, ...sides]) => shorterFirst(sides).join(' ') === old)?.[0] ?? '';
}
