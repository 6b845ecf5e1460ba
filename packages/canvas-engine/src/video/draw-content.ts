import {
  TAU,
  toSeconds,
  type ClipLayer,
  type Shadow,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { drawPicture } from './draw-picture.ts';
import { drawShape } from './draw-shape.ts';
import { drawText } from './draw-text.ts';
import type { Context2D, DrawHost } from './host.ts';
import { pixelsPerUnit } from './kept-canvas.ts';
import { drawOverlay } from './overlay.ts';

/** A layer's shadow in the pixels of the canvas. It falls to the same side of the video however the clip lies. */
function shadowOn(
  g: Context2D,
  { clip, rotation }: ClipLayer,
  shadow: Shadow | undefined,
): Shadow | undefined {
  if (!shadow) return undefined;
  const angle = (-(clip.rotation + rotation) / 360) * TAU;
  const { a, b, c, d } = g.getTransform();
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const x = (cos * shadow.x - sin * shadow.y) * (clip.flipX ? -1 : 1);
  const y = (sin * shadow.x + cos * shadow.y) * (clip.flipY ? -1 : 1);
  return { ...shadow, blur: shadow.blur * pixelsPerUnit(g), x: a * x + c * y, y: b * x + d * y };
}

/** Draws what a layer's clip holds into its box, without what happens to the whole of it. */
export function drawContent(g: Context2D, layer: ClipLayer, project: VideoProject, host: DrawHost): void {
  const { clip, local } = layer;
  const { width: w, height: h } = clip;
  if (clip.kind === 'overlay') drawOverlay(g, clip, w, h, toSeconds(local));
  else if (clip.kind === 'shape') drawShape(g, { ...clip, shadow: shadowOn(g, layer, clip.shadow) }, w, h);
  else if (clip.kind === 'text') {
    const glow = clip.glow && { ...clip.glow, blur: clip.glow.blur * pixelsPerUnit(g) };
    drawText(g, { ...clip, glow, shadow: shadowOn(g, layer, clip.shadow) }, layer, w, h, host);
  } else drawPicture(g, clip, layer, project, host);
}
