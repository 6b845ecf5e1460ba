import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { ColourGrid } from './colour-grid.component.ts';
import type { Swatches } from './colour-groups.ts';
import { press } from '../keys-and-pointer/pointer.fixture.ts';

@Component({
  imports: [ColourGrid],
  template: `<pellu-colour-grid
    kind="shape"
    [style.width.px]="width()"
    [value]="value()"
    [swatches]="swatches()"
    [recent]="['#0F0']"
    [field]="true"
    [marked]="marked"
    (preview)="seen.push('preview ' + $event)"
    (commit)="seen.push('commit ' + $event)"
  />`,
})
class Owner {
  readonly width = signal(230);
  readonly value = signal<string | null>(null);
  readonly swatches = signal<Swatches>(['#F00', '#0000ff', '#ffffff']);
  readonly marked = new Set(['#ff0000']);
  readonly seen: string[] = [];
}

const show = async (settings: { value?: string; width?: number; swatches?: Swatches } = {}) => {
  const fixture = TestBed.createComponent(Owner);
  const owner = fixture.componentInstance;
  owner.value.set(settings.value ?? null);
  owner.width.set(settings.width ?? 230);
  if (settings.swatches) owner.swatches.set(settings.swatches);
  await fixture.whenStable();
  const find = (selector: string): HTMLElement[] => [
    ...(fixture.nativeElement as Element).querySelectorAll<HTMLElement>(selector),
  ];
  const chosen = (): (string | undefined)[] => find('.sw.on').map((swatch) => swatch.dataset['colour']);
  return { owner, find, chosen, custom: () => find('[data-colour-any] .on').length > 0 };
};

test.each([
  [undefined, [], false],
  ['#ff0000', ['#F00'], false],
  ['#00ff00', ['#0F0'], true],
  ['#123456', [], true],
])('with %s in use it marks %o, and the custom colour: %s', async (value, marks, ringed) => {
  const { chosen, custom, find } = await show({ value });
  expect([chosen(), custom()]).toEqual([marks, ringed]);
  expect(find('.cg-field .hex')[0]).toHaveProperty('value', value ?? '#000000');
});

test('a press on a swatch is one choice, in the words of the caller', async () => {
  const { owner, find } = await show();
  find('.sw')[0]!.click();
  expect(owner.seen).toEqual(['commit #F00']);
});

test('page scripts and screen readers find the groups and their colours', async () => {
  const { find } = await show();
  expect(find('[role=listbox]').map((row) => [row.dataset['colourGroup'], row.ariaLabel])).toEqual([
    ['solid', 'Colours'],
    ['recent', 'Used lately'],
  ]);
  expect(find('[data-shape-colour]').map((swatch) => swatch.title)).toEqual(['#F00', '#0000ff', '#ffffff']);
  expect(find('.in-design').map((swatch) => swatch.title)).toEqual(['#F00']);
});

test('a caller may group its colours itself', async () => {
  const { find } = await show({ swatches: [{ id: 'ink', title: 'Inks', colours: ['#111111'] }] });
  expect(find('.group').map((group) => group.innerText)).toEqual(['Inks', 'Used lately']);
});

test.each([
  [230, 36],
  [200, 32],
])('in %i pixels a swatch has %i', async (width, size) => {
  const { find } = await show({ width });
  expect(find('.sw')[0]!.offsetWidth).toBe(size);
  expect(find('[data-colour-any] .swatch')[0]!.offsetWidth).toBe(size);
});

test('the Tab key stops at the colour in use, arrow keys go across and down', async () => {
  const { find } = await show({
    value: '#0000ff',
    swatches: ['#ff0000', '#0000ff', '#00ff00', '#ffffff', '#000000', '#123456', '#654321'],
  });
  const stops = (): string[] =>
    find('.presets button').flatMap((one) => (one.tabIndex === 0 ? one.title : []));
  expect(stops()).toEqual(['#0000ff']);
  find('.sw')[1]!.focus();
  press(document.activeElement!, 'ArrowDown');
  expect([document.activeElement, stops()]).toEqual([find('.sw')[6], ['#654321']]);
  press(document.activeElement!, 'ArrowLeft');
  expect(document.activeElement).toBe(find('.sw')[5]);
});
