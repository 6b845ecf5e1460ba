import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { PageMotion } from './page-motion.component.ts';

test('a video that is too long to export says so, until a page is shortened', async () => {
  const { openPage, store } = await board([box('a')]);
  const fixture = TestBed.createComponent(PageMotion);
  const text = async (time: number): Promise<string> => {
    openPage.changeDesign(() => store.setPageMotion({ effect: 'effect1', time }));
    await fixture.whenStable();
    return fixture.nativeElement.textContent.replace(/\s+/g, ' ');
  };
  expect(await text(300)).not.toContain('minutes long');
  openPage.changeDesign(() => store.duplicatePage());
  await fixture.whenStable();
  expect(await text(1)).toContain(
    'The video is 301 s: 300 + 1. A video can be up to 5 minutes long to export. Shorten a page to export this one.',
  );
});
