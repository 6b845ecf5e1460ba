import { PRESETS } from './presets.table.ts';
import {
  canvasSizeFor,
  fullDpi,
  PAPER_SIZES,
  USUAL_BLEED,
  type Size,
  type SizedDocument,
} from '../print/print.ts';
import { screenScale } from './screen-size.ts';
import { planSheet, type SheetOptions } from '../print/sheet-plan.ts';
import { MARK_ZONE } from '../print/trim-marks.ts';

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
export const PRINT_DEFAULTS = { bleed: USUAL_BLEED, safe: 0.125 } as const;

/** The preset with this id. */
export function presetById(id: string): Preset | undefined {
  return PRESETS.find((preset) => preset.id === id);
}

const DEFAULT_DPI = 300;

/** How fine the best picture of a design is: what print shops ask for, or all pixels of a screen size. */
export function fullResolution(doc: SizedDocument): { dpi: number } | { scale: number } {
  const dpi = fullDpi(doc);
  return dpi ? { dpi } : { scale: screenScale(doc) };
}

/** The facts of a preset. */
export function presetSpec(preset: Preset): PresetSpec {
  const { id, label, group, w, h, unit, video = false, dpi = DEFAULT_DPI } = preset;
  const canvas = canvasSizeFor(w, h, unit, dpi, video);
  return {
    id,
    label,
    group,
    canvas,
    dpi,
    ...(unit === 'in' && !video ? printFacts(w, h, dpi) : screenFacts(preset)),
  };
}

type SizeFacts = Omit<PresetSpec, 'id' | 'label' | 'group' | 'canvas' | 'dpi'>;

function printFacts(width: number, height: number, dpi: number): SizeFacts {
  const { bleed, safe } = PRINT_DEFAULTS;
  const inches = { width, height };
  return {
    inches,
    pixelsAtDpi: { width: Math.round(width * dpi), height: Math.round(height * dpi) },
    bleed,
    safe,
    withBleed: { width: width + 2 * bleed, height: height + 2 * bleed },
    format: 'pdf',
    perSheet: copiesPerSheet(inches, { bleed, marks: MARK_ZONE }),
    perSheetPlain: copiesPerSheet(inches, {}),
  };
}

function screenFacts({ w, h, video }: Preset): SizeFacts {
  return {
    inches: null,
    pixelsAtDpi: { width: w, height: h },
    bleed: null,
    safe: null,
    withBleed: null,
    format: video ? 'mp4' : 'png',
    perSheet: [],
    perSheetPlain: [],
  };
}

function copiesPerSheet(art: Size, options: SheetOptions): CopiesPerSheet[] {
  return PAPER_SIZES.flatMap((paper) => {
    const plan = planSheet(art, paper, { ...options, multiple: true });
    return plan ? [{ paper: paper.label, count: plan.centres.length, rotated: plan.rotated }] : [];
  });
}
