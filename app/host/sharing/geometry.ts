import { number, type ElementRecord } from '@vantelle/design-format';
import type { ShareBox } from '@vantelle/design-format/share/share-fields';

/** An upright part of a page, in whole pixels. */
export interface Cover {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** To hundredths, a half going up. */
export const rounded = (value: number): number => Math.round(value * 100) / 100;

/** Where an element's own place lies in it, across or down. */
export const originShare = (origin: unknown): number =>
  origin === 'center' ? 0.5 : origin === 'right' || origin === 'bottom' ? 1 : 0;

export const scalesOf = ({ scaleX, scaleY }: ElementRecord): { x: number; y: number } => ({
  x: number(scaleX) || 1,
  y: number(scaleY) || 1,
});

/** The step (across, down) turned by an angle in degrees. */
function turned(across: number, down: number, angle: number): { x: number; y: number } {
  const radians = (angle * Math.PI) / 180;
  const cos = Math.cos(radians);
  const sin = Math.sin(radians);
  return { x: across * cos - down * sin, y: across * sin + down * cos };
}

/** The scene library counts an outline of 1 for whatever names none, but for pictures. */
const outlineWidth = ({ strokeWidth, type }: ElementRecord): number =>
  Math.max(0, number(strokeWidth ?? (type === 'image' ? 0 : 1)));

/** Where an element's content lies on the page of the design, without its outline. */
export function boxOf(element: ElementRecord): ShareBox {
  const { left, top, width, height, strokeUniform, originX, originY } = element;
  const scale = scalesOf(element);
  const w = number(width) * scale.x;
  const h = number(height) * scale.y;
  const outline = outlineWidth(element);
  const [across, down] = strokeUniform ? [outline, outline] : [outline * scale.x, outline * scale.y];
  const angle = number(element.angle);
  const corner = turned(
    across / 2 - originShare(originX) * (w + across),
    down / 2 - originShare(originY) * (h + down),
    angle,
  );
  return { x: number(left) + corner.x, y: number(top) + corner.y, w, h, angle };
}

export const scaled = ({ x, y, w, h, angle }: ShareBox, multiplier: number): ShareBox => ({
  x: rounded(x * multiplier),
  y: rounded(y * multiplier),
  w: rounded(w * multiplier),
  h: rounded(h * multiplier),
  angle: rounded(angle),
});

/** The part of a page that a box covers; null when it lies beside the page. */
export function coverOnPage(
  { x, y, w, h, angle }: ShareBox,
  page: { width: number; height: number },
): Cover | null {
  const steps = [turned(0, 0, angle), turned(w, 0, angle), turned(w, h, angle), turned(0, h, angle)];
  // Turning leaves errors far behind the point, which must not take in another pixel.
  const [across, down] = [steps.map((step) => x + step.x), steps.map((step) => y + step.y)].map((places) =>
    places.map((place) => Math.round(place * 1e6) / 1e6),
  ) as [number[], number[]];
  const left = Math.max(0, Math.floor(Math.min(...across)));
  const top = Math.max(0, Math.floor(Math.min(...down)));
  const right = Math.min(page.width, Math.ceil(Math.max(...across)));
  const bottom = Math.min(page.height, Math.ceil(Math.max(...down)));
  if (right - left < 1 || bottom - top < 1) return null;
  return { x: left, y: top, w: right - left, h: bottom - top };
}
