import { number, svgUrl } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import type { PatternFill } from '../looks-record.ts';
import { num } from '../maths.ts';
import { Pattern } from '../scene.ts';
import { patternTile, type PatternTile } from './motifs.ts';

/** Bitmap pixels for each object unit of a fill, so that it stays sharp when the page is enlarged. */
const PATTERN_RES = 3;
/** The longest side of a fill's bitmap; larger tiles are drawn coarser. */
const MAX_SIDE = 4096;

/** The pattern that fills an object: its own, or that of the group it is part of. */
export function patternFillOf(object?: SceneObject | null): PatternFill | undefined {
  const governing = [object, object?.group].map((each) => each?.qtvStyles?.patternFill);
  return governing.find((fill) => typeof fill === 'object' && fill?.kind) ?? undefined;
}

/** Degrees that a pattern is turned by. */
export const rotationOf = ({ rotation }: PatternFill): number => number(rotation);

const svgOpening = (width: string, height: string, viewBox: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">`;

const tileDocument = ({ w, h, body }: PatternTile, resolution: number): string =>
  `${svgOpening(num(w * resolution), num(h * resolution), `0 0 ${num(w)} ${num(h)}`)}${body}</svg>`;

/** An SVG document of one repeat, `res` pixels for each object unit. */
export const patternTileSvg = (fill: PatternFill, res = 1): string => tileDocument(patternTile(fill), res);

/** A square sample of a pattern as an SVG document. */
export function patternSwatchSvg(fill: PatternFill, size = 56): string {
  const { w, h, body } = patternTile({ ...fill, scale: (fill.scale || 100) * 0.55 });
  const turn = rotationOf(fill) && ` patternTransform="rotate(${rotationOf(fill)})"`;
  return (
    svgOpening(`${size}`, `${size}`, `0 0 ${size} ${size}`) +
    `<defs><pattern id="p" patternUnits="userSpaceOnUse" width="${num(w)}" height="${num(h)}"${turn || ''}>` +
    `${body}</pattern></defs><rect width="${size}" height="${size}" fill="url(#p)"/></svg>`
  );
}

/** The paint of a pattern fill, to set as an object's `fill`. */
export async function makePatternFill(fill: PatternFill): Promise<Pattern> {
  const tile = patternTile(fill);
  const picture = await tilePicture(svgUrl(tileDocument(tile, PATTERN_RES)));
  const bitmap = document.createElement('canvas');
  const side = (length: number) => Math.min(MAX_SIDE, Math.max(1, Math.round(length * PATTERN_RES)));
  bitmap.width = side(tile.w);
  bitmap.height = side(tile.h);
  bitmap.getContext('2d')!.drawImage(picture, 0, 0, bitmap.width, bitmap.height);
  // The browser makes a canvas smaller with jagged edges, and a picture, which a stored fill has, with smooth ones.
  const source = await tilePicture(bitmap.toDataURL());
  const turn = (rotationOf(fill) * Math.PI) / 180;
  const x = tile.w / source.width;
  const y = tile.h / source.height;
  const cos = Math.cos(turn);
  const sin = Math.sin(turn);
  const patternTransform: Pattern['patternTransform'] = [cos * x, sin * x, -sin * y, cos * y, 0, 0];
  return new Pattern({ source, repeat: 'repeat', patternTransform });
}

const tilePicture = (url: string): Promise<HTMLImageElement> =>
  new Promise((resolve, reject) => {
    const picture = new Image();
    picture.onload = () => resolve(picture);
    picture.onerror = () => reject(new Error('pattern tile did not draw'));
    picture.src = url;
  });
