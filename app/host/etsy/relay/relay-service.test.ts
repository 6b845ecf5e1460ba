/*
 * Runs the whole relay service against a local peer that plays the relay, with a credential kept
 * in memory. A test usually connects first, may queue trouble or a made-up answer for a route with
 * `peer.next`, and then calls the service. It checks three things: what the caller gets, what the
 * peer was asked (`peer.asked`), and what the peer or the credential store holds afterwards. Peer,
 * credential and service are made anew before each test, so nothing carries over from one to the
 * next.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { createDraft } from '@vantelle/selling/listing/draft';
import { toCreateDraftListing } from '@vantelle/selling/listing/requests';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { openEtsyPeer, type EtsyPeer } from '../../../testing/etsy-peer.ts';
import { OWNER_KEY } from '../../../testing/etsy-peer-pairing.ts';
import { secretInMemory, type SecretPlace } from '../../sealed-file.ts';
import type { EtsyError } from '../errors.ts';
import { createRelayService, type RelayService } from './relay-service.ts';
import type { RelayOptions } from './send.ts';

let peer: EtsyPeer;
let credential: SecretPlace;
let service: RelayService;
// The order matters: `client` reads `peer` and `credential` when it is called, so both must be set
// before the service is made.
beforeEach(async () => {
  peer = await openEtsyPeer();
  onTestFinished(peer.close);
  credential = secretInMemory();
  service = client();
});

/**
 * Further clients made in a test share the credential unless the options replace it, so a shop
 * connected through one is connected for the others. Each has its own memory of the relay's mode
 * and its own pairing attempts.
 */
const client = (options: Partial<RelayOptions> = {}): RelayService =>
  createRelayService({ baseUrl: peer.base, credential, version: '1.2.3', ...options });
/**
 * Both handlers go to one `then`, so the error from `expect.fail` isn't taken for the awaited
 * failure, and a call that succeeds fails the test.
 */
const failureOf = (call: Promise<unknown>): Promise<EtsyError> =>
  call.then(
    () => expect.fail('It succeeded.'),
    (failure: EtsyError) => failure,
  );
/**
 * An entry reads like "POST connect/start". The space before the route makes the whole route match
 * and not just its tail.
 */
const askedFor = (route: string): EtsyPeer['asked'] =>
  peer.asked.filter(({ at }) => at.endsWith(` ${route}`));
/**
 * Completes at once, without waiting for a seller, so the result depends on what
 * `peer.pairing.consent` holds at that moment.
 */
const connect = async (by = service) => by.completeConnect((await by.connect()).pending);

const listing = toCreateDraftListing({
  ...createDraft(),
  title: 'Card',
  description: 'A card.',
  price: 6.5,
  taxonomyId: 111,
});
/**
 * The operation id is fixed, so sending this draft twice counts as repeating one operation.
 */
const draft = { operationId: 'op_12345678', designId: 'card', listing };

/** A file on disk to send. */
function fileOf(name: string, bytes: number): { path: string; name: string } {
  // Each file gets its own folder, which goes when the test ends. This therefore has to be called
  // while a test runs.
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'relay-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  const file = path.join(folder, name);
  fs.writeFileSync(file, Buffer.alloc(bytes, 'x'));
  return { path: file, name };
}

test('A listing reaches the shop with all that belongs to it', async () => {
  const connected = await connect();
  expect(connected).toMatchObject({
    done: true,
    connection: { shopId: 5_550_001, shopName: 'MockPaperStudio' },
  });
  expect(await service.status()).toMatchObject({ available: true, mode: 'public', connected: true });
  expect(await service.getShop('')).toMatchObject({ shopId: 5_550_001, currency: 'USD' });
  const { listingId } = await service.createDraft('', draft);
  const photo = {
    ...fileOf('Main.jpg', 900),
    listingId,
    operationId: 'op-img-1',
    rank: 1,
    altText: 'A card',
  };
  expect(await service.uploadImage('', photo)).toMatchObject({ rank: 1 });
  // The later `name` replaces the one from `fileOf`, while the path still leads to a.pdf. The name
  // sent thus has a space and curly quotes, and must come back unchanged.
  const file = {
    ...fileOf('a.pdf', 20_000),
    name: 'Invitation “5x7”.pdf',
    listingId,
    operationId: 'op-file-1',
  };
  expect(await service.uploadFile('', { ...file, rank: 1 })).toMatchObject({
    name: file.name,
    bytes: 20_000,
  });
  const video = { ...fileOf('Clip.mp4', 10), listingId, operationId: 'op-vid-1' };
  expect(await service.uploadVideo('', video)).toMatchObject({ reconciled: false });
  const offering = { values: ['S'], price: 20, quantity: 3, sku: '', enabled: true };
  const inventory = { properties: ['Size'], offerings: [offering] };
  expect(await service.setInventory('', { listingId, inventory })).toMatchObject({ products: [offering] });
  const attribute = { listingId, propertyId: 200, valueIds: [1], values: ['Black'], scaleId: null };
  expect(await service.setAttribute('', attribute)).toMatchObject({ property_id: 200 });
  const { version } = await service.getPersonalization('', listingId);
  const questions = [{ question_text: 'Name', question_type: 'text_input', required: true } as const];
  const write = { listingId, questions, expectedVersion: version };
  expect(await service.updatePersonalization('', write)).toMatchObject({ questions });
  // The first write has changed the version, so the same write with the old `expectedVersion` must
  // be refused.
  expect((await failureOf(service.updatePersonalization('', write))).code).toBe('LISTING_CONFLICT');
  expect(await service.publish('', { listingId, confirmFee: true })).toMatchObject({ state: 'active' });
  expect(await service.listListings('')).toMatchObject({ count: 1, results: [{ listingId, title: 'Card' }] });
  // Looks into the peer's own state, since answers alone wouldn't show that everything was stored
  // with the same listing.
  expect(peer.etsy.state.listings.get(listingId)).toMatchObject({
    designId: 'card',
    body: listing,
    inventory,
    attributes: { 200: { values: ['Black'] } },
    images: [{ name: 'Main.jpg', altText: 'A card' }],
  });
});

