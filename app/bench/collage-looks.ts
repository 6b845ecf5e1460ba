/** Photos in the frames of collages and mosaics, as the editor puts them on a page. */
import { COLLAGE_LAYOUTS } from '../../packages/design-format/src/collage/layouts.table.ts';
import { frameBoxes, type FrameBox } from '../../packages/design-format/src/collage/layouts.ts';
import { ARRANGEMENTS } from '../../packages/design-format/src/collage/mosaic-cells.ts';
import { mosaicTiles, type DrawOutline } from '../../packages/design-format/src/collage/mosaic.ts';
import type { Dice, Values } from './dice.ts';
import { commands } from './drawn-looks.ts';
import { PHOTO } from './photo.ts';

/** The room for a collage in its cell. */
const SIZE = { width: 150, height: 110 };
const CENTRED = { originX: 'center', originY: 'center' };
const EMPTY = '#e6e4ee';

/** A photo that covers a box, cut out along a frame that stands at this place of the page. */
function photoIn(
  { x, y, width, height, rotation = 0 }: Omit<FrameBox, 'round' | 'rotation'> & { rotation?: number },
  frame: Values,
): Values {
  const turn = (rotation * Math.PI) / 180;
  const cos = Math.abs(Math.cos(turn));
  const sin = Math.abs(Math.sin(turn));
  const scale = Math.max(
    (width * cos + height * sin) / PHOTO.width,
    (width * sin + height * cos) / PHOTO.height,
  );
  return {
    ...PHOTO,
    ...CENTRED,
    type: 'image',
    qtvElementType: 'image',
    crossOrigin: 'anonymous',
    left: x + width / 2,
    top: y + height / 2,
    scaleX: scale,
    scaleY: scale,
    strokeWidth: 0,
    clipPath: { ...frame, strokeWidth: 0, absolutePositioned: true },
  };
}

function frameOf({ width, height, round, path, rotation }: FrameBox, radius: number): Values {
  const own = { ...CENTRED, angle: rotation, fill: EMPTY };
  if (path) {
    const scale = Math.min(width, height) / 100;
    return { ...own, type: 'path', path: commands(path, { scale, left: 0, top: 0 }) };
  }
  if (round) return { ...own, type: 'ellipse', width, height, rx: width / 2, ry: height / 2 };
  return { ...own, type: 'rect', width, height, rx: radius, ry: radius };
}

/** The frames of a layout with their photos, prints with their white edges. */
function collage(dice: Dice, { left, top }: Values): Values {
  const boxes = frameBoxes(dice.one(COLLAGE_LAYOUTS), SIZE, { spacing: dice.between(0, 6), margin: 0 });
  const radius = dice.between(0, 10);
  const objects = boxes.slice(0, 8).flatMap((box) => {
    const x = box.x - SIZE.width / 2;
    const y = box.y - SIZE.height / 2;
    const frame = frameOf(box, radius);
    const centre = { left: x + box.width / 2, top: y + box.height / 2 };
    const edge = box.edge && {
      stroke: '#ffffff',
      strokeWidth: 2 * box.edge,
      paintFirst: 'stroke',
      shadow: { color: 'rgba(0,0,0,0.3)', blur: box.edge, offsetX: 0, offsetY: box.edge / 4 },
    };
    const onPage = { left: Number(left) + centre.left, top: Number(top) + centre.top };
    return [
      { ...frame, ...centre, strokeWidth: 0, ...edge },
      photoIn({ ...box, x, y }, { ...frame, ...onPage }),
    ];
  });
  return { ...SIZE, objects };
}

const ellipse: DrawOutline = (width, height) => ({
  width,
  height,
  values: Array.from({ length: width * height }, (_, at) => {
    const x = (at % width) + 0.5;
    const y = Math.floor(at / width) + 0.5;
    return Math.hypot((2 * x) / width - 1, (2 * y) / height - 1) <= 1 ? 1 : 0;
  }),
});

/** An ellipse of photos, each cut out along its tile. */
function mosaic(dice: Dice, { left, top }: Values): Values {
  const box = { x: -SIZE.width / 2, y: -SIZE.height / 2, ...SIZE };
  const grid = { arrange: dice.one(ARRANGEMENTS), rows: 2, cols: dice.one([2, 3]), seed: 1 };
  const outline = { kind: 'shape', path: '' } as const;
  const tiles = mosaicTiles({ ...grid, outline, gap: dice.between(0, 4) }, box, ellipse);
  const objects = tiles.flatMap(({ d }) => {
    const tile = { type: 'path', fill: EMPTY, fillRule: 'evenodd', strokeWidth: 0 };
    const place = { scale: 1, left: Number(left), top: Number(top) };
    return [{ ...tile, path: commands(d) }, photoIn(box, { ...tile, path: commands(d, place) })];
  });
  return { ...SIZE, objects };
}

export const COLLAGE_LOOKS = [
  { for: ['group'], make: collage },
  { for: ['group'], make: mosaic },
];
