import { Fonts } from '@vantelle/canvas-engine';
import { isBoldWeight } from '@vantelle/design-format/fonts/bold-weight';

/** How one run of an SVG text is set and painted. */
export interface RunStyle {
  family: string;
  size: number;
  isBold: boolean;
  isItalic: boolean;
  /** How far the run stands above its line. */
  shift: number;
  fill: string;
  stroke: string;
  strokeWidth: number;
  /** Whether its outline lies below its letters. */
  isOutlinedFirst: boolean;
  direction: 'ltr' | 'rtl';
  /** The CSS font that measures the run. */
  font: string;
}

const FONT_PROPERTIES = new Set([
  'font-family',
  'font-size',
  'font-style',
  'font-weight',
  'text-decoration',
  'white-space',
  'baseline-shift',
  'letter-spacing',
  'text-decoration-thickness',
  'text-decoration-color',
]);

/** The declarations of an element's style attribute; what has no name or no colon is left out. */
function declarationsOf(element: Element): Map<string, string> {
  const parts = (element.getAttribute('style') ?? '').split(';').map((part) => {
    const colon = part.indexOf(':');
    return [part.slice(0, Math.max(0, colon)).trim(), part.slice(colon + 1).trim()] as const;
  });
  return new Map(parts.filter(([name]) => name));
}

/** What an element says of a property, in its style or as an attribute. */
export const ownValue = (element: Element, name: string): string | null =>
  declarationsOf(element).get(name) ?? element.getAttribute(name);

/** What holds for an element: its own value, or that of the nearest one around it. */
export function inherited(element: Element | null, name: string): string | undefined {
  if (!element) return undefined;
  return ownValue(element, name) ?? inherited(element.parentElement, name);
}

export const isItalic = (style: unknown): boolean => /italic|oblique/.test(`${style}`);

export function runStyle(element: Element): RunStyle {
  const stack = Fonts.parseFontStack(inherited(element, 'font-family'));
  const size = parseFloat(inherited(element, 'font-size') ?? '') || 16;
  const weight = inherited(element, 'font-weight') ?? 'normal';
  const style = inherited(element, 'font-style');
  const families = stack.map((family) => JSON.stringify(family)).join(', ') || 'serif';
  return {
    family: stack[0] ?? '',
    size,
    isBold: isBoldWeight(weight),
    isItalic: isItalic(style),
    shift: parseFloat(ownValue(element, 'baseline-shift') ?? '') || 0,
    fill: inherited(element, 'fill') ?? 'rgb(0,0,0)',
    stroke: inherited(element, 'stroke') ?? 'none',
    strokeWidth: parseFloat(inherited(element, 'stroke-width') ?? '1') || 0,
    isOutlinedFirst: (inherited(element, 'paint-order') ?? '').startsWith('stroke'),
    direction: inherited(element, 'direction') === 'rtl' ? 'rtl' : 'ltr',
    font: `${isItalic(style) ? 'italic ' : ''}${weight} ${size}px ${families}`,
  };
}

/** An element's style without what only concerns letters. */
export const paintOf = (element: Element): string =>
  [...declarationsOf(element)]
    .filter(([name]) => !FONT_PROPERTIES.has(name))
    .map(([name, value]) => `${name}: ${value};`)
    .join(' ');
