import type {
  CollageMedia,
  CollageProject,
  FrameItem,
  MosaicItem,
  MosaicOutline,
  ShapeItem,
  TextItem,
} from '@vantelle/design-format/collage/index';
import { freshImage, tilesOf } from '@vantelle/design-format/collage/index';
import type { FrameShapeLook, PanelItem, Point } from './collage-types.ts';
import { flatColour, isLight } from './flat-colour.ts';

/** What only things on a timeline have. */
const TIMES = new Set(['start', 'duration', 'in', 'out', 'emphasis', 'transition', 'fadeIn', 'fadeOut']);
const DARK_WORDS = '#1f1f24';
/** Of the page's shorter side. */
const FRAME_SHARE = 0.4;
/** Widths of new frames in heights; the others are as wide as tall. */
const FRAME_ASPECTS: Partial<Record<FrameItem['shape'], number>> = { oval: 1.3, polaroid: 0.84 };

/** A box about a point. */
export const about = <Place extends { width: number; height: number }>(place: Place, { x, y }: Point) => ({
  ...place,
  x: x - place.width / 2,
  y: y - place.height / 2,
});

/** Words or a shape of a panel as an item of the page; nothing for what collages don't have. */
export function itemFromPanel(
  item: PanelItem,
  page: Pick<CollageProject, 'width' | 'height'>,
  id: string,
): TextItem | ShapeItem | null {
  const clip = item.make(page, id, 0);
  if (clip.kind !== 'text' && clip.kind !== 'shape') return null;
  return Object.fromEntries(Object.entries(clip).filter(([field]) => !TIMES.has(field))) as never;
}

/** Light words on a light ground are dark instead. */
export function readable<Item extends TextItem | ShapeItem>(item: Item, project: CollageProject): Item {
  const isPlain = item.kind === 'text' && !item.background;
  return isPlain && isLight(item.color) && isLight(flatColour(project.background))
    ? { ...item, color: DARK_WORDS }
    : item;
}

/** A free frame; without a point in the middle of the page. */
export function shapedFrame(
  { width, height }: CollageProject,
  { shape, path, evenOdd, shapeName }: FrameShapeLook,
  id: string,
  at: Point = { x: width / 2, y: height / 2 },
): FrameItem {
  const tall = Math.min(width, height) * FRAME_SHARE;
  const size = { width: tall * (FRAME_ASPECTS[shape] ?? 1), height: tall };
  const drawn = { path, ...(evenOdd && { evenOdd }), ...(shapeName && { shapeName }) };
  return {
    kind: 'frame',
    id,
    shape,
    ...(path && drawn),
    box: { ...about(size, at), rotation: 0 },
  };
}

/** The one frame that takes the place of a mosaic, with the first photo that shows in it. */
export function frameOfMosaic(
  project: CollageProject,
  mosaic: MosaicItem,
  outline: Extract<MosaicOutline, { kind: 'shape' }>,
  id: string,
): FrameItem {
  const { x, y, width, height } = mosaic;
  const photo = tilesOf(project, mosaic.id).find(({ image, hidden }) => image && !hidden)?.image;
  return {
    kind: 'frame',
    id,
    shape: 'path',
    path: outline.path,
    ...(outline.evenOdd && { evenOdd: true }),
    ...(outline.name && { shapeName: outline.name }),
    box: { x, y, width, height, rotation: 0 },
    ...(photo && { image: { ...photo, zoom: 1, panX: 0, panY: 0 } }),
  };
}

/** Of the page's shorter side: the longer side of a photo that gets a frame of its own. */
const PHOTO_SHARE = 0.45;

/** A free frame in the shape of a photo, in the middle of the page. */
export function photoFrame({ width, height }: CollageProject, photo: CollageMedia, id: string): FrameItem {
  const scale = (Math.min(width, height) * PHOTO_SHARE) / Math.max(photo.width, photo.height);
  const size = { width: photo.width * scale, height: photo.height * scale };
  const box = { ...about(size, { x: width / 2, y: height / 2 }), rotation: 0 };
  return { kind: 'frame', id, shape: 'rect', box, image: freshImage(photo.id) };
}
