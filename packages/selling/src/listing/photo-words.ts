import type { ProductType } from './draft.ts';
import type { CardKind } from './photo-kinds.ts';
import type { PrintSize } from '@vantelle/design-format/types';
import { sizeWith } from './preset-words.ts';
import { besideHomePaper, printedWords } from './printed-size.ts';

type Size = { width: number; height: number };

/** What is known of a listing when its photos are drawn: they promise nothing else. */
export interface PhotoFacts {
  productType: ProductType;
  /** The printed size as buyers read it; null without one. */
  print: PrintSize | null;
  pixels: Size;
  pages: number;
  /** The kinds of the files that buyers get. */
  files: readonly string[];
  /** What buyers are asked when they order. */
  questions: readonly string[];
}

export interface CardRow {
  /** Words in bold before the others. */
  strong?: string;
  text: string;
}

export interface CardWords {
  title: string;
  rows: CardRow[];
  /** How the rows are marked. */
  style: 'list' | 'steps' | 'labels';
  note?: string;
}

type Card = CardKind['kind'];

const FORMATS: Readonly<Record<string, string>> = {
  homePdf: 'PDF',
  printPdf: 'PDF',
  png: 'PNG',
  pngZip: 'PNG',
  cutZip: 'SVG',
  svgZip: 'SVG',
  epsZip: 'EPS',
  dxfZip: 'DXF',
};

/** The formats in which buyers get the design, each once. */
export const formatsOf = (files: readonly string[]): string[] => [
  ...new Set(files.flatMap((kind) => (Object.hasOwn(FORMATS, kind) ? FORMATS[kind]! : []))),
];

export const sizeWords = ({ print, pixels }: Pick<PhotoFacts, 'print' | 'pixels'>): string =>
  print ? printedWords(print) : `${sizeWith(' × ', pixels)} px`;

/** Whether buyers can print the files at home in their full size. */
export const printsAtHome = ({ print, files }: Pick<PhotoFacts, 'print' | 'files'>): boolean =>
  isPrintable(files) && !(print && besideHomePaper(print) === 'larger');

const isPrintable = (files: readonly string[]): boolean =>
  formatsOf(files).some((format) => format === 'PDF' || format === 'PNG');

/** A row for each thing that buyers find among their files. */
function fileRows(facts: PhotoFacts): CardRow[] {
  const { print, pages, files } = facts;
  const size = sizeWords(facts).replaceAll(' ', '\u00A0');
  const vectors = formatsOf(files.filter((kind) => ['svgZip', 'epsZip', 'dxfZip'].includes(kind)));
  const rows: [kinds: string[], CardRow][] = [
    [['homePdf'], { strong: 'PDF', text: `· ${size}${pages > 1 ? ` · ${pages}\u00A0pages` : ''}` }],
    [['printPdf'], { strong: 'PDF', text: 'with bleed, for a\u00A0print shop' }],
    [['png'], { strong: 'PNG', text: print ? '· 300\u00A0DPI' : '' }],
    [['pngZip'], { strong: 'ZIP', text: `· ${pages} PNG pages${print ? ' at 300\u00A0DPI' : ''}` }],
    [['cutZip'], { strong: 'ZIP', text: '· SVG cut file' }],
    [['svgZip', 'epsZip', 'dxfZip'], { strong: vectors.join(', '), text: 'in a ZIP' }],
    [['instructions'], { strong: 'PDF', text: '· printing instructions' }],
  ];
  return rows.filter(([kinds]) => kinds.some((kind) => files.includes(kind))).map(([, row]) => row);
}

function lastStep(facts: PhotoFacts): string {
  if (!isPrintable(facts.files)) return 'Open it in your own program';
  if (!facts.print) return 'Open it on any device';
  return printsAtHome(facts)
    ? 'Print at home or at a\u00A0print shop'
    : 'Have it printed at a\u00A0print shop';
}

const steps = (title: string, ...texts: (string | false)[]): CardWords => ({
  title,
  style: 'steps',
  rows: texts.flatMap((text) => (text ? { text } : [])),
});

function digital(facts: PhotoFacts): CardWords {
  const order = facts.questions.length ? 'Order and fill in your details' : 'Order';
  const card =
    facts.productType === 'made_to_order'
      ? steps(
          'Personalized digital file',
          order,
          'We make your design',
          'Download it from Etsy',
          lastStep(facts),
        )
      : steps('Instant digital download', 'Buy', 'Download from Etsy straight away', lastStep(facts));
  return { ...card, note: 'Nothing is posted to you.' };
}

function printing(facts: PhotoFacts): CardWords | null {
  const { files, print } = facts;
  if (!isPrintable(files)) return null;
  const hasPdf = formatsOf(files).includes('PDF');
  if (!printsAtHome(facts))
    return steps(
      'How to print',
      `Take the ${hasPdf ? 'PDF' : 'picture'} to a print shop`,
      'Ask for actual size',
      'Choose cardstock',
    );
  return steps(
    'How to print',
    hasPdf ? 'Open the PDF in a free PDF reader' : 'Open the picture',
    'Print at 100% — “Actual\u00A0size”, not\u00A0“Fit”',
    'Use cardstock for the best result',
    print !== null && besideHomePaper(print) === 'smaller' && 'Trim along the edge of the design',
  );
}

function size(facts: PhotoFacts): CardWords {
  const { productType, print, files } = facts;
  const isSharp = print !== null && formatsOf(files).includes('PNG');
  const sharpness = isSharp && productType !== 'physical' ? [{ text: 'Prints at 300 DPI' }] : [];
  return { title: 'Size', style: 'list', rows: [{ text: sizeWords(facts) }, ...sharpness] };
}

const MOST_QUESTIONS = 5;

/** What stands on a card; null for one that would say something untrue of the listing, or nothing. */
export const CARD_WORDS: Readonly<Record<Card, (facts: PhotoFacts) => CardWords | null>> = {
  main: () => ({ title: '', style: 'list', rows: [] }),
  included: (facts) => {
    const rows = fileRows(facts);
    return { title: 'What’s included', style: 'list', rows: rows.length ? rows : [{ text: 'Your files' }] };
  },
  size,
  digital,
  instructions: printing,
  personalize: (facts) => {
    if (!facts.questions.length) return null;
    const rows = facts.questions.slice(0, MOST_QUESTIONS).map((text) => ({ text }));
    return { title: 'Personalized for you', style: 'labels', rows };
  },
};

/** Whether a template is true of a listing: one that pictures files is only for those who get such files. */
export function mockupIsTrue(id: string, { files, ...facts }: PhotoFacts): boolean {
  const formats = formatsOf(files);
  if (id === 'svg') return files.includes('cutZip');
  if (id === 'png' || id === 'pdf') return formats.includes(id.toUpperCase());
  if (id === 'desk') return printsAtHome({ files, ...facts });
  return id !== 'bundle' || formats.length > 0;
}
