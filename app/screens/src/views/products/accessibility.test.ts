import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test } from 'vitest';
import { broken } from '../../testing/axe.fixture.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ProductsNav } from './products-nav.ts';
import { ProductsPage } from './products-page.component.ts';
import { ProductsHost } from './products.fixture.ts';
import { ProductTypeEditor } from './type-editor.component.ts';

const useHost = (theme: string): ProductsHost => {
  const host = new ProductsHost();
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host.bridge }] });
  document.documentElement.dataset['theme'] = theme;
  onTestFinished(() => {
    delete document.documentElement.dataset['theme'];
  });
  return host;
};

test.each(['light', 'dark'])('what is for sale keeps the rules in the %s theme', async (theme) => {
  const host = useHost(theme);
  const options = { size: 'M', color: 'Navy' };
  const { id } = host.add({ variants: [{ id: 'var_1', options, enabled: true, priceMinor: 0 }] });
  const made = { name: 'Party', members: [{ role: 'Mom', designId: 'a' }] };
  await host.bridge.products.createFamily!(made);
  const root = TestBed.createComponent(ProductsPage).nativeElement as HTMLElement;
  const nav = TestBed.inject(ProductsNav);
  const keepsRules = async (shown: string): Promise<void> => {
    await expect.poll(() => root.querySelector(shown)).not.toBeNull();
    expect(await broken(root)).toEqual([]);
  };
  await keepsRules('[data-family]');
  nav.openFamily([...host.families.keys()][0]!);
  await keepsRules('[data-role]');
  for (const tab of ['artwork', 'variants', 'pricing', 'personalization'] as const) {
    nav.open(id, tab);
    await keepsRules(`pellu-${tab}-tab`);
  }
});

test('the form for a kind of product keeps the rules', async () => {
  useHost('light');
  const fixture = TestBed.createComponent(ProductTypeEditor);
  await fixture.whenStable();
  expect(await broken(fixture.nativeElement)).toEqual([]);
});
