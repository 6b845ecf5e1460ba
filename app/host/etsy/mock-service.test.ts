/*
 * Exercises the mock Etsy service through its public calls, each test starting with a new service
 * and a connected shop. The helpers read the shared variables service and shop, which beforeEach
 * sets, so they work only once a test is running. Refusals are compared by their error code, which
 * codeOf turns into a plain string. Some tests also look into service.state to see that a refusal
 * or a repeat left no extra record.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { createDraft } from '@vantelle/selling/listing/draft';
import { toCreateDraftListing, type ListingBody } from '@vantelle/selling/listing/requests';
import type { EtsyQuestion } from '@vantelle/host-bridge';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { createMockService, type MockEtsyService } from './mock-service.ts';

let service: MockEtsyService;
let shop: string;
// State, ids and planned faults belong to a service, so a new one for each test keeps them from
// carrying over.
beforeEach(async () => {
  service = createMockService();
  shop = await connected();
});

async function connected(): Promise<string> {
  const { pending } = await service.connect();
  const answer = await service.completeConnect(pending);
  if (!answer.done) throw new Error('The shop was not connected.');
  return answer.connection.connectionId;
}

const BODY = toCreateDraftListing({
  ...createDraft(),
  title: 'Card',
  description: 'A card.',
  price: 6.5,
  taxonomyId: 111,
});
/**
 * The default operationId has 11 characters, within the 8 to 64 that createDraft accepts. Calling
 * this twice with the default gives the first listing again, not a second one.
 */
const make = async (body: ListingBody = BODY, operationId = 'op_12345678'): Promise<number> =>
  (await service.createDraft(shop, { operationId, designId: 'card', listing: body })).listingId;
const image = (listingId: number, operationId: string, name = 'a.jpg') =>
  service.uploadImage(shop, { listingId, operationId, path: name, name, rank: 1, altText: '' });
/**
 * The type is judged by name and the size is read at the path. The two are equal by default and
 * need no real file, since a missing one counts as 0 bytes.
 */
const file = (listingId: number, operationId: string, name: string, at = name) =>
  service.uploadFile(shop, { listingId, operationId, path: at, name, rank: 1 });
/**
 * Never rejects on a refusal, and a call that should have been refused shows up as 'fine' in the
 * comparison.
 */
const codeOf = (call: Promise<unknown>): Promise<string> =>
  call.then(
    () => 'fine',
    (failure: { code: string }) => failure.code,
  );

test('A second connection to the shop takes the place of the first', async () => {
  const first = shop;
  shop = await connected();
  expect(await service.status()).toMatchObject({ connected: true, connections: [{ connectionId: shop }] });
  expect(await codeOf(service.getShop(first))).toBe('NOT_CONNECTED');
  // Attempts are numbered from 1001, so this is one that the service never gave out.
  expect(await service.completeConnect('pending_1')).toEqual({ done: false });
  expect(await service.disconnect(shop)).toEqual({ disconnected: true });
  expect((await service.status()).connected).toBe(false);
});

test('An operation makes one listing, also when its answer is lost', async () => {
  service.faults.loseResponse('createDraft');
  expect(await codeOf(make())).toBe('NETWORK');
  const { listingId } = await service.getOperation(shop, 'op_12345678');
  // An empty body would be refused for a new listing. That it passes shows that a known operation
  // is answered before the body is checked.
  expect(await make({})).toBe(listingId);
  expect(await service.listListings(shop)).toMatchObject({ count: 1, results: [{ title: 'Card' }] });
});

test.each([
  ['a missing title', { title: '' }, 'INVALID_LISTING'],
  ['fourteen tags', { tags: Array(14).fill('tag') }, 'INVALID_TAG'],
  ['no shipping', { type: 'physical' }, 'INVALID_LISTING'],
])('A listing with %s is refused', async (_case, change, code) => {
  expect(await codeOf(make({ ...BODY, ...change }))).toBe(code);
  expect(service.state.listings.size).toBe(0);
});

test('Photos and files that are sent twice are there once, and only as many as Etsy takes', async () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'mock-etsy-'));
  // Registered as soon as the folder exists, so it is removed even if an expectation below fails.
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  const big = path.join(folder, 'big.pdf');
  fs.writeFileSync(big, '');
  // Lengthens the empty file to its full size without having to build that much content.
  fs.truncateSync(big, 20_000_001);
  const id = await make();
  expect(await image(id, 'one')).toEqual(await image(id, 'one'));
  expect(service.state.listings.get(id)?.images).toHaveLength(1);
  expect(await codeOf(file(id, 'svg', 'card.svg'))).toBe('UNSUPPORTED_FILE');
  expect(await codeOf(file(id, 'big', 'big.pdf', big))).toBe('FILE_TOO_LARGE');
  // The two refused files took no place, so all five of these fit and the sixth is one too many.
  for (const name of ['1', '2', '3', '4', '5']) await file(id, name, `${name}.pdf`);
  expect(await codeOf(file(id, 'six', '6.pdf'))).toBe('TOO_MANY_FILES');
});

test('Only a whole listing is published, with the fee confirmed', async () => {
  const id = await make();
  const publish = (confirmFee: unknown = true) =>
    codeOf(service.publish(shop, { listingId: id, confirmFee: confirmFee as true }));
  expect(await publish('yes')).toBe('FEE_NOT_CONFIRMED');
  // The missing image is found first, and after it the missing file. Both give the same code, so
  // the parts are added one at a time to show each refusal.
  expect(await publish()).toBe('INVALID_LISTING');
  await image(id, 'image');
  expect(await publish()).toBe('INVALID_LISTING');
  await file(id, 'file', 'card.pdf');
  expect(await publish()).toBe('fine');
  expect(await service.listListings(shop, { state: 'active' })).toMatchObject({ count: 1 });
});

test('Questions that were changed meanwhile are not replaced', async () => {
  const listingId = await make();
  const question: EtsyQuestion = { question_text: 'Name', question_type: 'text_input', required: true };
  const write = (expectedVersion: string) =>
    service.updatePersonalization(shop, { listingId, questions: [question], expectedVersion });
  expect(await write('v1')).toMatchObject({
    version: 'v2',
    questions: [{ question_id: expect.any(Number) }],
  });
  expect(await codeOf(write('v1'))).toBe('LISTING_CONFLICT');
});

test('The same setup is made once', async () => {
  const policy = { accepts_returns: true, accepts_exchanges: false, return_deadline: 14 };
  const made = await service.ensureSetup(shop, { kind: 'return_policy', policy });
  const again = await service.ensureSetup(shop, { kind: 'return_policy', policy });
  expect([made.created, again]).toEqual([true, { ...made, created: false }]);
  // The usual setup starts with two return policies, and the first call added the third. The count
  // would differ with PELLU_ETSY_MOCK_EMPTY_SHOP set to 1.
  expect((await service.getSetup(shop)).return_policies).toHaveLength(3);
});
