/*
 * Checks that `normaliseEtsyLink` rebuilds a link from two usable ids instead of copying what it
 * was given, and otherwise returns null.
 */
import { expect, test } from 'vitest';
import { normaliseEtsyLink } from './etsy-link.ts';

test('a link is rebuilt from its ids and its time', () => {
  const given = {
    shopId: '12',
    listingId: 34,
    listingUrl: 'https://elsewhere.example/',
    linkedAt: '2025-01-02',
    x: 1,
  };
  expect(normaliseEtsyLink(given)).toEqual({
    shopId: 12,
    listingId: 34,
    listingUrl: 'https://www.etsy.com/listing/34',
    linkedAt: '2025-01-02T00:00:00.000Z',
  });
  // A time that can't be read gives way to the current one, so the check allows a minute's
  // difference.
  const { linkedAt } = normaliseEtsyLink({ ...given, linkedAt: 'now' })!;
  expect(Math.abs(Date.parse(linkedAt) - Date.now())).toBeLessThan(60_000);
});

test.each([
  null,
  [],
  { shopId: 12 },
  { shopId: 0, listingId: 34 },
  { shopId: 12, listingId: '3x' },
  { shopId: 1.5, listingId: 3 },
])('%o is no link', (value) => {
  expect(normaliseEtsyLink(value)).toBeNull();
});
