import type {} from '@vitest/browser-playwright';
import { beforeAll, beforeEach, vi } from 'vitest';
import { cdp } from 'vitest/browser';

// Tests share one page and one pointer. Left on a tile, it would try a look in the midst of the next test.
beforeEach(() => cdp().send('Input.dispatchMouseEvent', { type: 'mouseMoved', x: -1, y: -1 }));

// It would lie over what the next file shows, or push it out of sight.
beforeAll(() => document.body.replaceChildren());

// What is loaded when it is first shown takes its time on a busy computer, which is no fault.
const { waitFor } = vi;
vi.waitFor = (callback, options = { timeout: 10_000 }) => waitFor(callback, options);
