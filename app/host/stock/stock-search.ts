/*
 * Answers a window's search with one page of results, from the cache where it can. The key is
 * looked up before all else, so without one even a cached page is not given. The options become an
 * address that has no key in it, and the hash of that address names the page in the cache. Only on
 * a miss is the service asked, with the key added at the end; a refusal is thrown before the body
 * is read, and a page is kept only once it could be read.
 */
import { createHash } from 'node:crypto';
import type { StockPage } from '@vantelle/host-bridge';
import { textOf, type Options } from '../../base/read-arguments.ts';
import type { SecretPlace } from '../sealed-file.ts';
import type { Answer, Patience } from '../ask-service.ts';
import type { SearchCache } from './search-cache.ts';
import { ask, photoService } from './service.ts';
import { busy, isGood, isRefusedKey, serviceAnswered, StockError } from './stock-error.ts';
import { PER_PAGE, readPage } from './stock-hits.ts';
import { keyInUse, type KeyInUse } from './stock-key.ts';

const MOST_BYTES = 8 * 1024 * 1024;
const MOST_PAGES = 20;
const MOST_LETTERS = 100;
/** How often a search clears old answers away first. */
const PRUNE_SHARE = 0.05;

/** One page of results, from the last day's answers when the same was asked before. */
export async function searchStock(
  { cache, keys, patience }: { cache: SearchCache; keys: SecretPlace; patience: Patience },
  asked: Options,
): Promise<StockPage> {
  const inUse = keyInUse(keys);
  if (!inUse) throw new StockError('nokey', 'Pixabay search is not set up in this version.');
  const { address, page, clips } = readQuery(asked);
  const id = createHash('sha1').update(address).digest('hex');
  const kept = cache.get(id);
  if (kept) return { ...kept, cached: true };
  // Cached answers have returned by now, so about one in twenty of the searches that go on to the
  // service prunes.
  if (Math.random() < PRUNE_SHARE) cache.prune();
  const answer = await ask(`${address}&${new URLSearchParams({ key: inUse.key })}`, patience);
  refuseSearch(answer, inUse);
  const found = readPage(await jsonOf(answer), page, clips);
  // Thrown before the page is kept, so an answer that can't be read isn't given again from the
  // cache.
  if (!found) throw unreadable();
  cache.keep(id, found);
  return { ...found, cached: false };
}

/** The address of a search without its key, so that a new key finds the answers of the day. */
function readQuery({ q, kind, page, orientation }: Options): {
  address: string;
  page: number;
  clips: boolean;
} {
  const clips = kind === 'video';
  // Spaces are evened out before the cut, so searches that differ only in spacing share one
  // address and one cached page.
  const words = textOf(q).replace(/\s+/g, ' ').trim().slice(0, MOST_LETTERS);
  // 25.9 becomes 25 and is cut to 20; -3 is raised to 1; "abc" gives NaN, which like 0 falls to 1.
  const shown = Math.min(MOST_PAGES, Math.max(1, Math.floor(Number(page)) || 1));
  const query = new URLSearchParams({
    q: words,
    safesearch: 'true',
    per_page: String(PER_PAGE),
    page: String(shown),
  });
  if (!words) query.set('editors_choice', 'true');
  if (!clips) query.set('image_type', kind === 'illustration' || kind === 'vector' ? kind : 'photo');
  if (!clips && (orientation === 'horizontal' || orientation === 'vertical'))
    query.set('orientation', orientation);
  return { address: `${photoService()}/api/${clips ? 'videos/' : ''}?${query}`, page: shown, clips };
}

/**
 * Returns only for a good status. 429 is told apart first, then whatever doesn't speak against the
 * key, so that the key is blamed last.
 */
function refuseSearch(answer: Answer, { whose }: KeyInUse): void {
  const { status } = answer;
  if (isGood(status)) return;
  answer.drop();
  if (status === 429) throw busy();
  if (!isRefusedKey(status)) throw serviceAnswered(status);
  const wayOut =
    whose === 'own'
      ? "Pixabay did not accept your key. Check it in Settings › Free photos, or remove it to use Vantelle's."
      : "Pixabay did not accept this app's key.";
  throw new StockError('key', wayOut);
}

const unreadable = (cause?: unknown): StockError =>
  new StockError('server', 'Pixabay sent an answer this app cannot read.', { cause });

async function jsonOf(answer: Answer): Promise<unknown> {
  // Read outside the try: a connection that breaks off keeps its own error, and only text that
  // fails to parse is called unreadable.
  const body = await answer.body(MOST_BYTES);
  try {
    return JSON.parse(body.toString('utf8'));
  } catch (failure) {
    throw unreadable(failure);
  }
}
