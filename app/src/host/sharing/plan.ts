import type { DesignDocument, PrintSize } from '@vantelle/design-format';
import type { ShareSelection } from '@vantelle/design-format/share/types';
import type { PlannedField, PlannedFont, PlannedShape, PlannedSlot } from './plan-fields.ts';

/** A page as customers see it; lengths in a plan are pixels of its picture. */
export interface PlannedPage {
  /** The page's place in the design, counted from 0. */
  source: number;
  width: number;
  height: number;
  /** Elements that aren't in the page's picture. */
  hidden: string[];
}

/** An element that plays as it was made, over the page's picture. */
export interface PlannedLayer {
  elementId: string;
  kind: 'clip' | 'gif' | 'picture';
}

export interface PlannedVideo {
  /** Seconds, and the effect of each page. */
  pages: { time: number; effect: string | null }[];
  /** For each page. */
  layers: PlannedLayer[][];
  /** Seconds into the song, and how many of them play. */
  music: { ref: string; name: string; start: number; length: number } | null;
  replaceSound: boolean;
}

/** What a link with chosen items will hold, before anything of it is drawn or copied. */
export interface SharePlan {
  /** Pixels of a page's picture for each pixel of the design. */
  multiplier: number;
  /** Of a printed design. */
  dpi: number | null;
  /** The printed size, in inches. */
  physical: PrintSize | null;
  pages: PlannedPage[];
  fields: PlannedField[];
  slots: PlannedSlot[];
  shapes: PlannedShape[];
  fonts: PlannedFont[];
  palette: string[];
  /** What the link leaves out, in sentences. */
  notes: string[];
  video: PlannedVideo | null;
}

export interface PlanOptions {
  /** Library fonts that their licence keeps here. */
  forbiddenFonts: ReadonlySet<string>;
  /** What people call a library font. */
  fontNameFor: (id: string) => string | null | undefined;
}

/**
 * Works out what customers may change, and how a browser draws that. Fails with a `ShareError` that names each item that
 * can't be changed there.
 */
export function planShare(
  _document: DesignDocument,
  _selection: ShareSelection,
  _options: PlanOptions,
): SharePlan {
  throw new Error('Chosen items can’t be shared yet.');
}
