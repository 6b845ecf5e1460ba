import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { box, design } from '../../../testing/board.fixture.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { DesignHistory } from './design-history.ts';
import { UndoSteps } from './undo-steps.ts';

/** A design with a page for each letter, whose only element says something. */
function open(...letters: string[]) {
  const store = TestBed.inject(DesignStore);
  const steps = TestBed.inject(UndoSteps);
  store.open(design(...letters.map((id) => [box(id)])));
  steps.mark();
  const say = (text: string): boolean => {
    const [element] = store.page()!.elements;
    store.replaceCurrentPage({ ...store.page()!, elements: [{ ...element!, text }] });
    return steps.mark();
  };
  const goTo = (page: number): void => {
    store.goToPage(page);
    steps.mark();
  };
  const countBack = (): number => {
    let count = 0;
    while (steps.take('back', false)) count += 1;
    return count;
  };
  return { store, steps, say, goTo, countBack };
}

test('a page keeps its last steps, however many there are on others; the same words are none', () => {
  const { store, say, goTo, countBack } = open('a', 'b');
  say('first');
  goTo(1);
  for (let step = 0; step < DesignHistory.MAX_STEPS + 5; step += 1) say(`${step}`);
  expect(say(`${DesignHistory.MAX_STEPS + 4}`)).toBe(false);
  expect([countBack(), store.page()!.elements[0]!['text']]).toEqual([DesignHistory.MAX_STEPS, '4']);
  goTo(0);
  expect(countBack()).toBe(1);
});

test('what was taken back from a page can be repeated there, also the deletion of another one', () => {
  const { store, steps, say, goTo, countBack } = open('a', 'b', 'c');
  store.deletePages(2, 3);
  steps.mark();
  goTo(0);
  say('new');
  expect([countBack(), store.pageCount()]).toEqual([2, 3]);
  while (steps.take('forward', false));
  expect([store.page()!.elements[0]!['text'], store.pageCount()]).toEqual(['new', 2]);
});

test('when memory runs short the oldest steps go, and what none can bring back', () => {
  const { store, steps, say, countBack } = open('a', 'b', 'c');
  const large = 'x'.repeat(UndoSteps.MAX_LENGTH / 2);
  say('small');
  store.deletePages(2, 3);
  steps.mark();
  for (const text of [`${large}1`, `${large}2`, 'small']) say(text);
  expect([countBack(), store.pageCount()]).toEqual([1, 2]);
  // What nobody has changed takes no room: these steps share it.
  const { elements, ...page } = store.page()!;
  store.replaceCurrentPage({ ...page, elements: [...elements, box('moved')] });
  steps.mark();
  for (let left = 1; left <= 5; left += 1) {
    store.replaceCurrentPage({ ...page, elements: [elements[0]!, box('moved', { left })] });
    steps.mark();
  }
  expect(countBack()).toBe(6);
});

test('a design that was changed elsewhere while it was closed loses the steps of the changed pages', () => {
  const { store, steps, say, goTo, countBack } = open('a', 'b', 'c', 'd');
  for (const page of [0, 1]) {
    goTo(page);
    say(`new ${page}`);
  }
  store.deletePages(3, 4);
  steps.mark();
  const stored = structuredClone(store.document()!);
  stored.pages[0]!.elements[0]!['text'] = 'from elsewhere';
  store.open(steps.recognise(stored));
  expect([steps.take('back', false), store.pageCount(), countBack()]).toEqual([true, 4, 0]);
  goTo(1);
  expect([countBack(), store.page()!.elements[0]!['text']]).toEqual([1, undefined]);
});

test('of pages that look alike, each has its own steps when the design is opened again', () => {
  const { store, steps, say, goTo, countBack } = open('a', 'a');
  goTo(1);
  say('same');
  goTo(0);
  say('same');
  const stored = structuredClone(store.document()!);
  say('never saved');
  store.open(steps.recognise(stored));
  expect(countBack()).toBe(0);
  goTo(1);
  expect(countBack()).toBe(1);
});

test('closed designs count as long as something can be taken back in them', () => {
  const { store, steps } = open('a');
  const large = box('a', { text: 'x'.repeat(UndoSteps.MAX_LENGTH / 2) });
  const show = (id: string): boolean => {
    store.open(steps.recognise({ ...design([large]), id }));
    steps.mark();
    return steps.can('back');
  };
  for (const id of ['first', 'second']) {
    show(id);
    store.addPage();
    steps.mark();
    store.deletePage();
    steps.mark();
  }
  expect(['first', 'only looked at', 'second', 'first'].map(show)).toEqual([true, false, true, false]);
});
