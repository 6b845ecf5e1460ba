import { coverUnseen } from './seen-pictures.ts';
import { fileOf, isDrawing, isOpaque, surfaceOf } from './svg/picture-files.ts';

/** The size in pixels of a picture full of tiles, that of one tile, and how the first tile lies in the picture. */
export interface Spread {
  width: number;
  height: number;
  tile: { width: number; height: number };
  place: DOMMatrix;
}

export const spreadText = ({ width, height, tile, place: { a, b, c, d, e, f } }: Spread): string =>
  [width, height, tile.width, tile.height, a, b, c, d, e, f].join(' ');

function readSpread(text: string): Spread {
  const [width = 1, height = 1, across = 1, down = 1, ...place] = text.split(' ').map(Number);
  return { width, height, tile: { width: across, height: down }, place: new DOMMatrix(place) };
}

async function spread(address: string, file: string, text: string, mask: string): Promise<string> {
  const picture = Object.assign(new Image(), { src: file });
  await picture.decode();
  const { tile, place, ...size } = readSpread(text);
  const one = surfaceOf(tile.width, tile.height);
  one.imageSmoothingQuality = 'high';
  one.drawImage(picture, 0, 0, tile.width, tile.height);
  const all = surfaceOf(size.width, size.height);
  const paint = all.createPattern(one.canvas, 'repeat')!;
  paint.setTransform(place);
  all.fillStyle = paint;
  all.fillRect(0, 0, size.width, size.height);
  if (mask) await coverUnseen(all, mask, isOpaque(all));
  return isDrawing(address) ? all.canvas.toDataURL() : fileOf(all.canvas);
}

let last: Promise<unknown> = Promise.resolve();

/**
 * A picture that is full of tiles, with no seams between them: the one in this file, as often as it fits in, and only where
 * a mask shows it. Large ones take much memory, so that they are made one after the other.
 */
export function spreadTiles(address: string, file: string, text: string, mask: string): Promise<string> {
  const next = last.then(() => spread(address, file, text, mask));
  last = next.catch(() => {});
  return next;
}
