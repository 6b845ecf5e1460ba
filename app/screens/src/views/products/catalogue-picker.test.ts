import { TestBed } from '@angular/core/testing';
import { EMPTY_CHOICE, type CatalogueChoice } from '@vantelle/selling/products/index';
import type { PlatformBridge, PrintProviderSummary } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { CataloguePicker } from './catalogue-picker.component.ts';
import { refusal } from './products.fixture.ts';

const entry = (id: number) => ({
  id,
  title: `Shirt ${id}`,
  brand: 'Cotton',
  model: '1',
  image: null,
  personalization: [],
});

const show = (products: PlatformBridge['products'], part: 'base' | 'variants', choice = EMPTY_CHOICE) => {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: { products } }] });
  const fixture = TestBed.createComponent(CataloguePicker);
  fixture.componentRef.setInput('part', part);
  fixture.componentRef.setInput('category', 'tshirt');
  fixture.componentRef.setInput('choice', choice);
  const chosen: CatalogueChoice[] = [];
  fixture.componentInstance.changed.subscribe((next) => {
    chosen.push(next);
    fixture.componentRef.setInput('choice', next);
  });
  fixture.autoDetectChanges();
  return { root: fixture.nativeElement as HTMLElement, chosen, fixture };
};

test('a late answer for an earlier base product offers none of its printers', async () => {
  const answers = new Map<number, (printers: PrintProviderSummary[]) => void>();
  const products = {
    catalog: async () => [entry(1), entry(2)],
    printProviders: (id: number) =>
      new Promise<PrintProviderSummary[]>((resolve) => void answers.set(id, resolve)),
  };
  const { root, fixture } = show(products, 'base');
  const list = root.querySelector('select')!;
  await expect.poll(() => list.options.length).toBe(3);
  for (const id of [1, 2]) {
    await userEvent.selectOptions(list, String(id));
    await expect.poll(() => answers.has(id)).toBe(true);
  }
  answers.get(2)!([{ id: 20, title: 'Second', location: '' }]);
  answers.get(1)!([{ id: 10, title: 'First', location: '' }]);
  await expect.poll(() => root.textContent).toContain('Second');
  await fixture.whenStable();
  expect(root.textContent).not.toContain('First');
});

test('more variants than a product can have are told at once, and a refused catalogue says why', async () => {
  const offered = Array.from({ length: 101 }, (_, id) => ({
    id,
    title: `Size ${id}`,
    options: { size: String(id) },
    placeholders: [{ position: 'front', width: 10, height: 10 }],
  }));
  const cost = (costMinor: number) => ({ costMinor, currency: 'USD' });
  const profile = {
    variantIds: [],
    firstItem: cost(475),
    additionalItems: cost(240),
    countries: ['US', 'CA'],
  };
  const shipping = async () => ({
    handlingTime: { value: 3, unit: 'day' },
    profiles: [profile],
    methods: [],
  });
  const pair = { ...EMPTY_CHOICE, blueprintId: 1, printProviderId: 2 };
  const { root, chosen } = show({ variants: async () => offered, shipping }, 'variants', pair);
  await expect.poll(() => root.querySelectorAll('tbody tr').length).toBe(101);
  expect(root.textContent).toContain('101 variants · options: size · print areas: front');
  await expect
    .poll(() => root.textContent)
    .toContain(
      "Shipping (Printify's published rates): handling 3 day(s); US/CA first $4.75, each more $2.40;",
    );
  await userEvent.click(root.querySelector('thead input')!);
  expect(chosen[0]!.variants).toHaveLength(101);
  await expect.poll(() => root.querySelector('[role=alert]')?.textContent).toContain('101 combinations');

  TestBed.resetTestingModule();
  const refused = show({ catalog: async () => refusal('Connect your Printify account first.') }, 'base');
  await expect.poll(() => refused.root.querySelector('[role=alert]')?.textContent).toContain('Connect your');
  expect(refused.root.textContent).not.toContain('Loading');
});
