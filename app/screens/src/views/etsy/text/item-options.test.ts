/*
 * Checks what becomes of typed prices when the options change and when the shop's currency is
 * learned late. The currency tests hold back the host's answer with a promise, so that the form
 * can be seen both before and after it.
 */
import { normaliseOptions } from '@vantelle/selling/listing/options';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';
import { ShopHost } from '../shop/shop.fixture.ts';

test('prices stay when an option was added by mistake and is taken away again', async () => {
  // S has a price and M none, which is why the last check expects 12 and null.
  const { options, rows } = normaliseOptions(
    [{ name: 'Size', values: ['S', 'M'] }],
    [{ values: ['S'], price: 12 }],
  );
  const host = new ListingHost({ productType: 'physical', options, optionRows: rows });
  const { root, find } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  const add = [...root.querySelectorAll('pellu-option-editor button')].at(-1)!;
  await userEvent.click(add);
  await expect.poll(() => host.stored.options.length).toBe(2);
  await userEvent.click(find('[title="Remove this option"]'));
  await expect.poll(() => host.stored.optionRows.map(({ price }) => price)).toEqual([12, null]);
});

test('prices are judged in the shop’s own money', async () => {
  // 80,000 is above the limit of 50,000 that holds until the currency is known; in JPY the
  // complaint has to go.
  const options = normaliseOptions(
    [{ name: 'Size', values: ['S', 'M'] }],
    [{ values: ['S'], price: 80_000 }],
  );
  const host = new ShopHost({ productType: 'physical', options: options.options, optionRows: options.rows });
  const { promise: money, resolve: tell } = Promise.withResolvers<string>();
  host.etsy.currency = async () => ({ currency: await money });
  const { find, root } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  expect(root.textContent).toContain('a price is 0.20 to 50,000');
  tell('JPY');
  await expect.poll(() => root.textContent).toContain('The price is in JPY.');
  expect(root.textContent).not.toContain('a price is 0.20 to 50,000');
});

test('what a price was typed in before the shop is known is kept, and asked about where that sells in other money', async () => {
  const host = new ShopHost({ price: null });
  const { promise: money, resolve: tell } = Promise.withResolvers<string>();
  host.etsy.currency = async () => ({ currency: await money });
  const { find } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  const field = find<HTMLInputElement>('[data-field=price] input');
  // Tab leaves the field, after which the typed text is shown as money.
  const shownFor = async (typed: string): Promise<void> => {
    await userEvent.fill(field, typed);
    await userEvent.keyboard('{Tab}');
  };
  await shownFor('$25');
  await expect.poll(() => field.value).toBe('$25.00');
  // The sign may follow the number, and it changes the currency to EUR.
  await shownFor('25 €');
  await expect
    .poll(() => [field.value, host.stored.price, host.stored.currency])
    .toEqual(['€25.00', 25, 'EUR']);
  // A bare number stays in the currency typed last, euros here.
  await shownFor('26.5');
  await expect.poll(() => field.value).toBe('€26.50');
  tell('USD');
  await expect.poll(() => find('[data-field=price]').textContent).toContain('Prices are in USD. Is it');
  // The shop sells in USD, so 26.50 euros isn't stored as its price: the field keeps the text
  // while the question is open, and the stored price is null.
  await expect.poll(() => [field.value, host.stored.price]).toEqual(['€26.50', null]);
});
