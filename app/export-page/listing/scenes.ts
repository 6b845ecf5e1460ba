import type { PhotoFacts } from '@vantelle/selling/listing/photo-words';
import { formatsOf, sizeWords } from '@vantelle/selling/listing/photo-words';
import {
  fit,
  fontOf,
  shadowed,
  sheet,
  SIDE,
  STRONG_WORDS,
  turned,
  WORDS,
  type Box,
  type Brush,
  type Picture,
} from './brush.ts';
import { seenOn, type Tint } from './tint.ts';

/** What a scene can show. */
export interface Shown {
  /** The design's first pages. */
  pages: readonly Picture[];
  /** The first page without its ground. */
  cutout: Picture;
  facts: PhotoFacts;
  tint: Tint;
}

type Scene = (brush: Brush, shown: Shown) => void;

const FORMAT_COLOURS: Readonly<Record<string, string>> = {
  PDF: '#b3392f',
  PNG: '#2f6f9f',
  SVG: '#b0641a',
  EPS: '#6b4a9c',
  DXF: '#35705a',
};

/** A format in a pill with words behind it, round the middle of the photo's foot. */
function label(brush: Brush, format: string, words: string, tint: Tint, y = 1790): void {
  const size = 116;
  brush.font = fontOf(STRONG_WORDS, size);
  const pill = brush.measureText(format).width + size;
  brush.font = fontOf(WORDS, size);
  const wide = pill + (words ? brush.measureText(words).width + size * 0.4 : 0);
  const x = (SIDE - wide) / 2;
  brush.fillStyle = FORMAT_COLOURS[format] ?? tint.accent;
  brush.beginPath();
  brush.roundRect(x, y - size * 0.8, pill, size * 1.6, size * 0.8);
  brush.fill();
  Object.assign(brush, { textAlign: 'left', fillStyle: tint.ink });
  brush.fillText(words, x + pill + size * 0.4, y + size * 0.36);
  Object.assign(brush, { fillStyle: '#fff', font: fontOf(STRONG_WORDS, size) });
  brush.fillText(format, x + size / 2, y + size * 0.36);
}

/** Up to three pages, spread like cards in a hand; the first lies on top. */
function fan(brush: Brush, pages: readonly Picture[], box: Box): void {
  const shown = pages.slice(0, 3);
  const middle = (shown.length - 1) / 2;
  const narrow = shown.length > 1 ? box.width * 0.17 : 0;
  const room = { ...box, x: box.x + narrow, width: box.width - 2 * narrow };
  for (const [index, page] of [...shown.entries()].reverse()) {
    const place = fit(page, room);
    const step = Math.min(place.width * 0.4, (box.width - place.width) / 2);
    const moved = {
      ...place,
      x: place.x + (index - middle) * step,
      y: place.y + Math.abs(index - middle) * 20,
    };
    turned(brush, moved, (index - middle) * 6, () => sheet(brush, page, moved));
  }
}

const counted = (pages: number): string => (pages > 1 ? `${pages} pages` : '');

const card: Scene = (brush, { pages: [page], tint }) => {
  const place = fit(page!, { x: 330, y: 330, width: 1340, height: 1340 });
  const back = { x: place.x - 30, y: place.y - 30, width: place.width + 60, height: place.height + 60 };
  const moved = { ...back, x: back.x + 150, y: back.y - 90 };
  turned(brush, moved, 11, () => envelope(brush, moved, tint));
  const front = { ...place, x: place.x - 70, y: place.y + 70 };
  turned(brush, front, -4, () => sheet(brush, page!, front));
};

/** An envelope's back: its flap lies on the longer side. */
function envelope(brush: Brush, { x, y, width, height }: Box, { paper }: Tint): void {
  const isWide = width >= height;
  brush.fillStyle = paper;
  shadowed(brush, 70, 34, 0.24, () => brush.fillRect(x, y, width, height));
  brush.save();
  brush.beginPath();
  brush.rect(x, y, width, height);
  brush.clip();
  const tip: [number, number] = isWide
    ? [x + width / 2, y + height * 0.56]
    : [x + width * 0.44, y + height / 2];
  const ends: [number, number][] = isWide
    ? [
        [x, y],
        [x + width, y],
      ]
    : [
        [x + width, y],
        [x + width, y + height],
      ];
  const flap = () => {
    brush.beginPath();
    for (const point of [ends[0]!, tip, ends[1]!]) brush.lineTo(...point);
    brush.fill();
  };
  shadowed(brush, 26, 8, 0.3, flap);
  brush.restore();
}

