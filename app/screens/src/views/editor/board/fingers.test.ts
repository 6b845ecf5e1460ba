import { beforeEach, expect, test, vi } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import type { OpenPage } from '../page/open-page.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Words } from '../page/texts/words.ts';
import { followFingers } from './fingers.ts';

type Finger = readonly [x: number, y: number];

let openPage: OpenPage;
let stage: HTMLElement;
let target: HTMLElement;
const heard = vi.fn();
const zooms: number[] = [];
const taken = { isTaken: false, takeBack: vi.fn(() => true) };

/** A box of 200 × 200 that shows a part of the page. */
beforeEach(async () => {
  heard.mockClear();
  zooms.length = 0;
  taken.isTaken = false;
  ({ openPage } = await board([box('a'), words('t', 'Hi there', { top: 100 })]));
  stage = document.createElement('div');
  stage.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 200px; height: 200px; overflow: auto';
  target = openPage.canvas!.upperCanvasEl;
  stage.append(openPage.canvas!.wrapperEl);
  document.body.append(stage);
  for (const type of ['touchstart', 'touchmove'])
    openPage.canvas!.wrapperEl.addEventListener(type, () => heard(type));
  followFingers(stage, taken, openPage, (factor) => zooms.push(factor));
});

const touch = (type: string, ...fingers: Finger[]): TouchEvent => {
  const touches = fingers.map(
    ([clientX, clientY], identifier) => new Touch({ identifier, target, clientX, clientY }),
  );
  const event = new TouchEvent(type, {
    touches,
    changedTouches: touches,
    bubbles: true,
    cancelable: true,
  });
  target.dispatchEvent(event);
  return event;
};

test('one finger moves the view, and an element only once that is chosen', () => {
  touch('touchstart', [20, 20]);
  touch('touchmove', [20, 15]);
  expect(stage.scrollTop).toBe(0);
  touch('touchmove', [20, 0]);
  expect([stage.scrollTop, heard.mock.calls, touch('touchend').defaultPrevented]).toEqual([20, [], true]);
  // A tap is left to the browser, which makes a click of it.
  expect([touch('touchstart', [20, 5]), touch('touchend')].map((one) => one.defaultPrevented)).toEqual([
    false,
    false,
  ]);
  openPage.use(Choosing).selectLayer('a');
  touch('touchstart', [20, 5]);
  touch('touchmove', [40, 5]);
  expect([stage.scrollTop, heard.mock.calls]).toEqual([20, [['touchstart'], ['touchmove']]]);
  touch('touchend');
});

test('two fingers zoom and move the page, and a text that lay under the first one is not typed into', () => {
  openPage.use(Choosing).selectLayer('t');
  const text = Object.assign(openPage.activeObject()!, { selected: true });
  touch('touchstart', [10, 110]);
  touch('touchstart', [10, 110], [60, 110]);
  touch('touchmove', [5, 100], [105, 100]);
  touch('touchmove', [5, 60]);
  expect([heard.mock.calls, zooms, stage.scrollTop, text]).toEqual([
    [['touchstart']],
    [2],
    10,
    expect.objectContaining({ selected: false }),
  ]);
  touch('touchend');
});

test('two fingers leave the cursor of a text where it was', () => {
  openPage.use(Choosing).selectLayer('t');
  openPage.use(Words).startTyping();
  const text = openPage.activeObject() as unknown as Record<'selectionStart' | 'selectionEnd', number>;
  Object.assign(text, { selectionStart: 2, selectionEnd: 5 });
  touch('touchstart', [3, 110]);
  expect(text.selectionEnd).not.toBe(5);
  touch('touchstart', [3, 110], [80, 110]);
  touch('touchend');
  expect([openPage.isEditingText(), text.selectionStart, text.selectionEnd]).toEqual([true, 2, 5]);
});

test('a second finger takes back what the first one draws, but no palm does so to a pen', () => {
  taken.isTaken = true;
  for (const isFinger of [true, false]) {
    taken.takeBack.mockReturnValue(isFinger);
    touch('touchstart', [100, 100]);
    touch('touchstart', [100, 100], [150, 100]);
    touch('touchmove', [75, 100], [175, 100]);
    touch('touchend');
  }
  expect([zooms, heard.mock.calls]).toEqual([[2], []]);
});
