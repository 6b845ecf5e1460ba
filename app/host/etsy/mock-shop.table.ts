/*
 * Holds the fixed contents of the mock shop: two setups, its sections, the categories and the
 * attributes. The categories are written as nested tuples and turned into full nodes once, when
 * the module loads. Importers share these objects, so mock-service copies them before it hands
 * them out or adds to them; a change made here directly would be seen by every later reader.
 */
import type { ShopSection } from '@vantelle/host-bridge';
import type { EtsyBody, ShopSetup, TaxonomyNode } from './service.ts';

/** What the invented shop is set up with. */
export const MOCK_SETUP: ShopSetup = {
  shipping_profiles: [
    {
      id: 7001,
      title: 'US standard',
      origin_country_iso: 'US',
      origin_postal_code: '10001',
      min_delivery_days: 3,
      max_delivery_days: 5,
      destinations: [{ country: 'US', region: '', primary_cost: 4.5, secondary_cost: 1 }],
    },
  ],
  return_policies: [
    { id: 7101, accepts_returns: true, accepts_exchanges: true, return_deadline: 30 },
    { id: 7102, accepts_returns: false, accepts_exchanges: false, return_deadline: null },
  ],
  readiness_states: [
    {
      id: 7201,
      readiness_state: 'made_to_order',
      min_processing_days: 2,
      max_processing_days: 4,
      label: '2-4 business days',
    },
  ],
  production_partners: [{ id: 7301, name: 'Local Print Co', location: 'Austin, TX' }],
};

/** A shop whose owner has set up nothing yet. */
export const EMPTY_SETUP: ShopSetup = {
  shipping_profiles: [],
  return_policies: [],
  readiness_states: [],
  production_partners: [],
};

export const MOCK_SECTIONS: ShopSection[] = [
  { id: 8001, title: 'Shirts' },
  { id: 8002, title: 'Cards' },
];

/**
 * Children are left out where a category has none, and nodesOf turns that into an empty list.
 */
type Branch = [id: number, name: string, children?: Branch[]];

const BRANCHES: Branch[] = [
  [
    1,
    'Paper & Party Supplies',
    [
      [
        11,
        'Paper',
        [
          [111, 'Invitations & Announcements'],
          [112, 'Stickers, Labels & Tags'],
        ],
      ],
      [12, 'Party Supplies', [[121, 'Party Décor']]],
    ],
  ],
  [2, 'Clothing', [[21, 'Unisex Adult Clothing', [[211, 'T-shirts']]]]],
];

const nodesOf = (branches: readonly Branch[], above: readonly string[] = []): TaxonomyNode[] =>
  branches.map(([id, name, children = []]) => {
    // Runs from the top category down to the node's own name: 112 gets 'Paper & Party Supplies',
    // 'Paper', 'Stickers, Labels & Tags'. Each node has an array of its own, so siblings don't add
    // to each other's path.
    const path = [...above, name];
    return { id, name, path, children: nodesOf(children, path) };
  });

export const MOCK_TAXONOMY: TaxonomyNode[] = nodesOf(BRANCHES);

/**
 * Ids count up from first in the order of the names, so 11 with three names gives 11, 12 and 13. A
 * name put in the middle shifts the ids of those after it.
 */
const valuesFrom = (first: number, ...names: string[]): EtsyBody[] =>
  names.map((name, index) => ({ value_id: first + index, name, scale_id: null }));

/** The attributes of every category. The last is a measurement, which has no fixed values. */
export const MOCK_ATTRIBUTES: EtsyBody[] = [
  {
    property_id: 200,
    name: 'Primary color',
    required: false,
    multi: false,
    max_values: 0,
    values: valuesFrom(1, 'Black', 'White', 'Red'),
  },
  {
    property_id: 46_803_063_641,
    name: 'Occasion',
    required: false,
    multi: true,
    max_values: 2,
    values: valuesFrom(11, 'Birthday', 'Wedding', 'Graduation'),
  },
  {
    property_id: 47_626_759_834,
    name: 'Chest width',
    required: false,
    multi: false,
    max_values: 0,
    values: [],
  },
];
