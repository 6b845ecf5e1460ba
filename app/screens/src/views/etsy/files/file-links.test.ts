import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';

test('a link that was typed and not used yet is there when the form opens again', async () => {
  const host = new ListingHost();
  host.files.push({ kind: 'svgZip', name: 'Card_5x7_SVG.zip', bytes: 24_000_000 });
  const { root, find, dialog } = await host.show();
  await userEvent.click(find('[data-step=files]'));
  await expect.poll(() => root.querySelector('pellu-file-links')).not.toBeNull();
  const kept: string[] = [];
  host.etsy.keepFile = async (_id, name) => {
    kept.push(name);
    return null;
  };
  await userEvent.click(find('[data-keep]'));
  expect(kept).toEqual(['Card_5x7_SVG.zip']);
  const use = find<HTMLButtonElement>('[data-use-links]');
  expect(use.disabled).toBe(true);
  await userEvent.fill(find('pellu-file-links input'), 'https://files.example/card');
  await expect.poll(() => use.disabled).toBe(false);
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => dialog.closed).toBe(true);
  expect(host.stored.driveLinks).toEqual({ 'Card_5x7_SVG.zip': 'https://files.example/card' });
});
