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
