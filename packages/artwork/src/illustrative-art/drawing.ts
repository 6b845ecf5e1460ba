import {
  around,
  circ,
  group,
  p,
  poly,
  r1,
  scallops,
  sp,
  times,
  turn,
  type Point,
} from '../drawing-kit/index.ts';

/** The white light on bottles, lenses and caps. */
export const SHINE = 'opacity=".45"';

/** The slice of a disc between two heights. */
export function discBand(cx: number, cy: number, r: number, top: number, bottom: number): string {
  const half = (y: number): number => Math.sqrt(Math.max(0, r * r - (y - cy) ** 2));
  const left = times(9, (i) => top + ((bottom - top) * i) / 8);
  const right = times(9, (i) => bottom + ((top - bottom) * i) / 8);
  return poly([...left.map((y): Point => [cx - half(y), y]), ...right.map((y): Point => [cx + half(y), y])]);
}

/** A setting sun whose stripes thin out towards the bottom. */
export function stripedSun(
  cx: number,
  cy: number,
  r: number,
  fill: string,
  top = cy - r,
  bottom = cy,
): string {
  const bands: string[] = [];
  let [gap, height] = [1.2, 0.42 * (bottom - top)];
  for (let y = top; y < bottom - 1;) {
    const end = Math.min(bottom, y + height);
    bands.push(discBand(cx, cy, r, y, end));
    y = end + gap;
    height *= 0.62;
    gap *= 1.35;
  }
  return p(bands.join(' '), fill);
}

/** A sea that fills the box below its waves. */
export function waves(y: number, fill: string, amp = 4, length = 16, width = 100): string {
  const wave = `q${length / 4} ${-amp} ${length / 2} 0 t${length / 2} 0 `;
  return p(`M0 ${y} ${wave.repeat(Math.ceil(width / length))}V100 H0 Z`, fill);
}

/** A palm leaf from its base along an angle in degrees; one that points left hangs the same way. */
export function frond(x: number, y: number, angle: number, length: number, fill: string): string {
  const down = Math.abs(angle) > 90 ? -1 : 1;
  const at = (across: number, aside: number): string => `${r1(across * length)} ${r1(down * aside * length)}`;
  const outline = `M0 0 C${at(0.3, -0.28)} ${at(0.7, -0.22)} ${at(1, 0.12)} C${at(0.66, 0.02)} ${at(0.3, 0.04)} 0 0 Z`;
  return p(outline, fill, `transform="translate(${r1(x)} ${r1(y)}) rotate(${r1(angle)})"`);
}

/** One ray that points up from a centre before it is turned by degrees. */
export const ray = (
  cx: number,
  cy: number,
  from: number,
  to: number,
  width: number,
  fill: string,
  degrees: number,
): string => {
  const base = [-1, 1].map((side): Point => [cx + (side * width) / 2, cy - from]);
  return p(poly([...base, [cx, cy - to]]), fill, turn(degrees, cx, cy));
};

/** Rays all round a centre. */
export const rays = (
  count: number,
  cx: number,
  cy: number,
  from: number,
  to: number,
  width: number,
  fill: string,
): string => times(count, (i) => ray(cx, cy, from, to, width, fill, (360 * i) / count)).join('');

/** A round-petalled flower from above. */
export const daisy = (
  cx: number,
  cy: number,
  r: number,
  count: number,
  petal: string,
  middle: string,
): string =>
  p(
    scallops(
      around(count, cx, cy, () => 0.56 * r),
      true,
    ),
    petal,
  ) + p(circ(cx, cy, 0.34 * r), middle);

/** A skull from the front, outlined in the colour of its eyes so that it stands on any page. */
export const skull = (fill: string, eyes: string): string =>
  [
    p(
      'M50 8 C76 8 90 26 90 48 C90 62 84 70 74 74 V90 A4 4 0 0 1 70 94 H30 A4 4 0 0 1 26 90 V74 C16 70 10 62 10 48 C10 26 24 8 50 8 Z',
      fill,
      `stroke="${eyes}" stroke-width="2.4"`,
    ),
    p(circ(34, 50, 11) + circ(66, 50, 11), eyes),
    p('M50 60 L56 72 L44 72 Z', eyes),
    sp('M40 82 V94 M50 82 V94 M60 82 V94', eyes, 2.4),
  ].join('');

/** A Latin cross about its crossing. */
export const crossPath = (
  cx: number,
  cy: number,
  arm: number,
  width: number,
  top: number,
  bottom: number,
): string => {
  const w = width / 2;
  const left = cx - width / 2;
  const right = cx + width / 2;
  const upper = `M${left} ${cy - top} H${right} V${cy - w} H${cx + arm} V${cy + w} H${right}`;
  return `${upper} V${cy + bottom} H${left} V${cy + w} H${cx - arm} V${cy - w} H${left} Z`;
};

/** A cut stone from the side. */
export const gem = (fill: string, light: string, dark: string): string =>
  [
    p('M24 14 L76 14 L96 38 L50 94 L4 38 Z', fill),
    p('M24 14 L36 38 L4 38 Z M76 14 L64 38 L96 38 Z', light),
    p('M36 38 L50 14 L64 38 Z', light, 'opacity=".7"'),
    p('M4 38 L36 38 L50 94 Z', dark),
    p('M64 38 L96 38 L50 94 Z', dark, 'opacity=".55"'),
  ].join('');

/** A drawing of its own, moved and made smaller to stand in another. */
export const scaled = (x: number, y: number, scale: number, markup: string): string =>
  group(`translate(${x} ${y}) scale(${scale})`, markup);
