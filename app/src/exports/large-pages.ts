import type { Size } from '@vantelle/design-format';
import { contentOf, headsOf, withContent, type PdfObjects } from './pdf-text/pdf-objects.ts';

/** Inches. Programs cut longer pages off, or refuse them. */
const LONGEST_SIDE = 200;

/** How many times longer than a point the units of a page have to be. */
export const unitFor = ({ width, height }: Size): number =>
  Math.max(1, Math.ceil(Math.max(width, height) / LONGEST_SIDE));

const MATRIX = /\/Matrix \[([^\]]*)\]/;

/** A pattern lies on the page as such, whatever is done to the page's drawing. */
function scaledPattern(object: string, scale: number): string {
  const [all, numbers = '1 0 0 1 0 0'] = MATRIX.exec(object) ?? [];
  const matrix = numbers.trim().split(/\s+/);
  const scaled = `/Matrix [${matrix.map((number) => Number((Number(number) * scale).toFixed(9))).join(' ')}]`;
  return all ? object.replace(all, scaled) : object.replace('<<', `<<${scaled}\n`);
}

/** What the pages draw, in units that are so many points long; answers the objects that change, by number. */
export function inUnits(pdf: PdfObjects, unit: number): Map<number, string> {
  const scale = 1 / unit;
  const changed = new Map<number, string>();
  for (const page of headsOf(pdf).filter((head) => /\/Type \/Page\s/.test(head))) {
    const drawing = Number(/\/Contents (\d+) 0 R/.exec(page)?.[1]);
    const first = scale.toFixed(9);
    changed.set(
      drawing,
      withContent(pdf, drawing, `${first} 0 0 ${first} 0 0 cm\n${contentOf(pdf, drawing)}`),
    );
    for (const [, number] of page.matchAll(/\/P(\d+) \1 0 R/g)) {
      const pattern = Number(number);
      if (changed.has(pattern)) continue;
      const head = scaledPattern(pdf.head(pattern), scale);
      const data = pdf.data(pattern);
      changed.set(pattern, data.length ? `${head}stream\n${data.toString('latin1')}\nendstream\n` : head);
    }
  }
  return changed;
}
