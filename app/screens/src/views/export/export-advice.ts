import {
  foldedCard,
  fullDpi,
  LONGEST_PICTURE,
  PAPER_SIZES,
  PER_INCH,
  pixelsShown,
  planSheet,
  printInches,
  printCutReach,
  PRINT_CUT_LETTER,
  PRINT_CUT_MAX,
  screenPicture,
  screenScale,
  TOUCHING,
  type Page,
  type Paper,
  type PrintCutReach,
  type PrintUnit,
  type SheetPlan,
  type SizedDocument,
  type Size,
} from '@vantelle/design-format';
import { emptyFrames, isPlaceholder } from '@vantelle/design-format/collage/photo-frames';
import type { PdfPreview } from '@vantelle/host-bridge';
import { sizeLabel, tidy } from '../../controls/words-and-numbers/real-units.ts';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import type { ExportSize } from './export-request.ts';

/** The unit that a design was made in; inches without a print size. */
export const unitOf = (design: SizedDocument | null): PrintUnit =>
  design && printInches(design) ? design.print!.unit : 'in';

/** Inches, written in the unit that the design was made in: "5 × 7 in". */
export const sizeIn = (unit: PrintUnit, { width, height }: Size): string =>
  sizeLabel({ width: width * PER_INCH[unit], height: height * PER_INCH[unit], unit }, 0, 0);

export const lengthIn = (unit: PrintUnit, inches: number): string =>
  `${tidy(inches * PER_INCH[unit], { in: 4, cm: 2, mm: 1 }[unit])} ${unit}`;

/** Page numbers in ascending order, as people write them: "1–3, 5". */
export function pageList(pages: readonly number[]): string {
  const runs: [first: number, last: number][] = [];
  for (const page of pages) {
    const run = runs.at(-1);
    if (run?.[1] === page - 1) run[1] = page;
    else runs.push([page, page]);
  }
  return runs.map(([first, last]) => (first === last ? `${first}` : `${first}–${last}`)).join(', ');
}

/** The typed pages that aren't there; nothing while all are. */
export function missingPagesNote(typed: string, count: number): string {
  const missing = (typed.match(/\d+/g) ?? []).map(Number).filter((page) => page > count);
  return missing.length ? `There is no page ${missing.join(' or ')}: the design has ${count}.` : '';
}

/** Photo frames of a page that hold no photo. */
interface EmptyFrames {
  /** Counted from 1. */
  page: number;
  /** They only say that a photo is missing, and are left out of files. */
  leftOut: number;
  /** They have a colour that a person chose. */
  kept: number;
}

export const emptyFramesOn = (pages: readonly Pick<Page, 'elements'>[]): EmptyFrames[] =>
  pages.map(({ elements }, index) => {
    const empty = emptyFrames(elements);
    const leftOut = empty.filter(({ fill }) => isPlaceholder(fill)).length;
    return { page: index + 1, leftOut, kept: empty.length - leftOut };
  });

/** What becomes of the photo frames on the chosen pages that are still empty; nothing without any. */
export function emptyFramesNote(frames: readonly EmptyFrames[], pages: readonly number[]): string {
  const told = (what: 'leftOut' | 'kept', one: string, several: string): string => {
    const found = frames.filter((page) => page[what] > 0 && pages.includes(page.page));
    const count = found.reduce((sum, page) => sum + page[what], 0);
    if (!count) return '';
    const on = `${found.length > 1 ? 'pages' : 'page'} ${pageList(found.map(({ page }) => page))}`;
    const where = pages.length > 1 ? ` on ${on}` : '';
    return `${counted(count, 'photo frame')}${where} ${count === 1 ? one : several}`;
  };
  return [
    told('leftOut', 'is still empty and is left out.', 'are still empty and are left out.'),
    told('kept', 'is empty and shows its own colour.', 'are empty and show their own colour.'),
  ]
    .filter(Boolean)
    .join(' ');
}

/** One resolution that a picture can have. */
export interface ResolutionLevel {
  dpi?: number;
  scale?: number;
  label: string;
  px: { w: number; h: number };
  /** Whether it suits the design: 300 DPI, or for a screen the pixels by which people call it. */
  isUsual: boolean;
}

const DPI_LABELS: Readonly<Record<number, string>> = { 150: ' — draft', 300: ' — print', 600: '' };

/**
 * Those of a printed design, with its own pixels first where somebody typed them. No picture can be finer than so many dots to
 * the inch where that is less than print shops ask for.
 */
