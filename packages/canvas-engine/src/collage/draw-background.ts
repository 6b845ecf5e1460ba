import type { CollageBackground } from '@vantelle/design-format/collage/index';
import type { BackgroundRecipe } from '@vantelle/design-format/video/index';
import { drawGenerated } from '../video/generated.ts';
import type { Context2D } from '../video/host.ts';
import { drawAdjusted } from './draw-photo.ts';
import { drawTexture } from './draw-texture.ts';
import type { CollageDrawHost } from './engine-types.ts';

type Of<Kind> = Extract<CollageBackground, { kind: Kind }>;

interface Ground {
  w: number;
  h: number;
  host: Pick<CollageDrawHost, 'picture'>;
  /** Canvas pixels to a collage pixel. */
  pixels: number;
}

/** From edge to edge in its direction: 0 degrees to the right, 90 down. */
function line(g: Context2D, { w, h }: Ground, degrees: number): CanvasGradient {
  const angle = (degrees * Math.PI) / 180;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const reach = (Math.abs(w * cos) + Math.abs(h * sin)) / 2;
  const dx = reach * cos;
  const dy = reach * sin;
  return g.createLinearGradient(w / 2 - dx, h / 2 - dy, w / 2 + dx, h / 2 + dy);
}

function drawGradient(g: Context2D, ground: Ground, { colors, radial, angle }: Of<'gradient'>): void {
  const { w, h } = ground;
  const middle = [w / 2, h / 2] as const;
  const gradient = radial
    ? g.createRadialGradient(...middle, 0, ...middle, Math.hypot(w, h) / 2)
    : line(g, ground, angle);
  // Unlike a fill, a gradient fails on a colour that is none, and the whole page with it.
  const known = colors.filter((colour) => CSS.supports('color', colour));
  for (const [at, colour] of (known.length ? known : ['#ffffff']).entries())
    gradient.addColorStop(at / Math.max(1, known.length - 1), colour);
  g.fillStyle = gradient;
  g.fillRect(0, 0, w, h);
}

const AS_IT_IS = { zoom: 1, panX: 0, panY: 0, rotation: 0 };

function drawPhotoGround(
  g: Context2D,
  { w, h, host, pixels }: Ground,
  { media, blur, dim }: Of<'image'>,
): void {
  const picture = host.picture(media);
  g.fillStyle = '#ffffff';
  g.fillRect(0, 0, w, h);
  if (!picture) return;
  g.save();
  drawAdjusted(g, picture, { w, h }, { ...AS_IT_IS, adjust: { blur } }, pixels);
  g.restore();
  if (!(dim > 0)) return;
  g.fillStyle = `rgba(0, 0, 0, ${dim})`;
  g.fillRect(0, 0, w, h);
}

function drawSolid(g: Context2D, { w, h }: Ground, { color }: Of<'solid'>): void {
  g.fillStyle = color;
  g.fillRect(0, 0, w, h);
}

const GROUNDS: {
  [Kind in CollageBackground['kind']]?: (g: Context2D, ground: Ground, what: Of<Kind>) => void;
} = {
  solid: drawSolid,
  gradient: drawGradient,
  image: drawPhotoGround,
  pattern: (g, { w, h }, { recipe }) => drawGenerated(g, recipe as unknown as BackgroundRecipe, w, h, 0),
  texture: (g, { w, h }, texture) => drawTexture(g, texture, w, h),
};

/** Draws a background over a whole area; `pixels` are canvas pixels to a unit of it. */
export function drawBackground(
  g: Context2D,
  background: CollageBackground,
  w: number,
  h: number,
  host: Pick<CollageDrawHost, 'picture'>,
  pixels = 1,
): void {
  const draw = GROUNDS[background.kind] as
    | ((g: Context2D, ground: Ground, what: CollageBackground) => void)
    | undefined;
  g.save();
  draw?.(g, { w, h, host, pixels }, background);
  g.restore();
}
