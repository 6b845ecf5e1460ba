import { normaliseOptions } from '@vantelle/design-format/listing/options';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';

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
