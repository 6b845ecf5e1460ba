import { matrixIn, referenced } from './drawing.ts';
import {
  type Below,
  type Colour,
  colourOf,
  colourOn,
  isFaint as isFaintGradient,
  shading,
} from './eps-gradient.ts';
import type { Segment } from './path-segments.ts';
import { concat, num, pathToPs } from './postscript.ts';

/** What a page's EPS lacks or shows otherwise, and what it holds. */
export interface EpsReport {
  /** Parts that became pictures, since something of several colours shows through them. */
  flattened: number;
  /** Elements that are partly see-through in the design, and solid in the file. */
  transparent: number;
  /** Texts in groups whose fonts have no file that can be read: they are left out. */
  text: number;
  /** Fills of a kind that is left out. */
  patterns: number;
  images: number;
  shapes: number;
}

/** An element with an outline. */
export interface Shape {
  element: SVGGraphicsElement;
  style: CSSStyleDeclaration;
  matrix: DOMMatrix;
  outline: readonly Segment[];
}

/** What is being written lies on a colour of its own: that of a pattern below its motifs, or of the page. */
export interface Painter extends Below {
  root: Element;
  report: EpsReport;
  /** What a pattern repeats, as PostScript in the pattern's own units. */
  contentOf(pattern: Element): string;
}

/** From here on nothing shows through. */
export const SOLID = 0.99;

const listed = (lengths: string): string =>
  (lengths.match(/[\d.]+/g) ?? []).map((part) => num(+part)).join(' ');

function penOf(style: CSSStyleDeclaration): string {
  const cap = Math.max(0, ['butt', 'round', 'square'].indexOf(style.strokeLinecap));
  const join = Math.max(0, ['miter', 'round', 'bevel'].indexOf(style.strokeLinejoin));
  const limit = Math.max(1, parseFloat(style.strokeMiterlimit) || 4);
  const pen = `${num(parseFloat(style.strokeWidth))} setlinewidth ${cap} setlinecap ${join} setlinejoin ${num(limit)} setmiterlimit`;
  const dashes = listed(style.strokeDasharray);
  return dashes ? `${pen}\n[${dashes}] ${num(parseFloat(style.strokeDashoffset))} setdash` : pen;
}

/** The colour that fills a whole pattern, below its motifs. */
export function groundOf(pattern: Element): Colour | null {
  const first = pattern.firstElementChild;
  const isWhole = ['width', 'height'].every(
    (side) => first?.getAttribute(side) === pattern.getAttribute(side),
  );
  const colour = first?.localName === 'rect' && isWhole ? colourOf(getComputedStyle(first).fill) : null;
  return colour && colour.alpha >= SOLID ? colour : null;
}

/** Repeats a pattern over the page; the path that comes next is painted with it. */
function setPattern(painter: Painter, pattern: SVGPatternElement): string | null {
  const [width, height] = [pattern.width, pattern.height].map(({ baseVal }) => baseVal.value);
  const content = width! > 0 && height! > 0 ? painter.contentOf(pattern) : '';
  if (!content) return null;
  // Past the tile's edges, or programs soften them and show a fine line between two tiles.
  const ground = groundOf(pattern);
  const below = ground
    ? `${fill(ground)} ${num(-width!)} ${num(-height!)} ${num(3 * width!)} ${num(3 * height!)} rectfill\n`
    : '';
  const tile = `/BBox [0 0 ${num(width!)} ${num(height!)}] /XStep ${num(width!)} /YStep ${num(height!)}`;
  return (
    `gsave ${concat(matrixIn(pattern.patternTransform))}\n<< /PatternType 1 /PaintType 1 /TilingType 2 ${tile}\n` +
    `/PaintProc { pop\n${below}${content}} >> matrix makepattern grestore setpattern`
  );
}

const fill = ({ rgb }: Colour): string => `${rgb} setrgbcolor`;

interface Area {
  isStroke: boolean;
  isEvenOdd: boolean;
  pen: string;
}

/** One of a shape's paints: "fill" or "stroke". */
function paint(painter: Painter, shape: Shape, { isStroke, isEvenOdd, pen }: Area): string {
  const { element, style, matrix, outline } = shape;
  const [value, opacity] = isStroke ? [style.stroke, style.strokeOpacity] : [style.fill, style.fillOpacity];
  const within = (lines: string[]): string => ['gsave', ...lines.filter(Boolean), 'grestore\n'].join('\n');
  const odd = isEvenOdd ? 'eo' : '';
  const path = [concat(matrix), pen, pathToPs(outline)];
  const plain = (set: string): string =>
    within([path[0]!, set, ...path.slice(1), isStroke ? 'stroke' : `${odd}fill`]);

  if (!value.startsWith('url')) {
    const colour: Colour | null = colourOf(value);
    const alpha = colour ? colour.alpha * Number(opacity || 1) * painter.strength : 0;
    if (alpha === 0) return '';
    const isFaint = alpha < SOLID;
    if (isFaint && painter.ground) return plain(fill(colourOn(painter.ground, { ...colour!, alpha })));
    if (isFaint) painter.report.transparent++;
    return plain(fill(colour!));
  }
  const source = referenced(painter.root, value);
  if (!source) return '';
  if (source.localName.endsWith('Gradient')) {
    const colours = shading(source, element, painter);
    if (!colours) return '';
    if (isFaintGradient(source) && !painter.ground) painter.report.transparent++;
    const area = isStroke ? 'strokepath clip newpath' : `${odd}clip newpath`;
    return within([...path, area, colours.trimEnd()]);
  }
  const pattern = source.localName === 'pattern' ? setPattern(painter, source as SVGPatternElement) : null;
  if (!pattern) painter.report.patterns++;
  return pattern ? plain(pattern) : '';
}

/** A shape's fill and outline, in the order in which they are painted. */
export function paintShape(painter: Painter, shape: Shape): string {
  const { style } = shape;
  const isFilled = style.fill !== 'none';
  const isOutlined = style.stroke !== 'none' && parseFloat(style.strokeWidth) > 0;
  const fill = isFilled && { isStroke: false, isEvenOdd: style.fillRule === 'evenodd', pen: '' };
  const stroke = isOutlined && { isStroke: true, isEvenOdd: false, pen: penOf(style) };
  const areas = style.paintOrder.startsWith('stroke') ? [stroke, fill] : [fill, stroke];
  return areas.map((area) => (area ? paint(painter, shape, area) : '')).join('');
}
