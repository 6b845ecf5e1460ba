import type { Size } from '@vantelle/design-format';
import type { ImageOptions, PdfOptions, PdfPreview, PdfPreviewOptions } from '@vantelle/host-bridge';

/**
 * What each format can be asked for. A new format begins with a line here: the compiler then asks how its request is
 * made and which operation writes it. The menu shows it once `export-formats.ts` has a row for it.
 */
export interface ExportOptions {
  pdf: PdfOptions;
  png: ImageOptions;
  jpeg: ImageOptions;
  /** The design package. */
  pellu: { pages?: string };
}

export type ExportFormat = keyof ExportOptions;

/** What a person asked the export menu for. Only what applies to the format is there. */
export type ExportRequest = {
  [Format in ExportFormat]: ExportOptions[Format] & { format: Format };
}[ExportFormat];

/** What the export menu knows of the open design. */
export interface ExportSize extends Size {
  /** The printed size, where the design has one. */
  inches: Size | null;
  /** False for a video design. */
  still: boolean;
  /** Null when the design can't become a video here. */
  motion: { seconds: number; music: string | null; heldForSong: number } | null;
  pageCount: number;
  /** Inches on each side. */
  bleed: number;
  bleedOn: boolean;
}

/** Draws one printed sheet of the open design, unsaved changes included; null when there is nothing to draw. */
export type PreviewPdf = (options: PdfPreviewOptions) => Promise<PdfPreview | { error: string } | null>;
