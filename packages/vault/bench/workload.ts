import type { DesignDocument, ElementRecord } from '@vantelle/design-format';

/** Random numbers from 0 to 1, the same in every run. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

const random = seeded(42);
const upTo = (most: number): number => Math.floor(random() * most);
const LETTERS = { consonants: 'bcdfghklmnprstvw', vowels: 'aeiou' };

const newWord = (): string =>
  Array.from({ length: 2 + upTo(3) }, () => LETTERS.consonants[upTo(16)]! + LETTERS.vowels[upTo(5)]!).join(
    '',
  );

/** 20,000 words, of which the first occur far more often than the last, as in any language. */
export const WORDS = [...new Set(Array.from({ length: 30_000 }, newWord))].slice(0, 20_000);

const words = (count: number): string =>
  Array.from({ length: count }, () => WORDS[Math.floor(WORDS.length ** random()) - 1] ?? WORDS[0]!).join(' ');

/** What the index holds of one design. */
export interface LibraryEntry {
  id: string;
  name: string;
  tags: string[];
  text: string;
  addedAt: string;
}

export function libraryEntries(count: number): LibraryEntry[] {
  return Array.from({ length: count }, (_, index) => ({
    id: `pellu_${index.toString(36)}_bench`,
    name: words(2 + upTo(5)),
    tags: words(upTo(5)).split(' ').filter(Boolean),
    text: words(10 + upTo(110)),
    addedAt: new Date(1.7e12 + index * 60_000).toISOString(),
  }));
}

const pick = (from: number, to: number): string => WORDS[from + upTo(to - from)]!;

/** What people type: words by how common they are, two words, and the beginning of one. */
export const QUERIES = {
  common: Array.from({ length: 20 }, () => pick(0, 30)),
  middling: Array.from({ length: 40 }, () => pick(100, 1000)),
  rare: Array.from({ length: 20 }, () => pick(5000, 20_000)),
  two: Array.from({ length: 20 }, () => `${pick(0, 100)} ${pick(0, 400)}`),
  begun: Array.from({ length: 20 }, () => pick(100, 1000).slice(0, 3)),
};

function element(index: number, pictures: string[]): ElementRecord {
  const place = {
    left: upTo(150_000) / 100,
    top: upTo(210_000) / 100,
    scaleX: 1,
    scaleY: 1,
    angle: 0,
    opacity: 1,
  };
  const look = {
    fill: `#${upTo(0xffffff).toString(16).padStart(6, '0')}`,
    stroke: null,
    strokeWidth: 0,
    visible: true,
  };
  const shared = {
    ...place,
    ...look,
    originX: 'left',
    originY: 'top',
    qtvElementId: index.toString(16).padStart(24, '0'),
  };
  if (index % 20 === 0)
    return { type: 'image', ...shared, src: pictures[index % pictures.length], cropX: 0, cropY: 0 };
  if (index % 3 === 0) {
    const points = Array.from({ length: 24 }, () => [
      'Q',
      ...Array.from({ length: 4 }, () => upTo(40_000) / 100),
    ]);
    return { type: 'path', ...shared, path: points };
  }
  return { type: 'textbox', ...shared, text: words(6), fontFamily: 'Inter', fontSize: 48, lineHeight: 1.16 };
}

/** A design of pages with 40 elements each that shows the pictures. */
export function largeDocument(pageCount: number, pictures: string[]): DesignDocument {
  return {
    name: `${pageCount} pages`,
    width: 1500,
    height: 2100,
    unit: 'px',
    dpi: 300,
    bleed: false,
    bleed_value: 0,
    fonts: {},
    pages: Array.from({ length: pageCount }, (_, page) => ({
      page_num: page + 1,
      background: '#fffdf8',
      backgroundImage: null,
      elements: Array.from({ length: 40 }, (_element, index) => element(page * 40 + index, pictures)),
    })),
  };
}

/** Bytes that no compression makes smaller, as in a photo. */
export function photo(bytes: number, seed: number): Uint8Array {
  const next = seeded(seed);
  const content = new Uint32Array(Math.ceil(bytes / 4)).map(() => next() * 2 ** 32);
  return new Uint8Array(content.buffer, 0, bytes);
}