function dpiLevels(inches: Size, typed?: Size): ResolutionLevel[] {
  const full = fullDpi({ ...inches, print: { ...inches, unit: 'in' } })!;
  const longest = Math.max(inches.width, inches.height);
  const own = typed && { w: typed.width, h: typed.height };
  const fine = [...new Set([150, full, 600])]
    .filter((dpi) => dpi === full || dpi * longest <= LONGEST_PICTURE)
    .map((dpi) => ({
      dpi,
      label: `${dpi} DPI${DPI_LABELS[dpi] ?? ' — the most for this size'}`,
      px: { w: Math.round(inches.width * dpi), h: Math.round(inches.height * dpi) },
      isUsual: dpi === full && !own,
    }));
  return own
    ? [{ scale: 1, label: `${own.w} × ${own.h} px — as typed`, px: own, isUsual: true }, ...fine]
    : fine;
}

/** Those of a design for screens are multiples of the pixels that people read, with half of them where its canvas has fewer. */
export function resolutionLevels(size: ExportSize): ResolutionLevel[] {
  if (size.inches) return dpiLevels(size.inches, size.screen);
  const once = pixelsShown(size);
  const full = screenScale(size);
  const scales = new Set([...(once > 1 ? [once / 2] : []), once, 2 * once, 3 * once, full]);
  return [...scales]
    .filter((scale) => scale <= full || scale * Math.max(size.width, size.height) <= LONGEST_PICTURE)
    .toSorted((one, other) => one - other)
    .map((scale) => {
      const { width: w, height: h } = screenPicture(size, scale);
      const label = `${tidy(scale / once, 1)}× — ${w} px wide`;
      return { scale, label, px: { w, h }, isUsual: scale === full };
    });
}

/** One copy of the design, in inches, as it lies on a printed sheet. */
export interface Copy {
  inches: Size;
  bleed: number;
  /** The margin that holds its trim marks. */
  marks: number;
}

/** The size of the PDF's pages, and what they become by cutting or folding. */
export function pdfSize(
  { inches, bleed, marks }: Copy,
  paper: Paper | undefined,
  unit: PrintUnit,
  isFolded = false,
): string {
  const sheet = paper ? paper.label : sizeIn(unit, planSheet(inches, null, { bleed, marks })!.sheet);
  const isCut = paper || bleed + marks > 0;
  return isCut ? `${sheet}, ${isFolded ? 'folded' : 'cut'} to ${sizeIn(unit, inches)}` : sheet;
}

/** The smaller of the gaps between neighbours in a row and in a column. */
function gapBetween({ cell, centres, columns, rows, rotated }: SheetPlan): number {
  const [across, down] = rotated ? [cell.height, cell.width] : [cell.width, cell.height];
  const first = centres[0]!;
  return Math.min(
    columns > 1 ? centres[1]!.x - first.x - across : Infinity,
    rows > 1 ? centres[columns]!.y - first.y - down : Infinity,
  );
}

function cuttingNote(plan: SheetPlan, bleed: number): string {
  if (plan.asBought) return ', as on sheets of labels that you buy in this size';
  if (gapBetween(plan) >= TOUCHING) return ', centred with even gaps';
  return bleed > 0
    ? '. They fill the sheet, so their bleeds meet: cut on both trim lines and throw away the strip between.'
    : '. They touch: one cut or fold between neighbours parts them.';
}

function orderNote(places: number, pages: readonly number[]): string {
  const following = Math.min(places, pages.length - places);
  const next = following > 0 ? `, then the next ${following}` : '';
  return ` — the pages in order: ${pageList(pages.slice(0, places))} on the first sheet${next}`;
}

const foldNote = ([front, ...others]: readonly number[]): string => {
  const back = others.length > 1 ? `, ${others.pop()} behind` : '';
  return ` — to be folded in the middle: page ${front} in front, ${others.join(' and ')} inside${back}`;
};

export interface SheetFilling {
  /** Several copies to a sheet. */
  multiple: boolean;
  fill: 'repeat' | 'sequence' | 'fold';
  /** The numbers of the chosen pages. */
  pages: readonly number[];
}

/** How the copies lie on a sheet of paper. */
export function sheetNote(copy: Copy, paper: Paper, { multiple, fill, pages }: SheetFilling): string {
  const { inches, ...around } = copy;
  const plan = planSheet(inches, paper, { ...around, multiple });
  if (!plan) return 'The design does not fit on this page size.';
  const turned = plan.rotated ? ', turned a quarter turn' : '';
  const places = plan.centres.length;
  if (!multiple) {
    const most = perSheet(copy, paper);
    return `One per sheet, centred${turned}${most > 1 ? ` — up to ${most} fit` : ''}`;
  }
  const order = {
    repeat: () => ' — copies of the same page',
    sequence: () => orderNote(places, pages),
    fold: () => foldNote(pages),
  }[fill]();
  return `${plan.columns} × ${plan.rows} = ${places} per sheet${turned}${order}${fill === 'fold' ? '' : cuttingNote(plan, copy.bleed)}`;
}

