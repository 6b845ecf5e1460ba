// Whether lengths are right in every format, whatever shape a page has: npx node app/bench/paper-shapes.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import { canvasSizeFor, type ElementRecord, type ResolvedDocument, type Size } from '@vantelle/design-format';
import DxfParser, { type IPolylineEntity } from 'dxf-parser';
import sharp from 'sharp';
import { exportCutFile } from '../exports/drawings/export-cricut.ts';
import { exportDesignDxf } from '../exports/drawings/export-dxf.ts';
import { exportDesignEps } from '../exports/drawings/export-eps.ts';
import { exportDesignSvg } from '../exports/drawings/export-svg.ts';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { drawPdf } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { Dice } from './dice.ts';
import { makePhoto } from './looks-sheet.ts';
import { FONT_URLS, randomElement } from './random-looks.ts';

const pages = Number(process.argv[2] ?? 12);
const first = Number(process.argv[3] ?? 0);
/** The share of a length by which no file may miss it, beside the part of a dot to which it can be measured. */
const TOLERATED = 0.001;
const MEASURED = 0.2;
const MM = 25.4;
/** The most dots of a drawn file along its longer side, and in all: the shorter side of a ribbon has few. */
const DOTS = 8000;
const AREA = 8e6;

/** Dots to the inch at which a file is drawn; an SVG gets the square of a whole number. */
function dpiFor({ width, height }: Size): number {
  const longest = Math.max(width, height);
  const dots = Math.min(DOTS, longest * Math.sqrt(AREA / (width * height)));
  return Math.floor(Math.sqrt((72 * dots * MM) / longest)) ** 2 / 72;
}

/** Signs, banners and ribbons in millimetres; all others come from the dice. */
const KNOWN = [
  [20, 2000],
  [3000, 50],
  [1500, 100],
  [30, 2000],
  [210, 297],
  [107.95, 139.7],
] as const;

function paperOf(index: number): Size {
  const dice = new Dice(index * 7919 + 13);
  const side = (): number => Math.round(20 * 150 ** dice.next());
  const [width, height] = KNOWN[index] ?? [side(), side()];
  return { width, height };
}

type Place = readonly [x: number, y: number];

/** Where marks stand, as shares of a page's longer and shorter side. Nothing else reaches so near to its ends. */
const END = 0.16;
const MARKS: readonly [Place, Place] = [
  [0.08, 0.15],
  [0.92, 0.85],
];

/** A page with random elements between two dark marks, which lie at its ends. */
function pageOn(paper: Size, index: number): ResolvedDocument {
  const canvas = canvasSizeFor(paper.width, paper.height, 'mm', 300);
  const isTall = canvas.height > canvas.width;
  const short = Math.min(canvas.width, canvas.height);
  const long = Math.max(canvas.width, canvas.height);
  const placed = ([along, across]: Place): Place =>
    isTall ? [across * canvas.width, along * canvas.height] : [along * canvas.width, across * canvas.height];
  const centred = { originX: 'center', originY: 'center', strokeWidth: 0 };
  const marks = MARKS.map((mark): ElementRecord => {
    const [left, top] = placed(mark);
    // Programs move the edges of boxes to whole dots.
    return { type: 'circle', ...centred, left, top, radius: 0.06 * short, fill: '#000000' };
  });
  const between = [0.35, 0.5, 0.65].map((along, at): ElementRecord => {
    const [left, top] = placed([along, 0.5]);
    const size = { width: 200, height: 170 };
    const scale = Math.min(0.6 * short, 0.14 * long) / size.width;
    const objects = [randomElement(3 * index + at, { left: -100, top: -85, ...size })];
    return { type: 'group', ...centred, ...size, left, top, scaleX: scale, scaleY: scale, objects };
  });
  const page = {
    page_num: 1,
    background: '#ffffff',
    backgroundImage: null,
    elements: [...between, ...marks],
  };
  const print = { ...paper, unit: 'mm' };
  const design = { id: 'shape', name: 'Shape', ...canvas, print, fontUrls: FONT_URLS, pages: [page] };
  return design as unknown as ResolvedDocument;
}

/** How far apart the two marks are, across and down. */
const apart = ([[left, top], [right, bottom]]: readonly Place[]): Place => [right! - left!, bottom! - top!];

