import type { OpenedListing } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';

test('a suggested title that is taken stays under the pointer, and the seller’s own can be had back', async () => {
  const facts = { product: 'Card', theme: 'Ladybug', occasion: 'Birthday', recipient: '', size: '5 x 7' };
  const host = new ListingHost({ facts: { ...facts, format: 'Printable', keywords: [] }, title: '$$$' });
  const { root, find } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  await expect.poll(() => root.querySelector('.idea')).not.toBeNull();
  const ideas = () => [...root.querySelectorAll<HTMLElement>('.idea')];
  const texts = () => ideas().map((idea) => idea.textContent.trim());
  const before = texts();
  const [, second] = ideas();
  const top = second!.getBoundingClientRect().top;
  await userEvent.click(second!);
  await expect.poll(() => find<HTMLInputElement>('[data-field=title]').value).toBe(before[1]);
  expect(texts()).toEqual([...before, '$$$']);
  expect(second!.getBoundingClientRect().top).toBe(top);
  await userEvent.click(ideas().at(-1)!);
  await expect.poll(() => find<HTMLInputElement>('[data-field=title]').value).toBe('$$$');
});

test('words for a design that has another size by now are made of that, and those that say the old one are told', async () => {
  const facts = { product: 'Card', theme: '', occasion: '', recipient: '', size: '5 x 7', format: '' };
  const host = new ListingHost({ facts: { ...facts, keywords: [] }, title: 'Card 5x7', tags: ['5x7 card'] });
  const { etsy } = host;
  const { open } = etsy;
  etsy.open = async (id) => {
    const opened = (await open!(id)) as OpenedListing;
    return { ...opened, facts: { ...opened.facts, print: { width: 4, height: 6, unit: 'in' } } };
  };
  const { root, find } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  await expect.poll(() => root.querySelector('.idea')?.textContent).toContain('4x6');
  await userEvent.click(find('[data-step=review]'));
  await expect
    .poll(() => find('pellu-etsy-review').textContent)
    .toMatch(/The title says “5x7”, and the design is 4 × 6 in.*A tag says “5x7”/s);
});
