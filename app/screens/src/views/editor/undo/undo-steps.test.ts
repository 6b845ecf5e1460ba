import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { box, design } from '../../../testing/board.fixture.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { DesignHistory } from './design-history.ts';
import { UndoSteps } from './undo-steps.ts';

/** A snapshot of the page that the design has, with this text on it. */
const page = (text: string): string => JSON.stringify({ size: { width: 400, height: 300 }, text });

const open = (...letters: string[]) => {
  const store = TestBed.inject(DesignStore);
  const steps = TestBed.inject(UndoSteps);
  store.open(design(...letters.map((id) => [box(id)])));
  const goTo = (at: number): void => {
    store.goToPage(at);
    steps.show(page('before'));
  };
  const countBack = (): number => {
    let count = 0;
    while (steps.take('back', false)) count += 1;
    return count;
  };
  goTo(0);
  return { store, steps, goTo, countBack };
};

test('the bounds drop the oldest steps of a page, and a page larger than all of them keeps none', () => {
  const { steps, goTo, countBack } = open('a', 'b');
  for (let step = 0; step < DesignHistory.MAX_STEPS + 5; step += 1) steps.record(page(`${step}`));
  expect(countBack()).toBe(DesignHistory.MAX_STEPS);
  goTo(1);
  steps.record(page('x'.repeat(DesignHistory.MAX_CHARACTERS)));
  steps.record(page('small'));
  expect(steps.can('back')).toBe(false);
});

test('when memory runs short, the oldest steps of all pages go first; deleted pages still come back', () => {
  const { store, steps, goTo } = open('a', 'b', 'c', 'd');
  steps.change(() => store.deletePages(3, 4));
  for (const at of [0, 1, 2]) {
    goTo(at);
    steps.record(page('small'));
  }
  const large = 'x'.repeat(DesignHistory.MAX_CHARACTERS);
  for (const at of [0, 2]) {
    goTo(at);
    steps.record(page(`${large}${at}`));
  }
  const next = [0, 1, 2].map((at) => {
    store.goToPage(at);
    return steps.isDesignNext('back');
  });
  expect(next).toEqual([true, true, false]);
});
