import { list, numeric, positive, record, text, type UnknownRecord } from '../records.ts';
import type { DesignDocument } from '../types.ts';

/** The length of a video page that has no time of its own. */
export const DEFAULT_PAGE_SECONDS = 3;

/** The longest time that one page of a video design may last: the longest timeline that a video export accepts. */
export const MAX_PAGE_SECONDS = 300;

export interface VideoTiming {
  /** Each page's seconds, in page order. */
  pages: number[];
  /** The whole length. */
  seconds: number;
  /** Seconds added to the last page so that the song can finish. */
  held: number;
}

type VideoFields = Partial<Pick<DesignDocument, 'pages' | 'music' | 'video'>>;

/** Whether the design plays as a video: its own word for it, else whatever moves or sounds in it. */
export function isVideoDesign(doc: VideoFields | null | undefined): boolean {
  if (!doc) return false;
  if (typeof doc.video === 'boolean') return doc.video;
  if (doc.music) return true;
  return pagesOf(doc).some(
    ({ effect, elements }) =>
      Boolean(effect) || list(elements).some((element) => text(record(element).videoSrc) !== ''),
  );
}

const pagesOf = (doc: VideoFields): UnknownRecord[] => list(doc.pages).map(record);

/** How long each page plays; `wholeSong` holds the last page until the song ends. */
export function videoTiming(doc: VideoFields, options: { wholeSong?: boolean } = {}): VideoTiming {
  const pages = pagesOf(doc).map(({ time }) => positive(time) ?? DEFAULT_PAGE_SECONDS);
  const played = pages.reduce((sum, seconds) => sum + seconds, 0);
  const songLeft = Math.max(0, secondsOf(doc.music?.total_time) - secondsOf(doc.music?.start_time));
  const last = pages.length - 1;
  const held = options.wholeSong && last >= 0 && songLeft > played ? toHundredths(songLeft - played) : 0;
  if (held > 0) pages[last] = toHundredths(pages[last]! + held);
  return { pages, seconds: toHundredths(played + held), held };
}

/** Seconds at the end of the pages in which their music is over; 0 where its length isn't known. */
export function silentSeconds(doc: VideoFields): number {
  const { total_time, start_time } = doc.music ?? {};
  const song = secondsOf(total_time) - Math.max(0, secondsOf(start_time));
  return secondsOf(total_time) > 0 ? toHundredths(Math.max(0, videoTiming(doc).seconds - song)) : 0;
}

const secondsOf = (value: unknown): number => numeric(value) ?? 0;

function toHundredths(seconds: number): number {
  return Math.round(seconds * 100) / 100;
}
