import { clamp01, rgba, type Rgb } from '@vantelle/design-format/video/index';
import type { EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { keptCanvas, type TakeCanvas } from '../kept-canvas.ts';
import { cutTo } from './cut-to.ts';
import { apart, clipToBox, inBox, inPixels, picture, plain } from './place.ts';

const takeSoft = keptCanvas();
/** A narrow and a wide light may lie round one picture. */
const takeGlows = [keptCanvas(), keptCanvas()] as const;

/** A blur that wide loses nothing when it is drawn on fewer pixels, and takes far less time. */
const BLUR_PIXELS = 3;

/** The picture blurred so many pixels wide, on a canvas just as large as that takes. */
function soften(
  g: Context2D,
  { src, W, H }: EffectBox,
  radius: number,
  take: TakeCanvas,
  beside = 0,
): Context2D | null {
  const share = Math.min(1, BLUR_PIXELS / radius);
  const width = Math.ceil(W * share);
  const height = Math.ceil(H * share);
  const soft = take(width, height, g);
  if (!soft) return null;
  soft.filter = `blur(${(radius * share).toFixed(2)}px)`;
  if (beside) soft.drawImage(src, -beside, -beside, width + 2 * beside, height + 2 * beside);
  soft.drawImage(src, 0, 0, width, height);
  soft.filter = 'none';
  return soft;
}

interface Glow {
  /** As a share of the clip's longer side. */
  blur: number;
  alpha: number;
  colour: Rgb;
  isBehind?: boolean;
}

/** Light round the picture, on top of what is drawn so far or behind it. */
export function glow(g: Context2D, box: EffectBox, { blur, alpha, colour, isBehind = false }: Glow): void {
  const take = takeGlows[blur < 0.015 ? 0 : 1];
  const light = alpha > 0 ? soften(g, box, Math.max(0.5, blur * box.D * box.s), take) : null;
  if (!light) return;
  light.globalCompositeOperation = 'source-atop';
  light.fillStyle = rgba(colour, 1);
  light.fillRect(0, 0, light.canvas.width, light.canvas.height);
  apart(g, () => {
    inPixels(g);
    g.globalCompositeOperation = isBehind ? 'destination-over' : 'lighter';
    g.globalAlpha = clamp01(alpha);
    g.drawImage(light.canvas, 0, 0, box.W, box.H);
  });
}

const takeShape = keptCanvas();

interface Grade {
  /** The colour that gives the hue: a grey takes colours away. */
  colour: Rgb;
  amount: number;
  /** How much deeper shades and brighter lights get. */
  contrast?: number;
}

/** The picture in other colours; it keeps its own light and shade. */
export function graded(g: Context2D, box: EffectBox, { colour, amount, contrast = 0 }: Grade): void {
  plain(g, box);
  const shape = amount > 0 ? takeShape(box.W, box.H, g) : null;
  if (!shape) return;
  apart(g, () => {
    inPixels(g);
    g.globalCompositeOperation = 'color';
    g.fillStyle = rgba(colour, amount);
    g.fillRect(0, 0, box.W, box.H);
    g.globalCompositeOperation = 'overlay';
    g.globalAlpha = contrast;
    if (contrast > 0) g.drawImage(box.src, 0, 0);
  });
  shape.drawImage(box.src, 0, 0);
  cutTo(g, shape);
}

/** The narrowest blur in pixels: a narrower one is mixed with the sharp picture, which takes a tenth of its time. */
const LEAST_BLUR = 12;

/** The picture out of focus. `blur` is a share of its longer side. */
export function blurred(g: Context2D, box: EffectBox, blur: number, zoom = 1, alpha = 1): void {
  const { w, h, D, s } = box;
  const least = Math.min(LEAST_BLUR, 0.006 * D * s);
  const radius = blur * D * s;
  // A photo goes on beside its edges, or they would grow dark.
  const beside = box.isFilled ? 3 * BLUR_PIXELS : 0;
  const soft = radius > 0 ? soften(g, box, Math.max(least, radius), takeSoft, beside) : null;
  const share = soft ? Math.min(1, radius / least) : 0;
  apart(g, () => {
    inBox(g, box);
    if (box.isFilled) clipToBox(g, box);
    g.translate(w / 2, h / 2);
    g.scale(zoom, zoom);
    g.translate(-w / 2, -h / 2);
    g.globalAlpha = clamp01(alpha) * (1 - share);
    if (share < 1) picture(g, box);
    g.globalAlpha = clamp01(alpha) * share;
    if (share < 1) g.globalCompositeOperation = 'lighter';
    if (soft) picture(g, { ...box, src: soft.canvas });
  });
}
