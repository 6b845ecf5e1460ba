import { normaliseOptions } from '@vantelle/selling/listing/options';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';
import { ShopHost } from '../shop/shop.fixture.ts';

test('prices stay when an option was added by mistake and is taken away again', async () => {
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
