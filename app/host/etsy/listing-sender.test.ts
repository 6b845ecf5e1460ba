/*
 * Runs the listing sender against a shop held in memory and checks what that shop ends up with
 * when requests fail, answers get lost or the application stops midway. The shared setup writes a
 * draft, its files, photos and film to disk and connects the shop. Tests then edit that draft,
 * press create, publish or look through a newly started sender, and compare the shop's state with
 * what the sender reports. Because a started sender gets a new journal and new links, what it
 * knows of earlier runs has to come from the notes on disk and the vault. The setup must run in
 * order: design, then files, then draft, then connection.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { Variable } from '@vantelle/design-format';
import type { ListingDraft, ProductType } from '@vantelle/selling/listing/draft';
import type { CreatedDraft, DraftOptions } from '@vantelle/host-bridge';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { openEtsyPeer } from '../../testing/etsy-peer.ts';
import { secretInMemory } from '../sealed-file.ts';
import { testHost, type TestHost } from '../test-host.ts';
import { designFacts } from './design-facts.ts';
import { EtsyError } from './errors.ts';
import { EtsyFolder } from './etsy-folder.ts';
import { Journal, sendingFiles } from './journal.ts';
import { listingLinks } from './listing-links.ts';
import type { MockListing } from './mock-listings.ts';
import { createMockService, type MockEtsyService } from './mock-service.ts';
import { planForListing } from './personalization/plan-for-listing.ts';
import { PhotoCopies } from './photo-copies.ts';
import { createRelayService } from './relay/relay-service.ts';
import { ListingSender, type OwnerOf } from './listing-sender.ts';
import type { EtsyService } from './service.ts';
import type { EtsyServices } from './services.ts';
import { writePrepared } from './staged.ts';

/**
 * These four are set anew before a test. Some tests replace `etsy` or `folder` midway, and the
 * helpers read the variables when called, so a helper used after that works with the new one.
 */
let host: TestHost;
let folder: EtsyFolder;
let etsy: MockEtsyService;
let id: string;

/**
 * Tests spread this and override single fields. Keeping the id while changing the label is what
 * makes a rename, as opposed to another question.
 */
const QUESTION = { id: 'name', label: 'Name', type: 'text', required: true } as const;
const FILES = ['Card.pdf', 'Card.png'];
/**
 * A draft with one or two of each kind of part, so that a complete sending passes through photos,
 * files, options, an attribute and a film. Tests that count requests or uploads depend on these
 * numbers.
 */
const DRAFT: Partial<ListingDraft> = {
  title: 'Card',
  description: 'A card.',
  price: 6.5,
  taxonomyId: 111,
  images: ['a.jpg', 'b.jpg'].map((name, index) => {
    return { kind: 'own', name, include: true, rank: index + 1, altText: '' };
  }),
  files: FILES.map((name) => ({ kind: 'png', name, include: true, bytes: 4 })),
  videos: [{ name: 'film.mp4', bytes: 4 }],
  options: [{ name: 'Size', values: ['S', 'M'] }],
  attributes: [{ propertyId: 200, name: 'Color', valueIds: [3], values: ['Red'], scaleId: null }],
};

/** Puts files where the application would have made them from the design as it is. */
function makeFiles(names = FILES): void {
  // A file's content is its own name, so two files differ in content and a test can predict both
  // the bytes and the length.
  const put = (place: 'files' | 'own-photos' | 'videos', ...made: string[]): void => {
    fs.mkdirSync(folder.place(id, place), { recursive: true });
    for (const name of made) fs.writeFileSync(path.join(folder.place(id, place), name), name);
  };
  put('files', ...names);
  put('own-photos', 'a.jpg', 'b.jpg');
  put('videos', 'film.mp4');
  const place = folder.place(id, 'files');
  const files = names.map((name) => ({ name, kind: 'png', bytes: 4, path: path.join(place, name) }));
  // The mark is taken from the design as it is at this moment. Change the design first and call
  // this afterwards; the other way round, the files are noted as made from the older design.
  const madeFrom = designFacts(host, id).mark;
  writePrepared(place, { preparedAt: '2026-01-01', notes: [], files, madeFrom });
}

/** Sells the design as files that are ready, or with a question to make it after. */
function sell(productType: ProductType): void {
  // Without variables there is no questions part unless one was sent before, so a plain download
  // starts with none. The other types get one question.
  const variables = productType === 'instant_download' ? [] : [QUESTION];
  host.vault.updateDocument(id, { ...host.vault.get(id)!.document, variables });
  makeFiles();
  folder.saveDraft(id, { ...DRAFT, productType });
}

/**
 * Connecting takes two steps: the first gives something pending, which the second completes.
 */
const connect = async (): Promise<void> => {
  await etsy.completeConnect((await etsy.connect()).pending);
};

beforeEach(async () => {
  host = await testHost();
  folder = new EtsyFolder(host.vault.root);
  const { id: made, document } = host.vault.createDesign({ width: 500, height: 700, name: 'Card' });
  id = made;
  host.vault.updateDocument(id, document);
  // Needs `host`, `folder` and `id`, but not the shop, so it may come before the service is made.
  sell('instant_download');
  etsy = createMockService();
  await connect();
});

