import { animateFrames } from '@vantelle/canvas-engine/player/reading';
import type { FilmPage } from '@vantelle/canvas-engine/player/records';
import { movesOf } from '@vantelle/canvas-engine/player/schedule';
import { list, record, text, videoTiming, type Page, type Size } from '@vantelle/design-format';
import type { ExportSize } from './export-request.ts';
import { pageList } from './export-advice.ts';

/** Less is an echo. */
const HEARD = 0.5;

/** What to do about music that ends before the pages. */
export const shortSongNote = ({ silentEnd = 0 }: NonNullable<ExportSize['motion']>): string =>
  silentEnd < HEARD
    ? ''
    : `The music ends ${silentEnd} s before the video does. Shorten the pages, choose longer music, or let it begin earlier in its file.`;

const hasClip = (elements: readonly unknown[]): boolean =>
  elements.map(record).some(({ videoSrc, objects }) => text(videoSrc) !== '' || hasClip(list(objects)));

/** What becomes of the sound of clips that lie on pages. */
export function silentClipsNote(pages: readonly Pick<Page, 'elements'>[]): string {
  const found = pages.flatMap((page, index) => (hasClip(page.elements) ? index + 1 : []));
  if (!found.length) return '';
  const where = pages.length > 1 ? ` on ${found.length > 1 ? 'pages' : 'page'} ${pageList(found)}` : '';
  return `Clips${where} play without their own sound. To keep it, put them into a new video instead of a page.`;
}

type TimedPage = Pick<Page, 'elements' | 'effect' | 'time'>;

function comesTooLate(page: FilmPage, size: Size): boolean {
  try {
    return movesOf(animateFrames(page), size).some(
      ({ element, kind, startTime }) =>
        ['entrance', 'text'].includes(kind.family) && startTime >= page.time && !element.qtvShowOnAllPages,
    );
  } catch {
    // An animation from a later version: the export itself tells of that.
    return false;
  }
}

/** What a page that was made shorter has lost. The last one is `held` so many seconds longer. */
export function tooLateNote(pages: readonly TimedPage[], size: Size, held: number): string {
  const found = videoTiming({ pages: pages as Page[] }).pages.flatMap((seconds, index) => {
    const time = seconds + (index === pages.length - 1 ? held : 0);
    return comesTooLate({ ...(pages[index] as Page), time }, size) ? index + 1 : [];
  });
  if (!found.length) return '';
  return `Something on ${found.length > 1 ? 'pages' : 'page'} ${pageList(found)} only comes in when its page is over, so it is not in the video. Make the page longer, or let its animation start earlier.`;
}
