import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box } from '../../../../../testing/board.fixture.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';
import { fillTab } from './fill-tab.ts';

test('the tab that was picked for an element shows for it again, and another one begins with its own', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  const fill = TestBed.runInInjectionContext(() => fillTab(() => `of ${openPage.selection()?.id}`));
  const tabOf = (id: string): string => {
    openPage.use(Choosing).selectLayer(id);
    return fill.tab();
  };
  const before = tabOf('a');
  fill.pick('gradient');
  expect([before, fill.tab(), tabOf('b'), tabOf('a')]).toEqual(['of a', 'gradient', 'of b', 'gradient']);
});
