// The invented catalogue of the test provider. Its ids are far above Printify's own, and every title says what it is.
import type { ProductCategory } from '@vantelle/selling/products/choices';
import type { CatalogVariant } from '@vantelle/host-bridge';

export type MockVariant = CatalogVariant & { cost: number };

export interface MockBlueprint {
  category: ProductCategory;
  id: number;
  title: string;
  brand: string;
  model: string;
  provider: { id: number; title: string; location: string };
  variants: MockVariant[];
}

const invented = (title: string): string => `${title} (not a real Printify product)`;

const card = (id: number, pack: string, cost: number): MockVariant => ({
  id,
  title: `Mock 5x7 / ${pack}`,
  options: { size: 'Mock 5x7', pack },
  placeholders: ['front', 'back'].map((position) => ({ position, width: 1575, height: 2175 })),
  cost,
});

const tees = ['S', 'M', 'L', 'XL'].flatMap((size, row) =>
  ['White', 'Black'].map((color, column): MockVariant => ({
    id: 9_200_000 + 10 * row + column,
    title: `Mock ${color} / ${size}`,
    options: { color, size },
    placeholders: [{ position: 'front', width: 4500, height: 5400 }],
    cost: 1100 + 50 * row,
  })),
);

export const MOCK_CATALOG: readonly MockBlueprint[] = [
  {
    category: 'printed_invitation',
    id: 900_001,
    title: invented('Mock flat card'),
    brand: 'Mock',
    model: 'Card',
    provider: { id: 900_101, title: 'Mock card printer', location: 'Nowhere' },
    variants: [card(9_100_011, '10 pcs', 1250), card(9_100_012, '30 pcs', 2900)],
  },
  {
    category: 'tshirt',
    id: 900_002,
    title: invented('Mock unisex tee'),
    brand: 'Mock',
    model: 'Tee',
    provider: { id: 900_102, title: 'Mock shirt printer', location: 'Nowhere' },
    variants: tees,
  },
];

const COLORS = ['White', 'Black', 'Heather (Sport) Grey'];
const SIZES = ['S', 'M', 'L', '2XL'];

/** What the test shop sells already, in the field names of Printify's own answer. */
export const MOCK_SHOP_PRODUCTS = [
  {
    id: '6a0000000000000000000001',
    title: invented('Mock birthday tee'),
    shop_id: 900_900,
    description:
      '<p>A <strong>mock</strong> soft tee.</p><ul><li>100% cotton (mock)</li><li>Wash cold</li></ul>',
    tags: ['T-shirts', 'Birthday'],
    options: [
      { name: 'Colors', type: 'color', values: COLORS.map((title, index) => ({ id: 501 + index, title })) },
      { name: 'Sizes', type: 'size', values: SIZES.map((title, index) => ({ id: 601 + index, title })) },
    ],
    variants: COLORS.flatMap((color, row) =>
      SIZES.map((size, column) => ({
        id: 7000 + 10 * row + column,
        sku: `MOCK-${501 + row}-${601 + column}`,
        cost: 900 + 100 * column,
        price: 2199 + 200 * column,
        title: `${color} / ${size}`,
        options: [501 + row, 601 + column],
        is_enabled: row < 2 || column < 3,
      })),
    ),
    images: [],
    visible: true,
    blueprint_id: 900_002,
    print_provider_id: 900_102,
  },
  {
    id: '6a0000000000000000000002',
    title: invented('Mock mug 11oz'),
    shop_id: 900_900,
    description: 'A mock ceramic mug.',
    tags: ['Mugs'],
    options: [{ name: 'Sizes', type: 'size', values: [{ id: 701, title: '11oz' }] }],
    variants: [
      {
        id: 8001,
        sku: 'MOCK-MUG-11',
        cost: 500,
        price: 1499,
        title: '11oz',
        options: [701],
        is_enabled: true,
      },
    ],
    images: [],
    visible: true,
    blueprint_id: 900_003,
    print_provider_id: 900_103,
  },
];
