import type { DesignDocument } from '@vantelle/design-format';
import type { Losses } from '@vantelle/recipes/writing';
import type { FileRequest, PdfPreviewOptions } from './export-options.ts';

/** What any format answers; many tell more of their files. */
export interface WrittenExport {
  files: string[];
  outDir: string;
}

/** How a page went into a PDF. */
export interface PdfPage {
  page: number;
  route: 'vector' | 'raster';
  /** Pictures whose files are gone, here and in the other formats. */
  unresolved?: number;
  /** Elements of a vector page that are pictures because a text cuts them out. */
  rasterised?: number;
  /** Why the whole page is a picture. */
  reason?: string;
}

export interface PdfExport extends WrittenExport {
  pages: PdfPage[];
  bytes: number;
  copies: number;
  rotated: boolean;
  fill: 'repeat' | 'sequence' | 'fold';
  sheets: number;
  fonts: number;
  fontNames: string[];
  inches: { width: number; height: number };
  sheet: { width: number; height: number; paper: string };
  bleed: number;
  /** Page numbers, counted from 1. */
  exported: number[];
  /** What the file lacks, in sentences. */
  missing?: string[];
}

export interface PdfPreview {
  /** A PNG as a data address. */
  image: string;
  sheet: { width: number; height: number; paper: string };
  copies: number;
  rotated: boolean;
  fill: 'repeat' | 'sequence' | 'fold';
  page: number;
  pages: number[];
  sheetIndex: number;
  sheets: number;
  route: 'vector' | 'raster';
  bleed: number;
  marks: boolean;
  background: boolean;
  transparent: boolean;
}

export interface ImageExport extends WrittenExport {
  pages: {
    page: number;
    width: number;
    height: number;
    designWidth: number;
    designHeight: number;
    bytes: number;
    unresolved?: number;
  }[];
  multiplier: number;
  /** The margin that holds the trim marks, in inches; 0 without. */
  marks: number;
  dpi: number | null;
}

export interface SvgExport extends WrittenExport {
  pages: {
    page: number;
    bytes: number;
    marks: boolean;
    unresolved: number;
    /** Texts in fonts of the computer: they look the same only where these are installed. */
    liveText: number;
    /** In a file for cutting: what reaches over the page's edge. */
    overhanging?: number;
    /** In a file for cutting: borders round shapes, of which only the shapes are cut. */
    borders?: number;
    /** In a file for cutting: pairs of shapes of one colour whose outlines cross. */
    crossings?: number;
  }[];
  outlinedFonts: string[];
  /** The margin that holds the trim marks, in inches; 0 without. */
  marks: number;
}

export interface EpsExport extends WrittenExport {
  pages: {
    page: number;
    bytes: number;
    unresolved: number;
    /** Parts that became pictures, since something of several colours shows through them. */
    flattened: number;
    /** Elements that are partly see-through in the design, and solid in the file. */
    transparent: number;
    /** Texts in groups whose fonts have no file that can be read: they are left out. */
    text: number;
    /** Fills that are left out. */
    patterns: number;
    images: number;
    shapes: number;
  }[];
  pagePt: { width: number; height: number };
}

export interface DxfExport extends WrittenExport {
  pages: {
    page: number;
    bytes: number;
    lines: number;
    shapes: number;
    /** Pictures and texts that have no lines to cut. */
    images: number;
    text: number;
    /** Shapes that a mask cuts in the design, and that are whole in the file. */
    clipped: number;
    background: number;
    /** What reaches over the page's edge. */
    overhanging: number;
    /** Borders round shapes, of which only the shapes are cut. */
    borders: number;
    /** Pairs of shapes of one colour whose lines cross, and of two colours, which a DXF doesn't hold. */
    crossings: number;
    colourCrossings: number;
  }[];
  pageMm: { width: number; height: number };
}

/** What a cutting machine's software will refuse or mishandle, in a sentence for the person. */
export interface CutProblem {
  kind: string;
  count?: number;
  message: string;
  /** The name of the file that has it. */
  file?: string;
}

/** Whether a machine can cut around a print, and on what paper. */
export interface CutFit {
  fits: boolean;
  paper?: 'Letter' | 'larger paper';
  /** The print reaches into the corners of the sheet, where the machine's marks are. */
  corners?: boolean;
  note?: string;
}

interface ForCutting extends WrittenExport {
  /** The printed size; null without one. */
  inches: { width: number; height: number } | null;
  problems: CutProblem[];
  ok: boolean;
}

export interface CutExport extends ForCutting {
  mode: 'cut';
  paths: number;
  /** What the machine follows, one after the other; a path can hold many. */
  outlines: number;
}

export interface PrintCutExport extends ForCutting {
  mode: 'print';
  pages: ImageExport['pages'];
  fit: CutFit | null;
}

/** A picture that the window has drawn, for a file of the person's choice. */
export interface DrawnPicture {
  format: 'png' | 'jpg';
  bytes: Uint8Array;
  /** What it shows, for the file's name. */
  name: string;
}

export interface PictureExport {
  file: string;
  outDir: string;
  /** How many were written. */
  bytes: number;
  format: 'png' | 'jpg';
}

export interface RecipeExport extends WrittenExport {
  losses: Losses;
}

/** A folder with all that selling a design takes; `files` names the folder. */
export interface PackExport extends WrittenExport {
  /** The names of what is in it. */
  contents: string[];
  /** What could not be made and why, in sentences. */
  missing?: string[];
}

export interface VideoExport extends WrittenExport {
  bytes: number;
  /** Pixels. */
  width: number;
  height: number;
  seconds: number;
  frames: number;
  /** Whether it is written as H.264, which plays everywhere. */
  playsEverywhere: boolean;
  /** Whether the file has sound. */
  audio: boolean;
  unresolved?: number;
  /** Whether the design has music that couldn't be played. */
  lacksMusic: boolean;
}

export type ExportChannels = {
  /** Writes a design in any format; null when the person cancels the file dialog. */
  'export:file': (id: string, request: FileRequest) => WrittenExport | null;
  /** Ends the export that runs, where its format allows it; nothing is written then. */
  'export:stop': () => void;
  'export:pdf-preview': (
    id: string,
    options: PdfPreviewOptions,
    document?: DesignDocument,
  ) => PdfPreview | { error: string };
  /** Saves a picture of something in a design; null when the person cancels the file dialog. */
  'export:object': (id: string, picture: DrawnPicture) => PictureExport | null;
};

export const exportOperations = {
  exportFile: 'export:file',
  stopExport: 'export:stop',
  previewPdf: 'export:pdf-preview',
  exportObject: 'export:object',
} as const;
