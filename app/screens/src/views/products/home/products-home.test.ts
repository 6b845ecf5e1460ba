/*
 * Renders the products' home against the ProductsHost fixture and checks its cards, search,
 * figures, removal and error message. The host is prepared before the page is shown, because the
 * page starts reading as it is made. Reads are asynchronous, so the tests poll for the first sign
 * of a result and check the rest directly after it.
 */
import { TestBed } from '@angular/core/testing';
import { newFulfillmentMapping } from '@vantelle/selling/products/fulfillment-mapping';
import type { ProductList } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { HomeFind } from '../../../services/window/home-find.ts';
import { AppDialogs } from '../../../services/window/app-dialogs.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { ProductsNav } from '../products-nav.ts';
import { designRow, ProductsHost, refusal } from '../products.fixture.ts';
import { ProductsHome } from './products-home.component.ts';

/**
 * Takes the bridge as it stands at this moment: a bridge object replaced later wouldn't reach the
 * page, while a method replaced on its products object does.
 */
const show = (host: ProductsHost): HTMLElement => {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host.bridge }] });
  const fixture = TestBed.createComponent(ProductsHome);
  fixture.autoDetectChanges();
  return fixture.nativeElement as HTMLElement;
};

test('the home shows what each product lacks, finds them by name or kind, and leads to them', async () => {
  const host = new ProductsHost();
  const variant = { id: 'var_1', options: {}, enabled: true, priceMinor: 2499 };
  // A maker and a cost for the one variant, so that the mug has nothing left that blocks it.
  const made = {
    ...newFulfillmentMapping('manual'),
    variantMappings: [{ variantId: 'var_1', costMinor: 900 }],
  };
  const ready = host.add({ name: 'Lake mug', variants: [variant], fulfillment: [made] });
  host.add({ name: 'Tote bag', artwork: [] });
  const root = show(host);
  // Gives an empty text for a card that isn't there, which lets a poll go on and lets a test check
  // for absence.
  const card = (at: number): string => root.querySelectorAll('pellu-sold-card')[at]?.textContent ?? '';
  // The bag has three blocking issues: the card spells out the first and counts the other two.
  await expect.poll(() => card(1)).toContain('Choose the design to print. And 2 more to do.');
  expect(card(0)).toContain('Ready');
  // “Tote bag” has no “shirt” in its name, so that word has to be met by the category.
  TestBed.inject(HomeFind).spec()!.find('shirt tote');
  await expect.poll(() => card(0)).toContain('Tote bag');
  TestBed.inject(HomeFind).spec()!.find('mug');
  await expect.poll(() => card(0)).toContain('Lake mug');
  // Empty because there is no second card: the bag is filtered out, not just moved down.
  expect(card(1)).toBe('');
  await userEvent.click(root.querySelector('pellu-sold-card footer button')!);
  expect(TestBed.inject(ProductsNav).screen()).toEqual({ kind: 'product', id: ready.id, tab: 'overview' });
});

test('a listing is taken off the list once the seller is sure, and counts once beside its product', async () => {
  const host = new ProductsHost([designRow('a')]);
  // The product prints design a on its front, the same design the listing below belongs to. That
  // shared id is what makes them count as one.
  const product = host.add({ name: 'Mug', artwork: [{ position: 'front', designId: 'a' }] });
  const notes = { isDraft: false, hasEnded: false, isAwaited: false, alsoLive: [] };
  const listed = { state: 'listed', listingId: 77, url: '', linkedAt: '', ...notes } as const;
  const physicalListings = [{ designId: 'a', name: 'Ladybug', cover: null, ...listed }];
  const { list } = host.bridge.products;
  // Hands out the same physicalListings array at each read, so emptying it later changes what the
  // next read brings.
  host.bridge.products.list = async () => ({ ...((await list!()) as ProductList), physicalListings });
  const removeListing = async (): Promise<object> => {
    // Stands for the host forgetting the listing; the page finds out through the read that follows
    // a removal.
    physicalListings.length = 0;
    return { removed: true, wasOnEtsy: true, listingId: 77 };
  };
  // The new bridge is a copy with etsy added, but its products object is the same one, so the list
  // replaced above still applies.
  const root = show(Object.assign(host, { bridge: { ...host.bridge, etsy: { removeListing } } }));
  // One product plus no other listing gives 1, since the listing's design is on that product's
  // front. Counted apart, they would give 2.
  await expect.poll(() => root.querySelector('dl')?.textContent).toMatch(/1\s*Physical/);
  await userEvent.click(root.querySelector('[title="Delete Ladybug from this list"]')!);
  expect(TestBed.inject(AppDialogs).current()?.detail).toContain('(#77) stays on Etsy');
  // The page goes on to remove the listing after a yes alone, so this has to be the confirming
  // answer.
  TestBed.inject(AppDialogs).answer(1);
  await expect.poll(() => root.querySelector('[data-design]')).toBeNull();
  // The product stays although its design's listing has gone.
  expect(root.querySelector(`[data-product=${product.id}]`)).not.toBeNull();
});

test('a new draft hides neither the old listing that goes on selling nor one that may be live', async () => {
  const host = new ProductsHost([designRow('a')]);
  const listed = { state: 'listed', url: '', linkedAt: '', cover: null } as const;
  // Card has a new draft, 78, while the earlier listing 77 still sells. Sign's listing 79 is no
  // draft, but its state on Etsy is still awaited.
  const digital = [
    {
      ...listed,
      designId: 'a',
      name: 'Card',
      listingId: 78,
      isDraft: true,
      hasEnded: false,
      isAwaited: false,
      alsoLive: [77],
    },
    {
      ...listed,
      designId: 'b',
      name: 'Sign',
      listingId: 79,
      isDraft: false,
      hasEnded: false,
      isAwaited: true,
      alsoLive: [],
    },
  ];
  const { list } = host.bridge.products;
  host.bridge.products.list = async () => ({ ...((await list!()) as ProductList), digital });
  const root = show(host);
  // Counts 77 and 79. The draft 78 is left out, so the figure is 2 and not 3.
  await expect.poll(() => root.querySelector('dl')?.textContent).toMatch(/2\s*On Etsy/);
  expect(root.textContent).toContain('Listing 77 still sells the old files');
  expect(root.textContent).toContain('may be live on Etsy (listing 79)');
});

test('a list that can’t be read says why, and can be read again', async () => {
  const host = new ProductsHost([designRow('a')]);
  const { list } = host.bridge.products;
  // Replaced before the page is shown, so that its very first read is refused.
  host.bridge.products.list = async () => refusal('The disk is busy.');
  const root = show(host);
  await expect.poll(() => root.querySelector('[role=alert]')?.textContent).toContain('The disk is busy.');
  // SoldList looks list up at each read, so the button's new read reaches the working one again.
  host.bridge.products.list = list!;
  await userEvent.click(root.querySelector('[role=alert] button')!);
  await expect.poll(() => root.textContent).toContain('None yet.');
  // A read that succeeds clears the trouble, and the alert goes with it.
  expect(root.querySelector('[role=alert]')).toBeNull();
});