/**
 * Each call opens the same notes on disk with a new object, so a test sees what was written and
 * not what a running sender still holds in memory.
 */
const journal = (): Journal => new Journal(sendingFiles(path.join(folder.root, 'sent')));

/** The sender of an application that has just started. */
function started(service: EtsyService = etsy, ownerOf: OwnerOf = () => null): ListingSender {
  // The links alone are told that the service is remote. For a mock they would live in a map that
  // ends with this call, and the next started sender would have forgotten the listing; as remote
  // they go to the vault. The sender itself gets the service unchanged.
  const links = listingLinks(host.vault, { ...service, kind: 'remote' });
  const services: EtsyServices = {
    host,
    folder,
    service,
    links,
    copies: new PhotoCopies(folder, host.folder),
    journal: journal(),
  };
  // Waiting takes no time here, so retries after a pause run at once.
  return new ListingSender(services, { ownerOf, sleep: async () => {} });
}

/**
 * Answers without a listing id, such as one for an invalid draft or one already linked, become an
 * error whose message is the answer as JSON. Tests can therefore search the text of the failure
 * for the name of a field.
 */
async function create(sender = started(), options: DraftOptions = {}): Promise<CreatedDraft> {
  const answer = await sender.create(id, options);
  if (!('listingId' in answer)) throw new Error(JSON.stringify(answer));
  return answer;
}

/**
 * The count is part of the check: a second listing made by a retry fails here, before its content
 * is looked at.
 */
function onlyListing(): MockListing {
  expect(etsy.state.listings.size).toBe(1);
  return [...etsy.state.listings.values()][0]!;
}

const names = (items: readonly { name: string }[]): string[] => items.map(({ name }) => name);

/**
 * Compares whole lists in order, so a photo, file or film that was sent twice fails as surely as
 * one that is missing. Only a download is expected to have files, and only the other types a
 * question.
 */
function expectWhole(productType: ProductType = 'instant_download'): void {
  const { images, files, videos, inventory, attributes, questions } = onlyListing();
  const isReady = productType === 'instant_download';
  expect([names(images), names(videos)]).toEqual([['a.jpg', 'b.jpg'], ['film.mp4']]);
  expect(names(files)).toEqual(isReady ? FILES : []);
  expect([inventory?.properties, attributes, questions.length]).toEqual([
    ['Size'],
    { 200: { valueIds: [3], values: ['Red'] } },
    isReady ? 0 : 1,
  ]);
}

type Trouble = 'never arrives' | 'is answered, which gets lost' | 'is answered, which is cut off';

/** The shop with trouble at one request, and, when the line is gone, at all that follow. */
function troubled(at: number, trouble: Trouble, isLineGone: boolean) {
  const told = { requests: 0 };
  const failing = new EtsyError(trouble === 'is answered, which is cut off' ? 'UNKNOWN' : 'NETWORK');
  const service = Object.fromEntries(
    Object.entries(etsy).map(([name, operation]) => {
      // Fields that are no functions pass through, and so does `status`, which is not counted;
      // otherwise asking for it would shift the number of the request that a test aims at.
      if (typeof operation !== 'function' || name === 'status') return [name, operation];
      const ask = operation as (...args: unknown[]) => Promise<unknown>;
      return [
        name,
        async (...args: unknown[]) => {
          const request = ++told.requests;
          if (isLineGone && request > at) throw new EtsyError('NETWORK');
          if (request === at && trouble === 'never arrives') throw failing;
          // The shop does carry out the request before the failure is thrown. It has changed, and
          // the sender can't know; that is the case in which a careless retry would make things
          // twice.
          const answer = await ask(...args);
          if (request === at) throw failing;
          return answer;
        },
      ];
    }),
  ) as unknown as EtsyService;
  return { service, told };
}

test.each<[Trouble, boolean]>([
  ['never arrives', false],
  ['never arrives', true],
  ['is answered, which gets lost', false],
  ['is answered, which gets lost', true],
  ['is answered, which is cut off', false],
  ['is answered, which is cut off', true],
])(
  'Whichever request %s, there is one listing with everything once (line gone: %s)',
  async (trouble, isLineGone) => {
    const kind = isLineGone ? 'made_to_order' : 'instant_download';
    sell(kind);
    // Moves the trouble one request further in each round, from a clean shop, and ends with the
    // round that never reaches it. So no request has to be listed here, and one that is added to
    // the sending is covered too.
    for (let at = 1, isOver = false; !isOver; at++) {
      await begin();
      const { service, told } = troubled(at, trouble, isLineGone);
      const first = await create(started(service)).catch((failure: unknown) => failure);
      // The first try may fail outright, or succeed with parts missing. In both cases a second
      // try, over a line without trouble, has to complete it; if nothing was missing, one try must
      // have been enough.
      if (first instanceof Error || (first as CreatedDraft).missing.length) await create();
      expectWhole(kind);
      expect(started().sent(id)).toMatchObject({ photos: 2, missing: [], differences: [] });
      isOver = told.requests < at;
      // Guards the loop itself: it must have run past 8, which means that a round made at least
      // eight requests. A sending that stopped early would otherwise end the loop at once and test
      // almost nothing.
      if (isOver) expect(at).toBeGreaterThan(8);
    }
  },
);

