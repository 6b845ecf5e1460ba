import type { StockStatus } from '@vantelle/host-bridge';
import { textOf } from '../../base/read-arguments.ts';
import { keepingTrouble, type SecretPlace } from '../sealed-file.ts';
import type { Patience } from '../ask-service.ts';
import { ask, photoService } from './service.ts';
import { isGood, isRefusedKey, serviceAnswered, StockError } from './stock-error.ts';

/** The key that all copies share, which the build puts in. Without one, people need their own. */
declare const __PELLU_PIXABAY_KEY__: string | undefined;
const builtKey = (): string =>
  (typeof __PELLU_PIXABAY_KEY__ === 'string' ? __PELLU_PIXABAY_KEY__ : '').trim();

const KEY_FORM = /^[A-Za-z0-9-]{10,80}$/;

const isKey = (value: string | null): value is string => value !== null && KEY_FORM.test(value);

/** The person's own key; what is stored and is no key counts as none. */
function ownKey(keys: SecretPlace): string | null {
  const stored = keys.get();
  return isKey(stored) ? stored : null;
}

export interface KeyInUse {
  key: string;
  whose: NonNullable<StockStatus['whose']>;
}

/** The key of the next request: one for development, then the person's own, then the shared one. */
export function keyInUse(keys: SecretPlace): KeyInUse | null {
  const candidates: [KeyInUse['whose'], string | null | undefined][] = [
    ['env', process.env.PIXABAY_API_KEY],
    ['own', ownKey(keys)],
    ['app', builtKey()],
  ];
  const [whose, value] = candidates.find(([, candidate]) => candidate) ?? [];
  const key = value?.trim();
  return whose && key ? { key, whose } : null;
}

export function stockStatus(keys: SecretPlace): StockStatus {
  const whose = keyInUse(keys)?.whose ?? null;
  const isReady = whose !== null;
  return {
    ready: isReady,
    pixabay: isReady,
    whose,
    shared: builtKey() !== '',
    ending: ownKey(keys)?.slice(-4) ?? null,
    canKeep: keys.available(),
    ...(keys.locked() && { locked: true }),
  };
}

/** Tries the person's own key with the service, and keeps it when that takes it. */
export async function keepOwnKey(keys: SecretPlace, patience: Patience, value: unknown): Promise<void> {
  const key = textOf(value).replace(/\s/g, '');
  if (!isKey(key))
    throw new StockError(
      'shape',
      "That does not look like a Pixabay key. Copy the whole key from Pixabay's API page.",
    );
  await tryKey(key, patience);
  const trouble = keepingTrouble(keys, 'key');
  if (trouble) throw new StockError('storage', trouble);
  keys.set(key);
}

async function tryKey(key: string, patience: Patience): Promise<void> {
  const query = new URLSearchParams({ key, q: 'flower', per_page: '3', safesearch: 'true' });
  const { status, drop } = await ask(`${photoService()}/api/?${query}`, patience).catch((cause: unknown) => {
    throw new StockError(
      'offline',
      'Pixabay could not be reached to check the key. Check the internet connection and try again.',
      { cause },
    );
  });
  drop();
  if (isGood(status)) return;
  if (status === 429)
    throw new StockError('busy', 'That key is busy on Pixabay right now. Try again in a minute.');
  if (!isRefusedKey(status)) throw serviceAnswered(status);
  throw new StockError('key', "Pixabay did not accept that key. Copy the whole key from Pixabay's API page.");
}
