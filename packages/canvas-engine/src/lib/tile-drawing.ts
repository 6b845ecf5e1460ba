import { type TSVGReviver } from '../scene.ts';
import { boxOf, overlap, shownBy, touch } from './boxes.ts';
import { drawRepeated, repeatedSvg } from './repeated-tiles.ts';
import { pageAround } from './tile-layout.ts';
import { isInGroup, type Tiled } from './tiled.ts';

/** Lets the tiles be drawn as if they stood where their object does, and behind the same mask. */
function joinTiles(tiled: Tiled): void {
  const { canvas, clipPath } = tiled;
  const group = isInGroup(tiled) ? tiled.group : undefined;
  for (const tile of tiled.tiles()) Object.assign(tile, { canvas, clipPath, group, parent: group });
}

/** Draws the tiles that can be seen; `drawOwn` draws the object itself, in its place among them. */
export function drawTiles(tiled: Tiled, ctx: CanvasRenderingContext2D, drawOwn: () => void): void {
  tiled.completeTiles();
  if (tiled.isImagePatternSelected && !tiled.group) tiled.imagePatternRect?.render(ctx);
  const area = overlap(pageAround(tiled), shownBy(ctx));
  joinTiles(tiled);
  if (tiled.isRepeated && drawRepeated(ctx, tiled._objects!, area)) return;
  for (const { object } of tiled._objects ?? [])
    if (object === tiled) drawOwn();
    else if (!tiled.isRepeated && touch(boxOf(object), area)) object.render(ctx);
}

/** The object and its tiles on the page and its bleed as SVG. */
export function tilesSvg(tiled: Tiled, reviver?: TSVGReviver): string {
  tiled.completeTiles();
  const area = pageAround(tiled, tiled.canvas?.svgBleed);
  joinTiles(tiled);
  const pieces = (tiled._objects ?? []).map(({ object }) => {
    if (object === tiled) return tiled.ownSvg(reviver);
    return !tiled.isRepeated && touch(boxOf(object), area) ? object.toSVG(reviver) : '';
  });
  return (tiled.isRepeated ? repeatedSvg(tiled._objects!, area, reviver) : '') + pieces.join('');
}
