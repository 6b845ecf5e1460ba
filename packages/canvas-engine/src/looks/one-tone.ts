import { Color, type FabricText, util } from '../scene.ts';

type Context = CanvasRenderingContext2D;

/** What is drawn lies within this distance from the middle of this frame. */
interface Reach {
  frame: DOMMatrix;
  x: number;
  y: number;
}

/** The pixels of a canvas that may be painted, with those beyond its edges that cast a shadow onto it. */
function areaOf({ canvas, shadowBlur, shadowOffsetX, shadowOffsetY }: Context, reach?: Reach) {
  const x = Math.ceil(shadowBlur + Math.abs(shadowOffsetX));
  const y = Math.ceil(shadowBlur + Math.abs(shadowOffsetY));
  const width = canvas.width + x;
  const height = canvas.height + y;
  if (!reach) return { left: -x, top: -y, width: width + x, height: height + y };
  const { a, b, c, d, e, f } = reach.frame;
  const span = (middle: number, far: number, least: number, most: number): [number, number] => {
    const from = Math.max(least, Math.floor(middle - far) - 1);
    return [from, Math.max(0, Math.min(most, Math.ceil(middle + far) + 1) - from)];
  };
  const [left, across] = span(e, Math.abs(a) * reach.x + Math.abs(c) * reach.y, -x, width);
  const [top, down] = span(f, Math.abs(b) * reach.x + Math.abs(d) * reach.y, -y, height);
  return { left, top, width: across, height: down };
}

/** Draws on a surface of its own first, and lays that onto the canvas as one thing. */
export function drawAsOne(
  context: Context,
  opacity: number,
  draw: (surface: Context) => void,
  reach?: Reach,
): void {
  const { left, top, width, height } = areaOf(context, reach);
  if (!width || !height) return;
  const surface = Object.assign(util.createCanvasElement(), { width, height });
  const drawing = surface.getContext('2d')!;
  drawing.setTransform(new DOMMatrix([1, 0, 0, 1, -left, -top]).multiply(context.getTransform()));
  draw(drawing);
  context.save();
  context.resetTransform();
  context.globalAlpha *= opacity;
  context.drawImage(surface, left, top);
  context.restore();
}

/**
 * The colour of a text's outline that can be seen through, taken apart; nothing for a solid one, for one that isn't seen at
 * all, and where letters have outlines of their own, each as clear as it is.
 */
export function clearOutline(text: FabricText): { solid: string; opacity: number } | undefined {
  const { stroke } = text;
  if (typeof stroke !== 'string' || /^(?:#.{6}|rgb\(.*|[a-z]*)$/i.test(stroke)) return undefined;
  if (text.styleHas('stroke')) return undefined;
  const colour = new Color(stroke);
  const opacity = colour.getAlpha();
  return opacity > 0 && opacity < 1 ? { solid: colour.setAlpha(1).toRgb(), opacity } : undefined;
}

/** The markup of outlines, which are solid there, in one even tone. */
export const evenOutline = (clear: ReturnType<typeof clearOutline>, markup: string): string =>
  clear ? `<g opacity="${clear.opacity}">${markup}</g>\n` : markup;