/** Whether the sheets are for a printer at home: paper, or pages that fit on some and aren't cut out of it by a print shop. */
export const isForHome = ({ inches, bleed, marks }: Copy, paper?: Paper): boolean =>
  paper
    ? planSheet(inches, paper, { bleed, marks }) !== null
    : bleed + marks === 0 && PAPER_SIZES.some((size) => planSheet(inches, size));

/** Whether the chosen pages can be printed as a card that is folded in the middle. */
export function isFoldable({ inches, ...around }: Copy, paper: Paper | undefined, pages: number): boolean {
  const plan = paper && planSheet(inches, paper, { ...around, multiple: true });
  return !!plan && !!foldedCard(plan, pages);
}

/** How to print on both sides, and which page then lies behind which; nothing where one side holds all pages. */
function backNote({ sheet, centres, columns, rotated }: SheetPlan, { fill, pages }: SheetFilling): string {
  if (fill === 'fold') {
    const edge = columns === 1 && !rotated ? 'short' : 'long';
    const behind = pages.length > 2 ? `: page ${pages.at(-2)} then lies behind page ${pages.at(-1)}` : '';
    return `To print on both sides, choose “Flip on ${edge} edge”${behind}.`;
  }
  const places = fill === 'sequence' ? centres.length : 1;
  if (pages.length <= places) return '';
  const flip = (edge: string, place: number): string =>
    `choose “Flip on ${edge} edge”: page ${pages[places]} then lies behind page ${pages[place]}.`;
  // The next sheet's first page lies behind the last one of the first row, as the pages are held.
  const last = fill === 'repeat' ? 0 : rotated ? places - columns : columns - 1;
  const isStack = places === 2 && last === 0;
  const note = `To print on both sides, ${flip(sheet.width > sheet.height ? 'short' : 'long', last)}`;
  return isStack ? `${note} For a card that is folded at its top, ${flip('short', 1)}` : note;
}

/** What to set in the window of a printer at home, where the copy fits, so that sizes are right and backs lie behind their fronts. */
export function printerNote(copy: Copy, paper: Paper | undefined, filling: SheetFilling): string {
  const { inches, ...around } = copy;
  const plan = planSheet(inches, paper, { ...around, multiple: filling.multiple })!;
  return `Print at “Actual size” (100 %), not “Fit to page”. ${backNote(plan, filling)}`.trim();
}

/** How many copies fit on a sheet of paper. */
export const perSheet = ({ inches, ...around }: Copy, paper: Paper | undefined): number =>
  paper ? (planSheet(inches, paper, { ...around, multiple: true })?.centres.length ?? 0) : 0;

const inExactInches = ({ width, height }: Size): string => `${width.toFixed(2)} × ${height.toFixed(2)} in`;
const PAST_LETTER = `more than Print then Cut cuts on Letter (${inExactInches(PRINT_CUT_LETTER)} at most). Make it smaller`;

const PRINT_CUT_ADVICE: Readonly<Record<PrintCutReach, string>> = {
  letter: 'fits a Print then Cut on Letter.',
  'letter-corners': `inside the Letter limits (${inExactInches(PRINT_CUT_LETTER)}) but near both, and the corners hold the sensor marks: Design Space may ask to shrink it.`,
  tabloid: `${PAST_LETTER}, or use Tabloid or A3.`,
  largest: `${PAST_LETTER}; at this size only a Venture can, on larger paper.`,
  none: `larger than any Cricut can Print then Cut (${inExactInches(PRINT_CUT_MAX)}, on a Venture).`,
};

/** Whether a cutting machine can cut around the printed design. */
export const printCutNote = (inches: Size | null): string =>
  inches
    ? `${inExactInches(inches)} — ${PRINT_CUT_ADVICE[printCutReach(inches)]}`
    : 'This design has no print size, so it goes out at its pixels.';

/** What the picture of a printed sheet shows. */
export function previewCaption(shown: PdfPreview, unit: PrintUnit): string {
  const { sheet, pages, copies, fill, rotated, bleed, marks, background } = shown;
  const isOwnSize = sheet.paper === 'the design size';
  const repeats = copies > 1 && fill === 'repeat' ? `, ${copies} copies` : '';
  const extras = [bleed > 0 && 'bleed', marks && 'trim marks'].filter(Boolean).join(' and ');
  return [
    `${pages.length > 1 ? 'Pages' : 'Page'} ${pageList(pages)}${repeats}`,
    ` on ${isOwnSize ? sizeIn(unit, sheet) : sheet.paper}`,
    rotated ? ', turned' : '',
    extras && `, with ${extras}`,
    background ? '' : ', without the background colour',
  ].join('');
}
