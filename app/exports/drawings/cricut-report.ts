import type { CutExport, CutProblem } from '@vantelle/host-bridge';

/** The upload is refused with more paths than this. */
const MAX_PATHS = 5000;

/** Where a text stands in another. Plain searches: an SVG of photos is too long for patterns that try again. */
function* placesOf(text: string, part: string): Generator<number> {
  for (let at = text.indexOf(part); at >= 0; at = text.indexOf(part, at + part.length)) yield at;
}

const count = (text: string, ...parts: readonly string[]): number =>
  parts.reduce((sum, part) => sum + [...placesOf(text, part)].length, 0);

/** Whatever the machine's software makes a path of. A line's name is followed by a space: gradients begin like it. */
const SHAPES = ['<path', '<rect', '<circle', '<ellipse', '<polygon', '<polyline', '<line '] as const;

const OUTLINE = /["\s;]stroke:\s*(?!none\b)[^\s;"]/;

const isOutlined = (tag: string): boolean =>
  (tag.includes('stroke="') && !tag.includes('stroke="none"')) || OUTLINE.test(tag);

/** What the machine follows one after the other: a path holds a whole word, with the holes in its letters. */
function countOutlines(svg: string): number {
  const inPaths = [...placesOf(svg, ' d="')].map((place) => {
    const data = svg.slice(place + 4, svg.indexOf('"', place + 4));
    return data.match(/m/gi)?.length ?? 0;
  });
  const others = SHAPES.filter((shape) => shape !== '<path');
  return inPaths.reduce((sum, found) => sum + found, count(svg, ...others));
}

/** Elements that are a line without a filled area. */
function countLines(svg: string): number {
  const tags = new Set<number>();
  for (const unfilled of ['fill="none"', 'fill: none', 'fill-opacity: 0;'])
    for (const place of placesOf(svg, unfilled)) {
      const start = svg.lastIndexOf('<', place);
      const end = svg.indexOf('>', place);
      if (start >= 0 && end >= 0 && !tags.has(start) && isOutlined(svg.slice(start, end))) tags.add(start);
    }
  return tags.size;
}

interface Check {
  kind: string;
  count(svg: string): number;
  most?: number;
  /** `s` ends the plural. */
  message(count: number, s: string): string;
}

const CHECKS: readonly Check[] = [
  {
    kind: 'image',
    // One that shows several times is in the file once, and named in each of its places.
    count: (svg) => count(svg, '<image', '"#PICTURE_') - count(svg, ' id="PICTURE_'),
    message: (found, s) =>
      `${found} picture${s} — a Cricut cuts along outlines, and there is nothing to cut along in a photograph. Use Print then Cut for this design.`,
  },
  {
    kind: 'clip',
    count: (svg) => count(svg, '<clipPath', '<mask'),
    message: (found, s) =>
      `${found} clipped or masked element${s} — Design Space refuses a file containing these. Flatten the mask, or use Print then Cut.`,
  },
  {
    kind: 'gradient',
    count: (svg) => count(svg, '<linearGradient', '<radialGradient'),
    message: (found, s) =>
      `${found} gradient${s} — a cut is one solid colour, so a gradient has no meaning and Design Space drops it.`,
  },
  {
    kind: 'stroke',
    count: countLines,
    message: (found, s) =>
      `${found} line${s} with no fill (lines, icons, drawings) — Design Space may cut along them, draw them with a pen or skip them, by the operation each is given there. Give a shape to be cut a fill colour; set a drawing to Pen (Draw) in Design Space.`,
  },
  {
    kind: 'text',
    count: (svg) => count(svg, '<text'),
    message: (found, s) =>
      `${found} piece${s} of text in a font this app has no file for, so it could not be turned into outlines — Design Space has no copy either and will import nothing. Use a font from the library, or Print then Cut.`,
  },
  {
    kind: 'paths',
    count: (svg) => count(svg, ...SHAPES),
    most: MAX_PATHS,
    message: (found) =>
      `${found} paths, and Design Space refuses more than ${MAX_PATHS}. Simplify the design, or use Print then Cut.`,
  },
];

/** What a cutting machine's software will refuse or mishandle in an SVG. */
export function cricutReport(svg: string): Pick<CutExport, 'problems' | 'paths' | 'outlines' | 'ok'> {
  const problems = CHECKS.flatMap(({ kind, count: countIn, most = 0, message }): CutProblem[] => {
    const found = countIn(svg);
    return found > most ? [{ kind, count: found, message: message(found, found === 1 ? '' : 's') }] : [];
  });
  return {
    problems,
    paths: count(svg, ...SHAPES),
    outlines: countOutlines(svg),
    ok: problems.length === 0,
  };
}
