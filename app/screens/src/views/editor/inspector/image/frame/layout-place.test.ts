import { TestBed } from '@angular/core/testing';
import { frameBoxes } from '@vantelle/design-format/collage/layouts';
import { layoutById } from '@vantelle/design-format/collage/layouts.table';
import { expect, test } from 'vitest';
import { board } from '../../../../../testing/board.fixture.ts';
import { png } from '../../../../../testing/pictures.fixture.ts';
import { LayoutPlace } from './layout-place.component.ts';
import { Collages } from '../../../page/frames/collages.ts';

test('a photo in a collage trades places with its neighbours and stays chosen', async () => {
  const { openPage } = await board([]);
  const look = { spacing: 10, margin: 20, radius: 0, fill: '#dddddd' };
  const boxes = frameBoxes(layoutById('grid-3')!, { width: 400, height: 300 }, look);
  const set = openPage.use(Collages).addCollage('grid-3', boxes, look)!;
  await openPage.use(Collages).fillCollage(set, [{ url: png(30, 20), name: 'a.png', mime: 'image/png' }]);
  const photo = openPage.pageElements().find(({ type }) => type === 'image')!;
  openPage.choose([photo]);
  const fixture = TestBed.createComponent(LayoutPlace);
  await fixture.whenStable();
  const buttons = (): HTMLButtonElement[] => [...fixture.nativeElement.querySelectorAll('button')];
  const shown = () => [
    fixture.nativeElement.querySelector('p')?.textContent,
    ...buttons().map(({ disabled }) => disabled),
  ];
  expect(shown()).toEqual(['Frame 1 of 3', true, false]);
  for (const now of ['Frame 2 of 3', 'Frame 3 of 3']) {
    buttons()[1]!.click();
    await expect.poll(() => shown()[0]).toBe(now);
    await expect.poll(() => shown()[1]).toBe(false);
    expect(openPage.chosen()).toEqual([photo]);
  }
  expect(shown()).toEqual(['Frame 3 of 3', false, true]);
  await openPage.undo();
  expect(
    openPage
      .use(Collages)
      .collage(set)!
      .frames.map(({ filled }) => filled),
  ).toEqual([false, true, false]);
});
