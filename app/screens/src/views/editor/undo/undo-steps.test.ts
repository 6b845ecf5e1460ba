import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { box, design } from '../../../testing/board.fixture.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { PageSteps } from './page-steps.ts';
import { UndoSteps } from './undo-steps.ts';

test('when memory runs short, the pages that were seen longest ago lose their steps first', () => {
  const store = TestBed.inject(DesignStore);
  const steps = TestBed.inject(UndoSteps);
  store.open(design([box('a')], [box('b')], [box('c')]));
  const canUndo: boolean[] = [];
  const goTo = (page: number): void => {
    store.goToPage(page);
    steps.show().now('before');
  };
  const large = 'x'.repeat(PageSteps.MAX_CHARACTERS);
  for (const page of [0, 1, 2]) {
    goTo(page);
    steps.record('small');
  }
  goTo(0);
  steps.record(`${large}0`);
  goTo(2);
  steps.record(`${large}2`);
  for (const page of [0, 1, 2]) {
    store.goToPage(page);
    canUndo.push(steps.canUndo);
  }
  expect(canUndo).toEqual([false, false, true]);
});
