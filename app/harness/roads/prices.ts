/*
 * Takes one listing through five currencies and compares what the form, the review, the saved
 * package and the shop make of the same typed amount. The card, its draft and the connection to
 * the shop are made once; then each round sets the shop's currency, opens the listing again, fills
 * the price fields, saves the package and sends a draft. The rounds build on each other: the price
 * left by one is expected at the start of the next, and the round's index is also the number of
 * drafts sent before it. That needs a shop which starts without listings, and exactly one draft a
 * round.
 */
import fs from 'node:fs';
import path from 'node:path';
import { EtsyFolder } from '../../host/etsy/etsy-folder.ts';
import type { MockListing } from '../../host/etsy/mock-listings.ts';
import { until } from '../editor-window.ts';
import { makeCard } from './card.ts';
import { openListing } from './listing.ts';
import type { RoadTools } from './roads.table.ts';

const NAME = 'Card with a price';

/** What people of five countries type for an amount, and how their shops write it. */
const WAYS = [
  { currency: 'USD', typed: '1,250.50', shown: '$1,250.50', amount: 1250.5 },
  { currency: 'EUR', typed: '1.250,50 €', shown: '€1,250.50', amount: 1250.5 },
  { currency: 'CHF', typed: 'CHF 1’250.–', shown: 'CHF 1,250.00', amount: 1250 },
  { currency: 'SEK', typed: '1 250,50 kr', shown: 'SEK 1,250.50', amount: 1250.5 },
  { currency: 'JPY', typed: '¥1.250', shown: '¥1,250', amount: 1250 },
] as const;
type Way = (typeof WAYS)[number];

/**
 * Gives an expression for the page to evaluate, not the value. A field that isn't there yet yields
 * undefined, so a wait for it can go on.
 */
const valueOf = (name: string): string => `document.querySelector('[aria-label="${name}"]')?.value`;
const review = `document.querySelector('pellu-etsy-review')?.innerText`;

/** A listing that lacks nothing but its prices. */
function writeListing({ host: { vault } }: RoadTools, id: string): void {
  const words = { title: 'Card', description: 'A card.', productType: 'physical', taxonomyId: 111 };
  const shop = { shippingProfileId: 7001, returnPolicyId: 7101, readinessStateId: 7201 };
  // The size S is what the field “Price of S” belongs to, which `typePrices` fills.
  const options = [{ name: 'Size', values: ['S', 'M'] }];
  new EtsyFolder(vault.root).saveDraft(id, { ...words, ...shop, options });
}

async function connectShop({ hand, host: { desktop } }: RoadTools): Promise<void> {
  // Kept to be put back once the shop shows as connected, or once the wait for it has failed.
  const { openAddress } = desktop.shell;
  // The stand-in doesn't wait for anybody to allow it.
  desktop.shell.openAddress = async () => {};
  await hand.pressThe('[data-step=review]');
  await hand.press('Connect your Etsy shop');
  await hand
    .see(`/Shop: /.test(${review})`, 'The connected shop')
    .finally(() => (desktop.shell.openAddress = openAddress));
}

/** Types an amount into every field of the form that takes one, and answers what these show afterwards. */
async function typePrices({ hand }: RoadTools, { typed, shown }: Way): Promise<string[]> {
  const fill = async (name: string): Promise<string> => {
    await hand.fill(name, typed);
    // Leaving the field is what turns the typed text into the shop's way of writing it.
    await hand.key('Tab');
    const value = valueOf(name);
    // Waits for any text but the typed one and answers it, right or wrong. For “1,250.50” that
    // should be “$1,250.50”; another result comes back too, and the caller's check prints it.
    return hand.see<string>(`${value} !== ${JSON.stringify(typed)} && ${value}`, `${shown} in “${name}”`);
  };
  await hand.pressThe('[data-step=listing]');
  const seen = [await fill('Price'), await fill('Price of S'), await fill('Value for all of them')];
  await hand.press('New shipping profile');
  seen.push(await fill('Cost of shipping one item'), await fill('Cost of each further item'));
  // The profile is only there for its two cost fields. Cancelling leaves none behind for the next
  // round.
  await hand.press('Cancel');
  await hand.pressThe('[data-step=personalization]');
  return [...seen, await fill('Add-on price')];
}

