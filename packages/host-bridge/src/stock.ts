import type { StoredPicture } from './files.ts';

export type StockKind = 'photo' | 'illustration' | 'vector' | 'video';

/** What to look for among the free pictures and clips of the stock-photo service. */
export interface StockQuery {
  /** Without words: what the service's editors chose. */
  q?: string;
  kind?: StockKind;
  /** Counted from 1. */
  page?: number;
  orientation?: 'all' | 'horizontal' | 'vertical';
}

/** One picture or clip that was found. */
export interface StockHit {
  kind: 'photo' | 'video';
  id: number;
  /** Its page on the service, for the browser. */
  page: string;
  /** The service's own kind of a picture. */
  type?: string;
  /** Words separated by commas. */
  tags: string;
  /** Seconds that a clip lasts. */
  duration?: number;
  /** Who made it, with their page on the service. */
  user: string;
  userPage?: string;
  width: number;
  height: number;
  /** Addresses that the window can load: a small picture, and a larger one or a small clip. */
  thumb: string;
  preview?: string;
  /** The service's file, which the host downloads when the hit is added. */
  file: string;
}

export interface StockPage {
  /** How many results the service has in all. */
  total: number;
  page: number;
  perPage: number;
  hits: StockHit[];
  /** The answer was kept from an earlier search. */
  cached: boolean;
}

export type StockErrorCode =
  | 'nokey'
  | 'busy'
  | 'key'
  | 'server'
  | 'offline'
  | 'host'
  | 'size'
  | 'shape'
  | 'storage';

/** Whether a search can be made, and with whose key. */
export interface StockStatus {
  ready: boolean;
  /** The same as `ready`. */
  pixabay: boolean;
  /** `env`: a key for development; `own`: the person's; `app`: the one that all copies share. */
  whose: 'env' | 'own' | 'app' | null;
  shared: boolean;
  /** The last characters of the person's own key. */
  ending: string | null;
  /** Whether this computer can keep a key safely. */
  canKeep: boolean;
  /** Whether it can't only because its protected storage is locked. */
  locked?: boolean;
}

export type StoredStock = Pick<StoredPicture, 'ref' | 'url' | 'name' | 'mime' | 'bytes'> & { hash: string };

type StockRefusal = { error: { code: StockErrorCode; message: string } };

export type StockChannels = {
  'stock:status': () => StockStatus;
  'stock:search': (
    query: StockQuery,
  ) => ({ ok: true } & StockPage) | { ok: false; code: StockErrorCode; message: string };
  /** Downloads a hit into the library, for a design. */
  'stock:add': (designId: string, hit: StockHit) => StoredStock;
  /** Tries the person's own key and keeps it; a refusal says what is wrong with it. */
  'stock:set-key': (key: string) => StockStatus | StockRefusal;
  'stock:remove-key': () => StockStatus;
};

export const stockOperations = {
  stockStatus: 'stock:status',
  stockSearch: 'stock:search',
  stockAdd: 'stock:add',
  setStockKey: 'stock:set-key',
  removeStockKey: 'stock:remove-key',
} as const;
