import type { Size } from '@vantelle/design-format';
import type { FileRequest, PdfPreview, PdfPreviewOptions } from '@vantelle/host-bridge';

/** What a person asked the export menu for. Only what applies to the format is there. */
export type ExportRequest = FileRequest;

/** What the export menu knows of a design that plays, in seconds. */
interface FilmFacts {
  seconds: number;
  music: string | null;
  /** By how much the song is longer than the pages. */
  heldForSong: number;
  /** By how much it is shorter. */
  silentEnd?: number;
}

/** What the export menu knows of the open design. */
export interface ExportSize extends Size {
  /** The printed size, where the design has one. */
  inches: Size | null;
  /** The pixels that a design for screens was made for, where it says them. */
  screen?: Size;
  /** False for a video design. */
  still: boolean;
  /** Null when the design can't become a video here. */
  motion: FilmFacts | null;
  pageCount: number;
  /** Inches on each side. */
  bleed: number;
  bleedOn: boolean;
}

/** Draws one printed sheet of the open design, unsaved changes included; null when there is nothing to draw. */
export type PreviewPdf = (options: PdfPreviewOptions) => Promise<PdfPreview | { error: string } | null>;
