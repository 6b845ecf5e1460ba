import type { StockHit } from '@vantelle/host-bridge';
import type { Patience } from '../ask-service.ts';
import { GivenPictures } from '../files/given-pictures.ts';
import { ask } from './service.ts';
import { isGood, serviceAnswered } from './stock-error.ts';

const MOST_BYTES = 32 * 1024 * 1024;
/** While a page waits for a picture, it holds one of the few connections that it has for everything it loads. */
const PATIENCE: Patience = { answer: 4000, piece: 4000, whole: 20_000 };

/** The pictures of search results. */
export class StockPictures {
  readonly #pictures: GivenPictures;

  constructor(folder: string) {
    this.#pictures = new GivenPictures('stock', folder, fetchPicture);
  }

  /** The hit as a window gets it. Its small picture is on its way by then; the larger one waits to be asked for. */
  withOwnAddresses = (hit: StockHit): StockHit => {
    const thumb = this.#pictures.give(hit.thumb);
    void this.find(new URL(thumb));
    return { ...hit, thumb, ...(hit.preview && { preview: this.#pictures.give(hit.preview) }) };
  };

  /** The file behind one of these addresses; null for any other, and when the service doesn't give it. */
  find = (address: URL): Promise<string | null> | null => this.#pictures.find(address);
}

/** A tile whose picture doesn't come stays empty; the search itself says when the service is out of reach. */
async function fetchPicture(address: string): Promise<Uint8Array> {
  const answer = await ask(address, PATIENCE);
  if (isGood(answer.status)) return answer.body(MOST_BYTES);
  answer.drop();
  throw serviceAnswered(answer.status);
}
