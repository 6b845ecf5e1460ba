import { mongoObjectId, type SceneObject } from '@vantelle/canvas-engine';
import {
  Ellipse,
  type FabricImage,
  Path,
  Point,
  Rect,
  Shadow,
  type TMat2D,
  util,
} from '@vantelle/canvas-engine/scene';
import type { FrameBox } from '@vantelle/design-format/collage/layouts';
import type { Box, MosaicTile } from '@vantelle/design-format/collage/mosaic';
import { emptyColour } from '@vantelle/design-format/collage/photo-frames';
import type { CollageMark, MosaicMark } from '../elements/collage-record.ts';
import { boxOf, fillBox, movedLook, placeOf, quartersOff, turnBox } from '../pixels/picture-place.ts';

const { multiplyTransformMatrices: times, qrDecompose } = util;

const PLAIN = { strokeWidth: 0, originX: 'center', originY: 'center' } as const;
const SOFT_CORNER = 0.12;

/** The corner radius of a rectangular frame. */
export function cornerOf(
  { width, height }: Pick<Box, 'width' | 'height'>,
  radius: number,
  soft = false,
): number {
  const side = Math.min(width, height);
  return Math.min(soft ? Math.max(radius, SOFT_CORNER * side) : radius, side / 2);
}

const centreOf = ({ x, y, width, height }: Box): Point => new Point(x + width / 2, y + height / 2);

/** An outline, drawn in a box of 100 by 100, as large as fits into another box. It isn't scaled: its shadow would be, too. */
export function outlineFrame(
  outline: string,
  { width, height }: Pick<Box, 'width' | 'height'>,
  evenOdd = false,
) {
  const drawn = new Path(outline, PLAIN);
  const scale = Math.min(width / (drawn.width || 1), height / (drawn.height || 1));
  const path = util.transformPath(drawn.path, [scale, 0, 0, scale, 0, 0], drawn.pathOffset);
  return new Path(path, { ...PLAIN, fillRule: evenOdd ? 'evenodd' : 'nonzero' });
}

const LOOK = [
  ...['fill', 'opacity', 'stroke', 'strokeWidth', 'strokeDashArray', 'strokeLineCap', 'strokeLineJoin'],
  ...['paintFirst', 'shadow'],
];

/** Lets a frame that takes another's place look like that one. */
export function takeLook(frame: SceneObject, old: SceneObject): void {
  const look = Object.fromEntries(LOOK.map((key) => [key, old.get(key)]));
  frame.set({ ...look, qtvStyles: { ...old.qtvStyles } });
}

function shapeFor(box: FrameBox, radius: number): SceneObject {
  const { width, height } = box;
  if (box.path) return outlineFrame(box.path, box);
  if (box.round) return new Ellipse({ ...PLAIN, rx: width / 2, ry: height / 2 });
  const corner = cornerOf(box, radius, box.soft);
  return new Rect({ ...PLAIN, width, height, rx: corner, ry: corner });
}

/** The white edge of a print, with a soft shadow. People change both like those of any shape. */
function printLook(edge: number): Partial<SceneObject> {
  const strokeWidth = Math.round(2 * edge);
  const blur = Math.round(edge);
  const distance = Math.round(edge / 4);
  return {
    stroke: '#ffffff',
    strokeWidth,
    paintFirst: 'stroke',
    shadow: new Shadow({ color: 'rgba(0,0,0,0.3)', blur, offsetX: 0, offsetY: distance }),
    qtvStyles: {
      strokeChecked: true,
      strokeValue: strokeWidth,
      strokeColor: '#ffffff',
      strokeOpacity: 1,
      shadowChecked: true,
      shadowColor: '#000000',
      shadowOpacity: 0.3,
      shadowAngle: 90,
      shadowDistance: distance,
      shadowBlur: blur,
    },
  };
}

export function collageFrame(box: FrameBox, mark: CollageMark): SceneObject {
  const frame = shapeFor(box, mark.radius);
  frame.set({
    id: mongoObjectId(),
    qtvElementType: 'shape',
    qtvName: `Collage frame ${mark.n + 1}`,
    qtvStyles: {},
    qtvCollage: mark,
    fill: mark.fill,
    angle: box.rotation,
    ...(box.edge && printLook(box.edge)),
  });
  frame.setXY(centreOf(box), 'center', 'center');
  frame.setCoords();
  return frame;
}

/** A tile of a mosaic, which may be turned as a whole about the middle of its box. */
export function mosaicFrame(
  { d, odd }: MosaicTile,
  mark: CollageMark,
  mosaic: Omit<MosaicMark, 'at'>,
  angle = 0,
) {
  const frame = new Path(d, { fillRule: 'evenodd', strokeWidth: 0 });
  const at = { x: frame.left, y: frame.top };
  const centre = frame.getCenterPoint().rotate(util.degreesToRadians(angle), centreOf(mosaic.box));
  frame.set({
    id: mongoObjectId(),
    qtvElementType: 'shape',
    qtvName: `Collage photo ${mark.n + 1}`,
    qtvStyles: {},
    qtvCollage: { ...mark, mosaic: { ...mosaic, at } },
    fill: emptyColour(mark.fill, odd),
    objectCaching: false,
    angle,
  });
  frame.setXY(centre, 'center', 'center');
  frame.setCoords();
  return frame;
}

/** Where a mosaic stands now, told by one of its tiles. */
export function mosaicPlace(tile: SceneObject, { box, at }: MosaicMark): { box: Box; angle: number } {
  const isCentred = tile.originX === 'center';
  const [x, y] = isCentred ? [at.x, at.y] : [at.x + tile.width / 2, at.y + tile.height / 2];
  const change = times(placeOf(tile), [1, 0, 0, 1, -x, -y]);
  const centre = centreOf(box).transform(change);
  const { angle, scaleX, scaleY } = qrDecompose(change);
  const width = box.width * Math.abs(scaleX);
  const height = box.height * Math.abs(scaleY);
  return { box: { x: centre.x - width / 2, y: centre.y - height / 2, width, height }, angle };
}

/** Puts a photo from one place into a frame, where it goes on showing what it showed before. */
export function moveInto(frame: SceneObject, photo: SceneObject, from: TMat2D): void {
  const picture = photo as FabricImage;
  const quarters = quartersOff(photo, from);
  const box = turnBox(boxOf(frame), quarters);
  fillBox(picture, box, movedLook(picture, turnBox(from, quarters), box));
  cutOut(photo, frame);
}

const FORM = [
  ...['originX', 'originY', 'left', 'top', 'width', 'height', 'scaleX', 'scaleY', 'angle', 'flipX', 'flipY'],
  ...['skewX', 'skewY', 'rx', 'ry', 'fillRule'],
] as const;

/** Cuts a photo out along a frame. One of another kind than collages are made with keeps the cut-out that it has. */
function cutOut(photo: SceneObject, frame: SceneObject): void {
  const form = Object.fromEntries(FORM.filter((key) => key in frame).map((key) => [key, frame.get(key)]));
  const copies: Partial<Record<string, () => SceneObject>> = {
    rect: () => new Rect(form),
    ellipse: () => new Ellipse(form),
    path: () => new Path((frame as Path).path, form),
  };
  const copy = copies[frame.type]?.();
  copy?.set({ id: frame.id, absolutePositioned: true, strokeWidth: 0 });
  frame.set({ perPixelTargetFind: false });
  photo.set({ dirty: true, ...(copy && { clipPath: copy }) });
}
