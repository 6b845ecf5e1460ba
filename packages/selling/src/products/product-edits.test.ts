/*
 * Checks a product record from its first draft through the choice of a maker to a copy. `draft`
 * builds its input with createProduct, while `madeBy` lays a mapping and raw fields over such a
 * draft without normalising again, so a case can set up a price of zero or a role without a
 * family. The edits hand back new products, so the longer cases feed one result into the next step
 * and compare it with what went in.
 */
import { describe, expect, it } from 'vitest';
import {
  activeFulfillment,
  applyProviderChoice,
  canVantelleWriteListing,
  createProduct,
  duplicateProduct,
  fulfillmentReadiness,
  newFulfillmentMapping,
  newProductId,
  PRODUCT_ID,
  switchFulfillment,
  validateProduct,
  type FulfillmentProvider,
  type ProductRecord,
} from './index.ts';

const draft = (name = 'Card') =>
  createProduct({ id: newProductId(), name, category: 'tshirt', designId: 'pellu_1' });
/**
 * `fields` is spread last, so a case that passes its own `fulfillment` replaces the mapping made
 * here.
 */
const madeBy = (providerType: FulfillmentProvider, fields: Partial<ProductRecord> = {}): ProductRecord => ({
  ...draft(),
  fulfillment: [newFulfillmentMapping(providerType)],
  ...fields,
});
/**
 * With hasDesign answering yes and no pagesOf given, neither DESIGN_MISSING nor PAGE_MISSING can
 * turn up in these lists.
 */
const codes = (product: ProductRecord) => validateProduct(product, () => true).map((issue) => issue.code);
const variant = { id: 'var_1', options: {}, enabled: true, priceMinor: 100 };

it('makes new ids of the form that is checked', () => {
  expect(newProductId()).toMatch(PRODUCT_ID);
  expect(newProductId()).not.toBe(newProductId());
});

it('fails to make a product without a product id', () => {
  expect(() => createProduct({ id: 'x', name: '', category: '', designId: '' })).toThrow(
    'could not make a product from those details',
  );
});

describe('validateProduct', () => {
  it('names what a new product lacks', () => {
    expect(codes(draft())).toEqual(['NO_VARIANTS', 'NO_FULFILLMENT']);
    // The mapping is not ready either, but validateProduct holds FULFILLMENT_INCOMPLETE back while
    // nothing is on sale, so the seller first hears about the variants.
    expect(codes(madeBy('mock'))).toEqual(['NO_VARIANTS']);
    expect(codes(draft(''))).toContain('NO_TITLE');
  });

  it('words what is missing for the seller', () => {
    const product = madeBy('manual', { variants: [{ ...variant, priceMinor: 0 }], role: 'Mother' });
    // toEqual also pins the order, which is the one in which validateProduct runs its checks.
    expect(validateProduct(product, () => false).map((issue) => issue.message)).toEqual([
      'The design for the front is no longer in the library.',
      'Every option on sale needs a price.',
      'Enter what each option costs you to make.',
      'This product has a role but belongs to no family.',
    ]);
  });
});

describe('fulfillmentReadiness', () => {
  const choice = { blueprintId: 1, printProviderId: 2 };
  // A cost of 0 counts as entered because only undefined means unmatched, whereas a blueprintId of
  // 0 counts as not chosen. An external maker needs no match, and merchize needs the variant's
  // reference but no blueprint.
  it.each([
    ['external', {}, {}, 'ready'],
    ['manual', { costMinor: 0 }, {}, 'ready'],
    ['manual', { providerVariantId: '7' }, {}, 'not_configured'],
    ['printify', { providerVariantId: '7' }, choice, 'ready'],
    ['printify', { providerVariantId: '7' }, { ...choice, blueprintId: 0 }, 'not_configured'],
    ['merchize', { providerVariantId: '7' }, {}, 'ready'],
    ['merchize', {}, {}, 'not_configured'],
  ] as const)('of %s with %j and %j is %s', (providerType, matched, metadata, readiness) => {
    // This variant has no entry in the mapping; being off sale, it must not hold the product back.
    const off = { ...variant, id: 'var_2', enabled: false };
    const product = madeBy(providerType, { variants: [variant, off] });
    const mapping = {
      ...newFulfillmentMapping(providerType),
      metadata,
      variantMappings: [{ variantId: variant.id, ...matched }],
    };
    expect(fulfillmentReadiness(product, mapping)).toBe(readiness);
    // With nothing on sale the answer comes before the maker is looked at, so even external is not
    // ready.
    expect(fulfillmentReadiness({ ...product, variants: [off] }, mapping)).toBe('not_configured');
  });
});