test('Through the relay, each answer may be lost or cut off, and one press is enough', async () => {
  const peer = await openEtsyPeer();
  onTestFinished(peer.close);
  // The checks read `etsy`, so it has to become the shop behind the relay. What they see is then
  // what really arrived there, not what the relay's client believes.
  ({ etsy } = peer);
  const credential = secretInMemory();
  const relay = createRelayService({ baseUrl: peer.base, credential, version: '1.2.3', ownerKey: null });
  await relay.completeConnect((await relay.connect()).pending);
  // Lines up two troubles for each route, a lost answer and then a cut one. The single call of
  // `create` below must get past both by itself, with nothing missing and no note for the seller.
  for (const route of ['drafts', 'images', 'files', 'inventory', 'attributes', 'videos', 'personalization'])
    for (const trouble of ['lose', 'cut'] as const) peer.next(route, trouble);
  sell('made_to_order');
  expect(await create(started(relay))).toMatchObject({ missing: [], notes: [] });
  expectWhole('made_to_order');
});

/** The shop of an application that ends at one request: what was asked gets no answer, and nothing follows. */
function endingAt(at: number, isDone: boolean) {
  const ended = Promise.withResolvers<'ended'>();
  let requests = 0;
  const ending = (ask: (...args: unknown[]) => Promise<unknown>) => {
    return async (...args: unknown[]): Promise<unknown> => {
      // Other requests would go through, later ones as well. The run stands still because it waits
      // for the promise below, which is never resolved.
      if (++requests !== at) return ask(...args);
      if (isDone) await ask(...args).catch(() => {});
      ended.resolve('ended');
      return new Promise(() => {});
    };
  };
  const operations = Object.entries(etsy).map(([name, operation]) => {
    return [name, typeof operation === 'function' && name !== 'status' ? ending(operation) : operation];
  });
  return { service: Object.fromEntries(operations) as EtsyService, ended: ended.promise };
}

/** A shop that knows nothing, and an application that has sent nothing to it. */
async function begin(): Promise<void> {
  etsy = createMockService();
  await connect();
  host.vault.setEtsyLink(id, null);
  fs.rmSync(path.join(folder.root, 'sent'), { recursive: true, force: true });
}

test.each([true, false])(
  'The application may end at any request that updates a listing (done: %s): what it says is true, and the next try ends it',
  async (isDone) => {
    sell('made_to_order');
    const edit = (fields: Partial<ListingDraft>): void =>
      void folder.saveDraft(id, { ...DRAFT, productType: 'made_to_order', ...fields });
    const { document } = host.vault.get(id)!;
    const blue = { propertyId: 200, name: 'Color', valueIds: [4], values: ['Blue'], scaleId: null };
    // The keys are the labels that the sender uses for these parts, so that a part which the shop
    // lacks can be looked up in what the seller is told.
    const seen = ({ inventory, attributes, questions }: MockListing) => ({
      'the item options': inventory!.offerings[0]!.price === 9.5,
      'the attribute “Color”': attributes[200]!.values[0] === 'Blue',
      'the questions for buyers': questions[0]!.required === false,
    });
    for (let at = 1, isOver = false; !isOver; at++) {
      await begin();
      host.vault.updateDocument(id, document);
      makeFiles();
      edit({});
      await create();
      const variables = [{ ...QUESTION, required: false }];
      // Switching the bleed changes the design, and the question becomes optional. The files are
      // made again after it, so that they fit the design that is being sent.
      host.vault.updateDocument(id, { ...document, bleed: !document.bleed, variables });
      makeFiles();
      edit({ price: 9.5, attributes: [blue] });
      const { service, ended } = endingAt(at, isDone);
      const update = (sender: ListingSender) => create(sender, { confirmedPersonalization: true });
      // If the update wins the race, it finished without reaching request `at`, and this is the
      // last round. The consent is given because the listing already has questions that are to be
      // changed.
      isOver = (await Promise.race([update(started(service)), ended])) !== 'ended';
      // The interrupted run still hangs on the old object. A new one has nothing of it in memory,
      // as after a restart.
      folder = new EtsyFolder(host.vault.root);
      const { differences, missing } = started().sent(id)!;
      const said = [...differences, ...missing].join();
      // Checks one direction: what the shop lacks must be told. The reverse is allowed, since a
      // part may have arrived while its answer did not, and then the sender may still name it as
      // missing.
      for (const [part, isThere] of Object.entries(seen(onlyListing())))
        if (!isThere) expect(said).toContain(part);
      await update(started());
      expect(Object.values(seen(onlyListing()))).toEqual([true, true, true]);
      if (isOver) expect(at).toBeGreaterThan(4);
    }
  },
);

