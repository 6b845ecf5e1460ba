import { number, record, text, type UnknownRecord } from '@vantelle/design-format';
import type { StockHit, StockPage } from '@vantelle/host-bridge';
import { makerPage } from './service.ts';

/** What the client asks for at once. */
export const PER_PAGE = 30;

const WIDEST_CLIP = 1920;
const WIDEST_PREVIEW = 640;

const textOrNone = (value: unknown): string | undefined => text(value) || undefined;

/** What pictures and clips have in common. */
function aboutHit(hit: UnknownRecord): Pick<StockHit, 'id' | 'page' | 'tags' | 'user' | 'userPage'> {
  const user = text(hit.user);
  const userId = number(hit.user_id);
  return {
    id: number(hit.id),
    page: text(hit.pageURL),
    tags: text(hit.tags),
    user,
    ...(userId > 0 && { userPage: makerPage(user, userId) }),
  };
}

function readPicture(hit: UnknownRecord): Partial<StockHit> {
  const medium = text(hit.webformatURL);
  return {
    kind: 'photo',
    ...aboutHit(hit),
    type: textOrNone(hit.type),
    width: number(hit.imageWidth),
    height: number(hit.imageHeight),
    thumb: medium ? medium.replace('_640.', '_340.') : textOrNone(hit.previewURL),
    preview: textOrNone(hit.previewURL),
    file: textOrNone(hit.largeImageURL) ?? textOrNone(medium),
  };
}

function readClip(hit: UnknownRecord): Partial<StockHit> {
  const videos = record(hit.videos);
  const large = record(videos.large);
  const smaller = [videos.medium, videos.small, videos.tiny].map(record);
  const sizes = [large, ...smaller].filter(({ url }) => text(url));
  const upTo = (widest: number) => sizes.find(({ width }) => number(width) <= widest);
  const file = upTo(WIDEST_CLIP) ?? sizes.at(-1);
  const thumbs = sizes.filter((size) => size !== large).map(({ thumbnail }) => textOrNone(thumbnail));
  return {
    kind: 'video',
    ...aboutHit(hit),
    duration: number(hit.duration),
    width: number(file?.width),
    height: number(file?.height),
    thumb: thumbs.find(Boolean),
    preview: textOrNone((upTo(WIDEST_PREVIEW) ?? file)?.url),
    file: textOrNone(file?.url),
  };
}

/** The service's answer to a search, or null for anything else. A hit that can't be shown or added is left out. */
export function readPage(answer: unknown, page: number, clips: boolean): Omit<StockPage, 'cached'> | null {
  const { hits, totalHits } = record(answer);
  if (!Array.isArray(hits)) return null;
  // The pictures of all of them are fetched at once: a service may send more than it was asked for.
  const read = hits
    .slice(0, PER_PAGE)
    .map(record)
    .map(clips ? readClip : readPicture);
  const usable = read.filter((hit): hit is StockHit => !!hit.file && !!hit.thumb);
  return { total: Number(totalHits) || 0, page, perPage: PER_PAGE, hits: usable };
}
