import { isPrintUnit, PER_INCH, type Size } from '../print/print.ts';
import {
  isRecord,
  list,
  listOf,
  number,
  numeric,
  positive,
  record,
  text,
  type UnknownRecord,
} from '../records.ts';
import type { BackgroundImage, DesignDocument, Grid, Music, Page, PrintSize } from '../types.ts';

/** The web shop's file server, where its relative addresses lead. */
export const QUORRIN_CDN = 'https://cdn.quorrin.example';

const DEFAULT_DPI = 300;

/** The rule that gave a canvas its size. */
export type CanvasSizeSource = 'canvas_width' | 'backgroundImage' | 'physical' | 'elementBounds';

export type CanvasSize = Size & { source: CanvasSizeSource };

/** Turns a design of the web shop into a document; `sizeSource` is for the caller, never stored. */
export function normaliseQuorrinDesign(
  given: unknown,
  fallbackName = 'Untitled',
): DesignDocument & { sizeSource: CanvasSizeSource } {
  const design = unwrap(given);
  const pages = list(design.pages).map((page) => readPage(record(page)));
  const { width, height, source } = resolveCanvasSize(design, pages);
  const print = resolvePrintSize(design);
  const type = text(design.type_design);
  const grid = record(design.grid);
  const music = readMusic(design.music);
  return {
    name: text(design.name) || fallbackName,
    width,
    height,
    unit: 'px',
    dpi: positive(design.dpi) ?? DEFAULT_DPI,
    bleed: Boolean(design.bleed),
    bleed_value: numeric(design.bleed_value) ?? 0,
    pages,
    ...(print && { print }),
    ...(type && { type }),
    ...(design.type === 'video' && { video: true }),
    ...((Array.isArray(grid.v) || Array.isArray(grid.h)) && { grid: gridToCanvas(design, width, height) }),
    ...(music && { music }),
    sizeSource: source,
  };
}

/** An export may be the design, a list with the design in it, or only the list of its pages. */
function unwrap(given: unknown): UnknownRecord {
  if (!Array.isArray(given)) return record(given);
  const first = record(given[0]);
  return first.pages ? first : { pages: given };
}

function readPage(page: UnknownRecord): Page {
  const effect = text(page.effect);
  const time = positive(page.time);
  return {
    page_num: page.page_num as number,
    elements: list(page.elements) as Page['elements'],
    background: page.background as string | null,
    backgroundImage: page.backgroundImage as BackgroundImage | null,
    ...(effect && { effect }),
    ...(time && { time }),
  };
}

/** The canvas size by the first rule that the design has facts for. */
export function resolveCanvasSize(given: unknown, pages: readonly Page[]): CanvasSize {
  const design = record(given);
  const recorded = sizeOf(design.canvas_width, design.canvas_height);
  if (recorded) return { ...rounded(recorded), source: 'canvas_width' };
  const background = pages
    .map(({ backgroundImage }) => backgroundSize(record(backgroundImage)))
    .find(Boolean);
  if (background) return { ...rounded(background), source: 'backgroundImage' };
  const physical = physicalSize(design);
  if (physical) return { ...rounded(physical), source: 'physical' };
  return { ...elementBounds(pages), source: 'elementBounds' };
}

function sizeOf(width: unknown, height: unknown): Size | null {
  const wide = positive(width);
  const high = positive(height);
  return wide && high ? { width: wide, height: high } : null;
}

const rounded = ({ width, height }: Size): Size => ({ width: Math.round(width), height: Math.round(height) });

function backgroundSize({ width, height, scaleX, scaleY }: UnknownRecord): Size | null {
  const size = sizeOf(width, height);
  return (
    size && { width: size.width * (positive(scaleX) ?? 1), height: size.height * (positive(scaleY) ?? 1) }
  );
}

function physicalSize({ width, height, unit, dpi }: UnknownRecord): Size | null {
  const size = sizeOf(width, height);
  if (!size || !isPrintUnit(unit)) return null;
  const pixels = (positive(dpi) ?? DEFAULT_DPI) / PER_INCH[unit];
  return { width: size.width * pixels, height: size.height * pixels };
}

/** A size that holds every element placed directly on a page. */
function elementBounds(pages: readonly Page[]): Size {
  const elements = pages.flatMap((page) => page.elements.map(record));
  const furthest = (start: string, length: string, scale: string): number =>
    elements.reduce(
      (most, each) => Math.max(most, number(each[start]) + number(each[length]) * number(each[scale], 1)),
      0,
    );
  return {
    width: Math.ceil(furthest('left', 'width', 'scaleX')) || 800,
    height: Math.ceil(furthest('top', 'height', 'scaleY')) || 600,
  };
}

const POINTS_PER_INCH = 72;

/** The physical size that the shop recorded, if any; a PDF without a unit has its size in points. */
export function resolvePrintSize(given: unknown): PrintSize | undefined {
  const { width, height, unit, format } = record(given);
  const size = sizeOf(width, height);
  if (!size) return undefined;
  if (isPrintUnit(unit)) return { ...size, unit };
  if (unit || format !== 'pdf') return undefined;
  const toInches = (points: number): number => Number((points / POINTS_PER_INCH).toFixed(4));
  return { width: toInches(size.width), height: toInches(size.height), unit: 'in' };
}

/** The shop's guide lines in canvas pixels; an entry that is a plain number is in pixels already. */
export function gridToCanvas(given: unknown, canvasWidth: number, canvasHeight: number): Grid {
  const { grid, width, height } = record(given);
  const { unit, v, h } = record(grid);
  const places = (entries: unknown, factor: number): number[] =>
    listOf(entries, (entry) => {
      const place = isRecord(entry) ? numeric(entry.value) : numeric(entry);
      return place && Math.round(place * (isRecord(entry) ? factor : 1) * 100) / 100;
    });
  return {
    unit: String(unit || 'px'),
    v: places(v, canvasWidth / (positive(width) ?? canvasWidth)),
    h: places(h, canvasHeight / (positive(height) ?? canvasHeight)),
  };
}

/** The absolute address of the shop's soundtrack, if any. */
export function musicUrl(music: unknown): string | undefined {
  const { url_full, url } = record(music);
  const full = text(url_full).trim();
  const address = text(url).trim();
  if (full || !address) return full || undefined;
  return /^(?:[a-z]+:|\/\/)/i.test(address) ? address : `${QUORRIN_CDN}/${address.replace(/^\/+/, '')}`;
}

function readMusic(given: unknown): Music | null {
  const url = musicUrl(given);
  if (!url) return null;
  const { name, mime_type, type, total_time, start_time } = record(given);
  const title = String(name ?? '');
  const mimeType = String(mime_type || type || '');
  const length = positive(total_time);
  const start = positive(start_time);
  return {
    url,
    ...(title && { name: title }),
    ...(mimeType && { mime_type: mimeType }),
    ...(length && { total_time: length }),
    ...(start && { start_time: start }),
  };
}
