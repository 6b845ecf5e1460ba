import type { SceneObject } from '../contracts.ts';
import type { PatternFill } from '../looks-record.ts';
import { num } from '../maths.ts';
import { FabricText, Path, type Pattern, util } from '../scene.ts';
import { attr } from '../svg/markup.ts';
import { patternTile } from './motifs.ts';
import { rotationOf } from './pattern-fill.ts';

const definition = (id: number, width: number, height: number, transform: string, content: string): string =>
  `<pattern id="SVGID_${id}" patternUnits="userSpaceOnUse" x="0" y="0" width="${num(width)}" height="${num(height)}"` +
  ` patternTransform="${transform}">\n${content}\n</pattern>\n`;

const translate = (x: number, y: number): string => `translate(${num(x)} ${num(y)})`;

/** An object's markup is drawn about its centre, that of a path where its data lies. */
const middleOf = (object: SceneObject): { x: number; y: number } =>
  object instanceof Path ? object.pathOffset : { x: 0, y: 0 };

/** The way to an object's top left corner, where patterns start. */
function toCorner(object: SceneObject, { x, y }: { x: number; y: number }, pattern?: Pattern): string {
  const { offsetX = 0, offsetY = 0 } = pattern ?? {};
  return translate(x - (object.width || 0) / 2 + offsetX, y - (object.height || 0) / 2 + offsetY);
}

/** A pattern fill as an SVG definition, drawn from its record. */
export function patternFillSvg(fill: PatternFill, { id }: Pattern, object: SceneObject): string {
  const { w, h, body } = patternTile(fill);
  const turn = rotationOf(fill) ? ` rotate(${num(rotationOf(fill))})` : '';
  return definition(id, w, h, toCorner(object, middleOf(object)) + turn, body);
}

/** A picture that is repeated over an object, or along its outline, as an SVG definition: as large as on the canvas. */
export function patternPictureSvg(pattern: Pattern, object: SceneObject): string {
  const { naturalWidth, naturalHeight, width, height } = pattern.source as HTMLImageElement;
  const across = naturalWidth || width;
  const down = naturalHeight || height;
  const address = attr(pattern.sourceToString());
  const picture = `<image x="0" y="0" width="${across}" height="${down}" xlink:href="${address}"></image>`;
  const own = pattern.patternTransform ? ` ${util.matrixToSVG(pattern.patternTransform)}` : '';
  return definition(pattern.id, across, down, placeOf(pattern, object) + own, picture);
}

/** On an outline a picture keeps its size, whatever the object's. */
function placeOf(pattern: Pattern, object: SceneObject): string {
  const middle = middleOf(object);
  const corner = toCorner(object, middle, pattern);
  if (object.stroke !== pattern || object.fill === pattern) return corner;
  const { x, y } = object.getObjectScaling();
  const unscaled = `scale(${1 / (x || 1)} ${1 / (y || 1)})`;
  return object.strokeUniform && !(object instanceof FabricText)
    ? `${translate(middle.x, middle.y)} ${unscaled} ${toCorner(object, { x: 0, y: 0 }, pattern)}`
    : `${corner} ${unscaled}`;
}
