import { clamp } from '../video/maths.ts';
import { isSame } from '../documents/project-history.ts';
import { scaleText } from '../video/scale-text.ts';
import { isFrame, isMosaic } from './items.ts';
import type { Box } from './mosaic.ts';
import type {
  CollageBackground,
  CollageItem,
  CollageProject,
  FrameItem,
  ShapeItem,
} from './project-types.ts';
import { COLLAGE_MOST } from './values.ts';

type Size = Pick<Box, 'width' | 'height'>;

const NO_DIFFERENCE = 1e-6;
const HALF_A_PIXEL = 0.5;

const shorter = ({ width, height }: Size): number => Math.min(width, height);

/** How much larger a thing becomes with its page. What was within the page stays so, and may grow less for that. */
function growthOf(was: Size, now: Size, box: Size = { width: 0, height: 0 }): number {
  const usual = shorter(now) / shorter(was);
  const along = (side: 'width' | 'height'): number =>
    box[side] <= was[side] && box[side] * usual > now[side] ? now[side] / was[side] : usual;
  return Math.min(along('width'), along('height'));
}

/** A frame's own lengths, and those of its photo. */
function grownFrame(frame: FrameItem, growth: number): FrameItem {
  const { radius, border, image } = frame;
  const blur = image?.adjust?.blur;
  return {
    ...frame,
    ...(radius !== undefined && { radius: radius * growth }),
    ...(border && { border: { ...border, width: border.width * growth } }),
    ...(image && blur && { image: { ...image, adjust: { ...image.adjust, blur: blur * growth } } }),
  };
}

function grownShape(shape: ShapeItem, growth: number): ShapeItem {
  const { radius, stroke, shadow } = shape;
  const soft = shadow && { blur: shadow.blur * growth, x: shadow.x * growth, y: shadow.y * growth };
  return {
    ...shape,
    ...(radius !== undefined && { radius: radius * growth }),
    ...(stroke && { stroke: { ...stroke, width: stroke.width * growth } }),
    ...(shadow && { shadow: { ...shadow, ...soft } }),
  };
}

type TurnedBox = Box & { rotation?: number };

/** How far a box reaches from its middle, across and down the page. */
function reachOf({ width, height, rotation = 0 }: TurnedBox): Size {
  const angle = (rotation * Math.PI) / 180;
  const cos = Math.abs(Math.cos(angle));
  const sin = Math.abs(Math.sin(angle));
  return { width: (width * cos + height * sin) / 2, height: (width * sin + height * cos) / 2 };
}

/** The middle of a box stays the same part of the page, unless an edge would cut the box there that didn't before. */
function middleOf(box: TurnedBox, side: keyof Size, was: Size, now: Size, growth: number): number {
  const middle = (side === 'width' ? box.x : box.y) + box[side] / 2;
  const moved = (middle * now[side]) / was[side];
  const reach = reachOf(box)[side];
  const wasWhole = Math.min(middle, was[side] - middle) > reach - HALF_A_PIXEL;
  const room = Math.min(reach * growth, now[side] / 2);
  return wasWhole ? clamp(moved, room, now[side] - room) : moved;
}

/** An item on its page of another size. Its shape stays. */
function grownItem(item: CollageItem, was: Size, now: Size): CollageItem {
  const growth = growthOf(was, now, isFrame(item) ? item.box : item);
  const placed = <Place extends TurnedBox>(box: Place): Place => {
    const width = box.width * growth;
    const height = box.height * growth;
    const x = middleOf(box, 'width', was, now, growth) - width / 2;
    const y = middleOf(box, 'height', was, now, growth) - height / 2;
    return { ...box, x, y, width, height };
  };
  if (isFrame(item)) {
    const frame = grownFrame(item, growth);
    return frame.box ? { ...frame, box: placed(frame.box) } : frame;
  }
  if (isMosaic(item)) return { ...placed(item), gap: Math.min(COLLAGE_MOST.gap, item.gap * growth) };
  return item.kind === 'text'
    ? { ...placed(item), ...scaleText(item, growth) }
    : placed(grownShape(item, growth));
}

/** An item on its page of another size, worked out from the page on which it got its place, unless it was changed since. */
function resizedItem({ placedOn, ...item }: CollageItem, { width, height }: Size, now: Size): CollageItem {
  const shown = item as CollageItem;
  const first = placedOn && { ...shown, ...placedOn.fields };
  const isStill = first && isSame(grownItem(first, placedOn.page, { width, height }), shown);
  const [set, page] = isStill ? [first, placedOn.page] : [shown, { width, height }];
  if (page.width === now.width && page.height === now.height) return set;
  const next = grownItem(set, page, now);
  const fields = Object.entries(set).filter(([key, value]) => !isSame(next[key as keyof CollageItem], value));
  return fields.length ? { ...next, placedOn: { page, fields: Object.fromEntries(fields) } } : next;
}

/** Whether these are words that begin where the photos begin, as a headline does. */
const beginsWithPhotos = (item: CollageItem, { margin }: CollageProject): boolean =>
  item.kind === 'text' &&
  item.align === 'left' &&
  item.rotation === 0 &&
  Math.abs(item.x - margin) < HALF_A_PIXEL;

/** Keeps fractions, so that a page that gets its old size back has its old lengths, but for what calculating adds to them. */
function grownLength(length: number, growth: number, most: number): number {
  const grown = length * growth;
  const whole = Math.round(length * growth);
  return Math.min(most, Math.abs(grown - whole) < NO_DIFFERENCE ? whole : grown);
}

const PATTERN_LENGTHS = ['width', 'size', 'gap'];

/** A background for a page that is so many times as large. */
export function grownBackground(background: CollageBackground, growth: number): CollageBackground {
  if (background.kind === 'image') return { ...background, blur: background.blur * growth };
  if (background.kind !== 'pattern') return background;
  const grown = Object.entries(background.recipe).map(([field, value]) => {
    const isLength = typeof value === 'number' && PATTERN_LENGTHS.includes(field);
    return [field, isLength ? value * growth : value];
  });
  return { ...background, recipe: Object.fromEntries(grown) };
}

/** Gives the page that shows another size. */
export function resizeCollage(
  project: CollageProject,
  width: number,
  height: number,
  size: string,
): CollageProject {
  if (width === project.width && height === project.height)
    return size === project.size ? project : { ...project, size };
  const now = { width, height };
  const growth = growthOf(project, now);
  const grown = (value: number, most: number): number => grownLength(value, growth, most);
  const { spacing, radius, border, background } = project;
  const margin = grown(project.margin, COLLAGE_MOST.margin);
  return {
    ...project,
    width,
    height,
    size,
    spacing: grown(spacing, COLLAGE_MOST.spacing),
    margin,
    radius: grown(radius, COLLAGE_MOST.radius),
    border: { ...border, width: grown(border.width, COLLAGE_MOST.border) },
    background: grownBackground(background, growth),
    items: project.items.map((item) => ({
      ...resizedItem(item, project, now),
      ...(beginsWithPhotos(item, project) && { x: margin }),
    })),
  };
}
