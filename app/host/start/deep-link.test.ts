/*
 * Pins down which links become a preset or a size in inches, and which give null.
 */
import { expect, test } from 'vitest';
import { parseDeepLink } from './deep-link.ts';

/**
 * Only `card` counts as a known preset, so the cases don't depend on the real list.
 */
const parse = (link: string) => parseDeepLink(link, (id) => id === 'card');

// Millimetres are divided by 25.4: 127 gives 5, 177.8 gives 7 and 3.175 gives 0.125.
test.each([
  ['vantelle://create?preset=card', { preset: 'card' }],
  ['VANTELLE://create/?w=5&h=7', { width: 5, height: 7, bleed: 0 }],
  ['vantelle://create?w=127&h=177.8&unit=mm&bleed=3.175', { width: 5, height: 7, bleed: 0.125 }],
  ['vantelle://create?w=.5&h=120', { width: 0.5, height: 120, bleed: 0 }],
  ['vantelle://create?w=5&h=5&bleed=1', { width: 5, height: 5, bleed: 1 }],
])('%s is followed', (link, target) => expect(parse(link)).toEqual(target));

// Limits are tested just past their edge; a bleed of 0.5 on a 1 inch side fails because twice the
// bleed must stay below the side.
test.each([
  'https://create?w=5&h=7',
  'vantelle://create?preset=other',
  'vantelle://create?preset=card&w=5&h=7',
  'vantelle://open?w=5&h=7',
  'vantelle://create:80?w=5&h=7',
  'vantelle://create/x?w=5&h=7',
  'vantelle://create?w=5&h=7#',
  'vantelle://create?w=5&w=6&h=7',
  'vantelle://create?w=5&h=7&dpi=300',
  'vantelle://create?w=5&h=7&unit=IN',
  'vantelle://create?w=5',
  'vantelle://create?w=1e1&h=7',
  'vantelle://create?w=%2B5&h=7',
  'vantelle://create?w=5.&h=7',
  'vantelle://create?w=0.2499&h=7',
  'vantelle://create?w=5&h=120.001',
  'vantelle://create?w=5&h=5&bleed=1.001',
  'vantelle://create?w=1&h=1&bleed=0.5',
  'no link',
])('%s is refused', (link) => expect(parse(link)).toBeNull());
