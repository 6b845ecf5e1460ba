import { list, record, text, type Page } from '@vantelle/design-format';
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
