import type {} from '@vitest/browser-playwright';
import { beforeAll, beforeEach } from 'vitest';
import { cdp } from 'vitest/browser';
import '../../../tools/patience.ts';
import { installWholeNumbers } from './controls/fields/whole-numbers.ts';
import { setViewport } from './testing/viewport.fixture.ts';

// Typing into a number takes its place everywhere in the window.
installWholeNumbers();

// Tests share one page and one pointer. Left on a tile, it would try a look in the midst of the next test.
beforeEach(() => cdp().send('Input.dispatchMouseEvent', { type: 'mouseMoved', x: -1, y: -1 }));

// What one file leaves would lie over what the next one shows, push it out of sight, or be taken for the person's settings.
beforeAll(async () => {
  document.body.replaceChildren();
  localStorage.clear();
  await setViewport(1200, 800);
});
