/*
 * Sets slider properties and reads the painted ends back from the style. The first test installs
 * the setters that the second one relies on.
 */
import { expect, test, vi } from 'vitest';
import { installRangeFill } from './range-fill.ts';

test('the filled part follows the value, whatever sets it', async () => {
  installRangeFill();
  const panel = document.createElement('div');
  const slider = document.createElement('input');
  const fill = (): string => slider.style.getPropertyValue('--to');
  panel.append(slider);
  slider.setAttribute('type', 'range');
  slider.setAttribute('value', '25');
  document.body.append(panel);
  // Only this first paint is awaited: a mutation observer brings it, while a setter paints before
  // it returns.
  await vi.waitFor(() => expect(fill()).toBe('25%'));
  slider.value = '50';
  expect(fill()).toBe('50%');
  slider.max = '200';
  expect(fill()).toBe('25%');
  slider.min = '50';
  expect(fill()).toBe('0%');
  // Both ends are now 200, so there is no span to divide by and the share is 0.
  slider.min = '200';
  expect(fill()).toBe('0%');
  panel.remove();
});

test('a slider that goes below zero is filled from there', () => {
  const slider = Object.assign(document.createElement('input'), { type: 'range', min: '-100' });
  const ends = (): string[] => ['--from', '--to'].map((end) => slider.style.getPropertyValue(end));
  // From -100 to 100, -50 lies at 25% and zero at 50%.
  slider.value = '-50';
  expect(ends()).toEqual(['25%', '50%']);
  slider.value = '20';
  expect(ends()).toEqual(['50%', '60%']);
});
