import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { design } from '../../../testing/board.fixture.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { ListingHost } from '../builder.fixture.ts';

test('a card about personal details is offered only where buyers are asked for some', async () => {
  const host = new ListingHost({ productType: 'made_to_order' });
  const { root, find } = await host.show();
  const store = TestBed.inject(DesignStore);
  store.open({ ...design([]), id: 'card' });
  await userEvent.click(find('[data-step=images]'));
  await expect.poll(() => root.querySelector('[data-kind=main]')).not.toBeNull();
  expect(root.querySelector('[data-kind=personalize]')).toBeNull();
  store.setVariables([{ id: 'name', label: 'Name', type: 'text', required: true }]);
  await expect.poll(() => root.querySelector('[data-kind=personalize]')).not.toBeNull();
});

test('photos are made anew for a question that was changed since they were made', async () => {
  const host = new ListingHost({ productType: 'made_to_order' });
  host.photos.push({ kind: 'personalize', name: 'ask.jpg', label: 'ask', bytes: 1, thumb: null });
  const { root, find } = await host.show();
  const store = TestBed.inject(DesignStore);
  const question = { id: 'name', label: 'Name', type: 'text', required: true } as const;
  store.open({ ...design([]), id: 'card', variables: [question] });
  const timesMade = (): number => host.asked.filter((job) => job.startsWith('photos')).length;
  await userEvent.click(find('[data-step=images]'));
  await expect.poll(() => host.stored.images.length).toBe(3);
  for (const [index, step] of ['images', 'review'].entries()) {
    await userEvent.click(find('[data-step=personalization]'));
    await expect.poll(() => root.querySelector('pellu-buyer-question')).not.toBeNull();
    store.setVariables([{ ...question, label: `Name for ${step}` }]);
    await userEvent.click(find(`[data-step=${step}]`));
    await expect.poll(timesMade).toBe(index + 2);
  }
});
