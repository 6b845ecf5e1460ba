import { expect, test } from 'vitest';
import { board, words } from '../../../testing/board.fixture.ts';
import { followTwoFingers } from './two-fingers.ts';
import { Choosing } from '../page/operations/choosing.ts';

type Finger = readonly [x: number, y: number];

test('two fingers zoom and move the page, and a text that lay under the first one is not typed into', async () => {
  const { bridge } = await board([words('t', 'Hi')]);
  bridge.use(Choosing).selectLayer('t');
  const text = Object.assign(bridge.activeObject()!, { selected: true });
  const stage = document.createElement('div');
  stage.style.cssText = 'width: 200px; height: 200px; overflow: auto';
  const page = document.createElement('p');
  page.style.cssText = 'width: 900px; height: 900px';
  stage.append(page);
  document.body.append(stage);
  const heard: unknown[] = [];
  const zooms: number[] = [];
  followTwoFingers(stage, bridge, (factor) => zooms.push(factor));
  page.addEventListener('touchmove', () => heard.push('move'));
  const touch = (type: string, ...fingers: Finger[]): void => {
    const touches = fingers.map(
      ([clientX, clientY], identifier) => new Touch({ identifier, target: page, clientX, clientY }),
    );
    page.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }));
  };
  touch('touchstart', [100, 100]);
  touch('touchmove', [101, 100]);
  touch('touchstart', [100, 100], [150, 100]);
  touch('touchmove', [75, 90], [175, 90]);
  touch('touchmove', [75, 60]);
  expect([heard, zooms, stage.scrollTop, text]).toEqual([
    ['move'],
    [2],
    10,
    expect.objectContaining({ selected: false }),
  ]);
});
