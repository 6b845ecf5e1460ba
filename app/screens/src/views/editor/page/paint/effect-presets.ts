import type { ElementShadow, SceneObject, ShadowLayer, Stroke, StrokeLayer } from '@vantelle/canvas-engine';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import { BORDERS, SHADOWS } from './effect-presets.table.ts';

export type BorderId = keyof typeof BORDERS;
export type ShadowId = keyof typeof SHADOWS;

type Sized = Pick<SceneObject, 'width' | 'height'> & Partial<SceneObject>;

/** The side by which what has no size is measured. */
const USUAL_SIDE = 100;

/** Shadows measure in the element's own units, and grow with it. */
const longerSide = ({ width, height }: Sized): number => Math.max(width, height) || USUAL_SIDE;

/** The longer side as outlines measure it: those of plain shapes keep their width while the shape grows. */
export function strokeSide(element: Sized): number {
  const { width, height, scaleX = 1, scaleY = 1, strokeUniform } = element;
  if (!strokeUniform || isPicture(element as SceneObject)) return longerSide(element);
  return Math.max(width * Math.abs(scaleX), height * Math.abs(scaleY)) || USUAL_SIDE;
}

/** How much larger the page shows what grows with an element, such as its shadows. */
export const growthOf = ({ scaleX = 1, scaleY = 1 }: Partial<SceneObject>): number =>
  (Math.abs(scaleX) + Math.abs(scaleY)) / 2 || 1;

/** The same for its outlines. */
export const strokeGrowth = (element: SceneObject): number =>
  element.strokeUniform && !isPicture(element) ? 1 : growthOf(element);

/** A pixel of the page, in the units of an element that grow with it like this. */
export const pixelOf = (element: SceneObject, growth: (element: SceneObject) => number): number =>
  roundTo(1 / growth(element), 2) || 0.01;

/** Presets measure in whole numbers. */
const isClose = (one = 0, other = 0): boolean => Math.abs(one - other) <= 0.5;

/** Whether nothing covers the inner half of an element's outlines, such as of a frame round a card. */
export const isHollow = (element: Partial<SceneObject>): boolean =>
  !isPicture(element as SceneObject) &&
  (element.fill === null || element.fill === '' || element.fill === 'transparent');

/** Two lines of a hollow element: what shows between them has the colour of the page. */
function hollowDouble(element: Sized, colour: string): Stroke[] {
  const width = Math.max(1, Math.round((BORDERS.double * strokeSide(element)) / 200));
  const { backgroundColor } = element.canvas ?? {};
  const ground = typeof backgroundColor === 'string' && backgroundColor ? backgroundColor : '#ffffff';
  const band = { opacity: 1, enabled: true };
  return [
    { ...band, color: ground, width },
    { ...band, color: colour, width: 3 * width },
  ];
}

/** The strokes of a border, from the element outward. */
export function borderList(element: Sized, id: BorderId | 'none', colour: string): Stroke[] {
  if (id === 'none') return [];
  if (id === 'double' && isHollow(element)) return hollowDouble(element, colour);
  const width = Math.max(1, Math.round((BORDERS[id] * strokeSide(element)) / 100));
  const bands = id === 'double' ? [colour, '#ffffff', colour] : [colour];
  return bands.map((color, index) => ({ color, width: width * (index + 1), opacity: 1, enabled: true }));
}

export function shadowList(element: Sized, id: ShadowId | 'none', colour = '#000000'): ElementShadow[] {
  if (id === 'none') return [];
  const { x, y, blur, opacity } = SHADOWS[id];
  const length = (share: number): number =>
    share ? Math.max(1, Math.round((share * longerSide(element)) / 100)) : 0;
  return [{ color: colour, x: length(x), y: length(y), blur: length(blur), opacity, enabled: true }];
}

const enabled = <Layer extends { enabled?: boolean }>(layers: readonly Layer[]): Layer[] =>
  layers.filter((layer) => layer.enabled !== false);

/** The border that an element's strokes are: null for one of its own. */
export function borderOf(element: Sized, strokes: readonly StrokeLayer[]): BorderId | 'none' | null {
  const shown = enabled(strokes);
  if (!shown.length) return 'none';
  const isBorder = (id: BorderId): boolean => {
    const bands = borderList(element, id, shown[0]!.color ?? '');
    return (
      bands.length === shown.length && bands.every(({ width }, index) => isClose(shown[index]!.width, width))
    );
  };
  return (Object.keys(BORDERS) as BorderId[]).find(isBorder) ?? null;
}

/** The shadow that an element's shadows are: null for one of its own. */
export function shadowOf(element: Sized, shadows: readonly ShadowLayer[]): ShadowId | 'none' | null {
  const [shown, ...more] = enabled(shadows);
  if (!shown) return 'none';
  const isShadow = (id: ShadowId): boolean => {
    const [layer] = shadowList(element, id);
    const { x, y, blur, opacity } = layer!;
    const isPlaced = isClose(shown.x, x) && isClose(shown.y, y) && isClose(shown.blur, blur);
    return isPlaced && Math.abs((shown.opacity ?? 1) - opacity) < 0.02;
  };
  return more.length ? null : ((Object.keys(SHADOWS) as ShadowId[]).find(isShadow) ?? null);
}
