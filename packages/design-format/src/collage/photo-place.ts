import { clamp } from '../video/maths.ts';
import { isFrame, isLocked, itemOf, replaceItem } from './items.ts';
import type { CollageItem, CollageProject, FramePhoto } from './project-types.ts';

/** How a photo lies in the area that shows it. */
export interface PhotoPlacement {
  /** The photo's centre within the area. */
  cx: number;
  cy: number;
  /** Collage pixels to a pixel of the photo. */
  scale: number;
  /** Radians. */
  angle: number;
  /** How far a pan of 1 moves the centre, along the photo's own sides. */
  rangeX: number;
  rangeY: number;
}

type Turned = Partial<Pick<FramePhoto, 'zoom' | 'panX' | 'panY' | 'rotation'>>;

/** A photo that just covers its frame. */
export const freshImage = (media: string): FramePhoto => ({
  media,
  zoom: 1,
  panX: 0,
  panY: 0,
  rotation: 0,
});

/** Where a photo of `iw` × `ih` pixels lies so that it covers an area of `w` × `h`, however it is turned. */
export function placement(iw: number, ih: number, w: number, h: number, image: Turned): PhotoPlacement {
  const angle = ((image.rotation ?? 0) * Math.PI) / 180;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const wide = w * Math.abs(cos) + h * Math.abs(sin);
  const tall = w * Math.abs(sin) + h * Math.abs(cos);
  const zoom = Math.max(1, image.zoom || 1);
  const scale = Math.max(wide / Math.max(1, iw), tall / Math.max(1, ih)) * zoom;
  const rangeX = Math.max(0, (iw * scale - wide) / 2);
  const rangeY = Math.max(0, (ih * scale - tall) / 2);
  const x = clamp(image.panX ?? 0, -1, 1) * rangeX;
  const y = clamp(image.panY ?? 0, -1, 1) * rangeY;
  return { cx: w / 2 + x * cos - y * sin, cy: h / 2 + x * sin + y * cos, scale, angle, rangeX, rangeY };
}

/** Less room than this comes from rounding: nothing to move a photo in. */
const NO_ROOM = 1e-6;

/** The pan of a photo that was dragged by `dx` and `dy` within its area. */
export function panned(
  iw: number,
  ih: number,
  w: number,
  h: number,
  image: Turned,
  dx: number,
  dy: number,
): Pick<FramePhoto, 'panX' | 'panY'> {
  const { angle, rangeX, rangeY } = placement(iw, ih, w, h, image);
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const moved = (pan = 0, by: number, range: number): number =>
    range > NO_ROOM ? clamp(pan + by / range, -1, 1) : 0;
  return {
    panX: moved(image.panX, dx * cos + dy * sin, rangeX),
    panY: moved(image.panY, dy * cos - dx * sin, rangeY),
  };
}

/** A frame with another photo, or with none. */
function holding<Item extends CollageItem>(item: Item, image?: FramePhoto): Item {
  const { image: _old, ...empty } = item as Item & { image?: FramePhoto };
  return (image ? { ...empty, image } : empty) as Item;
}

/** Puts a photo into a frame. It takes over the adjustments of the one that was there. */
export const setImage = (project: CollageProject, frame: string, media: string): CollageProject =>
  replaceItem(project, frame, (item) => {
    if (!isFrame(item)) return item;
    const adjust = item.image?.adjust;
    return holding(item, { ...freshImage(media), ...(adjust && { adjust }) });
  });

/** A photo in a frame of another shape: it is fitted anew, but looks as before. */
export const refitted = (image: FramePhoto): FramePhoto => ({ ...image, zoom: 1, panX: 0, panY: 0 });

/** Lets two frames swap their photos. */
export function swapImages(project: CollageProject, a: string, b: string): CollageProject {
  const one = itemOf(project, a);
  const other = itemOf(project, b);
  if (one === other || !isFrame(one) || !isFrame(other) || !(one.image || other.image)) return project;
  if (isLocked(project, one) || isLocked(project, other)) return project;
  const given = (image?: FramePhoto): FramePhoto | undefined => image && refitted(image);
  const swapped = replaceItem(project, a, (item) => holding(item, given(other.image)));
  return replaceItem(swapped, b, (item) => holding(item, given(one.image)));
}