/** A sticker with round corners and a white rim. */
const sticker: Scene = (brush, { pages: [page] }) => {
  const place = fit(page!, { x: 350, y: 350, width: 1300, height: 1300 });
  const rounded = (rim: number, radius: number) => {
    brush.beginPath();
    brush.roundRect(place.x - rim, place.y - rim, place.width + 2 * rim, place.height + 2 * rim, radius);
  };
  turned(brush, place, -6, () => {
    brush.fillStyle = '#fff';
    rounded(46, 110);
    for (const [blur, drop] of [
      [80, 36],
      [8, 3],
    ] as const)
      shadowed(brush, blur, drop, 0.26, () => brush.fill());
    rounded(0, 66);
    brush.clip();
    brush.drawImage(page!, place.x, place.y, place.width, place.height);
  });
};

const png: Scene = (brush, { pages, facts, tint }) => {
  sheet(brush, pages[0]!, fit(pages[0]!, { x: 250, y: 170, width: 1500, height: 1380 }));
  label(brush, 'PNG', facts.print ? '300 DPI' : sizeWords(facts), tint);
};

const pdf: Scene = (brush, { pages, facts, tint }) => {
  fan(brush, pages, { x: 200, y: 190, width: 1600, height: 1340 });
  label(brush, 'PDF', counted(facts.pages) || (facts.print ? sizeWords(facts) : ''), tint);
};

const MAT = { x: 150, y: 150, width: 1700, height: 1440 };

/** The drawing on a mat for cutting, with its lines. */
const svg: Scene = (brush, { cutout, tint }) => {
  const { x, y, width, height } = MAT;
  const mat = () => {
    brush.beginPath();
    brush.roundRect(x, y, width, height, 40);
    brush.fill();
  };
  const isLight = seenOn(cutout, 'light') >= seenOn(cutout, 'dark');
  brush.fillStyle = isLight ? '#dfe9e4' : '#28564b';
  shadowed(brush, 70, 34, 0.24, mat);
  Object.assign(brush, { strokeStyle: isLight ? '#b5ccc1' : '#44776a', lineWidth: 3 });
  brush.beginPath();
  for (let at = 100; at < width; at += 100) {
    brush.moveTo(x + at, y + 50);
    brush.lineTo(x + at, y + height - 50);
    if (at >= height) continue;
    brush.moveTo(x + 50, y + at);
    brush.lineTo(x + width - 50, y + at);
  }
  brush.stroke();
  const place = fit(cutout, { x: x + 150, y: y + 120, width: width - 300, height: height - 240 });
  shadowed(brush, 16, 8, 0.35, () => brush.drawImage(cutout, place.x, place.y, place.width, place.height));
  label(brush, 'SVG', 'cut file', tint);
};

/** A file with its upper corner turned down. */
function file(brush: Brush, format: string, x: number, y: number, width: number): void {
  const height = width * 1.24;
  const fold = width * 0.24;
  const outline = () => {
    brush.beginPath();
    for (const [across, down] of [
      [0, 0],
      [width - fold, 0],
      [width, fold],
      [width, height],
      [0, height],
    ] as const)
      brush.lineTo(x + across, y + down);
    brush.fill();
  };
  brush.fillStyle = '#fff';
  shadowed(brush, 36, 14, 0.22, outline);
  brush.fillStyle = '#dcdad6';
  brush.beginPath();
  brush.moveTo(x + width - fold, y);
  brush.lineTo(x + width - fold, y + fold);
  brush.lineTo(x + width, y + fold);
  brush.fill();
  brush.fillStyle = FORMAT_COLOURS[format]!;
  brush.fillRect(x, y + height * 0.45, width, height * 0.4);
  Object.assign(brush, { fillStyle: '#fff', textAlign: 'center', font: fontOf(STRONG_WORDS, width * 0.37) });
  brush.fillText(format, x + width / 2, y + height * 0.65 + width * 0.135);
}

const bundle: Scene = (brush, { pages, facts }) => {
  fan(brush, pages, { x: 200, y: 150, width: 1600, height: 1190 });
  const formats = formatsOf(facts.files);
  const width = 270;
  const gap = 70;
  const start = (SIDE - formats.length * width - (formats.length - 1) * gap) / 2;
  for (const [index, format] of formats.entries())
    file(brush, format, start + index * (width + gap), 1500, width);
};

/** The templates that are drawn; the others are photos of products. */
export const SCENES: Readonly<Record<string, Scene>> = { card, sticker, png, pdf, svg, bundle };