test.each(['lose', 'cut'] as const)(
  'What is sent again after its answer was %s is there once',
  async (trouble) => {
    await connect();
    // The trouble hits one answer only, after the peer has done the work. The caller sees NETWORK
    // although the draft exists, which is why `getOperation` then says 'succeeded'.
    peer.next('drafts', trouble);
    expect((await failureOf(service.createDraft('', draft))).code).toBe('NETWORK');
    expect(await service.getOperation('', draft.operationId)).toMatchObject({ state: 'succeeded' });
    // The same operation id finds the draft made before: `reconciled` is true and the peer still
    // has one listing.
    const { listingId, reconciled } = await service.createDraft('', draft);
    expect([reconciled, peer.etsy.state.listings.size]).toEqual([true, 1]);
    const photo = { ...fileOf('Main.jpg', 900), listingId, operationId: 'op-img-1', rank: 1, altText: '' };
    peer.next('images', trouble);
    expect((await failureOf(service.uploadImage('', photo))).code).toBe('NETWORK');
    await service.uploadImage('', photo);
    expect(peer.etsy.state.listings.get(listingId)?.images).toHaveLength(1);
  },
);

test('An answer that never comes ends by itself', async () => {
  await connect();
  // The 50 ms replace the usual limits, as the smaller number wins: 300,000 for an upload, 60,000
  // for a request and 15,000 for the mode.
  const hasty = client({ timeoutMs: 50 });
  const photo = { ...fileOf('Main.jpg', 9), listingId: 1, operationId: 'op-img-1', rank: 1, altText: '' };
  // One held answer for each of the three calls below. The same silence is reported differently:
  // an upload has its own timeout code, other requests give NETWORK, and `status` turns the
  // failure into a mode.
  for (const route of ['images', 'shop', 'status']) peer.next(route, 'hold');
  expect((await failureOf(hasty.uploadImage('', photo))).code).toBe('UPLOAD_TIMEOUT');
  expect((await failureOf(hasty.getShop(''))).code).toBe('NETWORK');
  expect(await hasty.status({ fresh: true })).toMatchObject({ available: false, mode: 'unreachable' });
});

/**
 * A body that isn't JSON, as something between the app and the relay may send it. The failure then
 * has to be worked out from the status and the headers.
 */
const html = (status: number, headers: Record<string, string> = {}) => ({
  status,
  headers,
  body: '<h1>No</h1>',
});
/**
 * The message holds words that must not turn up in a failure. A missing `code` is dropped by
 * `JSON.stringify`, so the status alone has to decide.
 */
const error = (status: number, code?: string, more = {}) => ({
  status,
  body: JSON.stringify({ error: { code, message: 'secret words', ...more } }),
});

