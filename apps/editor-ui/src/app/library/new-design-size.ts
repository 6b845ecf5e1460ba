import { PRESETS, type Preset } from '@vantelle/design-format';

/** The size of a new design: of a preset, or one of its own. */
export interface NewSize {
  width: number;
  height: number;
  unit: 'in' | 'px';
  video: boolean;
}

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

const LONGEST_INCHES = 1000;
/** Less than 0.005, however the computer stores it. */
const SAME_INCHES = 0.005 - 1e-9;
const TALL_VIDEO: NewSize = { unit: 'px', width: 1080, height: 1920, video: true };

/** The presets under their headings; those of videos only where videos can be made. */
export function presetGroups(withVideos: boolean): PresetGroup[] {
  const groups = new Map<string, PresetChoice[]>();
  for (const [index, preset] of PRESETS.entries()) {
    if (preset.video && !withVideos) continue;
    const sizeAt = preset.label.search(/\d/);
    const choice = {
      index,
      preset,
      product: preset.label.slice(0, sizeAt).trim(),
      size: preset.label.slice(sizeAt),
    };
    groups.set(preset.group, [...(groups.get(preset.group) ?? []), choice]);
  }
  return [...groups].map(([name, choices]) => ({ name, choices }));
}

/** The first preset of exactly this size, or -1. */
export const presetOf = ({ width, height, unit, video }: NewSize): number =>
  PRESETS.findIndex(
    (preset) =>
      preset.w === width && preset.h === height && preset.unit === unit && Boolean(preset.video) === video,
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

/** The size with videos switched on or off: nobody prints a video, so inches become a tall screen. */
export const withVideo = (size: NewSize, video: boolean): NewSize =>
  video && size.unit === 'in' ? TALL_VIDEO : { ...size, video };

/** The same size measured in the other unit. */
export function inUnit(size: NewSize, unit: NewSize['unit'], dpi: number): NewSize {
  if (unit === size.unit) return size;
  const convert = (side: number): number =>
    unit === 'px' ? Math.round(side * dpi) : Math.round((side / dpi) * 100) / 100;
  return { ...size, unit, width: convert(size.width), height: convert(size.height) };
}
