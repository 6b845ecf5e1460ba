/*
 * Drives the slider through its number field, its range input and its name, and checks what
 * reaches the owner as preview or commit. The owner writes both back into the value, so each test
 * also covers the way back to what the fields show. Typed numbers are in the unit shown, while
 * commits are in the unit of the value: with a scale of 100, 75 is committed as 0.75.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Slider } from './slider.component.ts';

@Component({
  selector: 'pellu-slider-owner',
  imports: [Slider],
  template: `
    <pellu-slider
      label="Opacity"
      [value]="value()"
      [min]="min()"
      [unit]="unit()"
      [max]="max()"
      [limit]="limit()"
      [step]="scale() === 1 ? 1 : 0.01"
      [scale]="scale()"
      [decimals]="decimals()"
      [disabled]="disabled()"
      (preview)="previews.push($event); value.set($event)"
      (commit)="commits.push($event); value.set($event)"
    />
  `,
})
class Owner {
  readonly value = signal(20);
  readonly min = signal(0);
  readonly unit = signal('');
  readonly max = signal(100);
  readonly limit = signal<number | null>(null);
  readonly scale = signal(1);
  readonly decimals = signal(0);
  readonly disabled = signal(false);
  readonly previews: number[] = [];
  readonly commits: number[] = [];
}

type Numbers = Record<'value' | 'min' | 'max' | 'limit' | 'scale' | 'decimals', number>;

/**
 * The unit is set apart from the rest because it is text; the other settings go by name to signals
 * that hold numbers.
 */
const show = async ({ unit = '', ...settings }: Partial<Numbers & { unit: string }>) => {
  const fixture = TestBed.createComponent(Owner);
  const owner = fixture.componentInstance;
  owner.unit.set(unit);
  for (const [name, value] of Object.entries(settings)) owner[name as 'value'].set(value);
  await fixture.whenStable();
  // This relies on the order in the template: the number field stands before the range input.
  const [field, range] = (fixture.nativeElement as HTMLElement).querySelectorAll('input');
  return { owner, field: field!, range: range!, fixture };
};

// A full circle wraps: from -180 to 180, 350 becomes 350 - 360 = -10, and from 0 to 359, -90
// becomes 270. From -60 to 60 it is no full circle, so 350 is cut to 60. A limit of 50 below the
// maximum of 100 doesn't lower it. What is no number commits the present value again.
test.each([
  { typed: '75', scale: 100, max: 1, value: 0.5, commits: 0.75, shows: '75' },
  { typed: '33.3333333', scale: 100, max: 1, value: 0.5, commits: 0.333333, shows: '33' },
  { typed: '1,5', decimals: 1, commits: 1.5, shows: '1.5' },
  { typed: 'wide', commits: 20, shows: '20' },
  { typed: ' ', commits: 20, shows: '20' },
  { typed: '150', commits: 100, shows: '100' },
  { typed: '150', value: 100, commits: 100, shows: '100' },
  { typed: '150', limit: 300, commits: 150, shows: '150' },
  { typed: '150', limit: 50, commits: 100, shows: '100' },
  { typed: '-5', commits: 0, shows: '0' },
  { typed: '350', unit: '°', min: -180, max: 180, commits: -10, shows: '-10' },
  { typed: '180', unit: '°', min: -180, max: 180, commits: 180, shows: '180' },
  { typed: '-90', unit: '°', max: 359, commits: 270, shows: '270' },
  { typed: '350', unit: '°', min: -60, max: 60, commits: 60, shows: '60' },
  { typed: '400', max: 360, commits: 360, shows: '360' },
])(
  'typing "$typed" settles $commits once and shows $shows',
  async ({ typed, commits, shows, ...settings }) => {
    const { owner, field, fixture } = await show(settings);
    await userEvent.fill(field, typed);
    // Enter and leaving the field could each report the number, so both are pressed to show that
    // it is committed once.
    await userEvent.keyboard('{Enter}{Tab}');
    await fixture.whenStable();
    expect(owner.commits).toEqual([commits]);
    expect(owner.previews).toEqual([]);
    expect(field.value).toBe(shows);
  },
);

// The field rounds the scaled value to the given places but doesn't fill them up: 0.5 with two
// places stays 0.5.
test.each([
  { value: 0.25, decimals: 1, shows: '0.3' },
  { value: 0.5, decimals: 2, shows: '0.5' },
  { value: 2.5, shows: '3' },
  { value: 0.5, scale: 100, max: 1, shows: '50' },
])('$value reads $shows', async ({ shows, ...settings }) => {
  expect((await show(settings)).field.value).toBe(shows);
});

test('a key on the slider shows a preview, then settles; arrows in the field step it', async () => {
  const { owner, field, range } = await show({ value: 0.5, scale: 100, max: 1 });
  range.focus();
  await userEvent.keyboard('{ArrowRight}');
  // One key on the range input sends both input and change, hence the same 0.51 in both lists.
  expect([owner.previews, owner.commits]).toEqual([[0.51], [0.51]]);
  field.focus();
  await userEvent.keyboard('{Shift>}{ArrowUp}{/Shift}');
  // The field steps in the unit shown: 51 + 10 × 1 = 61, which is committed as 0.61.
  expect(owner.commits).toEqual([0.51, 0.61]);
});

test('its name changes the number too when it is dragged, in whole steps and within the limits', async () => {
  const { owner, fixture } = await show({ value: 0.5, scale: 100, max: 1 });
  const name: HTMLElement = fixture.nativeElement.querySelector('.name');
  const send = (type: string, clientX: number) =>
    name.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, clientX }));
  send('pointerdown', 0);
  send('pointermove', 20);
  send('pointermove', 90);
  send('pointerup', 90);
  // A pixel is one percent here: 50 + 20 gives 0.7, and 50 + 90 is cut to 100, which is 1. The
  // owner's value changes during the drag, but the start was taken at the press, so the 20 pixels
  // aren't counted twice.
  expect([owner.previews, owner.commits]).toEqual([[0.7, 1], [1]]);
});

test('a slider whose limits grow later shows its value again; a disabled one still shows it', async () => {
  const { owner, range, field, fixture } = await show({ value: 150 });
  // The browser keeps a range input within its maximum, so 150 stands at 100 until there is room.
  expect(range.value).toBe('100');
  owner.max.set(200);
  owner.disabled.set(true);
  await fixture.whenStable();
  // The value itself never changed, so the new maximum alone has to bring 150 back.
  expect([range.value, range.disabled, field.value, field.disabled]).toEqual(['150', true, '150', true]);
});