/**
 * Starts from DRAFT and not from the previous edit, so a change that should last has to be
 * repeated. After `edit({ price: 9.5 })`, a call with only other fields brings the price back to
 * 6.5.
 */
const edit = (fields: Partial<ListingDraft>): void => void folder.saveDraft(id, { ...DRAFT, ...fields });
/**
 * Both handlers go into one `then`: the rejection made for a call that went well is not caught by
 * the second one, so it fails the test instead of passing as the expected failure.
 */
const failureOf = (call: Promise<unknown>): Promise<EtsyError> =>
  call.then(
    () => Promise.reject(new Error('It went well.')),
    (failure: EtsyError) => failure,
  );
/**
 * Counts what the current shop has recorded. A request that was stopped before it arrived is not
 * among them.
 */
const asked = (name: string): number => etsy.state.calls.filter((call) => call.name === name).length;

// Both presses share one sender and get the same answer. The two uploads are one for each photo,
// so the second press sent nothing of its own.
test('Two presses at once, and one after the shop was connected anew, end in one listing', async () => {
  const { service } = troubled(2, 'is answered, which gets lost', true);
  await failureOf(started(service).create(id, {}));
  await connect();
  const sender = started();
  const [one, other] = await Promise.all([create(sender), create(sender)]);
  expect([other, asked('uploadImage')]).toEqual([one, 2]);
  expect(await create()).toMatchObject({ listingId: one.listingId, missing: [] });
  expectWhole();
});

// The draft is made at 6.50 and its answer is lost. An edit to 9.50 doesn't reach the listing that
// is found, so the difference is told. Options carry prices of their own: once they are sent, both
// sizes cost 9.50 and the difference is gone.
test('A listing found later has the text that was sent, until options bring the price that was edited since', async () => {
  edit({ options: [] });
  const { service } = troubled(2, 'is answered, which gets lost', true);
  await failureOf(started(service).create(id, {}));
  edit({ options: [], price: 9.5 });
  const { wasFound, differences } = await create();
  expect([wasFound, onlyListing().body.price]).toEqual([true, 6.5]);
  expect(differences).toEqual(['It was sent with the price 6.50.']);
  edit({ price: 9.5 });
  await failureOf(started(troubled(2, 'is answered, which gets lost', true).service).create(id, {}));
  expect(started().sent(id)?.differences).toEqual(['It was sent with the price 6.50.']);
  expect((await create()).differences).toEqual([]);
  expect(onlyListing().inventory?.offerings).toMatchObject([{ price: 9.5 }, { price: 9.5 }]);
});

// Size S has a price of its own, 26.50, and M falls back to the draft's 6.50, which gives the
// range “$6.50 – $26.50”. Later edits of price and currency must not alter that text. With the old
// numbers in another currency the options count as sent, but the price still differs.
test('What buyers pay is told as it was sent, whatever was typed since', async () => {
  const priced = (price: number): Partial<ListingDraft> => ({
    currency: 'USD',
    optionRows: [{ values: ['S'], price, quantity: null, sku: '', enabled: true }],
  });
  edit(priced(26.5));
  await create();
  edit({ ...priced(30), currency: 'EUR', price: 9 });
  const differences = ['It was sent with the price $6.50.'];
  const missing = ['the item options'];
  expect(started().sent(id)).toMatchObject({ prices: '$6.50 – $26.50', differences, missing });
  // The shop sells in other money by now.
  edit({ ...priced(26.5), currency: 'EUR', price: 6.5 });
  expect(started().sent(id)).toMatchObject({ differences, missing: [] });
});

test('What never arrived, or was refused, goes out as it was edited since', async () => {
  const { service } = troubled(2, 'never arrives', true);
  await failureOf(started(service).create(id, {}));
  edit({ price: 9.5 });
  etsy.faults.failNext('createDraft', new EtsyError('INVALID_TAG'));
  expect((await failureOf(started().create(id, {}))).code).toBe('INVALID_TAG');
  edit({ price: 8 });
  expect(await create()).toMatchObject({ wasFound: false, differences: [] });
  expect(onlyListing().body.price).toBe(8);
  // The request that never arrived was not recorded, so these are the refused one and the accepted
  // one. They need different ids: Etsy's side takes an id only once, and the edited text must not
  // pass for the earlier request.
  const operations = etsy.state.calls.flatMap(({ name, args }) =>
    name === 'createDraft' ? (args[1] as { operationId: string }).operationId : [],
  );
  expect(new Set(operations).size).toBe(2);
});

