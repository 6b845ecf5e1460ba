import { validatePackage } from '@vantelle/selling/listing/buyer-files';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';

test('a description names the files as they are made of the design by now', async () => {
  const files = [{ kind: 'homePdf', name: 'Card_4x6.pdf', bytes: 1 }];
  const old = { files, report: validatePackage(files), notes: [], preparedAt: '' };
  const { find } = await new ListingHost({}, { files: old, stale: { images: false, files: true } }).show();
  await userEvent.click(find('[data-step=listing]'));
  await userEvent.click(find('[data-write]'));
  const description = find<HTMLTextAreaElement>('[data-field=description]');
  await expect.poll(() => description.value).toContain('• Card_5x7.pdf');
  expect(description.value).not.toContain('4x6');
});