it('switches the maker and keeps the earlier ones as history, never losing the new one', () => {
  let product = madeBy('manual', { variants: [variant] });
  const first = { ...product.fulfillment[0]!, variantMappings: [{ variantId: 'var_1', costMinor: 5 }] };
  product = switchFulfillment({ ...product, fulfillment: [first] }, 'printify');
  expect(product.fulfillment[0]).toEqual({ ...first, active: false });
  // Two mappings and twelve more would make 14. Each switch keeps at most the last nine earlier
  // ones and appends the new one, so the list stops at 10 with the active mapping at its end.
  for (let count = 0; count < 12; count++) product = switchFulfillment(product, 'mock');
  expect(product.fulfillment).toHaveLength(10);
  expect(activeFulfillment(duplicateProduct(product, newProductId()))?.providerType).toBe('mock');
});

it('copies a product as a draft that nothing was made of', () => {
  const made = { ...newFulfillmentMapping('mock'), providerProductId: 'p1', status: 'error' as const };
  const marketplace = { type: 'etsy', syncOwner: 'mock' } as const;
  const copy = duplicateProduct(
    madeBy('mock', { status: 'listed', marketplace, fulfillment: [made] }),
    newProductId(),
  );
  expect(copy).toMatchObject({ name: 'Card copy', status: 'draft', marketplace: null });
  expect(copy.fulfillment).toHaveLength(1);
  // The copy's mapping is built anew and takes over only the maker, the variant matches and the
  // metadata, so the provider's product stays with the original.
  expect(copy.fulfillment[0]).not.toHaveProperty('providerProductId');
  expect(copy.fulfillment[0]!.id).not.toBe(made.id);
});

it('applies a provider choice and, applied again, keeps ids and prices', () => {
  const choice = {
    metadata: { blueprintId: 1, printProviderId: 2 },
    variants: [9200010, 9200011, 9200010].map((providerVariantId) => ({
      providerVariantId,
      options: { Size: 'S' },
    })),
  };
  // No match leads to var_1, so it is dropped and the new variants start at price 0. The repeated
  // 9200010 is skipped, which leaves two.
  const first = applyProviderChoice(madeBy('mock', { variants: [variant] }), choice);
  expect(first.variants.map(({ options, priceMinor }) => [options, priceMinor])).toEqual([
    [{ Size: 'S' }, 0],
    [{ Size: 'S' }, 0],
  ]);
  expect(activeFulfillment(first)!.variantMappings.map((entry) => entry.providerVariantId)).toEqual([
    '9200010',
    '9200011',
  ]);
  const priced = { ...first, variants: first.variants.map((entry) => ({ ...entry, priceMinor: 900 })) };
  // The second run finds the variants by the provider's reference, so their ids and the price of
  // 900 survive; a new id here would cut the tie to what was stored.
  expect(applyProviderChoice(priced, choice).variants).toEqual(priced.variants);
  expect(() => applyProviderChoice(draft(), choice)).toThrow('choose who makes this product first');
});

it.each([
  [null, true],
  ['vantelle', true],
  ['manual', false],
  ['printify', false],
] as const)('lets the application write a listing kept by %s: %s', (syncOwner, may) => {
  const marketplace = syncOwner && ({ type: 'etsy', syncOwner } as const);
  expect(canVantelleWriteListing({ ...draft(), marketplace })).toBe(may);
});
