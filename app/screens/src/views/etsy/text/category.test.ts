/*
 * Checks how a category is chosen, by suggestion, by search or by an AI's reply, and what that
 * does to the attributes. `ShopHost` stands for a seller with a shop, `ListingHost` for one
 * without. Attributes are set for each category id on the host before the form opens, and outcomes
 * are polled from `host.stored`, since loading and saving take time.
 */
import type { AttributeProperty } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';
import { ShopHost } from '../shop/shop.fixture.ts';

/**
 * Value ids count up from the property's id: for 10, Red is 10 and Blue 11; for 20, Birthday is 20
 * and Wedding 21. A `most` other than 1 makes the property multiple.
 */
const property = (id: number, name: string, most: number, values: string[]): AttributeProperty => ({
  id,
  name,
  required: false,
  multi: most !== 1,
  max: most,
  values: values.map((value, at) => ({ id: id + at, name: value, scaleId: null })),
});
const COLOUR = property(10, 'Primary color', 1, ['Red', 'Blue']);
const OCCASION = property(20, 'Occasion', 2, ['Birthday', 'Wedding', 'Graduation']);

const openListing = async (host: ListingHost) => {
  const shown = await host.show();
  await userEvent.click(shown.find('[data-step=listing]'));
  return shown;
};

test('a category is suggested or found by a word, and brings its attributes', async () => {
  // Suggestions fall back on the title when the facts name no product.
  const host = new ShopHost({ title: 'Birthday invitation with ladybugs' });
  host.attributes.set(111, { properties: [COLOUR, OCCASION], leftOut: 1 });
  host.attributes.set(211, { properties: [COLOUR], leftOut: 0 });
  const { find, root, dialog } = await openListing(host);
  await expect.poll(() => root.querySelectorAll('[data-choose]').length).toBe(1);
  await userEvent.click(find('[data-choose="111"]'));
  await expect.poll(() => root.querySelector('[data-attribute="20"]')).not.toBeNull();
  expect(root.textContent).toContain('1 more, such as measurements');
  await userEvent.selectOptions(find('[aria-label="Primary color"]'), 'Blue');
  for (const name of ['Wedding', 'Birthday']) {
    await userEvent.click(find('[aria-label="Add to Occasion"]'));
    await page.getByRole('menuitem', { name }).click();
  }
  // Two values are the most that Occasion takes. Graduation is still free, so the button goes
  // because of that limit and not for want of values.
  await expect.poll(() => root.querySelector('[aria-label="Add to Occasion"]')).toBeNull();
  await userEvent.click(find('[aria-label="Remove Wedding"]'));
  await expect
    .poll(() => host.stored.attributes)
    .toEqual([
      { propertyId: 10, name: 'Primary color', valueIds: [11], values: ['Blue'], scaleId: null },
      { propertyId: 20, name: 'Occasion', valueIds: [20], values: ['Birthday'], scaleId: null },
    ]);
  await userEvent.click(find('.chosen button'));
  await userEvent.fill(find('[data-find-category]'), 'sticker');
  await userEvent.keyboard('{Escape}');
  // Escape ended the search, as `giveUp` prevents the default while there is one; the form stays
  // open.
  expect(dialog.closed).toBe(false);
  await userEvent.click(find('.chosen button'));
  await userEvent.fill(find('[data-find-category]'), 't-shirt');
  await userEvent.keyboard('{Enter}');
  // Category 211 offers only the colour, so the Occasion answer goes while the colour is carried
  // over.
  await expect.poll(() => host.stored.attributes.map(({ name }) => name)).toEqual(['Primary color']);
  expect(host.stored).toMatchObject({ taxonomyId: 211, taxonomyPath: host.categories[2]!.path });
});

test('attributes of an earlier category neither show nor change the listing when they come late', async () => {
  const host = new ShopHost({ taxonomyId: 111, attributes: [] });
  // Holds back the answer for category 111 until the test lets it go, well after 211 has been
  // chosen and answered.
  const late = Promise.withResolvers<void>();
  host.etsy.attributes = async (_id, category) => {
    if (category === 111) await late.promise;
    return { properties: [category === 111 ? OCCASION : COLOUR], leftOut: 0 };
  };
  const { find, root } = await openListing(host);
  await userEvent.click(find('.chosen button'));
  await userEvent.fill(find('[data-find-category]'), 'shirts');
  await userEvent.click(find('[data-choose="211"]'));
  await expect.poll(() => root.querySelector('[aria-label="Primary color"]')).not.toBeNull();
  await userEvent.selectOptions(find('[aria-label="Primary color"]'), 'Red');
  late.resolve();
  // A further edit that reaches the store gives the late answer time to do its harm; checking at
  // once could pass too early.
  await userEvent.fill(find('[data-field=title]'), 'Typed after it came');
  await expect.poll(() => host.stored.title).toBe('Typed after it came');
  // The one entry is the colour chosen for 211.
  expect(host.stored.attributes).toHaveLength(1);
  expect(root.querySelector('[data-attribute="20"]')).toBeNull();
});

test('without a shop nothing is asked, and one sentence says where it is chosen', async () => {
  const host = new ListingHost({ productType: 'physical' });
  const { root } = await openListing(host);
  expect(root.querySelector('pellu-etsy-category, pellu-shop-setup, pellu-shop-section')).toBeNull();
  expect(root.textContent).toContain('shipping and returns are chosen on Etsy’s website');
  expect(root.textContent).not.toMatch(/connect your/i);
});

test('an AI’s reply chooses the category and its attributes in Etsy’s words, and all is taken back together', async () => {
  const host = new ShopHost({ taxonomyId: 211, taxonomyPath: 'Shirts' });
  host.attributes.set(111, { properties: [COLOUR, OCCASION], leftOut: 0 });
  // Written with ">" where Etsy's paths have "›": `namesIn` splits at both, and only the last name
  // has to be the same.
  host.aiFields.category = 'Party supplies > Invitations & Announcements';
  // "colour" and "blue" match in spite of spelling and case. Teal is no value of the property and
  // Shape no property of the category, so one attribute is taken.
  host.aiFields.attributes = [
    { name: 'Primary colour', values: ['Teal', 'blue'] },
    { name: 'Shape', values: ['Round'] },
  ];
  const { find, root } = await openListing(host);
  await userEvent.click(find('[data-ai]'));
  // The text itself doesn't matter here: what is read from it is set in `host.aiFields`.
  await userEvent.fill(find('[data-ai-reply]'), '{}');
  await userEvent.click(find('[data-ai-check]'));
  await expect.poll(() => root.textContent).toContain(host.categories[0]!.path);
  await userEvent.click(find('[data-ai-use]'));
  await expect.poll(() => find('.news').textContent).toContain('with 1 of Etsy’s attributes');
  await expect
    .poll(() => host.stored)
    .toMatchObject({ taxonomyId: 111, attributes: [{ propertyId: 10, values: ['Blue'] }] });
  await userEvent.click(find('[data-ai-undo]'));
  // One undo brings back both the earlier category and its empty attributes.
  await expect.poll(() => host.stored).toMatchObject({ taxonomyId: 211, attributes: [] });
});
