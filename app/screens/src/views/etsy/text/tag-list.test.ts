import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';

test('a tag that still stands in its field is kept when the form closes', async () => {
  const host = new ListingHost();
  const { find, dialog } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  await userEvent.fill(find('[aria-label="Add tags"]'), 'ladybug party');
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => dialog.closed).toBe(true);
  expect(host.stored.tags).toEqual(['ladybug party']);
});
