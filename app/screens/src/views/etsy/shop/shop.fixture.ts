/*
 * Stands in for a host whose seller has a connected shop, for tests of the screens that read from
 * it. The constructor lays its own answers over those of ListingHost; they read the public fields
 * at each call, so a test can change the shop before or after it is shown. Forms go through the
 * real toSetupRequest check, and accepted ones join the setup that the next reading returns.
 */
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import { toSetupRequest } from '@vantelle/selling/listing/shop-setup';
import type { AttributeChoices, SetupChoices, SetupForm } from '@vantelle/host-bridge';
import { ListingHost } from '../builder.fixture.ts';

export const EMPTY_SETUP: SetupChoices = {
  shippingProfiles: [],
  returnPolicies: [],
  readinessStates: [],
  productionPartners: [],
};

/**
 * Must name the same lists as SETUP_KINDS, or an added entry would still count as missing.
 */
const LISTS = {
  shipping: 'shippingProfiles',
  returns: 'returnPolicies',
  processing: 'readinessStates',
} as const;

/** A host with a connected shop, which keeps what is added to its setup. */
export class ShopHost extends ListingHost {
  /**
   * A copy for each host, since #add pushes into these lists and would otherwise fill EMPTY_SETUP
   * for later tests.
   */
  setup: SetupChoices = structuredClone(EMPTY_SETUP);
  readonly categories = [
    { id: 111, path: 'Paper & Party Supplies › Paper › Invitations & Announcements' },
    { id: 112, path: 'Paper & Party Supplies › Paper › Stickers, Labels & Tags' },
    { id: 211, path: 'Clothing › Unisex Adult Clothing › T-shirts' },
  ];
  /** By the category's id. */
  readonly attributes = new Map<number, AttributeChoices>();
  /**
   * Holds refused forms as well, in the order of sending.
   */
  readonly sent: SetupForm[] = [];

  constructor(draft: Partial<ListingDraft> = {}) {
    super(draft);
    const shop = { shopId: 55, shopName: 'LakeCards', connectedAt: '', lastSyncAt: null, scopes: [] };
    const connections = [{ connectionId: 'conn_1', ...shop }];
    Object.assign(this.etsy, {
      status: async () => ({ kind: 'mock', available: true, mode: 'public', connected: true, connections }),
      taxonomy: async () => ({ nodes: this.categories }),
      // Without a category, or for one no test has filled in, the answer is an empty list.
      attributes: async (_id?: string, category = 0) =>
        this.attributes.get(category) ?? { properties: [], leftOut: 0 },
      sections: async () => ({ sections: [{ id: 8, title: 'Cards' }] }),
      // The copy keeps later additions out of an answer that a screen already holds.
      setup: async () => structuredClone(this.setup),
      createSetup: async (_id: string | undefined, form: SetupForm) => this.#add(form),
    } satisfies Partial<typeof this.etsy>);
  }

  #add(form: SetupForm): { problems: string[] } | { id: number; created: boolean } {
    this.sent.push(form);
    const checked = toSetupRequest(form);
    if (!checked.ok) return { problems: checked.problems };
    const list = this.setup[LISTS[form.kind]];
    // Counts every sending, refused ones too: accepted as the third form, an entry gets 103.
    const id = 100 + this.sent.length;
    list.push({ id, label: `New ${form.kind}` });
    return { id, created: true };
  }
}
