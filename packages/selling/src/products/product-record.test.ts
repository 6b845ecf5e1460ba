/*
 * Feeds loose, partly broken records to normaliseProduct and normaliseFamily and pins what comes
 * out. A record with an unusable id gives null; otherwise bad parts are dropped or filled in and
 * the rest is kept. The helpers add a valid id and pass a fixed time, so the dates that get filled
 * in can be compared exactly. Cleaning must be repeatable, since edits such as duplicateProduct
 * pass finished records through it again.
 */
import { describe, expect, it } from 'vitest';
import { normaliseFamily, normaliseProduct } from './index.ts';

const NOW = '2026-10-01T00:00:00.000Z';
const ID = 'prod_abcdef12_a1b2';
const product = (fields: Record<string, unknown>) => normaliseProduct({ id: ID, ...fields }, NOW)!;
const mapping = (id: string, fields: Record<string, unknown>) => ({ id: `ful_${id}_0000`, ...fields });

describe('normaliseProduct', () => {
  it.each([null, 'text', {}, { id: 'prod_x' }, { id: 5 }])('gives nothing for %j', (input) => {
    expect(normaliseProduct(input)).toBeNull();
  });

  it('fills every field of an empty record, in the order of the format', () => {
    // Comparing the text rather than the object also pins the order of the keys, and shows that
    // optional fields such as role are left out instead of stored as null.
    const text = `{"schema":2,"id":"${ID}","name":"Untitled product","kind":"physical","category":"printed_invitation","status":"draft","artwork":[],"marketplace":null,"fulfillment":[],"variants":[],"currency":"USD","personalization":{"mode":"none","variableIds":[]},"listing":{"title":"","description":"","tags":[]},"createdAt":"${NOW}","modifiedAt":"${NOW}"}`;
    expect(JSON.stringify(product({}))).toBe(text);
  });

  it('stays the same when it is cleaned again, also where a text was cut at a blank', () => {
    // The name has 141 characters: 139 letters, a blank and a y. A blank left at the end by the
    // cut would go in the next cleaning, and the record would change without an edit.
    const once = product({
      name: `${'x'.repeat(139)} y`,
      listing: { description: ' One \r\n\r\n two   three ' },
    });
    expect(once.name).toHaveLength(139);
    // Line breaks become \n and runs of blanks shrink to one, but a blank beside a line break
    // stays.
    expect(once.listing.description).toBe('One \n\n two three');
    expect(normaliseProduct(once)).toEqual(once);
  });

  it('keeps the page of a placement only from the second on', () => {
    const artwork = [
      { position: 'front', designId: 'pellu_1', page: 1 },
      { position: 'back', designId: 'pellu_1', page: 2 },
      { position: 'back', designId: '../x' },
    ];
    // Page 1 is what a missing page means, so it is not stored; the placement with an unusable
    // design id goes altogether.
    expect(product({ artwork }).artwork).toEqual([
      { position: 'front', designId: 'pellu_1' },
      { position: 'back', designId: 'pellu_1', page: 2 },
    ]);
  });

  it('leaves the last active mapping active, and drops its lost variants but not those of the others', () => {
    const variantMappings = [{ variantId: 'var_1', costMinor: 0 }, { variantId: 'var_gone' }];
    const { fulfillment } = product({
      variants: [{ id: 'var_1' }],
      fulfillment: [
        mapping('first00', { variantMappings, providerProductId: 77 }),
        mapping('second0', { active: true, providerProductId: -1 }),
        mapping('third00', { active: true, variantMappings }),
        mapping('third00', { active: true }),
      ],
    });
    // The second mapping gives way to the third, and the repeated id third00 keeps its first
    // entry, hence one variant match and not none. The inactive first mapping still names
    // var_gone, because history may refer to variants that no longer exist.
    expect(fulfillment.map((entry) => [entry.active, entry.variantMappings.length])).toEqual([
      [false, 2],
      [false, 0],
      [true, 1],
    ]);
    expect(fulfillment[0]!.providerProductId).toBe('77');
    expect(fulfillment[1]).not.toHaveProperty('providerProductId');
  });

  it('stores nothing in a mapping that looks like a credential', () => {
    // `apiKey` and `Author` hold the same harmless x, so it is their names that rule them out.
    // `note` falls by its value, 24 characters of mixed letters and digits, while the shop's name
    // with blanks and brackets passes.
    const metadata = {
      blueprintId: 900002,
      apiKey: 'x',
      Author: 'x',
      note: 'a1'.repeat(12),
      shop: 'My shop (EU)',
    };
    const [entry] = product({ fulfillment: [mapping('first00', { metadata })] }).fulfillment;
    expect(entry!.metadata).toEqual({ blueprintId: 900002, shop: 'My shop (EU)' });
  });

  it('reads pending work and orders made by hand', () => {
    const fulfilled = Array.from({ length: 201 }, (_, index) => ({ ref: `#${index}` }));
    const [manual, printify] = product({
      fulfillment: [
        mapping('first00', {
          providerType: 'manual',
          fulfilled,
          pending: { operationId: 'op_123456', kind: 'remove' },
        }),
        mapping('second0', { providerType: 'printify', fulfilled, pending: { operationId: '123456' } }),
      ],
    }).fulfillment;
    // The kind `remove` is read as `create`, and the missing start is filled with the given time.
    expect(manual!.pending).toEqual({ operationId: 'op_123456', kind: 'create', startedAt: NOW });
    expect(manual!.fulfilled).toHaveLength(200);
    // Of 201 orders the first, #0, gives way, so the later ones are kept.
    expect(manual!.fulfilled![0]).toEqual({ ref: '#1', at: NOW });
    // An operation id without its op_ prefix drops the pending work as a whole, and the list of
    // fulfilled orders is kept for the manual maker but not for printify.
    expect(printify).not.toHaveProperty('pending');
    expect(printify).not.toHaveProperty('fulfilled');
  });

  // Another marketplace reads as no listing. A missing owner becomes `manual`, and the address is
  // built from the listing's id, so one given in the record is not taken over.
  it.each([
    [{ type: 'shop', listingId: 5 }, null],
    [
      { type: 'etsy', url: 'https://evil.example' },
      { type: 'etsy', syncOwner: 'manual' },
    ],
    [
      { type: 'etsy', syncOwner: 'mock', listingId: 5 },
      { type: 'etsy', syncOwner: 'mock', listingId: 5, url: 'https://www.etsy.com/listing/5' },
    ],
  ])('reads the listing %j', (marketplace, read) => {
    expect(product({ marketplace }).marketplace).toEqual(read);
  });

  it('upgrades a record of the first schema', () => {
    const old = product({
      schema: 1,
      status: 'provider_created',
      provider: { type: 'printify', blueprintId: 6, printProviderId: 9, shopId: 12, productId: 'p1' },
      variants: [{ id: 101, priceMinor: 500 }, { id: 'x' }],
      marketplace: { type: 'etsy', listingId: 5 },
    });
    // The old listing names no owner, so the old provider becomes its syncOwner.
    expect(old).toMatchObject({
      schema: 2,
      status: 'ready',
      marketplace: { syncOwner: 'printify', listingId: 5 },
    });
    // The provider's number 101 turns into the id var_p101, and the mapping below keeps it as the
    // reference "101"; the variant with id x is dropped.
    expect(old.variants).toEqual([{ id: 'var_p101', options: {}, enabled: true, priceMinor: 500 }]);
    // The mapping's id reuses the middle part of the product's id, so reading the same old record
    // twice gives the same mapping.
    expect(old.fulfillment).toEqual([
      {
        id: 'ful_abcdef12_v1v1',
        providerType: 'printify',
        active: true,
        variantMappings: [{ variantId: 'var_p101', providerVariantId: '101' }],
        status: 'ready',
        createdAt: NOW,
        modifiedAt: NOW,
        providerAccountId: '12',
        providerProductId: 'p1',
        metadata: { blueprintId: 6, printProviderId: 9 },
      },
    ]);
    expect(product({ schema: 1, provider: { type: 'manual' } }).fulfillment).toEqual([]);
  });
});

describe('normaliseFamily', () => {
  const family = (fields: Record<string, unknown>) =>
    normaliseFamily({ id: 'fam_abcdef_0000', ...fields }, NOW)!;

  it('keeps one member a role and the provider of an older record', () => {
    const designId = 'pellu_1';
    // Roles are compared without regard to case and the first one stays; Father is dropped for
    // want of a design.
    const members = [{ role: 'Mother', designId }, { role: 'mother', designId }, { role: 'Father' }];
    expect(family({ members, providerType: 'mock' })).toMatchObject({
      name: 'Untitled family',
      defaultProviderType: 'mock',
      members: [{ role: 'Mother', designId }],
    });
    expect(normaliseFamily({ id: ID })).toBeNull();
  });

  it('keeps what the members share', () => {
    const shared = { variantOptions: { Size: ['S', '', 'M'], Color: 'red' }, priceMinor: 1999 };
    // An empty value is taken out of its list, while an option whose values are not a list goes
    // entirely.
    expect(family({ shared }).shared).toEqual({ variantOptions: { Size: ['S', 'M'] }, priceMinor: 1999 });
    expect(family({ shared: {} })).not.toHaveProperty('shared');
  });
});
