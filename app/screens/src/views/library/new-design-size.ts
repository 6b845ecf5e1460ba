import { PER_INCH, PRESETS, type Preset, type PrintUnit, type Size } from '@vantelle/design-format';
import type { Preference } from '../../services/preferences/preferences.ts';

/** The size of a new design: of a preset, or one of its own. */
export interface NewSize {
  width: number;
  height: number;
  unit: PrintUnit | 'px';
  video: boolean;
}

/** The unit that the person printed in last. */
export const PRINT_UNIT: Preference<PrintUnit> = {
  name: 'printUnit',
  read: (stored) => (stored === 'mm' || stored === 'cm' ? stored : 'in'),
};

/** How wide a bleed is, in inches. */
export interface BleedChoice {
  inches: number;
  label: string;
}

const INCH_BLEEDS: readonly BleedChoice[] = [
  { inches: 0.125, label: '⅛ in (3 mm), most shops' },
  { inches: 0.0625, label: '1/16 in' },
  { inches: 0.25, label: '¼ in' },
];
const METRIC_BLEEDS: readonly BleedChoice[] = [
  { inches: 3 / 25.4, label: '3 mm, most shops' },
  { inches: 2 / 25.4, label: '2 mm' },
  { inches: 5 / 25.4, label: '5 mm' },
];

/** The bleeds that print shops ask for, in the order of the same choice in every unit. */
export const bleedsIn = (unit: NewSize['unit']): readonly BleedChoice[] =>
  unit === 'mm' || unit === 'cm' ? METRIC_BLEEDS : INCH_BLEEDS;

/** How far one step of the size's fields goes. */
export const UNIT_STEPS: Readonly<Record<NewSize['unit'], number>> = { in: 0.25, mm: 1, cm: 0.1, px: 10 };

export interface PresetChoice {
  index: number;
  preset: Preset;
  /** The product word and the size of the label, apart. */
  product: string;
  size: string;
}

export interface PresetGroup {
  name: string;
  choices: PresetChoice[];
}

/** The longest side that the host makes, in pixels. */
const LONGEST_PIXELS = 20_000;
const LONGEST_INCHES = 1000;
/** Less than 0.005, however the computer stores it. */
const SAME_INCHES = 0.005 - 1e-9;
const TALL_VIDEO: NewSize = { unit: 'px', width: 1080, height: 1920, video: true };

/** The presets under their headings, printed ones in the person's unit. */
export function presetGroups(printUnit: PrintUnit): PresetGroup[] {
  const groups = new Map<string, PresetChoice[]>();
  for (const [index, preset] of PRESETS.entries()) {
    // An "A4 flyer" has a number in its word.
    const sizeAt = preset.label.search(/\s\d/);
    const choice = {
      index,
      preset,
      product: preset.label.slice(0, sizeAt),
      size: sizeWords(preset, printUnit) ?? preset.label.slice(sizeAt).trim(),
    };
    groups.set(preset.group, [...(groups.get(preset.group) ?? []), choice]);
  }
  return [...groups].map(([name, choices]) => ({ name, choices }));
}

/** A preset's size; a printed one is measured in the person's unit. */
export function sizeOf(
  { w: width, h: height, unit, video = false, dpi = 300 }: Preset,
  printUnit: PrintUnit,
): NewSize {
  const size: NewSize = { width, height, unit, video };
  return unit === 'px' ? size : inUnit(size, printUnit, dpi);
}

/** The size of a printed preset in a metric unit; null where its label has it as it is. */
function sizeWords(preset: Preset, printUnit: PrintUnit): string | null {
  const { width, height, unit } = sizeOf(preset, printUnit);
  return unit === preset.unit ? null : `${width} × ${height} ${unit}`;
}

/** The first preset of exactly this size, or -1; millimetres fit when they are the same to a hundredth of an inch. */
export const presetOf = ({ width, height, unit, video }: NewSize): number =>
  unit === 'mm' || unit === 'cm'
    ? printPresetOf(width / PER_INCH[unit], height / PER_INCH[unit])
    : PRESETS.findIndex(
        (preset) =>
          preset.w === width &&
          preset.h === height &&
          preset.unit === unit &&
          Boolean(preset.video) === video,
      );

/** The first printed preset of about this size in inches, or -1. */
export const printPresetOf = (width: number, height: number): number =>
  PRESETS.findIndex(
    ({ w, h, unit, video }) =>
      unit === 'in' && !video && Math.abs(w - width) < SAME_INCHES && Math.abs(h - height) < SAME_INCHES,
  );

/** Whether a link's inches can be the size of a new design. */
export const isPrintable = (width: number, height: number): boolean =>
  [width, height].every((side) => side > 0 && side <= LONGEST_INCHES);

/** Whether a side is no length, or none that a design can have. */
export const isWrong = (side: number): boolean => !(side > 0);

/** Says why no design can have this size; empty when one can. `canvas`: what it comes to in pixels. */
export function sizeProblem({ width, height, unit }: NewSize, canvas: Size): string {
  if (Number.isNaN(width + height)) return 'Type width and height as numbers, such as 8.5.';
  if (isWrong(width) || isWrong(height)) return 'Width and height must be more than 0.';
  const longest = unit === 'px' ? LONGEST_PIXELS : LONGEST_INCHES * PER_INCH[unit];
  if (Math.max(width, height) > longest) return `A side can have ${longest} ${unit} at most.`;
  return Math.min(canvas.width, canvas.height) < 1 ? 'One side is far too short for the other.' : '';
}

/** The size with videos switched on or off: nobody prints a video, so a printed size becomes a tall screen. */
export const withVideo = (size: NewSize, video: boolean): NewSize =>
  video && size.unit !== 'px' ? TALL_VIDEO : { ...size, video };

/**
 * The millimetres of a length in inches. People write metric sizes in hundredths of an inch: 8.27 in is 210 mm. Sixteenths
 * are meant as they stand.
 */
function millimetres(inches: number): number {
  const whole = Math.round(inches * 25.4);
  const isMetric = !Number.isInteger(inches * 16) && Math.abs(whole / 25.4 - inches) < SAME_INCHES;
  return isMetric ? whole : inches * 25.4;
}

const hundredths = (side: number): number => Math.round(side * 100) / 100;

/** The same size measured in another unit. */
export function inUnit(size: NewSize, unit: NewSize['unit'], dpi: number): NewSize {
  if (unit === size.unit) return size;
  const from = size.unit;
  const convert = (side: number): number => {
    const inches = side / (from === 'px' ? dpi : PER_INCH[from]);
    if (unit === 'px') return Math.round(inches * dpi);
    const length = from === 'in' ? millimetres(inches) / PER_INCH.mm : inches;
    return hundredths(length * PER_INCH[unit]);
  };
  return { ...size, unit, width: convert(size.width), height: convert(size.height) };
}
