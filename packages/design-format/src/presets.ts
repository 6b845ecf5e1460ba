import { PRESETS } from './presets.table.ts';
import {
  canvasSizeFor,
  fullDpi,
  LONGEST_PICTURE,
  PAPER_SIZES,
  USUAL_BLEED,
  type Size,
  type SizedDocument,
} from './print.ts';
import { positive, record } from './records.ts';
import { planSheet, type SheetOptions } from './sheet-plan.ts';
import { MARK_ZONE } from './trim-marks.ts';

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

/** A canvas, with the pixels that it was made for where they are known. */
export type ScreenSize = Pick<SizedDocument, 'width' | 'height' | 'screen'>;

/** Whether a design for screens of so many pixels lies on this canvas. */
function isCanvasFor(width: number, height: number, canvas: Size): boolean {
  const made = canvasSizeFor(width, height, 'px', DEFAULT_DPI);
  return Math.round(made.width) === canvas.width && Math.round(made.height) === canvas.height;
}

/**
 * How many pixels of a screen size each canvas pixel stands for: a story of 1080 × 1920 px lies on a canvas of 540 × 960.
 * 1 for every canvas that no size has been divided for, and for one that has got another size since.
 */
export function screenScale(canvas: ScreenSize): number {
  const [width, height] = [record(canvas.screen).width, record(canvas.screen).height].map(positive);
  if (width && height && isCanvasFor(width, height, canvas))
    return Math.min(width / canvas.width, LONGEST_PICTURE / Math.max(canvas.width, canvas.height));
  const preset = PRESETS.find(
    ({ w, h, unit, video }) => unit === 'px' && !video && isCanvasFor(w, h, canvas),
  );
  return preset ? preset.w / canvas.width : 1;
}

/** The pixels by which people call a design that is made for screens. */
export function screenPixels(canvas: ScreenSize): Size {
  const scale = screenScale(canvas);
  return { width: Math.round(canvas.width * scale), height: Math.round(canvas.height * scale) };
}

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
