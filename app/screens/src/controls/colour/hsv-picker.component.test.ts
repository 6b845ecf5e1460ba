import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { HsvPicker } from './hsv-picker.component.ts';
import { drag, press } from '../keys-and-pointer/pointer.fixture.ts';

@Component({
  imports: [HsvPicker],
  template: `<pellu-hsv-picker
    [value]="value()"
    (preview)="seen.push('preview ' + $event)"
    (commit)="seen.push('commit ' + $event)"
  />`,
})
class Owner {
  readonly value = signal<string | null>(null);
  readonly seen: string[] = [];
}

const show = async (...values: string[]) => {
  const fixture = TestBed.createComponent(Owner);
  const { value, seen } = fixture.componentInstance;
  for (const one of values) {
    value.set(one);
    await fixture.whenStable();
  }
  const find = (part: string): Element =>
    (fixture.nativeElement as Element).querySelector(`[data-hsv-${part}]`)!;
  const reading = (): string =>
    `${find('square').getAttribute('aria-valuetext')} at ${find('hue').getAttribute('aria-valuenow')}`;
  return { square: find('square'), hue: find('hue'), reading, seen, value, fixture };
};

test.each([
  [['#ABC'], '#aabbcc at 210'],
  [[' 12ab34 '], '#12ab34 at 133'],
  [['#ff0001'], '#ff0001 at 360'],
  [['#12ab34', '#808080'], '#808080 at 133'],
  [['#12ab34', 'red'], '#000000 at 133'],
])('shows %o as %s', async (values, shown) => {
  expect((await show(...values)).reading()).toBe(shown);
});

test('a drag previews each colour and picks the last', async () => {
  const { square, hue, seen } = await show('#ff0000');
  drag(square, [
    [0, 0],
    [0.5, 0.5],
    [2, -1],
  ]);
  expect(seen).toEqual([
    'preview #ffffff',
    'preview #804040',
    'preview #ff0000',
    'preview #ff0000',
    'commit #ff0000',
  ]);
  drag(hue, [[1, 0.5]], { button: 2 });
  expect(seen).toHaveLength(5);
  drag(hue, [[0.5, 0.5]]);
  expect(seen.at(-1)).toBe('commit #00ffff');
});

test.each([
  ['square', 'ArrowUp', '#ff8080', 'commit #ff8080'],
  ['square', 'ArrowDown', '#ff8080', 'commit #fa7d7d'],
  ['square', 'ArrowLeft', '#ff8080', 'commit #ff8585'],
  ['hue', 'ArrowRight', '#ff0000', 'commit #ff1f00'],
  ['hue', 'ArrowLeft', '#ff0000', 'commit #ff0000'],
] as const)('on the %s %s takes %s to %s', async (part, key, from, picked) => {
  const shown = await show(from);
  press(shown[part], key);
  expect(shown.seen).toEqual([picked]);
});

test('going in mid-drag settles the colour that the page already shows', async () => {
  const { square, seen, fixture } = await show('#ff0000');
  square.dispatchEvent(new PointerEvent('pointerdown', { clientX: 0, clientY: 9999 }));
  fixture.destroy();
  expect(seen).toEqual(['preview #000000', 'commit #000000']);
});
