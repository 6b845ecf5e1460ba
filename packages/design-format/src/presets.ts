import { PRESETS } from './presets.table.ts';
import type { Size } from './print.ts';

export { PRESETS } from './presets.table.ts';

/** A ready size of the new-design dialog. */
export interface Preset {
  id: string;
  /** The product word followed by the size. */
  label: string;
  /** The heading it stands under. */
  group: string;
  w: number;
  h: number;
  unit: 'in' | 'px';
  video?: boolean;
  /** 300 when absent. */
  dpi?: number;
}

export interface CopiesPerSheet {
  /** The paper's label. */
  paper: string;
  count: number;
  rotated: boolean;
}

/** The facts of one preset; lengths are in inches, and null where the preset has no physical size. */
export interface PresetSpec {
  id: string;
  label: string;
  group: string;
  inches: Size | null;
  canvas: Size;
  dpi: number;
  pixelsAtDpi: Size;
  bleed: number | null;
  safe: number | null;
  withBleed: Size | null;
  format: 'mp4' | 'pdf' | 'png';
  /** Copies with bleed and trim marks, for each paper that holds any. */
  perSheet: CopiesPerSheet[];
  /** Plain copies. */
  perSheetPlain: CopiesPerSheet[];
}

/** The bleed and the safe margin, in inches, of a preset with a physical size. */
export const PRINT_DEFAULTS = { bleed: 0.125, safe: 0.125 } as const;

/** The preset with this id. */
export function presetById(id: string): Preset | undefined {
  return PRESETS.find((preset) => preset.id === id);
}

/** The facts of a preset. */
export function presetSpec(_preset: Preset): PresetSpec {
  throw new Error('not written yet');
}
