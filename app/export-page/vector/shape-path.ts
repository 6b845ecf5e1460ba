/** A length in the element's own units; the page's colour is as wide as "100%". */
const numberOf = (element: Element, name: string): number =>
  (Reflect.get(element, name) as SVGAnimatedLength | undefined)?.baseVal.value || 0;

/** The box of an element that has one, such as a picture. */
export function boxPath(element: Element): string | null {
  const [x, y, width, height] = ['x', 'y', 'width', 'height'].map((name) => numberOf(element, name)) as [
    ...[number, number, number, number],
  ];
  if (!(width > 0 && height > 0)) return null;
  const radius = (name: string, other: string, most: number): number =>
    Math.min(Math.abs(numberOf(element, element.hasAttribute(name) ? name : other)), most);
  const rx = radius('rx', 'ry', width / 2);
  const ry = radius('ry', 'rx', height / 2);
  if (!rx || !ry) return `M${x} ${y}h${width}v${height}h${-width}Z`;
  const corner = (across: number, down: number): string => `a${rx} ${ry} 0 0 1 ${across} ${down}`;
  const long = width - 2 * rx;
  const high = height - 2 * ry;
  return (
    `M${x + rx} ${y}h${long}${corner(rx, ry)}v${high}${corner(-rx, ry)}` +
    `h${-long}${corner(-rx, -ry)}v${-high}${corner(rx, -ry)}Z`
  );
}

function roundPath(element: Element, across: string, down: string): string | null {
  const x = numberOf(element, 'cx');
  const y = numberOf(element, 'cy');
  const rx = numberOf(element, across);
  const ry = numberOf(element, down);
  if (!(rx > 0 && ry > 0)) return null;
  return `M${x + rx} ${y}A${rx} ${ry} 0 1 1 ${x - rx} ${y}A${rx} ${ry} 0 1 1 ${x + rx} ${y}Z`;
}

function pointsPath(element: Element, end: string): string | null {
  const numbers = (element.getAttribute('points') ?? '').match(/[-+\d.e]+/gi) ?? [];
  const pairs = numbers.slice(0, -1).flatMap((x, at) => (at % 2 ? [] : [`${x} ${numbers[at + 1]}`]));
  return pairs.length < 2 ? null : `M${pairs.join('L')}${end}`;
}

const OUTLINES: Readonly<Record<string, (element: Element) => string | null>> = {
  path: (element) => element.getAttribute('d'),
  rect: boxPath,
  circle: (element) => roundPath(element, 'r', 'r'),
  ellipse: (element) => roundPath(element, 'rx', 'ry'),
  line: (element) =>
    `M${numberOf(element, 'x1')} ${numberOf(element, 'y1')}L${numberOf(element, 'x2')} ${numberOf(element, 'y2')}`,
  polyline: (element) => pointsPath(element, ''),
  polygon: (element) => pointsPath(element, 'Z'),
};

/** The outline of an SVG element as path data, in its own units; null for one that has none. */
export const shapePath = (element: Element): string | null => OUTLINES[element.localName]?.(element) || null;