/** The text of the package, saved anew. */
async function packageText({ hand, folder }: RoadTools): Promise<string> {
  // Without this, the search for “Listing.txt” below could find the text of an earlier round, with
  // its old currency.
  fs.rmSync(path.join(folder, `${NAME} - Etsy package`), { recursive: true, force: true });
  await hand.pressThe('[data-save-package]');
  const news = `document.querySelector('pellu-etsy-builder .news')?.textContent`;
  await hand.see(`/^Saved/.test(${news})`, 'Word of the folder', 60_000);
  const names = fs.readdirSync(folder, { recursive: true }).map(String);
  return fs.readFileSync(
    path.join(
      folder,
      names.find((name) => name.endsWith('Listing.txt'))!,
    ),
    'utf8',
  );
}

/** Sends it as a draft, and answers what the shop has of it. */
async function sentListing({ hand }: RoadTools, shop: string, count: number): Promise<MockListing> {
  await hand.press(count ? 'Make a new draft' : 'Create Etsy draft');
  return until(
    async () => {
      const listings = (await (await fetch(`${shop}/listings`)).json()) as MockListing[];
      // The shop's list keeps the earlier drafts, so the third round, with a count of 2, reads
      // `listings[2]`.
      const newest = listings[count];
      // A listing can show before its inventory and its question have arrived; null keeps the wait
      // going until both are there.
      return newest?.inventory && newest.questions.length ? newest : null;
    },
    'The draft in the shop',
    90_000,
  );
}

/** Prices as people of five countries type them, in every field of a listing's form: one amount everywhere. */
export async function pricesRoad(tools: RoadTools): Promise<void> {
  const { hand, host } = tools;
  const check = (label: string, ok: boolean, seen: string): void => tools.check(label, ok, ok ? '' : seen);
  const shop = process.env.PELLU_ETSY_API ?? '';
  await makeCard(hand, NAME, 'Ten for you');
  await hand.key('save');
  const { id } = await until(() => host.vault.search(NAME)[0], 'The saved card');
  writeListing(tools, id);
  await openListing(tools);
  await connectShop(tools);
  // The question is added before the rounds because each of them fills its “Add-on price”, and
  // `sentListing` waits for a question in the shop.
  await hand.pressThe('[data-step=personalization]');
  await hand.pressThe('[data-ask=text]');
  await hand.pressThe('pellu-buyer-question [type=checkbox]');
  for (const [count, way] of WAYS.entries()) {
    const { currency, shown, amount } = way;
    await fetch(`${shop}/currency/${currency}`, { method: 'POST' });
    // The form is closed and opened again after the change of currency, and the wait below makes
    // sure that it shows the new one before anything is typed.
    await hand.press('Close');
    await openListing(tools);
    await hand.pressThe('[data-step=listing]');
    await hand.see(
      `document.body.innerText.includes('The price is in ${currency}')`,
      `The shop in ${currency}`,
    );
    // The word stands in for an empty field, which would otherwise never end the wait.
    const left = await hand.see<string>(`${valueOf('Price')} || 'nothing'`, 'The price');
    // The first round has no predecessor and expects “nothing”. In the round for CHF the field
    // should still show “€1,250.50”: the old amount in its old currency, not relabelled.
    const before = WAYS[count - 1]?.shown ?? 'nothing';
    check(`a shop in ${currency} takes over no other money`, left === before, left);
    const seen = await typePrices(tools, way);
    check(
      `${way.typed} shows as ${shown} in every field`,
      seen.every((text) => text === shown),
      seen.join(', '),
    );
    await hand.pressThe('[data-step=review]');
    const reviewed = await hand.see<string>(review, 'Review');
    // Splitting gives one part more than there are matches, so this asks for at least two.
    check(`Review shows ${shown}`, reviewed.split(shown).length > 2, reviewed.slice(0, 400));
    // The package writes amounts without grouping: “1250.00 CHF”, but “1250 JPY”, as yen have no
    // decimals.
    const written = `${amount.toFixed(currency === 'JPY' ? 0 : 2)} ${currency}`;
    const text = await packageText(tools);
    // Four parts mean exactly three mentions of the amount.
    check(`the package says ${written}`, text.split(written).length === 4, text);
    const { listingId, body, inventory, questions } = await sentListing(tools, shop, count);
    // Another draft can be made once this one is gone.
    await fetch(`${shop}/state/${listingId}/expired`, { method: 'POST' });
    const paid = [body.price, inventory!.offerings[0]!.price, questions[0]!.add_on_price];
    check(
      `the shop asks for ${amount} ${currency}`,
      paid.every((one) => one === amount),
      paid.join(', '),
    );
  }
  await hand.press('Close');
  await hand.press('Library');
}
