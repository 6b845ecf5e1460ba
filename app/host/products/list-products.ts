import { setImmediate } from 'node:timers/promises';
import type { EtsyDesignEntry, ProductCard, ProductList } from '@vantelle/host-bridge';
import type { EtsyDesign } from '@vantelle/vault';
import type { EtsyDraft, ProductServices } from './services.ts';
import { cardOf, faceOf } from './window-product.ts';

const AT_ONCE = 50;

/** Everything that is for sale: products, families, and designs that are on Etsy without a product. */
export async function listProducts(services: ProductServices): Promise<ProductList> {
  const { vault, store } = services;
  await store.readAhead();
  await vault.findEtsyLinks();
  const products: ProductCard[] = [];
  for (const product of store.list()) {
    products.push(cardOf(vault, product));
    // Other calls get their turn.
    if (products.length % AT_ONCE === 0) await setImmediate();
  }
  const drafts = new Map((await services.etsyDrafts()).map((draft) => [draft.designId, draft]));
  const designs = vault.etsyDesigns([...drafts.keys()]);
  const entries = (physical: boolean): EtsyDesignEntry[] =>
    designs
      .filter(({ id }) => (drafts.get(id)?.physical ?? false) === physical)
      .map((design) => entryOf(services, design, drafts.get(design.id)));
  return {
    products,
    families: store.listFamilies().map((family) => ({
      ...family,
      members: family.members.map((member) => {
        const { name, cover } = faceOf(vault, member.designId);
        return { ...member, designName: name, cover };
      }),
    })),
    digital: entries(false),
    physicalListings: entries(true),
    damaged: store.damaged(),
  };
}

function entryOf(
  { vault, notedOnEtsy }: ProductServices,
  { id, name, link }: EtsyDesign,
  draft?: EtsyDraft,
): EtsyDesignEntry {
  const design = { designId: id, name, cover: faceOf(vault, id).cover };
  if (link) {
    const { listingId, listingUrl: url, linkedAt } = link;
    return { ...design, state: 'listed', listingId, url, linkedAt, ...notedOnEtsy(id, listingId) };
  }
  return {
    ...design,
    state: 'draft',
    filesReady: draft?.filesReady ?? false,
    savedAt: draft?.savedAt ?? null,
  };
}
