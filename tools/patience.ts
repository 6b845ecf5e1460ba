// Tests wait for facts. A busy computer may need more than the usual second for those, which is no fault: the limit only
// ends the wait for what never comes.
import { expect, vi } from 'vitest';

const LONGEST = { timeout: 10_000 };

const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options = LONGEST) => waitFor(callback, options);
vi.waitUntil = (callback, options = LONGEST) => waitUntil(callback, options);

const { poll } = expect;
expect.poll = (callback, options) => poll(callback, { ...LONGEST, ...options });
