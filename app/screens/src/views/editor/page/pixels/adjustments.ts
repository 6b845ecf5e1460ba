import { ImageStroke } from '@vantelle/canvas-engine/filters/index';
import { type FabricImage, filters } from '@vantelle/canvas-engine/scene';

export type PictureFilter = FabricImage['filters'][number];

/** How light and colours of a picture are changed; 0 leaves them as they are. */
export interface Amounts {
  brightness: number;
  contrast: number;
  saturation: number;
  hue: number;
  blur: number;
  noise: number;
}

/** A second picture that is laid over a picture, or shows through it. Its place counts in its own pixels. */
export interface BlendedPicture {
  on: boolean;
  mode: 'multiply' | 'mask';
  scale: number;
  left: number;
  top: number;
  width: number;
  height: number;
}

export interface Adjustments extends Amounts {
  sepia: boolean;
  /** A colour over the whole picture. */
  tint: { on: boolean; color: string; mode: string; alpha: number };
  /** A line round what the picture shows; its width counts in pixels of the file. */
  outline: { on: boolean; color: string; width: number };
  blend: BlendedPicture;
  /** Filters that came with the design and that no panel changes. */
  other: string[];
}

/** The noise that counts as full: how far the lightness of two pixels may come apart. */
const FULL_NOISE = 400;

interface Step {
  key: keyof Amounts | 'sepia';
  type: 'Brightness' | 'Contrast' | 'Saturation' | 'HueRotation' | 'Sepia' | 'Blur' | 'Noise';
  /** Where the filter keeps its amount, and the element's record too. */
  field?: string;
  full?: number;
}

/** In the order in which they work, whatever was changed first. */
const STEPS: readonly Step[] = [
  { key: 'brightness', type: 'Brightness', field: 'brightness' },
  { key: 'contrast', type: 'Contrast', field: 'contrast' },
  { key: 'saturation', type: 'Saturation', field: 'saturation' },
  { key: 'hue', type: 'HueRotation', field: 'rotation' },
  { key: 'sepia', type: 'Sepia' },
  { key: 'blur', type: 'Blur', field: 'blur' },
  { key: 'noise', type: 'Noise', field: 'noise', full: FULL_NOISE },
];

const MANAGED = new Set<string>([...STEPS.map(({ type }) => type), 'BlendColor', 'ImageStroke']);

/** What a ready-made photo filter is made of. */
export const PRESET_FILTERS: ReadonlySet<string> = new Set(['ColorMatrix', 'ColourPop']);

/** These come first: ready-made filters change what they leave. */
export const UNDER_ALL: ReadonlySet<string> = new Set(['Painted', ...STEPS.map(({ type }) => type)]);

/** Filters that have panels of their own. */
const ELSEWHERE = new Set(['BlendImage', 'Stylize', 'Painted', 'CutOut']);

/** These come last: they cover the finished picture, or follow its edge. */
export const OVER_ALL = ['BlendColor', 'ImageStroke'];

/** Puts a filter before the first one of these types, or at the end. */
export function insertBefore(
  list: readonly PictureFilter[],
  filter: PictureFilter,
  types: readonly string[],
): PictureFilter[] {
  const at = list.findIndex(({ type }) => types.includes(type));
  return list.toSpliced(at < 0 ? list.length : at, 0, filter);
}

const finite = (value: unknown): number => (Number.isFinite(value) ? (value as number) : 0);

export type Settings = Readonly<Record<string, unknown>>;

const settingsOf = (list: readonly PictureFilter[], type: string): Settings | undefined =>
  list.find((filter) => filter.type === type) as Settings | undefined;

function readBlend(list: readonly PictureFilter[], styles: Settings): BlendedPicture {
  const { image, mode } = settingsOf(list, 'BlendImage') ?? {};
  const { left = 0, top = 0, width = 0, height = 0 } = (image ?? {}) as Partial<FabricImage>;
  const scale = finite(styles.blendImageScale);
  return {
    on: !!image,
    mode: mode === 'mask' ? 'mask' : 'multiply',
    scale: scale > 0 ? scale : 1,
    left: Math.round(left),
    top: Math.round(top),
    width: Math.round(width),
    height: Math.round(height),
  };
}

/** The adjustments that a picture has. What is off comes with the settings that it had last. */
export function readAdjustments({ filters: list, qtvStyles, qtvFilter }: FabricImage): Adjustments {
  const styles: Settings = qtvStyles ?? {};
  const tint = settingsOf(list, 'BlendColor');
  const outline = settingsOf(list, 'ImageStroke');
  const amounts = STEPS.map(({ key, type, field, full = 1 }) => {
    const found = settingsOf(list, type);
    return [key, field ? finite(found?.[field]) / full : !!found];
  });
  const isKnown = ({ type }: PictureFilter): boolean =>
    MANAGED.has(type) || ELSEWHERE.has(type) || (!!qtvFilter && PRESET_FILTERS.has(type));
  return {
    ...(Object.fromEntries(amounts) as Amounts & { sepia: boolean }),
    tint: {
      on: !!tint,
      color: String(tint?.color ?? styles.blendColorColor ?? '#f44afe'),
      mode: String(tint?.mode ?? styles.blendColorMode ?? 'tint'),
      alpha: finite(tint?.alpha ?? styles.blendColorAlpha ?? 0.5),
    },
    outline: {
      on: !!outline,
      color: String(outline?.stroke ?? styles.imageStrokeStroke ?? '#ffffff'),
      width: finite(outline?.strokeWidth ?? styles.imageStrokeStrokeWidth ?? 10),
    },
    blend: readBlend(list, styles),
    other: list.filter((filter) => !isKnown(filter)).map(({ type }) => type),
  };
}

/** A picture's filters with these adjustments; those that are none of them keep their order. */
export function adjustedFilters(list: readonly PictureFilter[], now: Adjustments): PictureFilter[] {
  const { color, mode, alpha } = now.tint;
  const { color: stroke, width: strokeWidth } = now.outline;
  const isPainted = ({ type }: PictureFilter): boolean => type === 'Painted';
  return [
    ...list.filter(isPainted),
    ...STEPS.filter(({ key }) => now[key]).map(({ key, type, field, full }) => {
      const amount = full ? Math.round(Number(now[key]) * full) : now[key];
      return new filters[type](field ? { [field]: amount } : {});
    }),
    ...list.filter((filter) => !isPainted(filter) && !MANAGED.has(filter.type)),
    ...(now.tint.on ? [new filters.BlendColor({ color, mode: mode as 'tint', alpha })] : []),
    ...(now.outline.on && strokeWidth > 0 ? [new ImageStroke({ stroke, strokeWidth })] : []),
  ] as PictureFilter[];
}

/** The adjustments as an element's record says them beside its filters: it also keeps the settings of what is off. */
export function adjustmentsRecord(now: Adjustments): Record<string, unknown> {
  const steps = STEPS.flatMap(({ key, field }) => [
    [`${field ?? key}Checked`, Boolean(now[key])],
    ...(field ? [[`${field}Value`, now[key]]] : []),
  ]);
  const { tint, outline } = now;
  return {
    ...Object.fromEntries(steps),
    blendColorChecked: tint.on,
    blendColorColor: tint.color,
    blendColorMode: tint.mode,
    blendColorAlpha: tint.alpha,
    imageStrokeChecked: outline.on,
    imageStrokeStroke: outline.color,
    imageStrokeStrokeWidth: outline.width,
  };
}
