/*
 * Checks that a request made before `send` waits for the address, later ones get the same, and
 * `end` leaves none to give.
 */
import { expect, test } from 'vitest';
import { FirstPage } from './first-page.ts';

test('a program that asks before the window does takes nothing from it', async () => {
  const page = new FirstPage();
  const early = page.address();
  page.send('/editor');
  expect([await early, await page.address(), await page.address()]).toEqual([
    '/editor',
    '/editor',
    '/editor',
  ]);
  page.end();
  expect([await page.address(), page.isOpen]).toEqual([undefined, false]);
});
