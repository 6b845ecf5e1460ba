/*
 * Runs the whole gradient panel inside an owner that behaves like a real holder of a gradient.
 * Previews go to `tried` and are only laid over the kept gradient; commits change `kept` and are
 * counted in `steps`. The tests click, drag and type in the rendered panel, then read the result
 * through `now()`, so they cover both what is shown while trying and what stays afterwards.
 */
import { Component, computed, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { changedGradient, type Gradient, type GradientChange } from '../colour.ts';
import { GRADIENT_PRESETS, presetStops } from './gradient-presets.ts';
import { drag, type } from '../../keys-and-pointer/pointer.fixture.ts';
import { GradientFill } from './gradient-fill.component.ts';

/**
 * Three stops leave room to remove one, and the colours match no preset, so none is in use at the
 * start.
 */
const GRADIENT: Gradient = {
  on: true,
  style: 'linear',
  angle: 180,
  stops: [
    { pos: 0, color: '#112233', opacity: 1 },
    { pos: 40, color: '#445566', opacity: 1 },
    { pos: 100, color: '#778899', opacity: 1 },
  ],
};

/** Whoever has a gradient: it takes changes, and shows what is tried on. */
@Component({
  imports: [GradientFill],
  template: `
    @if (isOpen()) {
      <pellu-gradient-fill
        exact
        [gradient]="kept()"
        (preview)="tried.set($event)"
        (commit)="commit($event)"
      />
    }
  `,
})
class Owner {
  readonly kept = signal<Gradient | null>(GRADIENT);
  /**
   * Setting this to false destroys the panel, which is how a test reaches its ngOnDestroy.
   */
  readonly isOpen = signal(true);
  readonly tried = signal<GradientChange | null>(null);
  /**
   * Applies the tried patch to a copy, so a null preview brings back `kept` exactly.
   */
  readonly shown = computed(() => {
    const tried = this.tried();
    return tried ? changedGradient(this.kept(), tried.patch) : this.kept();
  });
  /**
   * Counts commits; previews must leave it alone.
   */
  steps = 0;

  commit({ patch }: GradientChange): void {
    // Clears what was tried, or `shown` would lay the old patch over the newly kept gradient.
    this.tried.set(null);
    this.kept.update((gradient) => changedGradient(gradient, patch));
    this.steps += 1;
  }
}

const show = async (gradient: Gradient | null) => {
  const fixture = TestBed.createComponent(Owner);
  const owner = fixture.componentInstance;
  owner.kept.set(gradient);
  await fixture.whenStable();
  // Queries afresh at each call, since elements found before a change may be gone after it.
  const all = (selector: string): HTMLElement[] => [
    ...(fixture.nativeElement as Element).querySelectorAll<HTMLElement>(selector),
  ];
  const click = async (selector: string): Promise<void> => {
    all(selector)[0]!.click();
    await fixture.whenStable();
  };
  return { owner, fixture, all, click, now: () => owner.shown()! };
};

// Linear goes by style and so takes in the multi-colour presets too: 32 linear and 6 radial make
// the 38.
test.each([
  ['All', 38, 'peach'],
  ['Linear', 32, 'peach'],
  ['Radial', 6, 'glow'],
  ['Multi-colour', 6, 'rainbow'],
])('%s offers %i presets, from %s on', async (category, count, first) => {
  const { all, click } = await show(GRADIENT);
  await click(`[data-gradient-cat="${category}"]`);
  const tiles = all('[data-gradient-preset]');
  expect([tiles.length, tiles[0]!.dataset['gradientPreset']]).toEqual([count, first]);
});

test('a preset spaces its colours evenly', () => {
  const unicorn = GRADIENT_PRESETS.find(({ id }) => id === 'unicorn')!;
  // Four colours lie a third apart: 33.3 rounds to 33 and 66.7 to 67.
  expect(presetStops(unicorn).map(({ pos }) => pos)).toEqual([0, 33, 67, 100]);
});

test('resting on presets tries them and leaves no trace; a press keeps one, as one step', async () => {
  const { owner, fixture, all, click, now } = await show(GRADIENT);
  for (const id of ['mint', 'glow']) {
    // An event made without a pointerType has an empty one, so the panel does not take it for
    // touch.
    all(`[data-gradient-preset=${id}]`)[0]!.dispatchEvent(new PointerEvent('pointerenter'));
  }
  // Glow's preview replaces mint's instead of adding to it.
  expect(now().style).toBe('radial');
  all('.presets')[0]!.dispatchEvent(new PointerEvent('pointerleave'));
  expect([now(), owner.steps]).toEqual([GRADIENT, 0]);
  await click('[data-gradient-preset=glow]');
  expect([now().angle, now().stops.map(({ color }) => color), owner.steps]).toEqual([
    90,
    ['#fff6b7', '#f6416c'],
    1,
  ]);
  expect(all('.presets .on').map(({ title }) => title)).toEqual(['Radial: Glow']);
  expect(all('[data-gradient-angle], pellu-angle-field')).toEqual([]);
  // Mint is linear, so if closing the panel left its preview standing, the last check would see
  // linear and not the kept radial.
  all('[data-gradient-preset=mint]')[0]!.dispatchEvent(new PointerEvent('pointerenter'));
  owner.isOpen.set(false);
  await fixture.whenStable();
  expect(now().style).toBe('radial');
});

test('the pickers paint the colour that is chosen on the bar', async () => {
  const { owner, all, click, now } = await show(GRADIENT);
  await click('.stop:nth-of-type(2)');
  // The lower left corner of the square is black, and the whole drag counts as one step.
  drag(all('[data-hsv-square]')[0]!, [[0, 1]]);
  expect([now().stops[1]!.color, owner.steps]).toEqual(['#000000', 1]);
  type(all('.hex')[0]!, 'abc');
  expect([now().stops[1]!.color, owner.steps]).toEqual(['#aabbcc', 2]);
});

test('directions turn the gradient, radial has a spread, a picture an opacity', async () => {
  // The opacity slider depends on the gradient having an opacity, which GRADIENT lacks; it has to
  // survive the change to radial as well.
  const { fixture, all, click, now } = await show({ ...GRADIENT, opacity: 0.5 });
  await click('[data-gradient-angle="270"]');
  expect([now().angle, all('[data-gradient-angle].on').map(({ title }) => title)]).toEqual([270, ['Down']]);
  const sliders = (): string[] => all('pellu-slider .name').map(({ innerText }) => innerText);
  expect(sliders()).toEqual(['Opacity']);
  await click('.segmented button:last-child');
  await fixture.whenStable();
  expect([now().style, sliders()]).toEqual(['radial', ['Spread', 'Opacity']]);
});

test('an element without a gradient gets the presets only', async () => {
  const { all } = await show(null);
  // The category starts at All, so the full 38 are there.
  expect([all('[data-gradient-preset]').length, all('pellu-hsv-picker, .stop').length]).toEqual([38, 0]);
});

test('the stops editor moves by number and removes down to two colours', async () => {
  const { fixture, all, click, now } = await show(GRADIENT);
  // Moving the first stop from 0 to 60 sorts it behind the one at 40. The field still says 60, so
  // the choice follows the stop and not its index.
  type(all('label input')[0]!, '60');
  await fixture.whenStable();
  expect([now().stops.map(({ pos }) => pos), all('label input')[0]]).toEqual([
    [40, 60, 100],
    expect.objectContaining({ value: '60' }),
  ]);
  type(all('label input')[0]!, 'middle');
  await fixture.whenStable();
  // Text that is no number is replaced by the last valid position.
  expect(all('label input')[0]).toHaveProperty('value', '60');
  await click('[title="Remove this colour"]');
  // The stop that was moved is the one removed, and with two left the button is disabled.
  expect(now().stops.map(({ color }) => color)).toEqual(['#445566', '#778899']);
  expect(all('[title="A gradient needs two colours"]')[0]).toHaveProperty('disabled', true);
  expect(all('p')[0]!.innerText).toBe('2 colours · click the bar to add one');
});
