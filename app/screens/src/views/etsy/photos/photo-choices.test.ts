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

test('photos are drawn anew for another kind of sale, and left as they are when nothing has changed', async () => {
  const host = new ListingHost();
  const { find } = await host.show();
  const look = async (step: string) => userEvent.click(find(`[data-step=${step}]`));
  const drawn = () => host.asked.filter((job) => job.startsWith('photos')).length;
  await look('images');
  await expect.poll(drawn).toBe(1);
  await expect.poll(() => find('[data-make]').textContent.trim()).toBe('Make them again');
  await look('product');
  await userEvent.click(find('[data-kind=made_to_order]'));
  await look('images');
  await expect.poll(drawn).toBe(2);
  await expect.poll(() => find('[data-make]').textContent.trim()).toBe('Make them again');
  await look('listing');
  await look('images');
  expect(drawn()).toBe(2);
});

/** A listing with an own photo of a design that was changed since. `isDrawn`: whether that can be drawn again. */
function withOldPhoto(isDrawn = true) {
  const own = { kind: 'own', name: 'Own_Mug.png', include: true, rank: 1, altText: 'A mug' };
  const staged = { ...own, label: 'Your photo', bytes: 1, thumb: null };
  const host = new ListingHost({ images: [own], productType: 'physical' }, { images: [staged] });
  host.photos = [staged];
  let mark = 'old';
  host.etsy.madeImages = async () => ({
    made: [{ picture: own.name, name: 'Card', from: { design: 'card', mark } }],
  });
  host.etsy.drawImageAgain = async (_id, name) => {
    if (isDrawn) mark = 'new';
    host.asked.push(name);
    return { isDrawn, images: [staged], draftImages: [{ ...own, altText: '' }] };
  };
  return { host, shown: host.show({}, { mockupDesignMarks: async () => ['new'] }) };
}

test('an own photo of a design that was changed since is drawn again in its place', async () => {
  const { host, shown } = withOldPhoto();
  const { root, find } = await shown;
  await userEvent.click(find('[data-step=images]'));
  await expect
    .poll(() => root.querySelector('[data-changed-designs]')?.textContent)
    .toContain('“Card” was changed since.');
  await expect.poll(() => find<HTMLButtonElement>('[data-changed-designs] button').disabled).toBe(false);
  await userEvent.click(find('[data-changed-designs] button'));
  await expect.poll(() => root.querySelector('[data-changed-designs]')).toBeNull();
  expect([host.asked.filter((job) => job === 'Own_Mug.png').length, host.stored.images[0]!.altText]).toEqual([
    1,
    'A mug',
  ]);
});

test('Review brings old photos up to date, and none that stays old is saved', async () => {
  const { host, shown } = withOldPhoto();
  const { root, find } = await shown;
  await userEvent.click(find('[data-step=review]'));
  await expect.poll(() => host.asked).toEqual(['Own_Mug.png']);
  await expect.poll(() => root.textContent).toContain('Done: Listing photos');
  expect(root.textContent).toContain('To do: Tags (0/13)');
  expect(find('[data-step=listing]').textContent).toContain('4 to do');
});

test('a photo that can’t be drawn again is told in place of saving it', async () => {
  const { host, shown } = withOldPhoto(false);
  const { root, find } = await shown;
  await userEvent.click(find('[data-step=review]'));
  await expect.poll(() => root.textContent).toContain('could not be drawn again. Take that out');
  expect(root.textContent).toContain('To do: Listing photos');
  await expect.poll(() => find<HTMLButtonElement>('[data-save-package]').disabled).toBe(false);
  await userEvent.click(find('[data-save-package]'));
  await expect.poll(() => host.asked.length).toBe(2);
  await expect.poll(() => find<HTMLButtonElement>('[data-save-package]').disabled).toBe(false);
  expect(host.asked).not.toContain('folder');
});
