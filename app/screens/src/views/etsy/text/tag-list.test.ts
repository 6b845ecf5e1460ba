import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { installPresses } from '../../../controls/keys-and-pointer/presses.ts';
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

test('a double click takes one tag away, and not the next one that moves into its place', async () => {
  const host = new ListingHost();
  const { find, dialog } = await host.show();
  await userEvent.click(find('[data-step=listing]'));
  await userEvent.fill(find('[aria-label="Add tags"]'), 'card 6, card 9');
  await userEvent.keyboard('{Enter}');
  onTestFinished(installPresses());
  await userEvent.dblClick(await vi.waitFor(() => find('[aria-label="Remove card 6"]')), { delay: 50 });
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => dialog.closed).toBe(true);
  expect(host.stored.tags).toEqual(['card 9']);
});
