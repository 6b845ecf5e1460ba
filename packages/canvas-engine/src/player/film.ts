import { record, text, videoTiming, type DesignDocument } from '@vantelle/design-format';
import type { ElementRecord } from '../element-record.ts';
import { leaderOf, playable } from './reading.ts';
import type { Film, FilmPage } from './records.ts';

/** A design as it is played. `wholeSong` holds the last page until the music ends. */
export function filmOf(design: DesignDocument, options: { wholeSong?: boolean } = {}): Film {
  const { pages: seconds } = videoTiming(design, options);
  const pages = design.pages.map((page, index) => ({ ...page, time: seconds[index]! }));
  return { width: design.width, height: design.height, pages };
}

export const secondsOf = ({ pages }: Pick<Film, 'pages'>): number =>
  pages.reduce((sum, { time }) => sum + time, 0);

/** The ids of a page's elements, on a canvas that holds those of all pages. */
export const idOnPage = (page: number, id: unknown): string => `${page + 1}_${text(id)}`;

/** What stands behind the elements of a page. */
const COLOUR = 'background_color';
const PICTURE = 'background_image';

function groundsOf({ background, backgroundImage }: FilmPage, index: number, film: Film): ElementRecord[] {
  const colour = background && {
    ...{ type: 'rect', id: idOnPage(index, COLOUR), left: 0, top: 0, fill: background, strokeWidth: 0 },
    ...{ width: film.width, height: film.height },
  };
  const picture = backgroundImage && { type: 'image', ...backgroundImage, id: idOnPage(index, PICTURE) };
  return [colour, picture].filter((ground) => !!ground);
}

export const groundIds = (page: number): string[] => [idOnPage(page, COLOUR), idOnPage(page, PICTURE)];

/** An element with the id that it has among all pages, as have those that it names. */
function onPage(page: number, element: ElementRecord): ElementRecord {
  const { id, clipPath } = element;
  const leader = leaderOf(element);
  return {
    ...element,
    id: idOnPage(page, id),
    ...(clipPath ? { clipPath: { ...record(clipPath), id: idOnPage(page, record(clipPath).id) } } : {}),
    ...(leader && { qtvFlowObjectId: idOnPage(page, leader) }),
  };
}

/**
 * Everything that a film shows, for one canvas: the player reveals it page by page. The grounds of all pages lie below
 * all elements, so that an element that stays on later pages isn't covered by them.
 */
export const filmRecords = (film: Film): ElementRecord[] => [
  ...film.pages.flatMap((page, index) => groundsOf(page, index, film)),
  ...film.pages.flatMap((page, index) => playable(page).map((element) => onPage(index, element))),
];
