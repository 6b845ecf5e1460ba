/*
 * Drags a label with made-up pointer events and compares what it emits with the clicks that get
 * through. The owner only records what it hears and never feeds it back, so its number stays put
 * during a drag. With a step of 0.5, two pixels make one whole unit.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { ScrubLabel, type Scrubbed } from './scrub-label.ts';

@Component({
  selector: 'pellu-scrub-owner',
  imports: [ScrubLabel],
  template: `
    <fieldset [disabled]="disabled()">
      <span
        [pelluScrub]="value()"
        [scrubStep]="0.5"
        [scrubMax]="30"
        [scrubFrom]="8"
        (scrubbed)="seen.push($event)"
        >Width</span
      >
    </fieldset>
  `,
})
class Owner {
  readonly value = signal<number | null>(20);
  readonly disabled = signal(false);
  readonly seen: Scrubbed[] = [];
}

/** Presses the label, moves by each of the steps and lets go, then clicks: what the owner and the page saw. */
const scrub = async (
  moves: { by: number; shiftKey?: boolean; altKey?: boolean }[],
  { value = 20 as number | null, button = 0, disabled = false, wait = 0 } = {},
) => {
  const fixture = TestBed.createComponent(Owner);
  const owner = fixture.componentInstance;
  owner.value.set(value);
  owner.disabled.set(disabled);
  await fixture.whenStable();
  const label = (fixture.nativeElement as HTMLElement).querySelector('span')!;
  // The position lasts across the moves, because the label measures from where it was pressed.
  let [clientX, clicks] = [100, 0];
  const pointer = (type: string, keys = {}): boolean =>
    label.dispatchEvent(
      new PointerEvent(type, { bubbles: true, cancelable: true, pointerId: 1, clientX, button, ...keys }),
    );
  label.addEventListener('click', () => (clicks += 1));
  pointer('pointerdown');
  for (const { by, ...keys } of moves) {
    clientX += by;
    pointer('pointermove', keys);
  }
  pointer('pointerup');
  // The pause stands between release and click, to outlast the 60 ms in which a drag swallows the
  // next click.
  if (wait) await new Promise((resolve) => setTimeout(resolve, wait));
  label.click();
  return { values: owner.seen.map((one) => one.value), done: owner.seen.map((one) => one.done), clicks };
};

test('a drag counts from the press, and ends with one settled value and no click', async () => {
  // The first 2 pixels stay under the threshold of 3. At 4 pixels the value is 20 + 4 × 0.5 = 22,
  // and the release sends it again as settled.
  expect(await scrub([{ by: 2 }, { by: 2 }])).toEqual({ values: [22, 22], done: [false, true], clicks: 0 });
  expect((await scrub([{ by: 4 }], { wait: 80 })).clicks).toBe(1);
});

test('a press that hardly moves is a click', async () => {
  // The pointer ends 2 pixels left of the press. The distance from there counts, not the 6 pixels
  // travelled.
  expect(await scrub([{ by: 2 }, { by: -4 }])).toEqual({ values: [], done: [], clicks: 1 });
});

// Each value comes twice, from the move and from the release. Shift gives 20 - 4 × 10 × 0.5 = 0,
// Alt 20 + 3 × 0.1 × 0.5 = 20.15, and null 8 + 4 × 0.5 = 10. At the limit the second move adds
// nothing, since the value is still 30.
test.each([
  { case: 'Shift goes ten times as far', moves: [{ by: -4, shiftKey: true }], values: [0, 0] },
  { case: 'Alt a tenth, one place finer', moves: [{ by: 3, altKey: true }], values: [20.15, 20.15] },
  { case: 'the limit holds', moves: [{ by: 40 }, { by: 40 }], values: [30, 30] },
  { case: 'different values start from scrubFrom', moves: [{ by: 4 }], value: null, values: [10, 10] },
  { case: 'another button does nothing', moves: [{ by: 9 }], button: 2, values: [] },
  { case: 'a disabled field set does nothing', moves: [{ by: 9 }], disabled: true, values: [] },
])('$case', async ({ moves, values, ...options }) => {
  expect((await scrub(moves, options)).values).toEqual(values);
});
