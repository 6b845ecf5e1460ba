import { numberAfter } from '@vantelle/selling/products/moved-pages';
import type { ProductRecord } from '@vantelle/selling/products/index';
import type { ProductServices } from './services.ts';

/** Called before a design is saved; what it answers is called afterwards, and lets products print the same pages as before. */
export type FollowPages = (designId: string) => () => void;

/** Products name a page by its number, which changes when pages come, go or move. */
export const followPages =
  ({ vault, store }: Pick<ProductServices, 'vault' | 'store'>): FollowPages =>
  (designId) => {
    const products = store.usingDesigns([designId]);
    const before = products.length ? vault.get(designId)?.document.pages : undefined;
    if (!before) return () => {};
    return () => {
      const after = vault.get(designId)?.document.pages ?? [];
      if (before.length < 2 && after.length < 2) return;
      for (const product of products) {
        const artwork = product.artwork.map((placed): ProductRecord['artwork'][number] => {
          const { page = 1 } = placed;
          const now = placed.designId === designId ? numberAfter(page, before, after) : page;
          return now === page ? placed : { ...placed, page: now };
        });
        if (artwork.some((placed, at) => placed !== product.artwork[at])) store.save({ ...product, artwork });
      }
    };
  };