test('A file that Etsy refuses is told, and nothing is published before it is there or left out', async () => {
  // Fails one upload, which is that of Card.pdf, as files go out in the draft's order. Card.png
  // still follows, hence one file and one name missing.
  etsy.faults.failNext('uploadFile', new EtsyError('UNSUPPORTED_FILE'));
  expect(await create()).toMatchObject({
    files: 1,
    missing: ['Card.pdf'],
    notes: ['Card.pdf: Etsy does not accept one of these file types.'],
  });
  const publish = () => started().publish(id, { confirmFee: true });
  expect(started().sent(id)?.unready).toContain('Card.pdf');
  expect(await publish()).toHaveProperty('reason', expect.stringContaining('Card.pdf'));
  expect(asked('publish')).toBe(0);
  edit({ files: [{ name: 'Card.png', kind: 'png', include: true, bytes: 4 }] });
  expect(await publish()).toMatchObject({ state: 'active' });
});

// The mark of a file comes from the design, so another bleed makes both files old, while the
// photos are the seller's own and keep theirs. That is why two uploads of photos remain after the
// second sending. Undoing the change makes the first files the right ones, and the advice to keep
// the newer must turn round.
test('Changed files are sent beside the old ones, which the seller is told to remove', async () => {
  await create();
  const { document } = host.vault.get(id)!;
  host.vault.updateDocument(id, { ...document, bleed: !document.bleed });
  expect(started().sent(id)?.differences).toEqual(['Changed here since it was sent: Card.pdf and Card.png.']);
  makeFiles();
  const { differences } = await create();
  expect(differences.join()).toContain(
    'make sure that Etsy no longer has: Card.pdf and Card.png. Of two with the same name, keep the newer.',
  );
  expect(names(onlyListing().files)).toEqual([...FILES, ...FILES]);
  expect(asked('uploadImage')).toBe(2);
  // The change is undone: what was sent first is right again.
  host.vault.updateDocument(id, document);
  expect(started().sent(id)?.differences).toEqual([
    expect.stringMatching(
      /no longer has: Card.pdf and Card.png. Of these, .* not the newest: Card.pdf and Card.png.$/,
    ),
  ]);
});

test('What Etsy lacks is sent before changed files, for which it may have no room', async () => {
  await create();
  const { document } = host.vault.get(id)!;
  host.vault.updateDocument(id, { ...document, bleed: !document.bleed });
  const files = [...FILES, 'Sign.pdf', 'Sign.png'];
  makeFiles(files);
  edit({ files: files.map((name) => ({ name, kind: 'png', include: true, bytes: 4 })) });
  expect(await create()).toHaveProperty('missing', []);
  // The two old files and the two new ones make four, and the changed Card.pdf takes the fifth and
  // last place. The changed Card.png finds no room. Nothing counts as missing, because a file of
  // that name is there.
  expect(names(onlyListing().files)).toEqual([...FILES, 'Sign.pdf', 'Sign.png', 'Card.pdf']);
});

test('Another order of the photos and other alt texts are told as old on Etsy; photos that are sent in between change no order', async () => {
  // Turns a string of letters into the draft's photos, ranked from 1 as they stand. “c d a b” puts
  // c.jpg first and b.jpg fourth.
  const show = (order: string, altText = ''): void => {
    const images = order.split(' ').map((letter, index) => {
      return { kind: 'own', name: `${letter}.jpg`, include: true, rank: index + 1, altText };
    });
    edit({ images });
  };
  const old = (what: string) => [`Edited here since it was sent: ${what}.`];
  await create();
  for (const name of ['c.jpg', 'd.jpg'])
    fs.writeFileSync(path.join(folder.place(id, 'own-photos'), name), name);
  show('c d a b');
  expect((await create()).differences).toEqual([]);
  show('a c d b');
  expect(started().sent(id)?.differences).toEqual(old('the order of the photos'));
  show('c d a b', 'A card');
  expect(started().sent(id)?.differences).toEqual(old('alt texts of photos'));
  // Etsy still has the one that is left out.
  fs.writeFileSync(path.join(folder.place(id, 'own-photos'), 'e.jpg'), 'e.jpg');
  show('d a b e');
  expect((await create()).differences).toEqual([expect.stringContaining('no longer has: the photo “c.jpg”')]);
  // The photo c.jpg was left out here but is still on Etsy, so e.jpg is the fifth there, although
  // it is the fourth in the draft.
  expect(onlyListing().images.at(-1)).toMatchObject({ name: 'e.jpg', rank: 5 });
});

test('Own photos and films that were made anew are sent, whatever their size; those that an earlier version has sent are not', async () => {
  await create();
  // The new content is as long as the old, “A.jpg” for “a.jpg”, so a comparison of sizes would
  // miss the change.
  fs.writeFileSync(path.join(folder.place(id, 'own-photos'), 'a.jpg'), 'A.jpg');
  fs.writeFileSync(path.join(folder.place(id, 'videos'), 'film.mp4'), 'FILM.mp4');
  const changed = 'Changed here since it was sent: the photo “a.jpg” and the video “film.mp4”.';
  expect(started().sent(id)?.differences).toEqual([changed]);
  await create();
  const { images, videos } = onlyListing();
  expect([names(images), names(videos)]).toEqual([
    ['a.jpg', 'b.jpg', 'a.jpg'],
    ['film.mp4', 'film.mp4'],
  ]);
  const notes = path.join(folder.root, 'sent', `${id}.json`);
  // Cuts the hash out of the noted marks and leaves the number before it, the form of older notes.
  // Such a mark can't tell whether the content changed, and must not be read as if it had.
  fs.writeFileSync(notes, fs.readFileSync(notes, 'utf8').replace(/"(\d+) [0-9a-f]{64}"/g, '"$1"'));
  expect(started().sent(id)?.differences.join()).not.toContain('Changed here');
});

