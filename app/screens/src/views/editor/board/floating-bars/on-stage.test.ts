import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { Board } from '../board.ts';
import { onStage, othersOnStage } from './on-stage.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Styling } from '../../page/looks/styling.ts';

test('while a slider moves, the elements beside a bar are looked for once; what happens to them then is seen', async () => {
  const { openPage } = await board([box('chosen'), box('other', { left: 100 })]);
  const place = TestBed.inject(Board);
  const stage = document.body.appendChild(document.createElement('div'));
  stage.style.cssText = 'position: relative; width: 600px; height: 500px';
  place.open(stage);
  const find = () => othersOnStage(openPage, place, onStage(place, openPage.activeObject()!)!.box);
  openPage.use(Choosing).selectLayer('chosen');
  openPage.use(Styling).apply({ opacity: 0.5 }, { live: true });
  const found = find();
  openPage.use(Styling).apply({ opacity: 0.4 }, { live: true });
  expect(find()).toBe(found);
  openPage.onElement(openPage.find('other')!, () => openPage.use(Styling).apply({ left: 130 }));
  expect(find()[0]!.x - found[0]!.x).toBe(30);
  openPage.use(Styling).apply({ left: 130 }, { live: true });
  expect(find()).toEqual([]);
  stage.remove();
});
