import { isSame } from '../documents/project-history.ts';
import { clamp } from '../video/maths.ts';
import { contentBox } from './frame-place.ts';
import { isFrame, isMosaic } from './items.ts';
import type { Box } from './mosaic.ts';
import type { CollageBorder, CollageItem, CollageLook, CollageProject, FrameItem } from './project-types.ts';
import { unitOf } from './project.ts';
import { COLLAGE_MOST } from './values.ts';

/** What people set for all frames at once, in collage pixels. */
export interface CollageSettings {
  spacing?: number;
  margin?: number;
  radius?: number;
  border?: CollageBorder;
  shadow?: boolean;
}

const LEAST_SIDE = 8;

/** The same project when the other one says nothing else. */
export const unlessSame = (project: CollageProject, next: CollageProject): CollageProject =>
  isSame(project, next) ? project : next;

/** The project without what is off: a collage says only what it has. */
function tidy({
  shadow,
  decor,
  ...project
}: Omit<CollageProject, 'shadow' | 'decor'> & Switches): CollageProject {
  return { ...project, ...(shadow && { shadow: true as const }), ...(decor && { decor }) };
}
interface Switches {
  shadow?: boolean;
  decor?: string | null;
}

/** Gives a collage the look of a layout or a style. Frames keep what they have of their own. */
export function applyLook(project: CollageProject, look: CollageLook): CollageProject {
  const unit = unitOf(project);
  const grown = (value: number): number => Math.round(value * unit);
  const { spacing, margin, radius, border, background, style, shadow, decor } = look;
  const edge = border ? { on: true, color: border.color, width: grown(border.width) } : null;
  const next = tidy({
    ...project,
    ...(spacing !== undefined && { spacing: grown(spacing) }),
    ...(margin !== undefined && { margin: grown(margin) }),
    ...(radius !== undefined && { radius: grown(radius) }),
    ...(border !== undefined && { border: edge ?? { ...project.border, on: false } }),
    ...(background && { background }),
    ...(style && { style }),
    ...(shadow !== undefined && { shadow }),
    ...(decor !== undefined && { decor }),
  });
  return unlessSame(project, next);
}

/** Moves boxes along when the margin pushes the content together. */
function follower(was: Box, now: Box) {
  const across = now.width / was.width;
  const down = now.height / was.height;
  return <Place extends Box>(place: Place): Place => ({
    ...place,
    x: now.x + (place.x - was.x) * across,
    y: now.y + (place.y - was.y) * down,
    width: Math.max(LEAST_SIDE, place.width * across),
    height: Math.max(LEAST_SIDE, place.height * down),
  });
}

/** A box that is smaller by so much, about the same centre. */
function shrunk<Place extends Box>(place: Place, by: number): Place {
  const width = Math.max(LEAST_SIDE, place.width - by);
  const height = Math.max(LEAST_SIDE, place.height - by);
  const x = place.x + (place.width - width) / 2;
  const y = place.y + (place.height - height) / 2;
  return { ...place, x, y, width, height };
}

/** A frame without what it has of its own where all frames get it anew. */
function restyled(frame: FrameItem, settings: CollageSettings): FrameItem {
  const own = (['radius', 'border', 'shadow'] as const).filter((key) => settings[key] !== undefined);
  if (!own.some((key) => key in frame)) return frame;
  return Object.fromEntries(
    Object.entries(frame).filter(([key]) => !own.some((one) => one === key)),
  ) as never;
}

/** Sets what all frames share. Free frames and mosaics follow the margin and the spacing; tiled ones do so anyway. */
export function applySettings(project: CollageProject, settings: CollageSettings): CollageProject {
  const next = tidy({ ...project, ...settings });
  const grow = next.spacing - project.spacing;
  const isMoved = next.margin !== project.margin;
  const follow = follower(contentBox(project), contentBox(next));
  const placed = <Place extends Box>(place: Place): Place => (isMoved ? follow(place) : place);
  const change = (item: CollageItem): CollageItem => {
    if (isMosaic(item)) {
      const moved = placed(item);
      return grow ? { ...moved, gap: clamp(moved.gap + grow, 0, COLLAGE_MOST.gap) } : moved;
    }
    if (!isFrame(item)) return item;
    const frame = restyled(item, settings);
    if (!frame.box || !(isMoved || grow)) return frame;
    const box = placed(frame.box);
    return { ...frame, box: grow ? shrunk(box, grow) : box };
  };
  return unlessSame(project, { ...next, items: project.items.map(change) });
}
