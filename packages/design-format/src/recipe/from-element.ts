import { isFrame } from '../collage/photo-frames.ts';
import { list, number, record, text } from '../records.ts';
import type { PathCommand } from '../template-outlines.ts';
import { TEXT_TYPES, type ElementRecord } from '../types.ts';
import { drawnCorner } from './drawn-corner.ts';
import { LINE, turned } from './elements.ts';
import { readWeight } from './font-faces.ts';
import { parsePathData, pathBox, scaleCmd, toAbsolute } from './path-data.ts';
import { plainWords } from './plain-words.ts';
import { recipeColour } from './recipe-colour.ts';
import { ALIGNS, DEEPEST, type RecipeObject } from './types.ts';

/** What a recipe can't say of a design, by how often it was left out or made simpler. */
export interface Losses {
  /** Pictures that became places for a picture. */
  pictures: number;
  backgroundPictures: number;
  /** Gradients that became their first colour. */
  gradients: number;
  /** Shadows, and outlines of texts. */
  effects: number;
  /** Texts that run along a curve in the design. */
  curvedTexts: number;
  /** Elements of which nothing is left. */
  other: number;
}

/** What all elements of a design share on their way into a recipe. */
export interface Writing {
  /** Pixels in a unit of the design and in a point. */
  unit: number;
  point: number;
  /** Those that lengths in the design's unit are written with. */
  decimals: number;
  losses: Losses;
  /** The frames that hold a photo, by their ids. */
  filled: ReadonlySet<unknown>;
  /** The name of a font of the library. */
  fontName(family: string): string | undefined;
}

/** How a group shows its members: where its middle lies from its corner, and how much larger they are. */
interface Within {
  middleX: number;
  middleY: number;
  scaleX: number;
  scaleY: number;
  depth: number;
}

const ON_PAGE: Within = { middleX: 0, middleY: 0, scaleX: 1, scaleY: 1, depth: 0 };

export const rounded = (value: number, decimals: number): number => Number(value.toFixed(decimals));
const between = (value: number, least: number, most: number): number =>
  rounded(Math.min(most, Math.max(least, value)), 2);

/** An element as it lies on its page or in its group, in pixels. */
interface Shown {
  element: ElementRecord;
  x: number;
  y: number;
  width: number;
  height: number;
  strokeWidth: number;
  scaleX: number;
  scaleY: number;
}

const ORIGINS: Readonly<Record<string, number>> = { center: 0.5, right: 1, bottom: 1 };

/** Where the corner of an element's shape is, however its place is stored; outlines lie half outside. */
function shownIn(element: ElementRecord, within: Within): Shown {
  const scaleX = Math.abs(number(element.scaleX, 1)) * within.scaleX;
  const scaleY = Math.abs(number(element.scaleY, 1)) * within.scaleY;
  const [width, height] = [number(element.width) * scaleX, number(element.height) * scaleY];
  const outline = element.stroke ? number(element.strokeWidth) : 0;
  const strokeWidth = element.strokeUniform === false ? outline * Math.max(scaleX, scaleY) : outline;
  const part = (origin: unknown): number => ORIGINS[text(origin)] ?? 0;
  const corner = turned(
    strokeWidth / 2 - part(element.originX) * (width + strokeWidth),
    strokeWidth / 2 - part(element.originY) * (height + strokeWidth),
    number(element.angle),
  );
  const x = (number(element.left) + within.middleX) * within.scaleX + corner.x;
  const y = (number(element.top) + within.middleY) * within.scaleY + corner.y;
  return { element, x, y, width, height, strokeWidth, scaleX, scaleY };
}

/** The recipe's objects for an element: one, or none for what a recipe can't express. */
export function objectsOf(writing: Writing, element: ElementRecord, within = ON_PAGE): RecipeObject[] {
  // A frame without a photo is hidden in files; in a recipe it is a place for one.
  if (element.visible === false && !isFrame(element)) return [];
  const shown = shownIn(element, within);
  const form = formOf(writing, shown, within.depth);
  if (form === null) return [];
  if (!form) {
    writing.losses.other += 1;
    return [];
  }
  if (element.shadow || (form.type === 'text' && shown.strokeWidth > 0)) writing.losses.effects += 1;
  const { offset = { x: 0, y: 0 }, ...values } = form;
  const rotation = rounded(number(element.angle), 2);
  const corner = turned(offset.x, offset.y, rotation);
  const opacity = between(number(element.opacity, 1), 0, 1);
  const name = text(element.qtvName).trim().slice(0, 200);
  return [
    {
      ...values,
      ...(name && name !== values.type && values.type !== 'image_placeholder' && { name }),
      x: length(writing, shown.x + corner.x),
      y: length(writing, shown.y + corner.y),
      ...(rotation && { rotation }),
      ...(opacity < 1 && { opacity }),
    } as RecipeObject,
  ];
}

const length = ({ unit, decimals }: Writing, pixels: number): number => rounded(pixels / unit, decimals);

/** The same for a side, which is never nothing. */
const side = (writing: Writing, pixels: number): number =>
  Math.max(length(writing, pixels), writing.decimals > 1 ? 0.01 : 1);

/** An object without its place; `offset` leads to its corner from that of the element's shape, in pixels. */
interface Form {
  type: RecipeObject['type'];
  offset?: { x: number; y: number };
  [property: string]: unknown;
}

