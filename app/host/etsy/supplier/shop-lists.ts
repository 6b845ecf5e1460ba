import { typedWords } from '@vantelle/design-format/words/best-first';
import { foldText } from '@vantelle/design-format/words/fold-text';
import type { FulfillmentProvider, ShopProductSummary } from '../../products/provider.ts';

const GOOD_FOR_MS = 5 * 60_000;
/** A page has 50 products. */
const MOST_PAGES = 40;

interface ShopList {
  at: number;
  products: ShopProductSummary[];
  total: number;
  /** Whether the shop has more than was read. */
  capped: boolean;
}

/** Whether each word is somewhere in the title. */
export const hasWords = (title: string, words: readonly string[]): boolean =>
  words.every((word) => foldText(title).includes(word));

/** The products of the seller's shops, read whole once and kept for as long as somebody is likely to be searching. */
export class ShopLists {
  readonly #lists = new Map<string, ShopList>();
  readonly #provider: FulfillmentProvider;

  constructor(provider: FulfillmentProvider) {
    this.#provider = provider;
  }

  async search(
    shopId: string,
    query: string,
  ): Promise<Omit<ShopList, 'at'> & { found: number; searched: number }> {
    const kept = this.#lists.get(shopId);
    const list = kept && Date.now() - kept.at < GOOD_FOR_MS ? kept : await this.#read(shopId);
    const words = typedWords(query);
    const found = list.products.filter(({ title }) => hasWords(title, words));
    const { products, total, capped } = list;
    return { products: found.slice(0, 100), found: found.length, searched: products.length, total, capped };
  }

  async #read(shopId: string): Promise<ShopList> {
    const products: ShopProductSummary[] = [];
    let [total, lastPage] = [0, 1];
    for (let page = 1; page <= Math.min(lastPage, MOST_PAGES); page++) {
      const read = await this.#provider.listShopProducts(shopId, page);
      products.push(...read.products);
      lastPage = read.lastPage;
      total = read.total;
    }
    const list = { at: Date.now(), products, total, capped: lastPage > MOST_PAGES };
    this.#lists.set(shopId, list);
    return list;
  }
}
