import type { Page } from '@vantelle/design-format';
import { numberAmong } from '@vantelle/selling/products/moved-pages';
import type { ArtworkPlacement } from '@vantelle/selling/products/index';
import type { ProductServices } from './services.ts';

/** Called before a design is saved; what it answers is called afterwards, and lets products print the same pages as before. */
export type FollowPages = (designId: string) => () => void;

const sideKey = (productId: string, { position, designId, page = 1 }: ArtworkPlacement): string =>
  JSON.stringify([productId, position, designId, page]);

/** Products name a page by its number, which changes when pages come, go or move. */
export function followPages({ vault, store }: Pick<ProductServices, 'vault' | 'store'>): FollowPages {
  /** The deleted pages that sides printed. Undo may bring one back; until then the side has what took its number. */
  const deleted = new Map<string, Page>();

  function follow(productId: string, placed: ArtworkPlacement, before: Page[], after: Page[]) {
    const { page = 1 } = placed;
    const key = sideKey(productId, placed);
    const printed = before[page - 1];
    const awaited = deleted.get(key);
    deleted.delete(key);
    const back = numberAmong(awaited, page, after);
    const found = back ?? numberAmong(printed, page, after);
    const now = found === null || found === page ? placed : { ...placed, page: found };
    const isDeleted = found === null && after.length < before.length;
    const gone = awaited ?? (isDeleted ? printed : undefined);
    if (gone && back === null) deleted.set(sideKey(productId, now), gone);
    return now;
  }

  return (designId) => {
    const products = store.usingDesigns([designId]);
    const before = products.length ? vault.get(designId)?.document.pages : undefined;
    if (!before) return () => {};
    return () => {
      const after = vault.get(designId)?.document.pages ?? [];
      if (before.length < 2 && after.length < 2) return;
      for (const product of products) {
        const artwork = product.artwork.map((placed) =>
          placed.designId === designId ? follow(product.id, placed, before, after) : placed,
        );
        if (artwork.some((placed, at) => placed !== product.artwork[at])) store.save({ ...product, artwork });
      }
    };
  };
}
