import type { SceneObject } from '../contracts.ts';
import type { ShadowLayer } from '../looks-record.ts';

interface Place {
  x: number;
  y: number;
}

const listOf = <Item>(list: readonly Item[] | undefined): Item[] =>
  Array.isArray(list) ? list.filter((item) => !!item) : [];

/** An object's outer glow; nothing when it has none or it is off. */
export function glowOf(object: SceneObject): { color: string; size: number; opacity: number } | undefined {
  const glow = object.qtvStyles?.glow;
  const size = Number(glow?.size);
  if (!glow || glow.enabled === false || !(size > 0)) return undefined;
  return { color: glow.color ?? '#ffffff', size, opacity: glow.opacity ?? 1 };
}

/** How far a shadow lies from its object: as placed, or worked out from its angle and distance in whole units. */
export function shadowOffset({ x, y, angle = 0, distance = 0 }: ShadowLayer): Place {
  if (typeof x === 'number' || typeof y === 'number') return { x: x ?? 0, y: y ?? 0 };
  const radians = (angle * Math.PI) / 180;
  return { x: Math.round(Math.cos(radians) * distance), y: Math.round(Math.sin(radians) * distance) };
}

interface Layers {
  strokes: { color: string; width: number; opacity: number }[];
  shadows: ({ color: string; blur: number; opacity: number } & Place)[];
}

/** The extra outlines and shadows of an object that are switched on, in the order of their lists. */
export function layersOf(object: SceneObject): Layers {
  const { strokeLayers, shadowLayers } = object.qtvStyles ?? {};
  return {
    strokes: listOf(strokeLayers)
      .filter(({ width, enabled }) => Number(width) > 0 && enabled !== false)
      .map(({ color = '#000000', width, opacity = 1 }) => ({ color, width: Number(width), opacity })),
    shadows: listOf(shadowLayers)
      .filter(({ enabled }) => enabled !== false)
      .map((layer) => {
        const { color = '#000000', blur = 0, opacity = 1 } = layer;
        return { color, blur, opacity, ...shadowOffset(layer) };
      }),
  };
}

/** Whether an object is drawn more than once. */
export function hasLayers(object: SceneObject): boolean {
  const { strokeLayers, shadowLayers, glow } = object.qtvStyles ?? {};
  if (!strokeLayers && !shadowLayers && !glow) return false;
  const { strokes, shadows } = layersOf(object);
  return strokes.length > 0 || shadows.length > 0 || !!glowOf(object);
}
