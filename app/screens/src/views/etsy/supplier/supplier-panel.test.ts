/*
 * Drives the supplier step of the listing form against a fake host, by a pasted table and by a
 * product from Printify's catalogue. Each test replaces functions on `host.etsy` before the form
 * is shown, then acts on the rendered page. Both ways end in `supplierTable`, whose accepted
 * answer is built by `taken`. Results are polled from the page or from `host.stored`, because
 * answers and saving come later than the click.
 */
import { normaliseSupplier } from '@vantelle/selling/listing/supplier-record';
import { normaliseOptions } from '@vantelle/selling/listing/options';
import type { CatalogueFill, SupplierOptions } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost, refusal } from '../builder.fixture.ts';

/**
 * Size with S and M gives two rows, which agrees with the `variantCount` of 2. The price of 10
 * differs from the 12 that the first test starts with, so a replaced price would show.
 */
const taken = (partner: string): SupplierOptions => {
  const { options, rows } = normaliseOptions([{ name: 'Size', values: ['S', 'M'] }], []);
  const supplier = normaliseSupplier({ source: 'other', partner, title: 'Card', variantCount: 2 })!;
  return { options, optionRows: rows, notes: ['Not used: Cost.'], price: 10, supplier };
};

const openListing = async (host: ListingHost) => {
  const shown = await host.show();
  await userEvent.click(shown.find('[data-step=listing]'));
  return shown;
};

test('a pasted table becomes the item’s options; a refused one stays, and the seller’s price, too', async () => {
  const host = new ListingHost({
    productType: 'physical',
    price: 12,
    options: [{ name: 'Old', values: ['1'] }],
  });
  // The comma decides: "Size" alone is refused, while the text with a header and two rows is
  // taken.
  host.etsy.supplierTable = async (text, details) =>
    text.includes(',') ? taken(details!.partner!) : refusal('No variant rows under the header.');
  const { find, root, dialog } = await openListing(host);
  expect(root.querySelector('[data-way=printify]')).toBeNull();
  await userEvent.click(find('[data-way=table]'));
  await userEvent.fill(find('[data-partner=partner]'), 'Gelato');
  await userEvent.fill(find('[data-partner=text]'), 'Size');
  await userEvent.click(find('[data-use]'));
  // Waiting for the alert matters: without it the next check could pass before the refusal has
  // even arrived.
  await expect.poll(() => root.querySelector('pellu-supplier [role=alert]')).not.toBeNull();
  expect(host.stored.options[0]?.name).toBe('Old');
  await userEvent.fill(find('[data-partner=text]'), 'Size,Price\nS,10\nM,12');
  await userEvent.click(find('[data-use]'));
  await expect
    .poll(() => find('.news').textContent)
    .toBe('Took Size from Gelato, in place of the options you had. Read them through below.');
  await expect.poll(() => host.stored).toMatchObject({ price: 12, supplier: { partner: 'Gelato' } });
  expect(host.stored.optionRows).toHaveLength(2);
  expect(root.textContent).toContain('Not used: Cost.');
  await userEvent.click(find('[data-again]'));
  expect(find<HTMLInputElement>('[data-partner=title]').value).toBe('Card');
  await userEvent.keyboard('{Escape}');
  // Escape ends only the table panel, as its host listener prevents the default; the dialog around
  // it stays open.
  expect([dialog.closed, root.querySelector('pellu-partner-table')]).toEqual([false, null]);
});

/**
 * Provider 1, also the default when none is asked for, has an empty table; provider 2 has two
 * variants.
 */
const fill = (blueprintId: number, providerId = 1): CatalogueFill => ({
  connected: true,
  blueprintId,
  providerId,
  partner: 'Printify',
  url: '',
  description: '',
  providers: [1, 2].map((id) => ({ id, title: `Provider ${id}`, location: '' })),
  title: `Product ${blueprintId}`,
  table: providerId === 1 ? '' : 'Size\nS\nM',
  options: ['Size'],
  variantCount: 2,
});

test('a product of the catalogue is found by its number and read from the provider that makes it', async () => {
  const host = new ListingHost({ productType: 'physical' });
  const asked: string[] = [];
  const tables: string[] = [];
  host.etsy.supplierPrintifyCatalog = async (query) => {
    asked.push(query);
    const blueprints = [12, 13].map((id) => ({
      id,
      title: `Mug ${id}`,
      brand: 'B',
      model: 'M',
      image: null,
    }));
    // The counts are far above the two products returned, so the sentence on the page must use
    // them and not the list's length.
    return { connected: true, mock: false, query, blueprints, found: 250, total: 900 };
  };
  host.etsy.supplierPrintifyBlueprint = async (id, provider) => fill(id, provider);
  host.etsy.supplierTable = async (text) => {
    tables.push(text);
    return taken('Printify');
  };
  const { find, root } = await openListing(host);
  await userEvent.click(find('[data-way=printify]'));
  await userEvent.type(find('[data-catalogue]'), '12');
  await expect.poll(() => root.textContent).toContain('250 of the 900 products in Printify’s catalog have');
  // Two keys were typed, yet one query went out.
  expect(asked).toEqual(['12']);
  // Nothing was clicked to get here: typing the number 12 opened that product, with provider 1 and
  // its empty table.
  await expect.poll(() => root.textContent).toContain('This print provider lists no variants of it.');
  expect(find<HTMLButtonElement>('[data-use]').disabled).toBe(true);
  await userEvent.selectOptions(find('pellu-partner-catalogue select'), '2');
  await expect.poll(() => find<HTMLButtonElement>('[data-use]').disabled).toBe(false);
  await userEvent.click(find('[data-use]'));
  await expect.poll(() => host.stored).toMatchObject({ price: 10, supplier: { partner: 'Printify' } });
  // The chosen provider's table goes to `supplierTable` unchanged, and once.
  expect(tables).toEqual(['Size\nS\nM']);
});
