import type { ClipLayer, VideoProject } from '@vantelle/design-format/video/index';
import { drawContent } from './draw-content.ts';
import type { Context2D, DrawHost } from './host.ts';
import { keptCanvas, pixelsPerUnit } from './kept-canvas.ts';
import { blurOf, filterOf, reachOf } from './layer-filter.ts';

const takeSharp = keptCanvas();
const takeSoft = keptCanvas();

/** Pixels of blur that a picture still has when it is made smaller. With fewer, its pixels would show. */
const LEFT = 4;

/**
 * Draws a strongly blurred layer out of a smaller picture: nobody sees the difference, and blurring every pixel of a video
 * takes longer than a frame lasts. False when the layer has to be drawn as it is.
 */
export function drawBlurred(g: Context2D, layer: ClipLayer, project: VideoProject, host: DrawHost): boolean {
  const pixels = pixelsPerUnit(g);
  const smaller = Math.floor((blurOf(layer) * pixels) / LEFT);
  if (layer.mask || smaller < 2) return false;
  const scale = pixels / smaller;
  const room = reachOf(layer);
  const { width: w, height: h } = layer.clip;
  const [width, height] = [w, h].map((side) => Math.ceil((side + 2 * room) * scale)) as [number, number];
  const sharp = takeSharp(width, height, g);
  const soft = takeSoft(width, height, g);
  if (!sharp || !soft) return false;
  sharp.setTransform(scale, 0, 0, scale, room * scale, room * scale);
  sharp.imageSmoothingQuality = 'medium';
  drawContent(sharp, layer, project, host);
  soft.filter = filterOf(layer, scale);
  soft.drawImage(sharp.canvas, 0, 0);
  g.filter = 'none';
  g.drawImage(soft.canvas, -room, -room, width / scale, height / scale);
  return true;
}
