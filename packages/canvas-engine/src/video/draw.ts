import { momentAt, type Moment, type VideoProject } from '@vantelle/design-format/video/index';
import { drawLayer } from './draw-layer.ts';
import { drawShape, type ShapeLook } from './draw-shape.ts';
import { drawText } from './draw-text.ts';
import type { Context2D, DrawHost } from './host.ts';
import type { TextLook } from './text-lines.ts';

export { fittingSize, textHeight } from './text-lines.ts';

/** Draws a moment of a video over the whole canvas. */
export function drawMoment(g: Context2D, project: VideoProject, moment: Moment, host: DrawHost): void {
  const { width, height, background } = project;
  g.save();
  g.setTransform(g.canvas.width / width, 0, 0, g.canvas.height / height, 0, 0);
  g.fillStyle = background;
  g.fillRect(0, 0, width, height);
  for (const layer of moment.layers) drawLayer(g, layer, project, host);
  g.restore();
}

/** Draws what a video shows at a tick over the whole canvas. */
export const drawAt = (g: Context2D, project: VideoProject, ticks: number, host: DrawHost): void =>
  drawMoment(g, project, momentAt(project, ticks), host);

const AT_REST = { tracking: 0, reveal: null };

/** A text at rest. The lengths of its shadow and glow are the canvas's pixels. */
export const drawTextBox = (
  g: Context2D,
  text: TextLook,
  w: number,
  h: number,
  host: Pick<DrawHost, 'family'>,
): void => drawText(g, text, AT_REST, w, h, host);

/** A shape by itself. The lengths of its shadow are the canvas's pixels. */
export const drawShapeClip = (g: Context2D, shape: ShapeLook, w: number, h: number): void =>
  drawShape(g, shape, w, h);
