import { idle } from '../timing/idle.ts';

/**
 * How a template's picture is shown. `paper`: it was mostly a white page, which is now see-through.
 * `poster`: its white margin is. `as-is`: nothing to take away.
 */
export interface Look {
  kind: 'as-is' | 'poster' | 'paper';
  /** The changed picture as a data address; null for one that stays as it is. */
  src: string | null;
}

const AS_IS: Look = { kind: 'as-is', src: null };
const LARGEST_SIDE = 400;

const looks = new Map<string, Look>();

/** A page's white. The palest cards are darker, but compressed pictures have such pixels beside every edge, too. */
const WHITE = 253;
const NEARLY = 250;
/** How far those reach, and how far the page shines into what lies on it, in pixels. */
const NOISE = 3;
const EDGE = 2;
/** Neighbouring pixels of a shadow differ by no more than this. */
const SOFT = 12;

/** What is known of a picture while its page is looked for. */
interface Sheet {
  picture: ImageData;
  /** The darkest of each pixel's three colours. */
  least: Uint8Array;
}

const sheetOf = (picture: ImageData): Sheet => {
  const { data, width, height } = picture;
  const least = new Uint8Array(width * height);
  for (let pixel = 0, at = 0; pixel < least.length; pixel += 1, at += 4)
    least[pixel] = data[at + 3]! > 240 ? Math.min(data[at]!, data[at + 1]!, data[at + 2]!) : 0;
  return { picture, least };
};

/** Goes on from pixels to their neighbours, for so many steps, wherever `leads` says so. Marks and answers those it comes to. */
const spread = (
  { picture: { width }, least }: Sheet,
  marks: Uint8Array,
  start: readonly number[],
  leads: (to: number, from: number) => boolean,
  steps = Infinity,
): number[] => {
  const reached: number[] = [];
  let last = start;
  for (let step = 0; step < steps && last.length; step += 1) {
    const next: number[] = [];
    const reach = (to: number, from: number): void => {
      if (marks[to] || !leads(to, from)) return;
      marks[to] = 1;
      next.push(to);
      reached.push(to);
    };
    for (const pixel of last) {
      const x = pixel % width;
      if (x > 0) reach(pixel - 1, pixel);
      if (x < width - 1) reach(pixel + 1, pixel);
      if (pixel >= width) reach(pixel - width, pixel);
      if (pixel + width < least.length) reach(pixel + width, pixel);
    }
    last = next;
  }
  return reached;
};

/** The white pixels that touch the picture's edge, directly or through others. */
const whiteFromEdge = (sheet: Sheet, marks: Uint8Array): number[] => {
  const { picture, least } = sheet;
  const { width, height } = picture;
  const edge: number[] = [];
  for (let x = 0; x < width; x += 1) edge.push(x, (height - 1) * width + x);
  for (let y = 1; y < height - 1; y += 1) edge.push(y * width, y * width + width - 1);
  const start = edge.filter((pixel) => least[pixel]! >= WHITE);
  for (const pixel of start) marks[pixel] = 1;
  return start.concat(spread(sheet, marks, start, (pixel) => least[pixel]! >= WHITE));
};

/** The darkest value round a pixel: that of what ends there. */
const darkestNear = ({ picture: { width }, least }: Sheet, pixel: number): number => {
  let darkest = 255;
  for (let row = -EDGE; row <= EDGE; row += 1)
    for (let column = -EDGE; column <= EDGE; column += 1)
      darkest = Math.min(darkest, least[pixel + row * width + column] ?? 255);
  return darkest;
};

/** Takes so much white out of a pixel that it is as solid as given: laid over white, it looks as before. */
const unmix = ({ data }: ImageData, pixel: number, solid: number): void => {
  const at = pixel * 4;
  for (let channel = at; channel < at + 3; channel += 1)
    data[channel] = Math.round(255 - (255 - data[channel]!) / solid);
  data[at + 3] = Math.round(data[at + 3]! * solid);
};

/** Makes the page see-through, and with it the soft edges and shadows of what lies there. All else stays solid. */
const clearPage = (sheet: Sheet, marks: Uint8Array, white: number[]): void => {
  const { picture, least } = sheet;
  const { data } = picture;
  const isGrey = (pixel: number): boolean =>
    Math.max(data[pixel * 4]!, data[pixel * 4 + 1]!, data[pixel * 4 + 2]!) - least[pixel]! <= 6;
  const isShade = (to: number, from: number): boolean =>
    least[to]! < least[from]! && least[from]! - least[to]! <= SOFT && isGrey(to);
  const shadows = spread(sheet, marks, white, isShade);
  const isNoise = (pixel: number): boolean => least[pixel]! >= NEARLY && least[pixel]! < WHITE;
  const faint = shadows.concat(spread(sheet, marks, white.concat(shadows), isNoise, NOISE));
  const edges = spread(sheet, marks, white.concat(faint), (pixel) => least[pixel]! < WHITE, EDGE);
  for (const pixel of faint) unmix(picture, pixel, 1 - least[pixel]! / 255);
  for (const pixel of edges) unmix(picture, pixel, (255 - least[pixel]!) / (255 - darkestNear(sheet, pixel)));
  for (const pixel of white) data.fill(0, pixel * 4, pixel * 4 + 4);
};

/** Takes the page away from a template's picture, and says what that was. */
export const takePageAway = (picture: ImageData): Look['kind'] => {
  const sheet = sheetOf(picture);
  const marks = new Uint8Array(sheet.least.length);
  const white = whiteFromEdge(sheet, marks);
  const share = white.length / marks.length;
  if (share < 0.02) return 'as-is';
  const isPaper = share >= 0.5;
  // Paper also shows through letters.
  if (isPaper)
    sheet.least.forEach((value, pixel) => {
      if (value < WHITE || marks[pixel]) return;
      marks[pixel] = 1;
      white.push(pixel);
    });
  clearPage(sheet, marks, white);
  return isPaper ? 'paper' : 'poster';
};

const examine = (image: HTMLImageElement): Look => {
  const scale = Math.min(1, LARGEST_SIDE / Math.max(image.naturalWidth, image.naturalHeight, 1));
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(image.naturalWidth * scale));
  canvas.height = Math.max(1, Math.round(image.naturalHeight * scale));
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  const picture = context.getImageData(0, 0, canvas.width, canvas.height);
  const kind = takePageAway(picture);
  if (kind === 'as-is') return AS_IS;
  context.putImageData(picture, 0, 0);
  return { kind, src: canvas.toDataURL() };
};

/** A loaded picture without the white page around it. Each address is examined once, when nothing else is to be done. */
export const withoutPage = async (image: HTMLImageElement): Promise<Look> => {
  const address = image.currentSrc || image.src;
  if (!looks.has(address)) await idle();
  let look = looks.get(address);
  if (!look) {
    try {
      look = examine(image);
    } catch {
      // A picture from elsewhere keeps its pixels to itself.
      look = AS_IS;
    }
    looks.set(address, look);
  }
  return look;
};