/** The middle of all that is dark at each end of a picture or an SVG, in millimetres. */
async function marksInPicture(file: string, dpi: number): Promise<Place[]> {
  // An SVG gets more dots with the square of this.
  const density = Math.round(Math.sqrt(72 * dpi));
  const grey = sharp(file, { density }).flatten({ background: '#ffffff' }).greyscale();
  const { data, info } = await grey.raw().toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  const isTall = height > width;
  const sums = MARKS.map(() => [0, 0, 0]);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const along = isTall ? y / height : x / width;
      const sum = sums[along < END ? 0 : along > 1 - END ? 1 : -1];
      if (!sum) continue;
      const dark = 255 - data[y * width + x]!;
      [x * dark, y * dark, dark].forEach((value, at) => (sum[at]! += value));
    }
  return sums.map(([x, y, dark]) => [((x! / dark!) * MM) / dpi, ((y! / dark!) * MM) / dpi]);
}

/** The same in a drawing of lines. */
function marksInDxf(file: string, { width, height }: Size): Place[] {
  const read = new DxfParser().parseSync(fs.readFileSync(file, 'latin1'))!;
  const middles = (read.entities as IPolylineEntity[]).map(({ vertices }): Place => {
    const sum = (axis: 'x' | 'y'): number => vertices.reduce((all, vertex) => all + vertex[axis], 0);
    return [sum('x') / vertices.length, height - sum('y') / vertices.length];
  });
  const along = ([x, y]: Place): number => (height > width ? y / height : x / width);
  return [middles.find((at) => along(at) < END)!, middles.find((at) => along(at) > 1 - END)!];
}

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
await makePhoto(library);

/** A page's marks in all formats. */
async function marksOf(doc: ResolvedDocument, paper: Size, dpi: number): Promise<[string, Place[]][]> {
  const base = path.join(library, doc.id);
  const request = { doc, vaultRoot: library, outlineFonts: Object.keys(FONT_URLS) };
  await exportDesignPdf(desktop, { doc, outFile: `${base}.pdf` });
  await exportDesignSvg(desktop, { ...request, outFile: `${base}.svg` });
  await exportCutFile(desktop, { ...request, outFile: `${base}-cut.svg` });
  await exportDesignEps(desktop, { doc, outFile: `${base}.eps` });
  await exportDesignDxf(desktop, { doc, outFile: `${base}.dxf` });
  const picture = { doc, outDir: library, baseName: doc.id, format: 'png', dpi } as const;
  await VECTOR_PROGRAMS['EPS in Ghostscript']!(base, `${base}-eps.png`, dpi);
  const drawn = {
    PNG: (await exportDesignImages(desktop, picture)).files[0]!,
    PDF: await drawPdf('poppler', `${base}.pdf`, dpi),
    SVG: `${base}.svg`,
    'cut file': `${base}-cut.svg`,
    EPS: `${base}-eps.png`,
  };
  const marks = Object.entries(drawn).map(async ([format, file]): Promise<[string, Place[]]> => [
    format,
    await marksInPicture(file, dpi),
  ]);
  return [...(await Promise.all(marks)), ['DXF', marksInDxf(`${base}.dxf`, paper)]];
}

const worst = new Map<string, number>();
for (let index = first; index < first + pages; index++) {
  const paper = paperOf(index);
  const doc = pageOn(paper, index);
  const dpi = dpiFor(paper);
  // The board shows a page at the scale of its longer side.
  const perUnit = Math.max(paper.width, paper.height) / Math.max(doc.width, doc.height);
  const marks = doc.pages[0]!.elements.slice(-2).map(({ left, top }): Place => [Number(left), Number(top)]);
  const wanted = apart(marks).map((length) => length * perUnit);
  for (const [format, found] of await marksOf(doc, paper, dpi)) {
    const errors = apart(found).map((length, axis) => {
      const off = Math.abs(length - wanted[axis]!) - (MEASURED * MM) / dpi;
      return Math.max(0, off) / wanted[axis]!;
    });
    const error = Math.max(...errors);
    worst.set(format, Math.max(worst.get(format) ?? 0, error));
    if (!(error <= TOLERATED))
      console.log(
        `${format}, page ${index}, ${paper.width} × ${paper.height} mm: ${apart(found)
          .map((length) => length.toFixed(2))
          .join(' × ')} mm in place of ${wanted.map((length) => length.toFixed(2)).join(' × ')}`,
      );
  }
}
for (const [format, error] of worst)
  console.log(`${format}: lengths are off by ${(100 * error).toFixed(3)} % at most`);
await end();