test('Questions that the seller has made on Etsy are changed only with their consent', async () => {
  sell('made_to_order');
  // The listing and its other parts are there by the eighth request, but the question isn't. That
  // leaves room to add the seller's own question first.
  const { service } = troubled(8, 'never arrives', true);
  await failureOf(started(service).create(id, {}));
  const { listingId, questions: _none } = onlyListing();
  const own = { question_text: 'Colour', question_type: 'text_input', required: false } as const;
  const shop = etsy.state.connections[0]!.connectionId;
  await etsy.updatePersonalization(shop, { listingId, questions: [own], expectedVersion: 'v1' });
  expect(await create()).toMatchObject({ hasOtherQuestions: true, missing: ['the questions for buyers'] });
  expect(onlyListing().questions).toHaveLength(1);
  // Questions are not a needed part, so a refusal to touch them doesn't keep the listing from
  // being published.
  expect(started().sent(id)?.unready).toBe('');
  expect(await create(started(), { confirmedPersonalization: true })).toMatchObject({ missing: [] });
  expect(onlyListing().questions.map(({ question_text }) => question_text)).toEqual(['Colour', 'Name']);
});

test('A question that is renamed, retyped or removed here is so on Etsy, beside the seller’s own', async () => {
  sell('made_to_order');
  // Remakes the files as well, since they are noted with the design they were made from, and the
  // variables belong to the design.
  const ask = (...variables: Variable[]): Variable[] => {
    host.vault.updateDocument(id, { ...host.vault.get(id)!.document, variables });
    makeFiles();
    return variables;
  };
  const update = () => create(started(), { confirmedPersonalization: true });
  const texts = (questions = onlyListing().questions) => questions.map(({ question_text }) => question_text);
  const age = { ...QUESTION, id: 'age', label: 'Age' };
  ask(QUESTION, age);
  const { listingId } = await create();
  const shop = etsy.state.connections[0]!.connectionId;
  const own = { question_text: 'Colour', question_type: 'text_input', required: false } as const;
  const { questions } = onlyListing();
  // Each update must name the version it was based on, and the sending has moved it, so it is read
  // again here.
  const { version: expectedVersion } = await etsy.getPersonalization(shop, listingId);
  await etsy.updatePersonalization(shop, { listingId, questions: [own, ...questions], expectedVersion });

  const renamed = ask({ ...QUESTION, label: 'First name' }, age);
  const links = listingLinks(host.vault, { ...etsy, kind: 'remote' });
  const services = { service: etsy as EtsyService, journal: journal(), links } as EtsyServices;
  const shown = await planForListing(services, id, renamed, shop);
  expect(texts(shown.questions)).toEqual(['Colour', 'First name', 'Age']);
  expect(await create()).toMatchObject({ hasOtherQuestions: true });
  await update();
  expect(texts()).toEqual(['Colour', 'First name', 'Age']);
  // The id on Etsy stays the same: a rename updates the question that is there and doesn't replace
  // it with a new one.
  expect(onlyListing().questions[1]!.question_id).toBe(questions[0]!.question_id);

  ask(QUESTION, { ...age, type: 'dropdown', allowed_options: ['4', '5'] });
  await update();
  expect(texts()).toEqual(['Colour', 'Name', 'Age']);
  expect(onlyListing().questions[2]!.question_type).toBe('dropdown');

  ask(QUESTION);
  await update();
  expect(texts()).toEqual(['Colour', 'Name']);
});

test('A download asks its buyers, too, but not what the seller has left out', async () => {
  sell('made_to_order');
  edit({ productType: 'instant_download' });
  await create();
  expect(onlyListing().questions).toHaveLength(1);
  // With nothing left to ask, the questions part is still sent, because the notes say that one was
  // sent before. That is what takes the question off the listing.
  edit({ unasked: ['Name'] });
  await create();
  expectWhole();
});

test('What the seller has changed on Etsy is no longer told, and what follows is sent under numbers of its own', async () => {
  await create();
  edit({ price: 9, title: 'Cards', options: [], images: DRAFT.images!.slice(1) });
  expect(started().sent(id)?.differences).toHaveLength(3);
  expect(started().settle(id)).toMatchObject({ differences: [], missing: [], photos: 1 });
  // Settling took over the draft with one photo, so a.jpg counts as not sent when it returns. It
  // appears a second time in the shop, which shows that it went out under a new operation id;
  // under the old one it would have been taken as done.
  edit({ price: 9, title: 'Cards', options: [] });
  expect(await create()).toMatchObject({ differences: [], missing: [], photos: 2 });
  expect(names(onlyListing().images)).toEqual(['a.jpg', 'b.jpg', 'a.jpg']);
});

