import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListingHost } from '../builder.fixture.ts';

test('a photo left out while old photos are drawn anew stays out', async () => {
  const images = ['main', 'size'].map((kind, index) => {
    return { kind, name: `${kind}.jpg`, include: true, rank: index + 1, altText: '' };
  });
  const host = new ListingHost({ images });
  const drawn = Promise.withResolvers<void>();
  const { open, prepareImages } = host.etsy;
  host.etsy.open = async (id) => {
    const stale = { images: true, files: false };
    return { ...(await open!(id)), images: host.photos, stale } as Awaited<ReturnType<typeof open & object>>;
  };
  host.etsy.prepareImages = async (...wish) => {
    await drawn.promise;
    return prepareImages!(...wish);
  };
  const { find } = await host.show();
  await userEvent.click(find('[data-step=images]'));
  await expect.poll(() => find('[data-make]').textContent.trim()).toBe('Making photos…');
  await userEvent.click(find('[data-photo="size.jpg"] [type=checkbox]'));
  drawn.resolve();
  await expect.poll(() => find('[data-make]').textContent.trim()).toBe('Make them again');
  await expect.poll(() => host.stored.images.map(({ include }) => include)).toEqual([true, false]);
});
