import { positive, record, text } from '@vantelle/design-format';
import { FRAME_RATES } from '@vantelle/design-format/video/values';

/** What a format can be asked for, by name. */
type Row = Record<string, Option>;

/** Something that a format can be asked for. */
export interface Option<Value = unknown> {
  /** Reads it of what a window has sent. Of nothing, and of what it can't be, it makes the usual value. */
  read(sent: unknown): Value;
  /** What is chosen for one design holds for the next, too. Of any other option, that would spoil its files unseen. */
  stays?: true;
  /** Its box in the export menu. What needs more than a box has a control in the section of its format. */
  tick?: OptionTick;
}

interface OptionTick {
  label: string;
  /** Says under it what it does, or what comes of its being on or off. */
  note(isOn: boolean): string;
  /** Only the host can do it, and no page behind a link. */
  needsHost?: true;
}

const flag = (usual: boolean, tick?: OptionTick): Option<boolean> => ({
  read: (sent) => (typeof sent === 'boolean' ? sent : usual),
  tick,
});

/** The first choice is the usual one. */
const choice = <const Choice extends string>(...choices: readonly [Choice, ...Choice[]]): Option<Choice> => ({
  read: (sent) => choices.find((one) => one === sent) ?? choices[0],
});

const size: Option<number | undefined> = { read: (sent) => positive(sent) ?? undefined };

/** A list such as "1-3, 5"; empty for every page. */
const pages: Option<string> = { read: (sent) => text(sent) };

/** Fine lines outside the design that say where to cut. */
const cropMarks = (note: OptionTick['note']): Option<boolean> =>
  flag(false, { label: 'Show trim marks', note, needsHost: true });

const IN_MARGIN = 'They stand in a margin that makes the picture larger.';

/** How large a picture is: in dots to the inch of the printed size, or else in pixels for each pixel of the design. */
const resolution = { dpi: size, scale: size };

/** From 0 to 1. */
const quality: Option<number | undefined> = {
  read(sent) {
    const read = size.read(sent);
    return read && read <= 1 ? read : undefined;
  },
};

const pdf = {
  pages,
  bleed: flag(false),
  cropMarks: cropMarks(() => 'Fine lines outside the design say where to cut.'),
  /** The colour of the pages. */
  background: flag(true, {
    label: 'Include background colour',
    note: (isOn) => (isOn ? 'The colour of the page is printed too.' : 'The paper shows where nothing lies.'),
  }),
  /** A paper size's id; null for sheets of the design's own size. */
  paper: { read: (sent: unknown): string | null => text(sent) || null },
  /** Several copies to a sheet of paper. */
  multiple: flag(false),
  /** Copies of one page on a sheet, the pages in order, or a card to be folded. */
  fill: choice('repeat', 'sequence', 'fold'),
} satisfies Row;

/**
 * Every format that a document can be written in, by the name that a window asks with, and what it can be asked for.
 * Dialogs, the host and the page behind a link all read their options here.
 */
export const EXPORT_OPTIONS = {
  pdf,
  png: {
    pages,
    ...resolution,
    transparent: flag(false, {
      label: 'Transparent background',
      note: (isOn) => (isOn ? 'Nothing lies behind the artwork.' : 'The colour of the page lies behind it.'),
    }),
    cropMarks: cropMarks(() => IN_MARGIN),
  },
  jpeg: { pages, ...resolution, cropMarks: cropMarks(() => IN_MARGIN), quality },
  svg: {
    pages,
    /** Texts stay texts, in place of shapes. */
    liveText: flag(false, {
      label: 'Keep text as text',
      note: () => 'Words can be changed in a drawing program that has their fonts.',
    }),
    cropMarks: cropMarks((isOn) => (isOn ? IN_MARGIN : '')),
  },
  eps: { pages },
  dxf: { pages },
  /** A picture to print, around which the machine cuts, or shapes that it cuts out. */
  cricut: { pages, mode: { ...choice('print', 'cut'), stays: true } },
  video: {
    pages,
    /** Pixels. */
    shortSide: size,
    /** Frames a second. */
    fps: { read: (sent: unknown): number | undefined => FRAME_RATES.find((rate) => rate === sent) },
    audio: { ...flag(true), stays: true },
    /** Holds the last page until the music ends. */
    wholeSong: { ...flag(false), stays: true },
  },
  pack: { pages },
  pellu: { pages },
  recipe: { pages },
} satisfies Record<string, Row>;

type Values<Options extends Row> = { [Name in keyof Options]: ReturnType<Options[Name]['read']> };

export type FormatName = keyof typeof EXPORT_OPTIONS;

/** All options of a format, read. */
export type FormatOptions<Format extends FormatName> = Values<(typeof EXPORT_OPTIONS)[Format]>;

/** What any format is asked with: its name, and those of its options that aren't as usual. */
export type FileRequest = {
  [Format in FormatName]: { format: Format } & Partial<FormatOptions<Format>>;
}[FormatName];

const read = <Options extends Row>(options: Options, sent: unknown): Values<Options> => {
  const given = record(sent);
  return Object.fromEntries(
    Object.entries(options).map(([name, option]) => [name, option.read(given[name])]),
  ) as Values<Options>;
};

/** A format's options out of what was sent, each as usual where it wasn't. */
export const readOptions = <Format extends FormatName>(
  format: Format,
  sent: unknown = {},
): FormatOptions<Format> => read(EXPORT_OPTIONS[format] as never, sent);

const preview = {
  ...pdf,
  /** The printed sheet to show, counted from 0. */
  sheet: { read: (sent: unknown): number => positive(sent) ?? 0 },
  /** The longer side of its picture. */
  longPx: size,
};

export type PdfPreviewOptions = Partial<Values<typeof preview>>;

export const readPreviewOptions = (sent: unknown): Values<typeof preview> => read(preview, sent);
