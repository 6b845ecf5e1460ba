import { isRecord, listOf, number, positive, record, text } from '@vantelle/design-format';
import type { ShadowLayer, Styled } from '../looks-record.ts';

interface Place {
  x: number;
  y: number;
}

/** An object's outer glow; nothing when it has none or it is off. */
export function glowOf(object: Styled): { color: string; size: number; opacity: number } | undefined {
  const glow = record(object.qtvStyles?.glow);
  const size = positive(glow.size);
  if (!size || glow.enabled === false) return undefined;
  return { color: text(glow.color, '#ffffff'), size, opacity: number(glow.opacity, 1) };
}

/** How far a shadow lies from its object: as placed, or worked out from its angle and distance in whole units. */
export function shadowOffset({ x, y, angle, distance }: ShadowLayer): Place {
  if (typeof x === 'number' || typeof y === 'number') return { x: number(x), y: number(y) };
  const radians = (number(angle) * Math.PI) / 180;
  const along = (share: number) => Math.round(share * number(distance));
  return { x: along(Math.cos(radians)), y: along(Math.sin(radians)) };
}

interface Layers {
  strokes: { color: string; width: number; opacity: number }[];
  shadows: ({ color: string; blur: number; opacity: number } & Place)[];
}

/** The extra outlines and shadows of an object that are switched on, in the order of their lists. */
export function layersOf(object: Styled): Layers {
  const styles = object.qtvStyles ?? {};
  return {
    strokes: listOf(styles.strokeLayers, switchedOn).flatMap(({ color, width, opacity }) => {
      const size = positive(width);
      return size ? [{ color: text(color, '#000000'), width: size, opacity: number(opacity, 1) }] : [];
    }),
    shadows: listOf(styles.shadowLayers, switchedOn).map((layer) => ({
      color: text(layer.color, '#000000'),
      blur: number(layer.blur),
      opacity: number(layer.opacity, 1),
      ...shadowOffset(layer),
    })),
  };
}

const switchedOn = (layer: unknown) => (isRecord(layer) && layer.enabled !== false ? layer : null);

/** Whether an object is drawn more than once. */
export function hasLayers(object: Styled): boolean {
  const { strokeLayers, shadowLayers, glow } = object.qtvStyles ?? {};
  if (!strokeLayers && !shadowLayers && !glow) return false;
  const { strokes, shadows } = layersOf(object);
  return strokes.length > 0 || shadows.length > 0 || !!glowOf(object);
}
