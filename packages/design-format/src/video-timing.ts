import { isRecord, number, positive, text } from './records.ts';
import type { DesignDocument } from './types.ts';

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
  return (doc.pages ?? []).some(
    (page) =>
      Boolean(page.effect) ||
      page.elements.some((element) => isRecord(element) && text(element.videoSrc) !== ''),
  );
}

/** How long each page plays; `wholeSong` holds the last page until the song ends. */
export function videoTiming(doc: VideoFields, options: { wholeSong?: boolean } = {}): VideoTiming {
  const pages = (doc.pages ?? []).map((page) => positive(page.time) ?? DEFAULT_PAGE_SECONDS);
  const played = pages.reduce((sum, seconds) => sum + seconds, 0);
  const songLeft = Math.max(0, number(doc.music?.total_time) - number(doc.music?.start_time));
  const last = pages.length - 1;
  const held = options.wholeSong && last >= 0 && songLeft > played ? toHundredths(songLeft - played) : 0;
  if (held > 0) pages[last] = toHundredths(pages[last] + held);
  return { pages, seconds: toHundredths(played + held), held };
}

function toHundredths(seconds: number): number {
  return Math.round(seconds * 100) / 100;
}