/** Undefined for what a recipe can't express, null for what another object says already. */
function formOf(writing: Writing, shown: Shown, depth: number): Form | null | undefined {
  const { element } = shown;
  const { type, id, clipPath } = element;
  const box = { width: side(writing, shown.width), height: side(writing, shown.height) };
  if (TEXT_TYPES.has(type)) return textForm(writing, shown);
  if (type === 'image' && writing.filled.has(record(clipPath).id)) return null;
  const holdsPhoto = writing.filled.has(id);
  if (type === 'image' || holdsPhoto) writing.losses.pictures += 1;
  if (type === 'image' || holdsPhoto || isFrame(element)) {
    const label = plainWords(text(element.qtvName).replace(/^Picture: /, '')).slice(0, 200);
    return { type: 'image_placeholder', ...box, ...(label && { label }) };
  }
  if (type === 'group') return groupForm(writing, shown, depth);
  const look = paint(writing, shown);
  if (type === 'ellipse' || type === 'circle') return { type: 'ellipse', ...box, ...look };
  if (type === 'rect') {
    const corner = length(writing, number(element.rx) * shown.scaleX);
    return { type, ...box, ...look, ...(corner > 0 && { cornerRadius: corner }) };
  }
  if (type === 'line') return lineForm(writing, shown);
  const path = outlineOf(element);
  return path.length ? { ...pathForm(writing, shown, path), ...look } : undefined;
}

function textForm({ losses, point, ...writing }: Writing, shown: Shown): Form | null {
  const { element, width, scaleX, scaleY } = shown;
  const written = text(element.text);
  if (!written.trim()) return null;
  if (/^(?:curvedText|textPath)$/.test(element.type)) losses.curvedTexts += 1;
  const family = text(element.fontFamily)
    .split(',')[0]!
    .trim()
    .replace(/^["']|["']$/g, '');
  const font = plainWords(writing.fontName(family) ?? family);
  const size = between((number(element.fontSize, 40) * scaleY) / point, 0.1, 10_000);
  const color = recipeColour(element.fill, () => (losses.gradients += 1));
  const weight = readWeight(element.fontWeight ?? 400) ?? 400;
  const align = ALIGNS.find((one) => one === element.textAlign);
  const spacing = (number(element.charSpacing) / 1000) * ((number(element.fontSize, 40) * scaleX) / point);
  return {
    type: 'text',
    text: written,
    width: side({ losses, point, ...writing }, width),
    ...(font && { font }),
    size,
    ...(color && { color }),
    ...(weight !== 400 && { weight }),
    ...(element.fontStyle === 'italic' && { italic: true }),
    ...(align && { align }),
    lineHeight: between(number(element.lineHeight, 1.16) * LINE, 0.1, 10),
    ...(spacing && { letterSpacing: between(spacing, -1000, 1000) }),
  };
}

function groupForm(writing: Writing, { element, scaleX, scaleY }: Shown, depth: number): Form | undefined {
  if (depth >= DEEPEST) return undefined;
  const [middleX, middleY] = [number(element.width) / 2, number(element.height) / 2];
  const within = { middleX, middleY, scaleX, scaleY, depth: depth + 1 };
  const members = list(element.objects) as ElementRecord[];
  return { type: 'group', objects: members.flatMap((member) => objectsOf(writing, member, within)) };
}

/** The colours of a shape; a gradient counts as its first one. */
function paint({ losses, point }: Writing, { element, strokeWidth }: Shown) {
  const count = (): void => void (losses.gradients += 1);
  const fill = recipeColour(element.fill, count);
  const stroke = strokeWidth > 0 ? recipeColour(element.stroke, count) : undefined;
  return {
    ...(fill && { fill }),
    ...(stroke && { stroke, strokeWidth: between(strokeWidth / point, 0, 1000) }),
  };
}

/** A line from its left end to its right one, or down. */
function lineForm(writing: Writing, shown: Shown): Form {
  const { element, x, y, width, height } = shown;
  const { fill: _none, ...look } = paint(writing, shown);
  const across = number(element.x2) - number(element.x1);
  const rises = across * (number(element.y2) - number(element.y1)) < 0;
  return {
    type: 'line',
    offset: { x: 0, y: rises ? height : 0 },
    x2: length(writing, x + width),
    y2: length(writing, rises ? y : y + height),
    ...look,
  };
}

/** What a shape of any kind is drawn along, as absolute commands. */
function outlineOf(element: ElementRecord): PathCommand[] {
  const { type, path, points } = element;
  if (type === 'triangle') return toAbsolute(parsePathData('M50 0L100 100H0Z'));
  const corners = list(points).map((point) => [number(record(point).x), number(record(point).y)]);
  if (corners.length) {
    const end: PathCommand[] = type === 'polygon' ? [['Z']] : [];
    return [...corners.map(([x, y], index): PathCommand => [index ? 'L' : 'M', x!, y!]), ...end];
  }
  if (type !== 'path') return [];
  const written = typeof path === 'string' ? path : (list(path) as PathCommand[]).flat().join(' ');
  return toAbsolute(parsePathData(written));
}

/** The size that path data is written in: whole numbers are then finer than any print. */
const DRAWN = 1000;

function pathForm(writing: Writing, { element, scaleX, scaleY }: Shown, path: readonly PathCommand[]): Form {
  const { x0, y0, x1, y1 } = pathBox(path);
  const factor = DRAWN / (Math.max(x1 - x0, y1 - y0) || 1);
  const [ox, sx] = element.flipX ? [x1, -factor] : [x0, factor];
  const [oy, sy] = element.flipY ? [y1, -factor] : [y0, factor];
  const drawn = path.map((command) => scaleCmd(command, { ox, oy, sx, sy, tx: 0, ty: 0 }));
  const corner = drawnCorner(drawn);
  const written = drawn.map(([letter, ...numbers]) => letter + numbers.map((n) => rounded(n, 1)).join(' '));
  return {
    type: 'path',
    offset: { x: (-corner.x / factor) * scaleX, y: (-corner.y / factor) * scaleY },
    width: side(writing, (x1 - x0) * scaleX),
    height: side(writing, (y1 - y0) * scaleY),
    d: written.join(''),
  };
}
