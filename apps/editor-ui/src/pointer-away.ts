import type {} from '@vitest/browser-playwright';
import { beforeEach } from 'vitest';
import { cdp } from 'vitest/browser';

// Tests share one page and one pointer. Left on a tile, it would try a look in the midst of the next test.
beforeEach(() => cdp().send('Input.dispatchMouseEvent', { type: 'mouseMoved', x: -1, y: -1 }));
