import { drawnArea, type ShapeItem, type TextItem } from '@vantelle/design-format/collage/index';
import { drawShapeClip, drawTextBox } from '../video/draw.ts';
import type { Context2D } from '../video/host.ts';
import { drawApart, type PageDrawing } from './page-drawing.ts';

type Shadow = NonNullable<TextItem['shadow']>;

const onCanvas = (shadow: Shadow | undefined, pixels: number): Shadow | undefined =>
  shadow && { ...shadow, blur: shadow.blur * pixels, x: shadow.x * pixels, y: shadow.y * pixels };

function drawInPlace(g: Context2D, { host, pixels }: PageDrawing, item: TextItem | ShapeItem): void {
  const { x, y, width, height, rotation, flipX, flipY, opacity = 1 } = item;
  const shadow = onCanvas(item.shadow, pixels);
  g.save();
  g.translate(x + width / 2, y + height / 2);
  g.rotate(((rotation ?? 0) * Math.PI) / 180);
  g.scale(flipX ? -1 : 1, flipY ? -1 : 1);
  g.translate(-width / 2, -height / 2);
  g.globalAlpha = opacity;
  if (item.kind === 'shape') drawShapeClip(g, { ...item, shadow }, width, height);
  else {
    const glow = item.glow && { ...item.glow, blur: item.glow.blur * pixels };
    drawTextBox(g, { ...item, shadow, glow }, width, height, host);
  }
  g.restore();
}

/** Draws words or a shape at their place on the page. */
export function drawPlaced(g: Context2D, page: PageDrawing, item: TextItem | ShapeItem): void {
  const { blend = 'normal' } = item;
  if (blend === 'normal') return drawInPlace(g, page, item);
  // Its shadow, lines and fill lie over each other: only as a whole does it mix with what is below.
  const area = drawnArea(page.project, item);
  if (area) drawApart(g, area, (layer) => drawInPlace(layer, page, item), { blend });
}