// Both labels are left out of the listing, so that no questions part comes into play and the files
// are judged alone.
test('Files aren’t sent again for a renamed question, nor for what an earlier version has noted', async () => {
  edit({ unasked: ['Name', 'First name'] });
  const { listingId } = await create();
  const { document } = host.vault.get(id)!;
  host.vault.updateDocument(id, { ...document, variables: [{ ...QUESTION, label: 'First name' }] });
  makeFiles();
  expect(started().sent(id)).toMatchObject({ differences: [], missing: [] });

  const sending = journal().ofLink(id, listingId)!;
  const { mark } = designFacts(host, id);
  // Writes the notes with the design's mark alone, without the file mark that is now added to it.
  // Notes of that form must still count as up to date, or the files would be uploaded again.
  journal().change(sending, {
    parts: sending.parts.map((one) => (one.kind === 'file' ? { ...one, mark } : one)),
  });
  expect(started().sent(id)!.differences).toEqual([]);
});

test('A draft meant for a shop that is no longer connected is made in no other', async () => {
  const { message } = await failureOf(started().create(id, { connectionId: 'gone' }));
  expect(message).toContain('no longer connected');
  expect(asked('createDraft')).toBe(0);
});

test('Only the seller publishes, and a lost answer is looked up in the shop', async () => {
  const { listingId } = await create();
  const isDraftThere = () => journal().noted(id, listingId).isDraft;
  expect(isDraftThere()).toBe(true);
  // The fee's consent is typed as unknown so that a wrong value can be passed: “yes” is truthy and
  // is refused all the same.
  const publish = (confirmFee: unknown = true, ownerOf?: OwnerOf, service?: EtsyService) =>
    started(service, ownerOf).publish(id, { confirmFee });
  expect((await failureOf(publish('yes'))).code).toBe('FEE_NOT_CONFIRMED');
  const elsewhere = () => ({ syncOwner: 'printify' });
  expect((await failureOf(publish(true, elsewhere))).code).toBe('LISTING_OWNED_ELSEWHERE');
  expect(asked('publish')).toBe(0);
  etsy.faults.failNext('publish', new EtsyError('UNKNOWN'));
  expect((await failureOf(publish())).message).toContain('Nothing was published');
  // The shop does publish, but the line is gone for the lookup after it, so the sender may claim
  // neither success nor failure. In the case before, the lookup worked and could say that nothing
  // was published.
  const { service } = troubled(1, 'is answered, which gets lost', true);
  expect((await failureOf(publish(true, undefined, service))).message).toContain('may be live');
  etsy.faults.loseResponse('publish');
  expect(await publish()).toMatchObject({ state: 'active' });
  expect(started().sent(id)?.isPublished).toBe(true);
  expect(isDraftThere()).toBe(false);
  expect(await started().create(id, {})).toHaveProperty('alreadyLinked');
});

test.each([true, false])(
  'The application ends while a listing is published (done: %s): it may be live until Etsy says what it is',
  async (isDone) => {
    await create();
    // The process is gone before the answer comes.
    const isSent = Promise.withResolvers<void>();
    const publish: EtsyService['publish'] = async (...wish) => {
      if (isDone) await etsy.publish(...wish);
      isSent.resolve();
      return new Promise(() => {});
    };
    // Not awaited, as it never settles. The test waits for `isSent` instead, which is resolved
    // once the request is out.
    void started({ ...etsy, publish }).publish(id, { confirmFee: true });
    await isSent.promise;
    folder = new EtsyFolder(host.vault.root);
    expect(started().sent(id)).toMatchObject({ isPublished: false, isAwaited: true });
    expect(journal().noted(id, onlyListing().listingId)).toMatchObject({ isDraft: false, isAwaited: true });
    if (isDone) {
      expect(await create(started(), { another: true }).catch(String)).toContain('alreadyLinked');
      expect(await started().look(id)).toMatchObject({ isPublished: true, isAwaited: false });
    } else {
      expect((await failureOf(create(started(), { another: true }))).message).toContain('hasn’t said yet');
      // Only the date is moved, by two minutes; timers stay real, so asynchronous work goes on.
      // While the request is fresh, a draft in the shop doesn't prove that it failed. After this
      // time it does, and the wait ends.
      vi.useFakeTimers({ now: Date.now() + 120_000, toFake: ['Date'] });
      onTestFinished(() => void vi.useRealTimers());
      expect(await started().look(id)).toMatchObject({ isPublished: false, isAwaited: false });
    }
    expect(etsy.state.listings.size).toBe(1);
  },
);

