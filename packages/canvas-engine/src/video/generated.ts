import type { BackgroundRecipe } from '@vantelle/design-format/video/index';
import { blobs } from './backgrounds/blobs.ts';
import { drawn } from './backgrounds/drawn.ts';
import { gradient, rays, rings, stripes } from './backgrounds/flat.ts';
import { confetti, dots, grid, waves } from './backgrounds/patterns.ts';
import { momentOf, type DrawBackground } from './backgrounds/recipe.ts';
import type { Context2D } from './host.ts';
import { keptCanvas } from './kept-canvas.ts';
import { apart, inPixels } from './kit/place.ts';

const PICTURES: Readonly<Record<BackgroundRecipe['type'], DrawBackground>> = {
  gradient,
  stripes,
  waves,
  rays,
  dots,
  grid,
  rings,
  confetti,
  blobs,
  drawn,
};

const takeWhole = keptCanvas();

/** Fills a box with the picture of a recipe as it looks at a time. */
export function drawGenerated(
  g: Context2D,
  recipe: BackgroundRecipe,
  w: number,
  h: number,
  seconds: number,
): void {
  const draw = (canvas: Context2D): void =>
    apart(canvas, () => {
      canvas.beginPath();
      canvas.rect(0, 0, w, h);
      canvas.clip();
      (PICTURES[recipe.type] ?? blobs)(canvas, momentOf(recipe, w, h, seconds));
    });
  // Its parts lie over each other: only the whole of it can be see-through, or mix with what is below.
  const isPlain = g.globalAlpha === 1 && g.globalCompositeOperation === 'source-over';
  const whole = isPlain ? null : takeWhole(g.canvas.width, g.canvas.height, g);
  if (!whole) return draw(g);
  whole.setTransform(g.getTransform());
  draw(whole);
  apart(g, () => {
    inPixels(g);
    g.drawImage(whole.canvas, 0, 0);
  });
}
