import type { PurchaseList } from '@vantelle/host-bridge';
import type { ShopAccount } from './account.ts';
import type { PurchasePictures } from './purchase-pictures.ts';
import { pageIn, type KeptPurchases, type PurchaseFile, type PurchasePage } from './purchase-file.ts';
import { ShopError } from './shop-error.ts';

const STALE = 10 * 60_000;
const NOTHING = { items: [], nextCursor: null, fetchedAt: null, imported: {} };

/** What the customer has bought. The shop is asked only for `refresh` and `more`; every account sees its own list. */
export class Purchases {
  readonly #account: ShopAccount;
  readonly #file: PurchaseFile;
  readonly #pictures: PurchasePictures;
  readonly #hasDesign: (id: string) => boolean;

  constructor(
    account: ShopAccount,
    file: PurchaseFile,
    pictures: PurchasePictures,
    hasDesign: (id: string) => boolean,
  ) {
    this.#account = account;
    this.#file = file;
    this.#pictures = pictures;
    this.#hasDesign = hasDesign;
  }

  /** The list as it was kept. */
  kept(): PurchaseList {
    const { connected, account } = this.#account.status();
    const kept = account && this.#keptFor(account.id);
    if (!kept) return { connected, account, ...NOTHING, stale: connected };
    const { nextCursor, fetchedAt } = kept;
    const stale = Date.now() - fetchedAt > STALE;
    const imported = Object.entries(kept.imported).filter(([, id]) => this.#hasDesign(id));
    return {
      connected,
      account,
      items: this.#pictures.withOwnAddresses(kept.items),
      nextCursor,
      fetchedAt,
      imported: Object.fromEntries(imported),
      stale,
    };
  }

  /** The list with the shop's first page in place of all that was kept. */
  refresh(): Promise<PurchaseList> {
    return this.#change(null, (page, accountId) => {
      const imported = this.#keptFor(accountId)?.imported ?? {};
      return { ...page, imported, accountId, fetchedAt: Date.now() };
    });
  }

  /** Remembers which design of the library a purchase is. */
  noteImported(entitlementId: string, designId: string): void {
    const { account } = this.#account.status();
    const kept = account && this.#keptFor(account.id);
    if (kept) this.#file.write({ ...kept, imported: { ...kept.imported, [entitlementId]: designId } });
  }

  /** The list with its next page. */
  async more(): Promise<PurchaseList> {
    const { nextCursor } = this.kept();
    if (!nextCursor) return this.kept();
    return this.#change(nextCursor, ({ items, nextCursor: next }, accountId) => {
      const kept = this.#keptFor(accountId);
      // Another page has come first, or a whole new list.
      if (kept?.nextCursor !== nextCursor) return null;
      const known = new Set(kept.items.map(({ entitlementId }) => entitlementId));
      const others = items.filter(({ entitlementId }) => !known.has(entitlementId));
      return { ...kept, items: [...kept.items, ...others], nextCursor: next };
    });
  }

  forget(): void {
    this.#file.delete();
    this.#pictures.forget();
  }

  #keptFor(accountId: string | null): KeptPurchases | null {
    const kept = this.#file.read();
    return kept?.accountId === accountId ? kept : null;
  }

  /** Fetches a page and keeps what follows from it, unless another customer has come meanwhile. */
  async #change(
    cursor: string | null,
    next: (page: PurchasePage, accountId: string | null) => KeptPurchases | null,
  ): Promise<PurchaseList> {
    const owner = this.#account.status().account?.id;
    const query = cursor ? `?cursor=${encodeURIComponent(cursor)}` : '';
    try {
      const page = pageIn(await this.#account.ask('GET', `/api/vantelle/purchases${query}`));
      const isOwners = owner !== undefined && this.#account.status().account?.id === owner;
      const kept = isOwners ? next(page, owner) : null;
      if (kept) this.#file.write(kept);
      if (kept) this.#pictures.fetch(kept.items);
      return this.kept();
    } catch (failure) {
      if (!(failure instanceof ShopError)) throw failure;
      return { ...this.kept(), error: failure.toJSON() };
    }
  }
}