test('A listing that was deleted here while Etsy hadn’t said whether it is live is looked up before another is made', async () => {
  const { listingId } = await create();
  const { service, ended } = endingAt(1, false);
  void started(service).publish(id, { confirmFee: true });
  await ended;
  folder = new EtsyFolder(host.vault.root);
  // Removes the link but keeps the notes. The unanswered publishing is known from the notes alone,
  // and must still hold back a second listing.
  host.vault.setEtsyLink(id, null);
  expect((await failureOf(create())).message).toContain('hasn’t said yet');
  expect(etsy.state.listings.size).toBe(1);
  vi.useFakeTimers({ now: Date.now() + 120_000, toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  expect((await create()).alsoLive).toEqual([]);
  expect(etsy.state.listings.get(listingId)?.state).toBe('draft');
});

test('A listing that goes on selling old files is told beside the new draft, until it is taken down', async () => {
  const { listingId } = await create();
  await started().publish(id, { confirmFee: true });
  expect((await create(started(), { another: true })).alsoLive).toEqual([listingId]);
  expect((await started().look(id))?.alsoLive).toEqual([listingId]);
  etsy.state.listings.get(listingId)!.state = 'draft';
  expect((await started().look(id))?.alsoLive).toEqual([]);
});

test('A listing that has ended on Etsy says so, and one in a shop that can’t be reached since when it is known', async () => {
  const { listingId } = await create();
  await started().publish(id, { confirmFee: true });
  expect(await started().look(id)).toMatchObject({ isPublished: true, seenAt: '' });
  onlyListing().state = 'sold_out';
  // The listing has sold out, but this look can't reach the shop. It therefore repeats the last
  // known state together with the time of it; the next look gets through, and `seenAt` is empty
  // again.
  etsy.faults.failNext('listListings', new EtsyError('NETWORK'));
  const unheard = await started().look(id);
  expect(unheard).toMatchObject({ isPublished: true, seenAt: journal().seenAt });
  expect(Date.parse(unheard!.seenAt)).toBeGreaterThan(0);
  expect(await started().look(id)).toMatchObject({ isPublished: false, hasEnded: true, seenAt: '' });
  expect(journal().noted(id, listingId)).toMatchObject({ isDraft: false, hasEnded: true });
  expect((await create(started(), { another: true })).alsoLive).toEqual([]);
  // One that is deleted there asks nothing, and the questions of the next can be planned.
  etsy.state.listings.clear();
  const links = listingLinks(host.vault, { ...etsy, kind: 'remote' });
  const services = { service: etsy as EtsyService, journal: journal(), links } as EtsyServices;
  const shop = etsy.state.connections[0]!.connectionId;
  expect(await planForListing(services, id, [QUESTION], shop)).toMatchObject({ ok: true });
});

test('A shop with more listings than are read says nothing of the others', async () => {
  await create();
  await started().publish(id, { confirmFee: true });
  const [other] = (await etsy.listListings(etsy.state.connections[0]!.connectionId)).results;
  // A full page of other listings out of 9000, without the one in question. Its absence proves
  // nothing, so it must not be told as ended.
  const results = Array.from({ length: 100 }, (_, at) => ({ ...other!, listingId: 5000 + at }));
  etsy.listListings = async () => ({ count: 9000, results });
  expect(await started().look(id)).toMatchObject({ isPublished: true, hasEnded: false });
});

test('A draft that was published on Etsy’s own pages is left as it is', async () => {
  etsy.faults.failNext('uploadFile', new EtsyError('UNSUPPORTED_FILE'));
  await create();
  onlyListing().state = 'active';
  expect(await started().create(id, {})).toHaveProperty('alreadyLinked');
  // One file was refused before the listing went live. The sender must not add it afterwards, so
  // the count stays at one.
  expect(onlyListing().files).toHaveLength(1);
  expect(started().sent(id)?.isPublished).toBe(true);
});

test('Nothing is sent of a listing that lacks something, nor while its notes can’t be read or Etsy wants an hour of rest', async () => {
  edit({ productType: 'physical' });
  const answer = await started().create(id, {});
  expect('invalid' in answer && answer.invalid.map(({ code }) => code)).toContain('SHIPPING_MISSING');
  edit({});
  fs.mkdirSync(path.join(folder.root, 'sent'), { recursive: true });
  fs.writeFileSync(path.join(folder.root, 'sent', `${id}.json`), '[{');
  expect((await failureOf(started().create(id, {}))).code).toBe('RECONCILIATION_AMBIGUOUS');
  expect(asked('createDraft')).toBe(0);
  etsy.faults.failNext('createDraft', new EtsyError('RATE_LIMITED', { retryAfter: 3600 }));
  expect((await failureOf(started().create(id, {}))).retryAfter).toBe(3600);
  // A retry would raise this to two, as sleeping takes no time here. The hour goes to the caller
  // in `retryAfter` instead.
  expect(asked('createDraft')).toBe(1);
});

// The draft still lists two files and they exist on disk; the product type alone keeps them back,
// and they are not told as missing.
test('A posted item gets the photos that are true of it, and no files', async () => {
  const shop = { shippingProfileId: 7001, returnPolicyId: 7101, readinessStateId: 7201 };
  edit({ productType: 'physical', ...shop });
  expect(await create()).toMatchObject({ photos: 2, files: 0, missing: [], notes: [] });
  expect(onlyListing().inventory?.readiness_state_id).toBe(7201);
});
