/*
 * Runs the price table in a browser inside a small host component that stores what the table emits
 * and hands it back as rows. A typed amount therefore goes the whole way: field, event, stored
 * text, and the text the field then shows. Prices and costs start empty, and a fresh host is made
 * for every test by show(), so nothing carries over.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { combinationsOf } from '@vantelle/selling/products/index';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PriceTable, type PricedVariant, type TypedAmounts } from './price-table.component.ts';

/**
 * Makes four variants in the order S White, S Navy, M White, M Navy, with the ids "0" to "3". The
 * lists of expected prices rely on that order.
 */
const OPTIONS = [
  { name: 'Size', values: ['S', 'M'] },
  { name: 'Color', values: ['White', 'Navy'] },
];

@Component({
  imports: [PriceTable],
  template: `<pellu-price-table [rows]="rows()" [currency]="currency()" (changed)="take($event)" />`,
})
class Host {
  readonly currency = signal('USD');
  readonly rows = signal<PricedVariant[]>(
    combinationsOf(OPTIONS).map((options, id) => ({ id: String(id), options, price: '', cost: '' })),
  );

  /**
   * An amount that is absent from the event is absent from texts too, so the row keeps the one it
   * had.
   */
  take({ ids, ...texts }: TypedAmounts): void {
    this.rows.update((rows) => rows.map((row) => (ids.includes(row.id) ? { ...row, ...texts } : row)));
  }
}

const show = async () => {
  const fixture = TestBed.createComponent(Host);
  fixture.autoDetectChanges();
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  const field = (name: string): HTMLInputElement => root.querySelector(`[aria-label="${name}"]`)!;
  const { rows, currency } = fixture.componentInstance;
  return { root, field, rows, currency, prices: () => rows().map(({ price }) => price) };
};

test('costs and prices go in by keyboard alone, row after row', async () => {
  const { root, field, rows } = await show();
  field('Cost of S, White').focus();
  // One Tab must lead from a cost to its price and the next from there to the cost of the row
  // below; anything else that took the focus between them would shift the amounts.
  for (const row of [1, 2, 3, 4]) await userEvent.keyboard(`${row}{Tab}$${row}0.5{Tab}`);
  expect(rows().map(({ cost, price }) => `${cost} ${price}`)).toEqual([
    '1.00 10.50',
    '2.00 20.50',
    '3.00 30.50',
    '4.00 40.50',
  ]);
  const group = root.querySelector('[data-group="Size S"]')!;
  // The margin of the first row is 10.50 less 1.00, so $9.50.
  expect(group.textContent).toMatch(/Size S · 2.*Size: S.*Color: White.*\$9\.50/s);
});

test('a price is the same amount in the way of any country', async () => {
  const { field, prices } = await show();
  for (const typed of ['1,250.50', '1.250,50', '1 250,5', "1'250.50", '$1250.50']) {
    await userEvent.fill(field('Price of S, White'), typed);
    await userEvent.keyboard('{Tab}');
    await expect.poll(() => field('Price of S, White').value).toBe('$1,250.50');
    expect(prices()[0]).toBe('1250.50');
    // Emptied between rounds, so that a round can't pass on the amount the one before it left.
    await userEvent.clear(field('Price of S, White'));
    await userEvent.keyboard('{Tab}');
  }
});

test.each([
  ['USD', '24,999', 'Which one is it?'],
  ['USD', '€24.99', 'Prices are in USD'],
  ['USD', '−5', 'Type a price like 24.99.'],
  ['JPY', '24.99', 'Type a price like 2500.'],
])('in %s, %s stays as it was typed, with “%s”', async (currency, typed, says) => {
  const shown = await show();
  shown.currency.set(currency);
  await userEvent.fill(shown.field('Price of S, White'), typed);
  await userEvent.keyboard('{Tab}');
  await expect.poll(() => shown.root.querySelector('[role=alert]')?.textContent).toContain(says);
  // A text that can't be read is emitted as well: both the stored price and the field hold exactly
  // what was typed.
  expect([shown.prices()[0], shown.field('Price of S, White').value]).toEqual([typed, typed]);
});

test('one price for all reaches only the colour that shows, and nothing when it can’t be read', async () => {
  const { root, field, prices } = await show();
  const apply = root.querySelector<HTMLElement>('.bar button')!;
  await userEvent.selectOptions(root.querySelector('select')!, 'Navy');
  await userEvent.fill(field('Price for every variant'), '24,999');
  await userEvent.click(apply);
  expect(prices()).toEqual(['', '', '', '']);
  await userEvent.fill(field('Price for every variant'), '24.99');
  await userEvent.click(apply);
  // Navy stands at the second and fourth place, so the ids that go out are "1" and "3" and the
  // white variants stay empty.
  expect(prices()).toEqual(['', '24.99', '', '24.99']);
});
