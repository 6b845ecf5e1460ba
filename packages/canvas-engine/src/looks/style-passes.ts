import type { SceneObject, StylePass } from '../contracts.ts';
import { fade } from '../maths.ts';
import { areLentThickened } from '../texts/lent-letters.ts';
import { Color, FabricImage, FabricText, holding, Shadow } from '../scene.ts';
import { isPicture, withSameEffects } from './picture-effects.ts';
import { layersOf } from './style-layers.ts';
import { textBoxOf } from './text-box.ts';

/** Whether an object shows its outlines only. */
const isClear = ({ fill }: SceneObject): boolean =>
  !fill || (typeof fill === 'string' && new Color(fill).getAlpha() === 0);

/** Objects that are being drawn below themselves. */
const below = new WeakSet<SceneObject>();

/** What a hollow text has to hold while its outlines are drawn, so that these stay apart within the letters. */
export function outlineWeight(object: SceneObject): { fontWeight?: 'normal' } {
  const isHollow = object instanceof FabricText && !below.has(object) && isClear(object);
  return isHollow && areLentThickened(object) ? { fontWeight: 'normal' } : {};
}

/** What to hold on an object while it is drawn below itself, once for each pass: shadows, the glow twice, outlines. */
export function stylePasses(object: SceneObject): StylePass[] {
  const layers = layersOf(object);
  if (!layers) return [];
  const { strokes, shadows, glow } = layers;
  const { x: left, y: top } = object.getRelativeCenterPoint();
  // A pass with another outline width is another size: its centre has to stay where the object's is.
  const pinned = { originX: 'center', originY: 'center', left, top } as const;
  const widths = strokes.map(({ width }) => width);
  // The colours of a pass have their opacity in them: the object's own must not fade those that are the same.
  const inOwnShadow = { qtvStyles: withSameEffects(object.qtvStyles, { shadowOpacity: 1 }) };
  const inOwnColours = { qtvStyles: { ...inOwnShadow.qtvStyles, strokeOpacity: 1 } };
  const passes: StylePass[] = shadows.map(({ color, opacity, blur, x, y }) => ({
    ...inOwnShadow,
    shadow: new Shadow({ color: fade(color, opacity), blur, offsetX: x, offsetY: y }),
  }));
  if (glow) {
    const paint = fade(glow.color, glow.opacity);
    const shadow = new Shadow({ color: paint, blur: glow.size, offsetX: 0, offsetY: 0 });
    const strokeWidth = Math.max(object.strokeWidth || 0, ...widths);
    const silhouette = {
      ...pinned,
      ...inOwnColours,
      shadow,
      fill: paint,
      stroke: paint,
      strokeWidth,
      paintFirst: 'stroke',
    } as const;
    const pass = object instanceof FabricImage ? { ...inOwnShadow, shadow } : silhouette;
    passes.push(pass, pass);
  }
  // Around a picture they are drawn with its first outline, along its silhouette.
  if (isPicture(object)) return passes;
  const weight = strokes.length ? outlineWeight(object) : {};
  for (const { color, opacity, width } of strokes.sort((one, other) => other.width - one.width))
    passes.push({
      ...pinned,
      ...inOwnColours,
      ...weight,
      stroke: fade(color, opacity),
      strokeWidth: width,
      fill: 'rgba(0,0,0,0)',
      paintFirst: 'stroke',
      shadow: null,
    });
  return passes;
}

/** Whether an object is drawn together with something that lies below it. */
export const isSeveral = (object: SceneObject): boolean => !!layersOf(object) || !!textBoxOf(object);

/** How far an object's looks reach beyond it at most, in its own units. */
export function looksReach(object: SceneObject): number {
  const { strokes = [], shadows = [], glow } = layersOf(object) ?? {};
  const { offsetX = 0, offsetY = 0, blur: soft = 0 } = object.shadow ?? {};
  const ways = [{ x: offsetX, y: offsetY, blur: soft }, ...shadows].map(
    ({ x, y, blur }) => Math.hypot(x, y) + 2 * blur,
  );
  const box = textBoxOf(object);
  const em = object instanceof FabricText ? object.fontSize : 16;
  const { x, y } = object.getObjectScaling();
  const least = Math.max(1e-3, Math.min(Math.abs(x), Math.abs(y)));
  const most = Math.max(Math.abs(x), Math.abs(y));
  // Outlines of shapes have the width that they have on the page.
  const outline =
    (2 * Math.max(object.strokeWidth || 0, ...strokes.map(({ width }) => width))) / Math.min(1, least);
  // A shadow doesn't turn with its object: it may fall far along the side that is stretched least.
  const around = (Math.max(...ways, 2 * (glow?.size ?? 0)) * most) / least;
  return outline + around + (box ? (Math.max(box.padX, box.padY) + box.border) * em : 0);
}

/** Runs a drawing step while an object holds a pass's properties, and answers what the step does. */
export function withProps<Result>(object: SceneObject, pass: StylePass, draw: () => Result): Result {
  // An object that draws through a bitmap of its own has to make it anew, for the pass and after it.
  object.dirty = true;
  below.add(object);
  try {
    return holding(object, pass, draw);
  } finally {
    below.delete(object);
    object.dirty = true;
  }
}

/**
 * Runs a step with an object's first outline and first shadow at their own opacity. The object itself carries their
 * plain colours, and those of a pass are left alone.
 */
export function withOwnOpacity<Result>(object: SceneObject, draw: () => Result): Result {
  const { strokeOpacity = 1, shadowOpacity = 1 } = object.qtvStyles ?? {};
  // As with most objects of a page.
  if (strokeOpacity === 1 && shadowOpacity === 1) return draw();
  const { stroke, shadow } = object;
  const { strokeColor, shadowColor } = object.qtvStyles!;
  let step = draw;
  if (shadowOpacity < 1 && shadow && shadow.color === shadowColor)
    step = () => holding(shadow, { color: fade(shadow.color, shadowOpacity) }, draw);
  if (strokeOpacity < 1 && typeof stroke === 'string' && stroke === strokeColor)
    return holding(object, { stroke: fade(stroke, strokeOpacity) }, step);
  return step();
}
