import { OPTION_PRESETS, type TypeOption } from '@vantelle/selling/products/index';

interface Offer {
  /** Words by which such a product is known. */
  product: RegExp;
  options: readonly TypeOption[];
}

const PAPER = { name: 'Paper', values: ['Matte', 'Satin', 'Glossy'] };
const FRAME = { name: 'Frame', values: ['No frame', 'Black', 'White', 'Oak'] };

/** What buyers usually choose of a product. The first row that knows it counts. */
const OFFERS: readonly Offer[] = [
  {
    product: /shirt|\btees?\b|hoodie|sweater|\btops?\b|onesie|bodysuit|apparel/i,
    options: OPTION_PRESETS.tshirt,
  },
  {
    product: /\bmugs?\b|\bcups?\b|tumbler/i,
    options: [
      { name: 'Size', values: ['11 oz', '15 oz'] },
      { name: 'Color', values: ['White', 'Black', 'Red', 'Navy'] },
    ],
  },
  {
    product: /sticker|label|decal|\btags?\b/i,
    options: [
      { name: 'Size', values: ['1 in', '1.5 in', '2 in', '3 in', '4 in'] },
      { name: 'Quantity', values: ['10', '25', '50', '100', '200'] },
      { name: 'Finish', values: ['Matte', 'Glossy', 'Clear'] },
    ],
  },
  {
    product: /poster|\bprints?\b|wall art|\bsigns?\b|banner|canvas/i,
    options: [
      {
        name: 'Size',
        values: ['5 × 7 in', '8 × 10 in', '11 × 14 in', '16 × 20 in', '18 × 24 in', '24 × 36 in'],
      },
      PAPER,
      FRAME,
    ],
  },
  {
    product: /invit|\bcards?\b|save the date|announcement|postcard|menu|program/i,
    options: OPTION_PRESETS.printed_invitation,
  },
];

/** For everything else: names only, whose values the seller knows best. */
const ANYTHING: readonly TypeOption[] = ['Size', 'Color', 'Quantity'].map((name) => ({ name, values: [] }));

/** What buyers may choose of files: nothing is printed or posted. */
export const FILE_OPTIONS: readonly TypeOption[] = [
  { name: 'Size', values: [] },
  { name: 'File type', values: ['PDF', 'PNG', 'JPG'] },
];

/** The ready-made options that suit a posted product, by the first of these texts that tells what it is. */
export function presetsFor(...texts: readonly string[]): readonly TypeOption[] {
  for (const text of texts) {
    const found = OFFERS.find(({ product }) => product.test(text));
    if (found) return found.options;
  }
  return ANYTHING;
}
