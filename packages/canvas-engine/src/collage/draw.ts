import {
  isFrame,
  isHidden,
  isMosaic,
  isTile,
  itemOf,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import type { Context2D } from '../video/host.ts';
import { drawKeptBackground } from './kept-backgrounds.ts';
import { drawFilmStrip } from './draw-film-strip.ts';
import { drawFrame } from './draw-frame.ts';
import { drawMosaic } from './draw-mosaic.ts';
import { drawPlaced } from './draw-placed.ts';
import type { CollageDrawHost, CollageDrawOptions } from './engine-types.ts';
import type { PageDrawing } from './page-drawing.ts';

function drawItems(g: Context2D, page: PageDrawing): void {
  for (const item of page.project.items) {
    if (item.hidden || page.options.skip?.has(item.id) || isTile(item)) continue;
    if (isFrame(item)) drawFrame(g, page, item);
    else if (isMosaic(item)) drawMosaic(g, page, item);
    else drawPlaced(g, page, item);
  }
}

/** Draws the page that a collage shows over the whole canvas. */
export function drawCollage(
  g: Context2D,
  project: CollageProject,
  host: CollageDrawHost,
  options: CollageDrawOptions = {},
): void {
  const { width, height, decor } = project;
  const area = options.area ?? { x: 0, y: 0, width, height };
  const across = g.canvas.width / area.width;
  const down = g.canvas.height / area.height;
  const page: PageDrawing = { project, host, options, pixels: across };
  g.save();
  g.resetTransform();
  g.clearRect(0, 0, g.canvas.width, g.canvas.height);
  g.scale(across, down);
  g.translate(-area.x, -area.y);
  if (!options.transparent) drawKeptBackground(g, page);
  if (decor === 'film') drawFilmStrip(g, project);
  drawItems(g, page);
  const edited = options.editing ? itemOf(project, options.editing) : undefined;
  if (isFrame(edited) && !isHidden(project, edited)) drawFrame(g, page, edited, true);
  g.restore();
}
