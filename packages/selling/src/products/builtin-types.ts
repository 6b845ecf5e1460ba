/*
 * Holds the built-in product types as constant data, with wider lists of values to offer for their
 * options. Both records spread the same shared fields and point at the same array of sides, so a
 * change to either reaches both types. The presets are keyed by the built-in ids, so the compiler
 * demands an entry for each id.
 */
import type { ProductTypeRecord, TypeOption } from './product-type.ts';
import type { BuiltinTypeId } from './type-snapshot.ts';

const SIDES = [
  { position: 'front', label: 'Front', required: true },
  { position: 'back', label: 'Back', required: false },
];

/**
 * Spread first in each record, so a field of the same name written after it would win. The dates
 * are fixed, which keeps the records equal from run to run.
 */
const SHARED = {
  schema: 1,
  kind: 'physical',
  createdBy: 'builtin',
  archived: false,
  createdAt: '2026-10-06T00:00:00.000Z',
  modifiedAt: '2026-10-06T00:00:00.000Z',
} as const;

/** The types that come with the application, in the order in which lists show them. */
export const BUILTIN_PRODUCT_TYPES: readonly ProductTypeRecord[] = [
  {
    ...SHARED,
    id: 'printed_invitation',
    name: 'Printed Invitation',
    description: 'Cards printed and sent to the buyer: front and back.',
    category: 'Invitations',
    slots: SIDES,
    size: { width: 5, height: 7, unit: 'in' },
    orientation: 'portrait',
    options: [{ name: 'Quantity', values: ['10', '30', '50'] }],
    personalization: [],
    fulfillment: ['self', 'print_partner', 'later'],
  },
  {
    ...SHARED,
    id: 'tshirt',
    name: 'T-Shirt',
    description: 'One design on a shirt; size and colour as options.',
    category: 'Apparel',
    slots: SIDES,
    size: null,
    orientation: null,
    options: [
      { name: 'Size', values: ['S', 'M', 'L', 'XL'] },
      { name: 'Color', values: ['White'] },
    ],
    personalization: [],
    fulfillment: ['print_partner', 'self', 'later'],
  },
];

/**
 * Splits at a comma with its space: "S, M" gives two values, but "S,M" would stay one. A list that
 * runs over two strings needs that separator where they join.
 */
const words = (text: string): string[] => text.split(', ');

/** The options that screens offer to pick from, for products of the built-in types. */
export const OPTION_PRESETS: Record<BuiltinTypeId, readonly TypeOption[]> = {
  tshirt: [
    { name: 'Size', values: words('XS, S, M, L, XL, 2XL, 3XL, 4XL, 5XL') },
    {
      name: 'Color',
      values: words(
        'White, Black, Heather Grey, Navy, Red, Royal Blue, Light Blue, Pink, Light Pink, Purple, ' +
          'Forest Green, Kelly Green, Yellow, Gold, Orange, Maroon, Brown, Sand, Charcoal',
      ),
    },
    { name: 'Fit', values: words('Unisex, Women, Youth, Toddler, Baby') },
  ],
  printed_invitation: [
    { name: 'Quantity', values: words('1, 5, 10, 15, 20, 25, 30, 40, 50, 75, 100, 150, 200') },
    { name: 'Paper', values: words('Matte, Glossy, Linen, Pearl Shimmer, Kraft, Recycled') },
    { name: 'Envelope', values: words('White, Kraft, Black, No envelope') },
  ],
};
