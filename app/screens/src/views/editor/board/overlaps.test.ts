import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box } from '../../../testing/board.fixture.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Stacking } from '../page/groups/stacking.ts';
import { BoardSpeech } from './board-speech.component.ts';
import { overlapsInWords } from './overlaps.ts';

const named = (id: string, more: object) => box(id, { qtvName: id, ...more });

test('who can’t see the page hears what covers what, but not of the ground', async () => {
  const { openPage } = await board([
    named('Ground', { width: 400, height: 300 }),
    named('Rose', { left: 100, top: 100 }),
    named('Leaf', { left: 120, top: 110 }),
    named('Sun', { left: 300 }),
  ]);
  const words = ['Ground', 'Rose', 'Leaf', 'Sun'].map((id) => {
    openPage.use(Choosing).selectLayer(id);
    return overlapsInWords(openPage);
  });
  expect(words).toEqual(['', '. It lies under Leaf', '. It covers Rose', '']);
});

test('who moves an element away from what it covers hears that it has come free', async () => {
  const { openPage } = await board([named('Rose', {}), named('Leaf', { left: 10 })]);
  const speech = TestBed.createComponent(BoardSpeech);
  speech.autoDetectChanges();
  const heard = (): string => speech.nativeElement.textContent;
  openPage.use(Choosing).selectLayer('Leaf');
  await expect.poll(heard).toContain('It covers Rose');
  openPage.change(openPage.activeObject()!, (leaf) => leaf.set({ left: 300 }));
  await expect.poll(heard).toContain('It no longer overlaps anything');
  openPage.change(openPage.activeObject()!, (leaf) => leaf.set({ left: 320 }));
  await expect.poll(heard).toMatch(/down$/);
});

test('the chosen element is called by its name after another one has gone', async () => {
  const { openPage } = await board([
    named('Rose', {}),
    named('Leaf', { left: 10 }),
    named('Sun', { left: 20 }),
  ]);
  const speech = TestBed.createComponent(BoardSpeech);
  speech.autoDetectChanges();
  const heard = (): string => speech.nativeElement.textContent;
  openPage.use(Choosing).selectLayer('Rose');
  await expect.poll(heard).toContain('It lies under 2 elements');
  openPage.use(Stacking).removeLayer('Sun');
  await expect.poll(heard).toBe('Sun deleted. Rose lies under Leaf');
  openPage.use(Stacking).removeLayer('Leaf');
  await expect.poll(heard).toBe('Leaf deleted. Rose no longer overlaps anything');
});