// Each row has the answer, the expected code and a part of the expected detail. The server's name
// appears in lower case, or as "unknown" without a `server` header. The row with `{}` passes as a
// successful answer and fails only when the file's id is read from it.
test.each([
  [html(403, { server: 'CloudFront' }), 'UPLOAD_BLOCKED', 'HTTP 403 not JSON, from cloudfront'],
  [html(413, { server: 'nginx' }), 'FILE_TOO_LARGE', 'HTTP 413 not JSON, from nginx'],
  [html(502), 'ETSY_UNAVAILABLE', 'HTTP 502 not JSON, from unknown'],
  [html(200), 'UNKNOWN', 'HTTP 200 not JSON, from unknown'],
  [{ status: 200, body: '{}' }, 'UNKNOWN', 'an answer without listing_file_id'],
  [error(400, 'TOO_MANY_FILES'), 'TOO_MANY_FILES', 'HTTP 400 TOO_MANY_FILES'],
  [error(413, 'PAYLOAD_TOO_LARGE'), 'FILE_TOO_LARGE', 'HTTP 413 PAYLOAD_TOO_LARGE'],
  [error(429, 'RATE_LIMITED', { retry_after: 7 }), 'RATE_LIMITED', 'HTTP 429 RATE_LIMITED'],
  [error(500), 'ETSY_UNAVAILABLE', 'HTTP 500 ETSY_UNAVAILABLE'],
  [{ status: 302, headers: { location: '/elsewhere' } }, 'NETWORK', 'redirect'],
])('An upload that is answered with %j fails with %s', async (answer, code, detail) => {
  await connect();
  peer.next('files', answer);
  const file = { ...fileOf('a.pdf', 9), listingId: 1, operationId: 'op-file-1', rank: 1 };
  const failure = await failureOf(service.uploadFile('', file));
  expect(failure).toMatchObject({ code, ...(code === 'RATE_LIMITED' && { retryAfter: 7 }) });
  expect(failure.detail).toContain(detail);
  expect(failure.detail + failure.message).not.toMatch(/secret words|<h1>/);
  // One request and none to the redirect's target: a failed upload isn't repeated by itself, and a
  // redirect isn't followed.
  expect([askedFor('files').length, askedFor('/elsewhere').length]).toEqual([1, 0]);
});

// An answer counts only with a 2xx status and an `enabled` under `etsy` that fits the mode: true
// for 'public', false for the others. So a sound body with status 500 is refused, and so is
// `enabled: true` with 'owner', since true is compared with false.
test.each([
  html(403),
  { status: 200, body: '{"etsy": {' },
  { status: 500, body: '{"etsy": {"enabled": true, "mode": "public"}}' },
  { status: 200, body: '{"etsy": {"enabled": true, "mode": "owner"}}' },
  { status: 200, body: '{"etsy": {"mode": "everyone"}}' },
  { status: 200, body: '{"enabled": true, "mode": "public"}' },
])('With %j the service counts as unreachable, until it answers', async (answer) => {
  // Two bad answers are queued because `status` and `connect` each ask for the mode: a failed look
  // isn't remembered, and connecting asks afresh anyway.
  for (const _ of ['status', 'connect']) peer.next('status', answer);
  const unreachable = { available: false, mode: 'unreachable', connected: false, connections: [] };
  expect(await service.status()).toEqual(unreachable);
  expect((await failureOf(service.connect())).code).toBe('SERVICE_UNREACHABLE');
  expect(askedFor('connect/start')).toEqual([]);
  expect(await service.status()).toMatchObject({ available: true, mode: 'public' });
  await service.status();
  // Two bad looks and one good one make three. The last `status` call asks nothing, because a
  // known mode is believed for a minute.
  expect(askedFor('status')).toHaveLength(3);
});

test('While only the owner may connect, the key opens that and goes nowhere else', async () => {
  // `enabled` has to be false here; with true the answer would contradict itself and count as
  // unreachable.
  peer.pairing.told = { enabled: false, mode: 'owner' };
  expect(await service.status()).toMatchObject({ available: false, mode: 'limited' });
  expect((await failureOf(service.connect())).code).toBe('SERVICE_UNAVAILABLE');
  // Without a key the client refuses by itself. A wrong key is sent, and the refusal comes from
  // the peer.
  expect((await failureOf(client({ ownerKey: 'wrong' }).connect())).code).toBe('SERVICE_UNAVAILABLE');
  const owner = client({ ownerKey: OWNER_KEY });
  expect(await connect(owner)).toMatchObject({ done: true });
  // This client has no owner key, but it shares the credential that the owner's client has just
  // stored, so it shows the shop as connected.
  expect(await service.status()).toMatchObject({ mode: 'owner-test', connected: true });
  peer.pairing.told = { enabled: true, mode: 'public' };
  // Connecting looks up the mode afresh, finds 'public' and leaves the key out. That is why only
  // one request below carries it.
  await connect(owner);
  const carrying = peer.asked.filter(({ headers }) => headers['x-pellu-owner-key'] === OWNER_KEY);
  expect(carrying.map(({ at }) => at)).toEqual(['POST connect/start']);
  for (const { headers } of peer.asked) expect(headers['user-agent']).toBe('Vantelle-desktop/1.2.3');
});

