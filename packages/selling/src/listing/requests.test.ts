import { expect, test } from 'vitest';
import { cleanDraft } from './draft.ts';
import { LISTING } from './limits.ts';
import { toCreateDraftListing, toInventory } from './requests.ts';
import { attributeChoices, setupChoices, toSetupRequest } from './shop-setup.ts';

const shirt = cleanDraft('shirt', {
  productType: 'physical',
  title: ' T ',
  price: 20,
  quantity: 1000,
  taxonomyId: 7,
  tags: [' Ladybug  Invite ', ''],
  shippingProfileId: 7001,
  returnPolicyId: 7101,
  readinessStateId: 7201,
  shopSectionId: 8001,
  itemWeight: 6,
  options: [
    { name: 'Size', values: ['S', 'M'] },
    { name: 'Color', values: ['Black', 'White'] },
  ],
  optionRows: [{ values: ['M', 'White'], price: 22.5, quantity: 0 }],
});

test('A listing goes to Etsy in its own words, without what doesn’t belong to its kind', () => {
  const body = toCreateDraftListing(shirt);
  expect(Object.keys(body)).toEqual(expect.arrayContaining([...LISTING.required]));
  expect(body).toMatchObject({
    title: 'T',
    type: 'physical',
    tags: ['ladybug invite'],
    shop_section_id: 8001,
    shipping_profile_id: 7001,
    item_weight: 6,
    item_weight_unit: 'oz',
  });
  expect(body).not.toHaveProperty('production_partner_ids');
  expect(body).not.toHaveProperty('item_dimensions_unit');
  const digital = toCreateDraftListing({ ...shirt, productType: 'instant_download' });
  expect(digital).toMatchObject({ type: 'download', shop_section_id: 8001 });
  expect(Object.keys(digital).filter((field) => /ship|item_|readiness/.test(field))).toEqual([]);
});

test('Each combination has its own price and stock, or the listing’s', () => {
  expect(toInventory(shirt)).toMatchObject({ properties: ['Size', 'Color'], readiness_state_id: 7201 });
  const { offerings } = toInventory(shirt)!;
  expect(offerings).toHaveLength(4);
  expect(offerings[0]).toMatchObject({ price: 20, quantity: 999, enabled: true });
  expect(offerings[3]).toMatchObject({ price: 22.5, quantity: 0, enabled: false });
  const plain = { ...shirt, options: [], optionRows: [] };
  expect(toInventory(plain)).toBeNull();
  expect(toInventory({ ...plain, sku: 'TEE-1' })!.offerings).toMatchObject([{ values: [], sku: 'TEE-1' }]);
});

test('What the shop has is told in words', () => {
  const delivery = { min_delivery_days: 3, max_delivery_days: 5, origin_country_iso: 'US' };
  const choices = setupChoices({
    shipping_profiles: [{ shipping_profile_id: 1, title: 'US', ...delivery }, { shipping_profile_id: 2 }],
    return_policies: [{ accepts_returns: true, return_deadline: 30 }, { accepts_exchanges: true }, {}],
    readiness_states: [{ readiness_state: 'ready_to_ship', min_processing_days: 1, max_processing_days: 1 }],
  });
  const labels = Object.values(choices).map((list) => list.map(({ label }) => label));
  expect(labels).toEqual([
    ['US · delivery 3-5 days · from US', 'Profile 2'],
    ['Returns within 30 days', 'exchanges', 'No returns or exchanges'],
    ['Ready to ship · 1 day'],
    [],
  ]);
  const colour = { property_id: 200, name: 'Color', multi: true, max_values: 2, values: [{ value_id: 1 }] };
  expect(attributeChoices({ properties: [colour, { property_id: 3 }] })).toMatchObject({
    properties: [{ id: 200, max: 2, values: [{ id: 1, scaleId: null }] }],
    leftOut: 1,
  });
});

const ground = {
  kind: 'shipping',
  title: ' Ground ',
  originCountry: 'VN',
  originPostalCode: '700000',
  destinationCountry: 'US',
  primaryCost: 4.5,
  secondaryCost: 0,
  minDeliveryDays: 7,
  maxDeliveryDays: 14,
};
const policy = { kind: 'returns', acceptsReturns: true, returnDeadline: 14 };
const time = {
  kind: 'processing',
  readinessState: 'ready_to_ship',
  processingTimeUnit: 'weeks',
  minProcessingTime: 1,
  maxProcessingTime: 2,
};

test.each<[object, RegExp | null]>([
  [ground, null],
  [{ ...ground, title: 'x'.repeat(101) }, /at most 100/],
  [{ ...ground, title: '🎂'.repeat(60) }, null],
  [{ ...ground, originPostalCode: '1' }, /postal code/],
  [{ ...ground, destinationCountry: 'usa' }, /ships to/],
  [{ ...ground, secondaryCost: 1.234 }, /additional item/],
  [{ ...ground, maxDeliveryDays: 46 }, /1 to 45/],
  [{ ...ground, minDeliveryDays: 15 }, /larger/],
  [policy, null],
  [{ ...policy, returnDeadline: 10 }, /how long/],
  [{ ...policy, acceptsReturns: false, returnDeadline: 10 }, null],
  [time, null],
  [{ ...time, readinessState: 'soon' }, /made to order/],
  [{ ...time, maxProcessingTime: 91 }, /1 to 90/],
  [{ kind: 'constructor' }, /Nothing to add/],
])('The form %j has the problem %s', (form, problem) => {
  const answer = toSetupRequest(form);
  if (problem) expect(answer).toEqual({ ok: false, problems: [expect.stringMatching(problem)] });
  else expect(answer.ok).toBe(true);
});
