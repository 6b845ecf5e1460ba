/*
 * Runs the listing step in a real browser against ShopHost, which plays the shop and keeps the
 * stored draft. The tests cover how the shop's entries settle the draft's choices, how missing
 * entries are added form by form, and what stays after a failed reading or a refusal. Screens
 * follow asynchronously, so most expectations poll; plain ones come after a poll that already
 * proves the state has arrived.
 */
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ShopHost } from './shop.fixture.ts';

const choice = (id: number) => ({ id, label: `Entry ${id}` });

test('the only entry of a kind is chosen by itself, one that is gone is dropped, and a partner stays a choice', async () => {
  // Return policy 9 isn't among 3 and 4, so it is dropped; shipping profile 2 is still there and
  // stays.
  const host = new ShopHost({ productType: 'physical', returnPolicyId: 9, shippingProfileId: 2 });
  host.setup = {
    shippingProfiles: [choice(1), choice(2)],
    returnPolicies: [choice(3), choice(4)],
    readinessStates: [choice(5)],
    productionPartners: [choice(6)],
  };
  const { find, root } = await host.show();
  await expect.poll(() => host.stored).toMatchObject({ shippingProfileId: 2, readinessStateId: 5 });
  // Needs no poll, as the kept choices reach the draft in one patch. Partner 6 is the only one and
  // still isn't taken.
  expect(host.stored).toMatchObject({ returnPolicyId: null, productionPartnerId: null });
  await userEvent.click(find('[data-step=listing]'));
  for (const label of ['Return policy', 'Shipping profile']) {
    await expect.poll(() => root.querySelector(`[aria-label="${label}"]`)).not.toBeNull();
    // Focusing the shipping profile takes the focus from the return policy, so that field has been
    // entered and left empty before its message is expected.
    find(`[aria-label="${label}"]`).focus();
  }
  await expect.poll(() => root.textContent).toContain('Choose a return policy.');
  expect(root.textContent).not.toContain('Choose how this item ships.');
  await userEvent.selectOptions(find('[aria-label="Return policy"]'), '4');
  // The select gives the text '4', and the draft must hold the number.
  await expect.poll(() => host.stored.returnPolicyId).toBe(4);
});

test('a shop without any setup is led from one form to the next, and a refused one stays as it was typed', async () => {
  const host = new ShopHost({ productType: 'physical' });
  const { find, root } = await host.show();
  // Undefined when no form is open, which the last expectation relies on.
  const open = () => root.querySelector('pellu-new-setup')?.getAttribute('data-kind');
  await userEvent.click(find('[data-step=listing]'));
  await expect.poll(open).toBe('shipping');
  expect(root.textContent).toContain('no shipping profile, return policy, or processing time yet');
  await userEvent.fill(find('[data-form=title]'), 'Letter post');
  await userEvent.selectOptions(find('[data-form=from]'), 'DE');
  await userEvent.fill(find('[data-form=code]'), '10115');
  await userEvent.fill(find('[aria-label="Cost of shipping one item"]'), '4.50');
  await userEvent.fill(find('[aria-label="Cost of each further item"]'), '0');
  await userEvent.fill(find('[aria-label="Fewest days of delivery"]'), '3');
  await userEvent.fill(find('[aria-label="Most days of delivery"]'), '5');
  // The destination is still empty, so the fixture's check refuses this first sending.
  await userEvent.click(find('[data-add-setup]'));
  await expect.poll(() => root.textContent).toContain('Choose the country it ships to.');
  expect(find<HTMLInputElement>('[data-form=title]').value).toBe('Letter post');
  await userEvent.selectOptions(find('[data-form=to]'), 'US');
  await userEvent.click(find('[data-add-setup]'));
  await expect.poll(open).toBe('returns');
  // The fields hold text, but the form is sent with numbers: '4.50' arrives as 4.5 and '3' as 3.
  expect(host.sent.at(-1)).toMatchObject({ originCountry: 'DE', primaryCost: 4.5, minDeliveryDays: 3 });
  // Nothing is typed here, because the returns form starts out complete, with a deadline of 30
  // days.
  await userEvent.click(find('[data-add-setup]'));
  await expect.poll(open).toBe('processing');
  await userEvent.fill(find('[aria-label="Shortest time"]'), '1');
  await userEvent.fill(find('[aria-label="Longest time"]'), '2');
  await userEvent.click(find('[data-add-setup]'));
  // The refused form was counted as sending 1, so the three accepted ones are 2, 3 and 4 and get
  // the ids 102, 103 and 104.
  await expect
    .poll(() => host.stored)
    .toMatchObject({ shippingProfileId: 102, returnPolicyId: 103, readinessStateId: 104 });
  expect(root.textContent).toContain('Added to your Etsy shop and chosen for this listing.');
  // After the last entry the shop lacks nothing, so reading it again opens no further form.
  expect(open()).toBeUndefined();
});

test('a setup that can’t be read says so, keeps the choices and can be read again', async () => {
  const host = new ShopHost({ productType: 'physical', shippingProfileId: 2 });
  // Kept so that the working answer can be put back for the second reading.
  const { setup } = host.etsy;
  host.etsy.setup = async () => ({ error: { code: 'NETWORK', message: 'Etsy can’t be reached.' } });
  const { find, root } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  await expect.poll(() => find('pellu-shop-setup').textContent).toContain('Etsy can’t be reached.');
  // A failed reading ends before the choices are compared with the shop's lists; otherwise 2 would
  // be lost as an entry that is gone.
  expect(host.stored.shippingProfileId).toBe(2);
  host.etsy.setup = setup!;
  // The retry must find entry 2 in the shop, or the choice would be dropped as gone.
  host.setup.shippingProfiles = [choice(2)];
  await userEvent.click(find('pellu-shop-setup button'));
  await expect.poll(() => root.querySelector('[data-setup=shipping] select')).not.toBeNull();
  expect(find('pellu-shop-setup').textContent).not.toContain('can’t be reached');
});

test('what Etsy refuses of one form never stands under another', async () => {
  const host = new ShopHost({ productType: 'physical' });
  // Settled by hand below, which leaves time to turn to another form while the first is still
  // being sent.
  const sending = Promise.withResolvers<{ problems: string[] }>();
  host.etsy.createSetup = () => sending.promise;
  const { find, root } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  await expect.poll(() => root.querySelector('[data-add-setup]')).not.toBeNull();
  await userEvent.click(find('[data-add-setup]'));
  await userEvent.click(find('[data-setup=returns] button'));
  sending.resolve({ problems: ['Choose the country it ships to.'] });
  await expect.poll(() => root.textContent).toContain('Choose the country it ships to.');
  // The refusal opens the form that was sent, so the problem appears under shipping although
  // returns was clicked meanwhile.
  expect(find('pellu-new-setup').getAttribute('data-kind')).toBe('shipping');
});