test('A connection that was allowed survives a lost answer and a locked key store', async () => {
  peer.pairing.consent = 'pending';
  const { pending } = await service.connect();
  expect(await service.completeConnect(pending)).toEqual({ done: false });
  peer.pairing.consent = 'connected';
  // The peer has already allowed the connection when its answer is lost. The attempt's token is
  // kept on such a failure, so completing can be tried again.
  peer.next('connect/complete', 'lose');
  expect((await failureOf(service.completeConnect(pending))).code).toBe('NETWORK');
  // While the store is locked nothing is asked, because a credential given now would have no place
  // to go. The attempt stays open.
  credential.locked = () => true;
  expect(await service.completeConnect(pending)).toEqual({ done: false });
  credential.locked = () => false;
  expect(await service.completeConnect(pending)).toMatchObject({ done: true });
  expect(credential.get()).toBe(peer.pairing.credential);
  // The relay keeps only connections that have been used.
  expect(peer.asked.at(-1)).toMatchObject({ at: 'GET connection' });
  // The token went when the attempt succeeded, so the same id now reads as expired.
  expect(await service.completeConnect(pending)).toMatchObject({ final: true, status: 'expired' });
});

test('Nothing is connected when the seller declines, or when nothing secret can be kept', async () => {
  peer.pairing.consent = 'denied';
  expect(await connect()).toEqual({ done: false, final: true, status: 'denied' });
  const before = peer.asked.length;
  // Storage is checked before the mode is looked up, so not even a status request goes out.
  const keyless = client({ credential: { ...secretInMemory(), available: () => false } });
  expect((await failureOf(keyless.connect())).message).toContain('no protected storage');
  expect(peer.asked).toHaveLength(before);
});

test('A credential that the relay has forgotten goes, and a newer one stays', async () => {
  await connect();
  const old = credential.get()!;
  peer.pairing.credential = null;
  // Not awaited yet: the request has already taken the old credential when the newer one is stored
  // below. The refusal concerns the old one, so the newer must stay.
  const asked = failureOf(service.getShop(''));
  // Changes only the last character, to one that surely differs, so the length stays the same.
  const newer = old.replace(/.$/, (last) => (last === 'A' ? 'B' : 'A'));
  credential.set(newer);
  expect((await asked).code).toBe('NOT_CONNECTED');
  expect(credential.get()).toBe(newer);
  // This request carries the newer credential, which the peer doesn't know either, so now that one
  // is dropped.
  expect(await service.status()).toMatchObject({ available: true, connected: false });
  expect(credential.get()).toBeNull();
});

test('A shop that is left leaves no credential, whatever the relay answers', async () => {
  await connect();
  expect(await service.disconnect('')).toMatchObject({ disconnected: true, note: expect.any(String) });
  // With no credential left there is nobody to say goodbye for, so the answer has no note.
  expect(await service.disconnect('')).toEqual({ disconnected: true });
  await connect();
  peer.next('disconnect', html(502));
  expect((await failureOf(service.disconnect(''))).code).toBe('ETSY_UNAVAILABLE');
  expect(credential.get()).toBeNull();
});

test('What costs money is sent only when it was confirmed', async () => {
  await connect();
  const before = peer.asked.length;
  // The cast gets a wrong value past the compiler, so that the check at run time is what gets
  // tested.
  const confirm = 'yes' as unknown as true;
  expect((await failureOf(service.publish('', { listingId: 1, confirmFee: confirm }))).code).toBe(
    'FEE_NOT_CONFIRMED',
  );
  expect(peer.asked).toHaveLength(before);
});

test('What stands on Etsy is changed only when it was confirmed', async () => {
  await connect();
  const file = { listingId: 7, fileId: 1, keepFileId: 2 };
  const before = peer.asked.length;
  const unsure = 'yes' as unknown as true;
  for (const call of [
    service.deleteFile('', { ...file, confirm: unsure }),
    service.deleteVideo('', { listingId: 7, videoId: 1, confirm: unsure }),
    service.appendDescription('', { listingId: 7, expected: '', text: 'More', confirm: unsure }),
  ])
    expect((await failureOf(call)).code).toBe('UNKNOWN');
  expect(peer.asked).toHaveLength(before);
  const headers = { 'content-type': 'application/json' };
  // 'no' is a truthy string, yet it must read as false.
  const body = JSON.stringify({ deleted: true, already_gone: 'no', files_left: 1 });
  peer.next('files/delete', { status: 200, headers, body });
  expect(await service.deleteFile('', { ...file, confirm: true })).toEqual({
    deleted: true,
    alreadyGone: false,
    filesLeft: 1,
  });
});

test('A credential travels over HTTPS or stays on this computer', () => {
  // The address is checked while the service is being made, so this throws at once and not as a
  // rejected promise.
  expect(() => client({ baseUrl: 'http://relay.example' })).toThrow('HTTPS');
  expect(client({ baseUrl: 'https://relay.example' }).kind).toBe('remote');
});
