import { positive, record, text } from '@vantelle/design-format';
import { FRAME_RATES } from '@vantelle/design-format/video/values';

/** Reads an option of what a window has sent. Of nothing, and of what it can't be, it makes the usual value. */
type Reader = (sent: unknown) => unknown;

const flag =
  (usual: boolean) =>
  (sent: unknown): boolean =>
    typeof sent === 'boolean' ? sent : usual;

/** The first choice is the usual one. */
const choice =
  <const Choice extends string>(...choices: readonly [Choice, ...Choice[]]) =>
  (sent: unknown): Choice =>
    choices.find((one) => one === sent) ?? choices[0];

const size = (sent: unknown): number | undefined => positive(sent) ?? undefined;

/** A list such as "1-3, 5"; empty for every page. */
const pages = (sent: unknown): string => text(sent);

/** Fine lines outside the design that say where to cut. */
const cropMarks = flag(false);

/** How large a picture is: in dots to the inch of the printed size, or else in pixels for each pixel of the design. */
const resolution = { dpi: size, scale: size };

/** From 0 to 1. */
const quality = (sent: unknown): number | undefined => {
  const read = size(sent);
  return read && read <= 1 ? read : undefined;
};

const pdf = {
  pages,
  bleed: flag(false),
  cropMarks,
  /** The colour of the pages. */
  background: flag(true),
  /** A paper size's id; null for sheets of the design's own size. */
  paper: (sent: unknown): string | null => text(sent) || null,
  /** Several copies to a sheet of paper. */
  multiple: flag(false),
  /** Copies of one page on a sheet, or the pages in order. */
  fill: choice('repeat', 'sequence'),
};

/**
 * Every format that a document can be written in, by the name that a window asks with, and what it can be asked for.
 * Dialogs, the host and the page behind a link all read their options here.
 */
export const EXPORT_OPTIONS = {
  pdf,
  png: { pages, ...resolution, cropMarks, transparent: flag(false) },
  jpeg: { pages, ...resolution, cropMarks, quality },
  svg: { pages, cropMarks, /** Texts stay texts, in place of shapes. */ liveText: flag(false) },
  eps: { pages },
  dxf: { pages },
  /** A picture to print, around which the machine cuts, or shapes that it cuts out. */
  cricut: { pages, mode: choice('print', 'cut') },
  video: {
    pages,
    /** Pixels. */
    shortSide: size,
    /** Frames a second. */
    fps: (sent: unknown): number | undefined => FRAME_RATES.find((rate) => rate === sent),
    audio: flag(true),
    /** Holds the last page until the music ends. */
    wholeSong: flag(false),
  },
  pack: { pages },
  pellu: { pages },
  recipe: { pages },
} satisfies Record<string, Record<string, Reader>>;

type Values<Row extends Record<string, Reader>> = { [Name in keyof Row]: ReturnType<Row[Name]> };

export type FormatName = keyof typeof EXPORT_OPTIONS;

/** All options of a format, read. */
export type FormatOptions<Format extends FormatName> = Values<(typeof EXPORT_OPTIONS)[Format]>;

/** What any format is asked with: its name, and those of its options that aren't as usual. */
export type FileRequest = {
  [Format in FormatName]: { format: Format } & Partial<FormatOptions<Format>>;
}[FormatName];

const read = <Row extends Record<string, Reader>>(row: Row, sent: unknown): Values<Row> => {
  const given = record(sent);
  return Object.fromEntries(Object.keys(row).map((name) => [name, row[name]!(given[name])])) as Values<Row>;
};

/** A format's options out of what was sent, each as usual where it wasn't. */
export const readOptions = <Format extends FormatName>(
  format: Format,
  sent: unknown = {},
): FormatOptions<Format> => read(EXPORT_OPTIONS[format] as never, sent);

const preview = {
  ...pdf,
  /** The printed sheet to show, counted from 0. */
  sheet: (sent: unknown): number => positive(sent) ?? 0,
  /** The longer side of its picture. */
  longPx: size,
};

export type PdfPreviewOptions = Partial<Values<typeof preview>>;

export const readPreviewOptions = (sent: unknown): Values<typeof preview> => read(preview, sent);
