import { holding, util, type FabricImage, type TMat2D } from '@vantelle/canvas-engine/scene';
import { cropGeometry, type CropRect, type PixelBox } from '../../page/pixels/picture-crop.ts';
import { sidesOf } from '../../page/pixels/picture-place.ts';

const LONGEST_SIDE = 1600;

/** The picture with its filters and without its crop, turn, frame, outline and shadow. */
export function drawWhole(picture: FabricImage, { fullWidth, fullHeight }: CropRect): HTMLCanvasElement {
  const { unit } = cropGeometry(picture)!;
  const width = fullWidth / unit;
  const height = fullHeight / unit;
  const whole = { cropX: 0, cropY: 0, width, height, strokeWidth: 0, clipPath: undefined, opacity: 1 };
  const multiplier = Math.min(1, LONGEST_SIDE / Math.max(width, height));
  const look = { multiplier, withoutTransform: true, withoutShadow: true, enableRetinaScaling: false };
  try {
    return holding(picture, { ...whole, dirty: true }, () => picture.toCanvasElement(look));
  } finally {
    picture.set({ dirty: true });
    picture.setCoords();
  }
}

/** Where a picture's file lies on the page: what a pixel to the right and one down come to, and where its corner is. */
export interface FilePlace {
  across: { x: number; y: number };
  down: { x: number; y: number };
  corner: { x: number; y: number };
}

/** `shown` is the part of the file that the picture shows. */
export function filePlace(picture: FabricImage, shown: PixelBox): FilePlace {
  const { unit } = cropGeometry(picture)!;
  const [a, b, c, d, x, y] = picture.calcTransformMatrix();
  const across = { x: a / unit, y: b / unit };
  const down = { x: c / unit, y: d / unit };
  const beside = shown.x + shown.width / 2;
  const above = shown.y + shown.height / 2;
  const corner = {
    x: x - beside * across.x - above * down.x,
    y: y - beside * across.y - above * down.y,
  };
  return { across, down, corner };
}

/** The same for a picture that shows `shown` through a mask and fills this box with it. */
export function placeThrough(picture: FabricImage, box: TMat2D, shown: PixelBox): FilePlace {
  const { width, angle } = sidesOf(box);
  const scale = width / shown.width;
  const turn = util.degreesToRadians(angle);
  const x = picture.flipX ? -scale : scale;
  const y = picture.flipY ? -scale : scale;
  const across = { x: x * Math.cos(turn), y: x * Math.sin(turn) };
  const down = { x: -y * Math.sin(turn), y: y * Math.cos(turn) };
  const beside = shown.x + shown.width / 2;
  const above = shown.y + shown.height / 2;
  const corner = {
    x: box[4] - beside * across.x - above * down.x,
    y: box[5] - beside * across.y - above * down.y,
  };
  return { across, down, corner };
}
