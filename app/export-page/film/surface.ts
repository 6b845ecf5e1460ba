import type { Size } from '@vantelle/design-format';

/** A surface in the page's own memory: frames of one on the graphics card take twenty times as long to fetch. */
export function surface(size?: Size): HTMLCanvasElement {
  const element = Object.assign(document.createElement('canvas'), size);
  element.getContext('2d', { willReadFrequently: true });
  return element;
}
