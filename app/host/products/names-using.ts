import type { ProductStore } from '@vantelle/vault';
import type { UsingDesigns } from '../designs/delete-designs.ts';

/** Tells which products and families print designs that are to be deleted. */
export const namesUsing =
  (store: ProductStore): UsingDesigns =>
  (ids) => ({
    products: store.usingDesigns(ids).map(({ name }) => name),
    families: store.familiesUsingDesigns(ids).map(({ name }) => name),
  });
