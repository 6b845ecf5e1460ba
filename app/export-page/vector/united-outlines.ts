import type { Segment } from './path-segments.ts';

/** Outlines as SVG path data, which hides a crumb that a subtraction leaves. */
export const segmentData = (segments: readonly Segment[]): string =>
  segments
    .map(
      ([type, ...numbers]) => type + numbers.map((value) => Math.round(value * 1000) / 1000 || 0).join(' '),
    )
    .join('');

/** Makes one outline of all that overlap in path data; holes stay, and so do curves. Empty where nothing is left. */
export type Unite = (data: string) => string;

/** Loads what unites outlines: it is large, and only files for cutting need it. */
export async function loadUnite(): Promise<Unite> {
  const { default: paper } = await import('paper/dist/paper-core');
  paper.setup(new paper.Size(1, 1));
  return (pathData) => {
    const outlines = new paper.CompoundPath({ pathData, fillRule: 'nonzero', insert: false });
    return outlines.unite(undefined!, { insert: false }).pathData;
  };
}
