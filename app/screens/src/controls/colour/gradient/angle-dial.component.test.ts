/*
 * Drives the dial with pointer and key gestures and reads what it emits. An owner component writes
 * each preview and commit as text into one list, so a test checks order and number along with the
 * angles. The owner does not feed commits back, so the dial's value stays as the test set it.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { AngleDial } from './angle-dial.component.ts';
import { drag, press, type Place } from '../../keys-and-pointer/pointer.fixture.ts';

@Component({
  imports: [AngleDial],
  template: `<pellu-angle-dial
    [value]="value()"
    (preview)="seen.push('preview ' + $event)"
    (commit)="seen.push('commit ' + $event)"
  />`,
})
class Owner {
  readonly value = signal(0);
  readonly seen: string[] = [];
}

const show = async (value = 0): Promise<{ dial: Element; seen: string[] }> => {
  const fixture = TestBed.createComponent(Owner);
  fixture.componentInstance.value.set(value);
  await fixture.whenStable();
  const dial = (fixture.nativeElement as Element).querySelector('[data-angle-dial]')!;
  return { dial, seen: fixture.componentInstance.seen };
};

/** The place on the dial's rim at this angle. */
const at = (degrees: number): Place => {
  // Sine goes to x and cosine, subtracted, to y, because 0 points up and y grows downward: 0 gives
  // [0.5, 0] and 90 gives [1, 0.5].
  const turn = (degrees * Math.PI) / 180;
  return [0.5 + Math.sin(turn) / 2, 0.5 - Math.cos(turn) / 2];
};

// With Shift, 37 / 15 rounds to 2 steps and 38 / 15 to 3, hence 30 and 45.
test.each([
  { pointer: 0, angle: 0 },
  { pointer: 90, angle: 90 },
  { pointer: 180, angle: 180 },
  { pointer: 270, angle: -90 },
  { pointer: 37, angle: 30, shiftKey: true },
  { pointer: 38, angle: 45, shiftKey: true },
])(
  'a press at $pointer° turns the dial to $angle° (Shift: $shiftKey)',
  async ({ pointer, angle, ...keys }) => {
    const { dial, seen } = await show();
    drag(dial, [at(pointer)], keys);
    expect(seen).toEqual([`preview ${angle}`, `commit ${angle}`]);
  },
);

test('a drag reports each new angle once and settles the last', async () => {
  const { dial, seen } = await show();
  // 10.2 rounds to 10, which the dial already has, so it sends no second preview.
  drag(dial, [at(10), at(10.2), at(50)]);
  expect(seen).toEqual(['preview 10', 'preview 50', 'commit 50']);
  drag(dial, [at(10)], { button: 2 });
  expect(seen).toHaveLength(3);
});

test.each([
  [180, 'ArrowRight', false, -179],
  [-179, 'ArrowLeft', false, 180],
  [170, 'ArrowUp', true, -175],
  [7, 'ArrowRight', true, 22],
])('from %s° %s (Shift: %s) goes to %s°', async (value, key, shiftKey, angle) => {
  const { dial, seen } = await show(value);
  // An arrow's default is prevented, hence false; Delete is left to the browser and adds nothing
  // to the list.
  expect(press(dial, key, { shiftKey })).toBe(false);
  expect(press(dial, 'Delete')).toBe(true);
  expect(seen).toEqual([`commit ${angle}`]);
});
