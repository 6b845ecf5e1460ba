/*
 * Clicks a button whose listener calls a wrapped bridge, and watches when it shows as busy and
 * when it is free again. The clock is a fake one that `pass` moves on, and a test settles the
 * newest `save` by hand through `settle`. What is pending outlives a test in the module's own map,
 * so time has to run past `GIVE_UP_AFTER` before the real clock comes back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GIVE_UP_AFTER, installBusyButtons, SHOW_AFTER, trackBusy } from './busy-buttons.ts';

let button: HTMLButtonElement;
let settle: { resolve: () => void; reject: (error: Error) => void };
let calls: number;

const bridge = trackBusy({
  version: 'one',
  plain: () => 7,
  products: {
    name: 'products',
    save(): Promise<string> {
      calls += 1;
      // Each call overwrites `settle`, so a test that needs an older call must keep its pair
      // first.
      return new Promise((resolve, reject) => (settle = { resolve: () => resolve(this.name), reject }));
    },
  },
});

/** Promises that were kept get to those who wait for them. */
const answers = (): Promise<unknown> =>
  new Promise((resolve) => {
    // A message comes as a task of its own, after the promise callbacks that already wait, and
    // doesn't depend on the timers, which are faked here.
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = resolve;
    port2.postMessage(null);
  });

/** Lets time pass in one go: whatever else still waits in the window can't move the clock meanwhile. */
async function pass(milliseconds: number): Promise<void> {
  // A call that has been settled must end first and clear its timers, or the clock would still
  // make its button busy.
  await answers();
  vi.advanceTimersByTime(milliseconds);
  await answers();
}

beforeEach(() => {
  vi.useFakeTimers();
  installBusyButtons();
  calls = 0;
  button = document.body.appendChild(document.createElement('button'));
  button.textContent = 'Save';
  button.style.width = '50%';
  button.addEventListener('click', () => void bridge.products.save().catch(() => {}));
});

afterEach(async () => {
  await pass(GIVE_UP_AFTER);
  button.remove();
  vi.useRealTimers();
});

const busy = (): boolean => button.ariaBusy === 'true';

test('a second click while the call runs is swallowed, and a quick call shows nothing', async () => {
  button.click();
  button.click();
  expect(calls).toBe(1);
  settle.resolve();
  await pass(SHOW_AFTER);
  expect(busy()).toBe(false);
  button.click();
  expect(calls).toBe(2);
});

test('a long call shows on its button, at its size, until it settles or fails', async () => {
  const { width } = button.getBoundingClientRect();
  button.click();
  await pass(SHOW_AFTER);
  expect([busy(), button.getBoundingClientRect().width]).toEqual([true, width]);
  settle.reject(new Error('The disk is full.'));
  await pass(0);
  expect([busy(), button.style.width, button.style.height]).toEqual([false, '50%', '']);
});

test.each(['button', 'button small', 'button large'])('its words stay whole on a “%s”', async (looks) => {
  button.className = looks;
  button.style.width = '';
  button.textContent = ' Delete 2 '; // as templates leave it
  button.click();
  await pass(SHOW_AFTER);
  expect([busy(), button.scrollWidth]).toEqual([true, button.clientWidth]);
  settle.resolve();
  await pass(0);
});

test('a call that never settles frees its button in the end, and settling late frees no newer call', async () => {
  button.click();
  const first = settle;
  await pass(GIVE_UP_AFTER);
  expect(busy()).toBe(false);
  button.click();
  // The first call was given up after 60,000 ms; its end finds a newer record for the button and
  // leaves that alone.
  first.resolve();
  await pass(SHOW_AFTER);
  expect([calls, busy()]).toEqual([2, true]);
});

test('calls that no click led to block no button', async () => {
  const other = document.body.appendChild(document.createElement('button'));
  // By the time the timeout calls `save`, the click is no longer the window's current event, so
  // the call belongs to no button.
  other.addEventListener('click', () => setTimeout(() => void bridge.products.save()));
  other.click();
  await pass(SHOW_AFTER + 1);
  expect([calls, other.ariaBusy]).toEqual([1, null]);
  other.remove();
});

test('the wrapped bridge has what the bridge has', () => {
  const shared = { call: () => 1 };
  const circular: Record<string, unknown> = { one: shared, two: shared, list: [1], date: new Date(0) };
  // A copy is noted before its parts are wrapped, so a circle leads back to it instead of going on
  // forever.
  circular['self'] = circular;
  const wrapped = trackBusy(circular);
  expect(Object.keys(wrapped)).toEqual(Object.keys(circular));
  expect([wrapped['self'], wrapped['one'], wrapped['list']]).toEqual([
    wrapped,
    wrapped['two'],
    circular['list'],
  ]);
  expect([bridge.version, bridge.plain()]).toEqual(['one', 7]);
  const foreign = new (class Bridge {})();
  expect(trackBusy(foreign)).toBe(foreign);
});
