import { ALL_ART } from '@vantelle/artwork';
import type { DrawnPart } from '@vantelle/design-format/video/index';

/** The side of the sheet that videos take drawings from. */
const SHEET = 100;

type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];

/** What parts have of the groups that they lie in. */
interface Around {
  place: Matrix;
  opacity: number;
}

const AS_IT_IS: Matrix = [1, 0, 0, 1, 0, 0];

/** The second matrix within the first. */
const within = ([a, b, c, d, e, f]: Matrix, [g, h, i, j, k, l]: Matrix): Matrix => [
  a * g + c * h,
  b * g + d * h,
  a * i + c * j,
  b * i + d * j,
  a * k + c * l + e,
  b * k + d * l + f,
];

function rotation(degrees: number, x = 0, y = 0): Matrix {
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return [cos, sin, -sin, cos, x - x * cos + y * sin, y - x * sin - y * cos];
}

const TRANSFORMS: Readonly<Record<string, (...numbers: number[]) => Matrix>> = {
  translate: (x = 0, y = 0) => [1, 0, 0, 1, x, y],
  scale: (across = 1, down = across) => [across, 0, 0, down, 0, 0],
  rotate: (degrees = 0, x, y) => rotation(degrees, x, y),
};

const matrixOf = (transform = ''): Matrix =>
  [...transform.matchAll(/(\w+)\(([^)]*)\)/g)]
    .map(([, name, numbers]) =>
      TRANSFORMS[name!]!(
        ...numbers!
          .trim()
          .split(/[\s,]+/)
          .map(Number),
      ),
    )
    .reduce(within, AS_IT_IS);

function ellipsePath({ cx = '0', cy = '0', rx = '0', ry = '0' }: Record<string, string>): string {
  const across = 2 * Number(rx);
  const half = `a${rx} ${ry} 0 1 0`;
  return `M${Number(cx) - Number(rx)} ${cy}${half} ${across} 0${half} ${-across} 0Z`;
}

const round = (value: number): number => Math.round(value * 1000) / 1000;

/** One element of a drawing as it shows on the sheet. */
function partOf(given: Record<string, string>, { place, opacity }: Around): DrawnPart {
  const { d, fill = '#000000', stroke, 'stroke-width': width } = given;
  return {
    path: d ?? ellipsePath(given),
    ...(fill !== 'none' && { fill }),
    ...(stroke && { stroke, width: Number(width ?? 1) }),
    ...(opacity < 1 && { opacity: round(opacity) }),
    ...(place !== AS_IT_IS && { place: place.map(round) }),
  };
}

/** The markup of a drawing as parts, each with what its groups give it. */
function partsOf(markup: string, place: Matrix): DrawnPart[] {
  const groups: Around[] = [{ place, opacity: 1 }];
  return [...markup.matchAll(/<(\/?)(\w+)([^>]*)>/g)].flatMap(([, isEnd, name, attributes]) => {
    if (isEnd) {
      groups.pop();
      return [];
    }
    const given = Object.fromEntries(
      [...attributes!.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, key, value]) => [key!, value!]),
    );
    const outer = groups.at(-1)!;
    const around = {
      place: given.transform ? within(outer.place, matrixOf(given.transform)) : outer.place,
      opacity: outer.opacity * Number(given.opacity ?? 1),
    };
    if (name !== 'g') return partOf(given, around);
    groups.push(around);
    return [];
  });
}

/** The parts of a drawing, the lowest first, in the middle of a sheet that is 100 wide and high. */
export function drawStill(id: string): DrawnPart[] {
  const art = ALL_ART.find((each) => each.id === id);
  if (!art) throw new Error(`There is no drawing "${id}".`);
  const [width, height] = art.box ?? [SHEET, SHEET];
  const scale = SHEET / Math.max(width, height);
  const [x, y] = [width, height].map((side) => (SHEET - side * scale) / 2);
  return partsOf(art.body, x || y ? [scale, 0, 0, scale, x!, y!] : AS_IT_IS);
}
