import type { Units } from '../../../../controls/words-and-numbers/real-units.ts';

/** The distances that main ticks may have in each unit. */
const STEPS: Readonly<Record<Units['unit'], readonly number[]>> = {
  in: [0.125, 0.25, 0.5, 1, 2, 4, 6, 12, 24, 48],
  cm: [0.1, 0.25, 0.5, 1, 2, 5, 10, 20, 50, 100],
  mm: [1, 2, 5, 10, 20, 50, 100, 200, 500, 1000],
  px: [5, 10, 20, 50, 100, 200, 500, 1000, 2000, 5000],
};
/** Main ticks stand at least this many screen pixels apart, fine ones this many. */
const LEAST_MAJOR = 50;
const LEAST_MINOR = 4;

export interface Tick {
  /** Screen pixels from the ruler's beginning. */
  at: number;
  kind: 'major' | 'half' | 'minor';
  label?: string;
}

function partsOf(step: number, unit: Units['unit']): number {
  if (unit === 'in') return step >= 1 ? 8 : step >= 0.5 ? 4 : 2;
  return /^(5|25)/.test(`${step}`.replace(/^0\.0*/, '')) ? 5 : 10;
}

/** The ticks of a ruler on which the page begins at `start` and a unit takes `scale` screen pixels. */
export function ticksOf(unit: Units['unit'], scale: number, start: number, length: number): Tick[] {
  const steps = STEPS[unit];
  const step = steps.find((one) => one * scale >= LEAST_MAJOR) ?? steps.at(-1)!;
  const parts = partsOf(step, unit);
  const isFine = (step / parts) * scale >= LEAST_MINOR;
  const first = Math.floor(-start / scale / step);
  const last = Math.ceil((length - start) / scale / step);
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => {
    const value = (first + index) * step;
    const at = start + value * scale;
    const between = Array.from({ length: isFine ? parts - 1 : 0 }, (_part, part): Tick => ({
      at: at + ((part + 1) * step * scale) / parts,
      kind: (part + 1) * 2 === parts ? 'half' : 'minor',
    }));
    return [{ at, kind: 'major', label: `${Number(value.toFixed(3))}` } as Tick, ...between];
  }).flat();
}

/** The place nearest to this one at which a guide reads well in the unit, in page pixels and on the page. */
export function tidyGuide(place: number, { unit, perPx }: Pick<Units, 'unit' | 'perPx'>, length: number) {
  const step = { in: 1 / 16, cm: 0.1, mm: 1, px: 1 }[unit];
  const tidy = (Math.round((place * perPx) / step) * step) / perPx;
  return Math.max(0, Math.min(length, Number(tidy.toFixed(6))));
}
