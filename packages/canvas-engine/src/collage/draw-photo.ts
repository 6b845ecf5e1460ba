import {
  clamp,
  placement,
  type FramePhoto,
  type PhotoPlacement,
} from '@vantelle/design-format/collage/index';
import type { Context2D, HostPicture, PicturePlace } from '../video/host.ts';

/** The area of a frame that shows its photo. */
interface Area {
  w: number;
  h: number;
}

/** Draws a part of a picture, out of the copy that suits the place where there are several. */
export function putPicture(g: Context2D, picture: HostPicture, ...place: PicturePlace): void {
  if (picture.draw) picture.draw(g, ...place);
  else g.drawImage(picture.source, ...place);
}

/** The stretch of a photo's side that an area shows, with some more at both ends. */
function seen(side: number, room: number, pan: number, more: number): [from: number, length: number] {
  const from = clamp(room * (1 - pan) - more, 0, side);
  return [from, clamp(side - room * (1 + pan) + more, from, side) - from];
}

/** What an area shows of its photo: it may be a small part of a large one. */
function seenPart({ width, height }: HostPicture, place: PhotoPlacement, image: FramePhoto, more: number) {
  const { scale, rangeX, rangeY } = place;
  const [panX, panY] = [clamp(image.panX, -1, 1), clamp(image.panY, -1, 1)];
  const [x, w] = seen(width, rangeX / scale, image.flipX ? -panX : panX, more / scale);
  const [y, h] = seen(height, rangeY / scale, image.flipY ? -panY : panY, more / scale);
  return { x, y, w, h };
}

/** Draws a photo so that it covers an area; `beside` is how far round the area it is needed. */
export function drawPhoto(
  g: Context2D,
  picture: HostPicture,
  { w, h }: Area,
  image: FramePhoto,
  beside = Infinity,
): void {
  const { width, height } = picture;
  const place = placement(width, height, w, h, image);
  const { cx, cy, angle, scale } = place;
  const part = seenPart(picture, place, image, beside);
  g.translate(cx, cy);
  g.rotate(angle);
  g.scale(image.flipX ? -scale : scale, image.flipY ? -scale : scale);
  const target = [part.x - width / 2, part.y - height / 2, part.w, part.h] as const;
  putPicture(g, picture, part.x, part.y, part.w, part.h, ...target);
}

/** Draws a picture over a whole area, its middle in the middle. */
export function coverWith(g: Context2D, picture: HostPicture, w: number, h: number): void {
  const scale = Math.max(w / picture.width, h / picture.height);
  const [wide, high] = [picture.width * scale, picture.height * scale];
  putPicture(g, picture, 0, 0, picture.width, picture.height, (w - wide) / 2, (h - high) / 2, wide, high);
}
