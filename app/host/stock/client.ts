import type { StockPage, StockStatus } from '@vantelle/host-bridge';
import type { Options } from '../../base/read-arguments.ts';
import type { SecretPlace } from '../sealed-file.ts';
import { SearchCache } from './search-cache.ts';
import type { Patience } from '../ask-service.ts';
import { PATIENCE } from './service.ts';
import { downloadHit, type StockFile } from './stock-download.ts';
import { keepOwnKey, stockStatus } from './stock-key.ts';
import { StockPictures } from './stock-pictures.ts';
import { searchStock } from './stock-search.ts';

/** The host's client of the stock-photo service. A request says nothing about the person, the design or the computer. */
export class StockClient {
  readonly cache: SearchCache;
  readonly pictures: StockPictures;
  readonly keys: SecretPlace;
  readonly patience: Patience;

  constructor(folder: string, keys: SecretPlace, patience = PATIENCE) {
    this.cache = new SearchCache(folder);
    this.pictures = new StockPictures(folder);
    this.keys = keys;
    this.patience = patience;
  }

  status(): StockStatus {
    return stockStatus(this.keys);
  }

  /** One page of results, whose pictures have addresses that a window can load. */
  async search(asked: Options): Promise<StockPage> {
    const page = await searchStock(this, asked);
    return { ...page, hits: page.hits.map(this.pictures.withOwnAddresses) };
  }

  download(hit: Options): Promise<StockFile> {
    return downloadHit(this, hit);
  }

  async setOwnKey(value: unknown): Promise<StockStatus> {
    await keepOwnKey(this.keys, this.patience, value);
    return this.status();
  }

  removeOwnKey(): StockStatus {
    this.keys.delete();
    return this.status();
  }
}
