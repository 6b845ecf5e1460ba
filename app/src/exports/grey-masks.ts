import { contentOf, headsOf, withContent, type PdfObjects } from './pdf-text/pdf-objects.ts';

const PATTERN = /\/P(\d+) \1 0 R/g;
const MASK = /\/S \/Luminosity\s+\/G (\d+) 0 R/;
const COLOUR = /\/(C[01]) \[(\S+) (\S+) (\S+)\]/g;

const patternsIn = (heads: readonly string[]): Set<number> =>
  new Set(heads.flatMap((head) => [...head.matchAll(PATTERN)].map(([, number]) => Number(number))));

/** A gradient between greys with one number for each; undefined for any other. */
function inGrey(pattern: string): string | undefined {
  const colours = [...pattern.matchAll(COLOUR)];
  const isGrey =
    colours.length > 0 && colours.every(([, , red, green, blue]) => red === green && red === blue);
  if (!isGrey || / \d+ 0 R/.test(pattern)) return undefined;
  return pattern.replace(COLOUR, '/$1 [$2]').replaceAll('/DeviceRGB', '/DeviceGray');
}

/** Where pages whose colours fade are mixed: without a word about it, some programs take the greys of masks for lighter. */
export const MIXED_IN = '/Group <</Type /Group\n/S /Transparency\n/CS /DeviceRGB>>';

/** Whether some colour in a document fades. */
export const hasFadingColours = (pdf: PdfObjects): boolean => headsOf(pdf).some((head) => MASK.test(head));

/**
 * How much shows of a colour that fades is drawn in greys, which the browser mixes of red, green and blue. Some programs
 * take those for darker than they are, and the colour for fainter. Answers the objects that change, by number.
 */
export function withGreyMasks(pdf: PdfObjects): Map<number, string> {
  const changed = new Map<number, string>();
  const heads = headsOf(pdf);
  const masks = new Set(heads.flatMap((head) => Number(MASK.exec(head)?.[1]) || []));
  if (!masks.size) return changed;
  const seen = patternsIn(heads.filter((_, number) => !masks.has(number)));
  for (const mask of masks) {
    const patterns = [...patternsIn([heads[mask]!])].map(
      (number) => [number, inGrey(heads[number]!)] as const,
    );
    if (!patterns.length || patterns.some(([number, grey]) => !grey || seen.has(number))) continue;
    for (const [number, grey] of patterns) changed.set(number, grey!);
    const whole = withContent(pdf, mask, contentOf(pdf, mask));
    changed.set(mask, whole.replace('/CS /DeviceRGB', '/CS /DeviceGray'));
  }
  return changed;
}
