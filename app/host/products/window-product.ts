import {
  canVantelleWriteListing,
  priceRange,
  summariseProduct,
  validateProduct,
  type ProductRecord,
} from '@vantelle/selling/products/index';
import type { ProductCard, WindowProduct } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import { coverUrl } from '../designs/covers.ts';

/** What windows show of a design; both are null once it is gone. */
export function faceOf(vault: Vault, designId: string): { name: string | null; cover: string | null } {
  const row = vault.rowOf(designId);
  return { name: row?.name ?? null, cover: coverUrl({ vault }, row?.cover_path ?? null) };
}

/** The product with what only the library can tell, for a window. */
export function forWindow(vault: Vault, product: ProductRecord): WindowProduct {
  return {
    ...product,
    designs: product.artwork.map(({ position, designId }) => ({
      position,
      designId,
      ...faceOf(vault, designId),
    })),
    issues: validateProduct(
      product,
      (designId) => vault.has(designId),
      (designId) => vault.rowOf(designId)?.page_count,
    ),
    vantelleMayWriteListing: canVantelleWriteListing(product),
  };
}

/** The product as lists show it. */
export function cardOf(vault: Vault, product: ProductRecord): ProductCard {
  const { id, name, status, marketplace, designs, issues, modifiedAt, familyId, role } = forWindow(
    vault,
    product,
  );
  const names = new Map(designs.map((design) => [design.designId, design.name]));
  return {
    id,
    name,
    status,
    marketplace,
    designs,
    issues,
    modifiedAt,
    ...(familyId && { familyId }),
    ...(role && { role }),
    summary: summariseProduct(product, (designId) => names.get(designId) ?? null),
    prices: priceRange(product),
  };
}
