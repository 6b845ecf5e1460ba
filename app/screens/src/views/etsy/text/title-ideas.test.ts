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
