import {
  BUILTIN_PRODUCT_TYPES,
  canVantelleWriteListing,
  categoryForType,
  createProduct,
  duplicateProduct,
  knownCosts,
  newFamilyId,
  newFulfillmentMapping,
  newProductId,
  newProductTypeId,
  normaliseFamily,
  normaliseProduct,
  checkedType,
  priceRange,
  productTypeSnapshot,
  summariseProduct,
  switchFulfillment,
  validateProduct,
  variantsFromOptions,
  withManualCosts,
  withPrices,
  type FamilyRecord,
  type ProductRecord,
  type ProductTypeRecord,
} from '@vantelle/selling/products/index';
import type { LibraryRow, PlatformBridge, ProductCard, WindowProduct } from '@vantelle/host-bridge';

type Replaceable<Operations> = { -readonly [Name in keyof Operations]: Operations[Name] };
type Products = Replaceable<NonNullable<PlatformBridge['products']>>;

/** A design as the library lists it. */
export const designRow = (id: string, changes: Partial<LibraryRow> = {}): LibraryRow => ({
  id,
  name: `Design ${id}`,
  width: 500,
  height: 700,
  print: null,
  pageCount: 1,
  origin: 'local',
  importedAt: '',
  createdAt: '',
  snippet: null,
  cover: null,
  ...changes,
});

export const refusal = (message: string, ...issues: string[]) => ({
  error: { code: 'NOT_READY', message, ...(issues.length && { issues }) },
});

const amounts = (sent: Record<string, number>): Map<string, number> => new Map(Object.entries(sent));

/** A host that keeps products in memory and changes them as the real one does. Tests may replace its operations. */
export class ProductsHost {
  readonly designs: LibraryRow[];
  readonly products = new Map<string, ProductRecord>();
  readonly families = new Map<string, FamilyRecord>();
  readonly types = new Map<string, ProductTypeRecord>(BUILTIN_PRODUCT_TYPES.map((type) => [type.id, type]));
  readonly bridge: Replaceable<Omit<PlatformBridge, 'products'>> & { products: Products };

  constructor(designs: readonly LibraryRow[] = [designRow('a'), designRow('b', { pageCount: 2 })]) {
    this.designs = [...designs];
    this.bridge = {
      products: { ...this.#ofProducts(), ...this.#ofFamilies(), ...this.#ofTypes() },
      listDesigns: async (_query, { offset = 0, limit = 500 } = {}) =>
        this.designs.slice(offset, offset + limit),
    };
  }

  /** Stores a product of the first design. */
  add(changes: Partial<ProductRecord> = {}): ProductRecord {
    const id = newProductId();
    const made = createProduct({ id, name: 'Mug', category: 'tshirt', designId: this.designs[0]!.id });
    return this.#keep({ ...made, ...changes });
  }

  #keep(product: ProductRecord): ProductRecord {
    const kept = normaliseProduct(product)!;
    this.products.set(kept.id, kept);
    return kept;
  }

  #row = (id: string): LibraryRow | undefined => this.designs.find((design) => design.id === id);

  #shown(product: ProductRecord): WindowProduct {
    return {
      ...product,
      designs: product.artwork.map(({ position, designId }) => ({
        position,
        designId,
        name: this.#row(designId)?.name ?? null,
        cover: this.#row(designId)?.cover ?? null,
      })),
      issues: validateProduct(product, (id) => this.#row(id) !== undefined),
      vantelleMayWriteListing: canVantelleWriteListing(product),
    };
  }

  #card(product: ProductRecord): ProductCard {
    return {
      ...this.#shown(product),
      summary: summariseProduct(product, (id) => this.#row(id)?.name ?? null),
      prices: priceRange(product),
    };
  }

  /** Changes a stored product, or refuses when there is none. */
  #change(id: string, edit: (product: ProductRecord) => ProductRecord) {
    const product = this.products.get(id);
    if (!product) return refusal('That product is no longer in the library.');
    return this.#shown(this.#keep(edit(product)));
  }

  #ofProducts(): Products {
    return {
      status: async () => ({ kind: 'printify', available: true, connected: false }),
      list: async () => ({
        products: [...this.products.values()].map((product) => this.#card(product)),
        families: [...this.families.values()].map((family) => ({
          ...family,
          members: family.members.map((member) => ({
            ...member,
            designName: this.#row(member.designId)?.name ?? null,
            cover: null,
          })),
        })),
        digital: [],
        physicalListings: [],
        damaged: [],
      }),
      get: async (id) => this.#change(id, (product) => product),
      create: async ({ designId, name = '', category = 'custom', productTypeId = '', providerType }) => {
        const type = this.types.get(productTypeId);
        const made = createProduct({
          id: newProductId(),
          name: name || this.#row(designId)!.name,
          category: type ? categoryForType(type) : category,
          designId,
          ...(type?.createdBy === 'user' && { productType: productTypeSnapshot(type) }),
        });
        const fulfillment = providerType ? [newFulfillmentMapping(providerType)] : [];
        const variants = variantsFromOptions(type?.options);
        return this.#shown(this.#keep({ ...made, fulfillment, variants }));
      },
      save: async (product) => this.#change(product.id, () => product),
      remove: async (id) => ({ removed: this.products.delete(id) }),
      duplicate: async (id) =>
        this.#shown(this.#keep(duplicateProduct(this.products.get(id)!, newProductId()))),
      setFulfillment: async (id, maker) => this.#change(id, (product) => switchFulfillment(product, maker)),
      setPrices: async (id, prices) => this.#change(id, (product) => withPrices(product, amounts(prices))),
      manualSetCosts: async (id, costs) =>
        this.#change(id, (product) => withManualCosts(product, amounts(costs))),
      setOptions: async (id, options) =>
        this.#change(id, (product) => ({
          ...product,
          variants: variantsFromOptions(options, product.variants),
        })),
      costs: async (id) => {
        const product = this.products.get(id)!;
        const known = knownCosts(product);
        return product.variants.map((variant) => ({
          variantId: variant.id,
          priceMinor: variant.priceMinor,
          enabled: variant.enabled,
          source: 'manual' as const,
          ...(known.has(variant.id) && { costMinor: known.get(variant.id)! }),
        }));
      },
    };
  }

  #ofFamilies(): Products {
    const keep = (sent: object): FamilyRecord => {
      const family = normaliseFamily(sent)!;
      this.families.set(family.id, family);
      return family;
    };
    return {
      createFamily: async (options) => keep({ ...options, id: newFamilyId() }),
      saveFamily: async (family) => keep(family),
      removeFamily: async (id) => ({ removed: this.families.delete(id) }),
      createFamilyProduct: async (id, role) => {
        const family = this.families.get(id)!;
        const member = family.members.find((entry) => entry.role === role)!;
        const product = this.add({ name: `${family.name} — ${role}`, familyId: id, role });
        member.productId = product.id;
        return this.#shown(product);
      },
    };
  }

  #ofTypes(): Products {
    return {
      types: async () =>
        [...this.types.values()]
          .filter(({ archived }) => !archived)
          .map((type) => ({
            ...type,
            usedBy: [...this.products.values()].filter(({ productType }) => productType?.id === type.id)
              .length,
          })),
      saveType: async (sent) => {
        const asked = { id: newProductTypeId(), ...sent };
        const { type, problems } = checkedType(asked, [...this.types.values()]);
        if (problems.length) return refusal(problems.join(' '), ...problems);
        this.types.set(type.id, type);
        return type;
      },
      removeType: async (id) => {
        this.types.delete(id);
        return { removed: true };
      },
    };
  }
}
