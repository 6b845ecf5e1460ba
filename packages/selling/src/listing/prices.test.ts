import { expect, test } from 'vitest';
import { cleanDraft } from './draft.ts';
import { validateDraft } from './checks.ts';
import { fieldsToCopy, listingText } from './listing-text.ts';
import { pricesIn, pricesText, typedPrice } from './prices.ts';

const shirt = cleanDraft('shirt', {
  currency: 'EUR',
  price: 1250,
  options: [{ name: 'Size', values: ['S', 'M'] }],
  optionRows: [
    { values: ['S'], price: 26.5 },
    { values: ['M'], unread: '1.250' },
  ],
});

test('A text that isn’t certain stays with its price, and nothing is sold for it', () => {
  expect(typedPrice(' 1.250 ', 'EUR')).toEqual({ price: null, unread: '1.250' });
  expect(typedPrice('1.250,00 €', 'EUR')).toEqual({ price: 1250, unread: '' });
  const unread = { price: null, unreadPrice: '2.500', unreadAddOns: { motto: '1,000' } };
  const typed = { ...shirt, ...unread, productType: 'made_to_order' };
  const { issues, canCreateDraft } = validateDraft(cleanDraft('shirt', typed));
  const codes = issues.map(({ code }) => code);
  expect(codes).toEqual(expect.arrayContaining(['PRICE_UNREAD', 'OPTION_PRICE_UNREAD', 'ADD_ON_UNREAD']));
  expect(canCreateDraft).toBe(false);
  expect(listingText(cleanDraft('shirt', typed))).toContain('PRICE  "2.500" (say in Vantelle');
});

test('A shop that sells in other money asks about each price', () => {
  const codes = validateDraft(shirt, 'USD').issues.map(({ code }) => code);
  expect(codes).toContain('CURRENCY_CHANGED');
  const turned = pricesIn(shirt, 'USD');
  expect(turned).toMatchObject({ currency: 'USD', price: null, unreadPrice: '€1,250.00' });
  expect(turned.optionRows).toMatchObject([{ price: null, unread: '€26.50' }, { unread: '1.250' }]);
  expect(pricesIn({ ...shirt, currency: '' }, 'USD')).toMatchObject({ price: 1250, unreadPrice: '' });
  expect(pricesIn({ ...shirt, currency: '' }, 'JPY').optionRows).toMatchObject([
    { price: null, unread: '26.50' },
    { price: 1250 },
  ]);
});

test('Texts name the money, and the question before publishing the lowest and the highest price', () => {
  expect(listingText(shirt)).toContain('PRICE  1250.00 EUR');
  expect(listingText(shirt)).toContain('    S: price 26.50 EUR\n');
  expect(fieldsToCopy(shirt)).toEqual([
    { name: 'Price', text: '€1,250.00', copied: '1250.00' },
    { name: 'Option prices', text: 'S: €26.50\nM: 1.250' },
  ]);
  expect(pricesText(shirt)).toBe('€26.50 – €1,250.00');
  expect(pricesText({ ...shirt, optionRows: [] })).toBe('€1,250.00');
});
