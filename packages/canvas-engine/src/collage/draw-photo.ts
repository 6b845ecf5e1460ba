import { clamp, placement, type FramePhoto } from '@vantelle/design-format/collage/index';
import type { Context2D, HostPicture, PicturePlace } from '../video/host.ts';
import { adjustFilter } from './adjust-filter.ts';
import { layerLike } from './page-drawing.ts';

/** The area that shows a photo; it begins at 0. */
interface Area {
  w: number;
  h: number;
}

type Photo = Omit<FramePhoto, 'media'>;

/** Draws a part of a picture, out of the copy that suits the place where there are several. */
function putPicture(g: Context2D, picture: HostPicture, ...place: PicturePlace): void {
  if (picture.draw) picture.draw(g, ...place);
  else g.drawImage(picture.source, ...place);
}

/** A piece of a photo's side, in its own pixels. Beyond the photo's edges it lies mirrored. */
interface Piece {
  from: number;
  length: number;
  origin: number;
  turn: 1 | -1;
}

/** What an area shows of a photo's side, with some `more` at both ends. */
function piecesOf(side: number, room: number, pan: number, more: number, isMirrored: boolean): Piece[] {
  const from = room * (1 - pan) - more;
  const until = side - room * (1 + pan) + more;
  const first = clamp(from, 0, side);
  const last = clamp(until, 0, side);
  const own: Piece = { from: first, length: last - first, origin: 0, turn: 1 };
  if (!isMirrored) return [own];
  const before = Math.min(side, -from);
  const after = Math.min(side, until - side);
  return [
    own,
    ...(before > 0 ? [{ from: 0, length: before, origin: 0, turn: -1 } as const] : []),
    ...(after > 0 ? [{ from: side - after, length: after, origin: 2 * side, turn: -1 } as const] : []),
  ];
}

interface Beside {
  /** How far round the area the photo is needed, in units of the area; all of it when absent. */
  beside?: number;
  /** Goes on mirrored where the photo ends. */
  isMirrored?: boolean;
}

/** Draws a photo so that it covers an area. */
export function drawPhoto(
  g: Context2D,
  picture: HostPicture,
  { w, h }: Area,
  image: Photo,
  { beside = Infinity, isMirrored = false }: Beside = {},
): void {
  const { width, height } = picture;
  const { cx, cy, angle, scale, rangeX, rangeY } = placement(width, height, w, h, image);
  const pan = (value: number, flip?: boolean): number => clamp(flip ? -value : value, -1, 1);
  const more = beside / scale;
  const across = piecesOf(width, rangeX / scale, pan(image.panX, image.flipX), more, isMirrored);
  const down = piecesOf(height, rangeY / scale, pan(image.panY, image.flipY), more, isMirrored);
  g.translate(cx, cy);
  g.rotate(angle);
  g.scale(image.flipX ? -scale : scale, image.flipY ? -scale : scale);
  for (const x of across)
    for (const y of down) {
      const part = [x.from, y.from, x.length, y.length] as const;
      g.save();
      g.translate(x.origin - width / 2, y.origin - height / 2);
      g.scale(x.turn, y.turn);
      putPicture(g, picture, ...part, ...part);
      g.restore();
    }
}

/** Canvas pixels that a photo is drawn beyond its area, so that its edge doesn't show. */
const MARGIN = 2;

/** A blur of several times as many pixels is made on a smaller picture: it leaves nothing finer to see. */
const FINEST_BLUR = 8;

/** Draws a photo over an area as it is adjusted. A blurred one is as full at its edges as in its middle. */
export function drawAdjusted(
  g: Context2D,
  picture: HostPicture,
  area: Area,
  image: Photo,
  pixels: number,
): void {
  const blur = image.adjust?.blur ?? 0;
  const beside = MARGIN / pixels + 3 * blur;
  g.filter = adjustFilter(image.adjust, pixels);
  if (!(blur > 0)) return drawPhoto(g, picture, area, image, { beside });
  const smaller = Math.max(1, Math.floor((blur * pixels) / FINEST_BLUR));
  const wide = area.w + 2 * beside;
  const high = area.h + 2 * beside;
  const layer = layerLike(g, Math.ceil((wide * pixels) / smaller), Math.ceil((high * pixels) / smaller));
  if (smaller > 1) layer.imageSmoothingQuality = 'medium';
  layer.scale(layer.canvas.width / wide, layer.canvas.height / high);
  layer.translate(beside, beside);
  drawPhoto(layer, picture, area, image, { beside, isMirrored: true });
  const place = [-beside, -beside, wide, high] as const;
  if (smaller === 1) return g.drawImage(layer.canvas, ...place);
  const soft = layerLike(g, layer.canvas.width, layer.canvas.height);
  soft.filter = adjustFilter(image.adjust, pixels / smaller);
  soft.drawImage(layer.canvas, 0, 0);
  g.filter = 'none';
  g.drawImage(soft.canvas, ...place);
}
