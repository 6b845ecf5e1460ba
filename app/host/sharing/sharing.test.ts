/*
 * Runs the share channels of a test host against a share peer that keeps what it is sent in a
 * folder. card() sets up both with a one-photo design; the tests call the channels as a window
 * would and compare the answers with the peer's files, the routes it was asked and the records in
 * shares.json. cutOff and loseAnswer replace fetch so that a request fails before or after the
 * peer has acted, and vi.restoreAllMocks() brings the connection back in the middle of a test.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { CreatedShare, ListedShare, ShareAge } from '@vantelle/host-bridge';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openSharePeer, type SharePeer } from '../../testing/share-peer.ts';
import { testHost, withElements, type TestHost } from '../test-host.ts';

/**
 * With schema 'v4' the design is packed whole, so the empty lists don't count as a selection
 * without anything in it.
 */
const WHOLE = { schema: 'v4', fields: [], slots: [], pages: [] };

interface Sharing {
  host: TestHost;
  id: string;
  peer: SharePeer;
  /** The files that the service has of a version. */
  sent(shareId: string, revision: number): Record<string, string>;
  create(wanted?: object): Promise<CreatedShare>;
  ask<Answer>(channel: string, ...args: unknown[]): Promise<Answer>;
  listed(): Promise<ListedShare[]>;
}

/** A card with one photo, and a service where it can be shared. */
async function card(): Promise<Sharing> {
  const host = await testHost();
  const folder = path.join(host.folder, 'service');
  const peer = await openSharePeer({ folder });
  vi.stubEnv('PELLU_SHARE_API', peer.base);
  // Registered before the design is made, so that the peer is closed and the variable and fetch
  // are put back even when a later step or the test itself fails.
  onTestFinished(() => {
    vi.unstubAllEnvs();
    vi.restoreAllMocks();
    peer.close();
  });
  const { id } = host.vault.createDesign({ name: 'Card', width: 50, height: 70 });
  // The bytes are just the word 'photo', so a test can recognize the file among those the peer has
  // received by reading it as text.
  const { ref } = await host.vault.addAsset(id, new TextEncoder().encode('photo'), { ext: 'webp' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }));
  const ask: Sharing['ask'] = (channel, ...args) => host.desktop.call(`share:${channel}`, ...args);
  return {
    host,
    id,
    peer,
    ask,
    // The peer keeps a version under folder/shareId/revision. A version that was never sent has no
    // folder, and reading it fails the test.
    sent(shareId, revision) {
      const version = path.join(folder, shareId, String(revision));
      const names = fs.readdirSync(version);
      return Object.fromEntries(
        names.map((name) => [name, fs.readFileSync(path.join(version, name), 'utf8')]),
      );
    },
    // What a test wants is spread last, so it can replace the source or the selection as well as
    // add to them.
    create: (wanted) => ask('create', { source: { kind: 'design', id }, selection: WHOLE, ...wanted }),
    listed: async () => (await ask<{ shares: ListedShare[] }>('list', { kind: 'design', id })).shares,
  };
}

/** From here on, the service can't be reached where an address ends so. */
function cutOff(ending: RegExp): void {
  // Kept from before the spy is set: calling globalThis.fetch inside the replacement would call
  // the replacement again.
  const reach = globalThis.fetch;
  vi.spyOn(globalThis, 'fetch').mockImplementation((address, sent) =>
    ending.test(String(address)) ? Promise.reject(new TypeError('cut off')) : reach(address, sent),
  );
}

/** The service does what it is asked on this route, and nobody hears of it; from then on it can't be reached. */
function loseAnswer(route: string): void {
  const reach = globalThis.fetch;
  let isLost = false;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, sent) => {
    // The order matters. On the first request to the route isLost is still false, so the service
    // gets it and acts; only then is isLost set and the answer thrown away. Later requests, to
    // whatever route, fail without being sent, so the host can't tidy up either.
    const answer = isLost ? null : await reach(address, sent);
    isLost ||= String(address).endsWith(`/${route}/`);
    if (!answer || isLost) throw new TypeError('lost');
    return answer;
  });
}

const recordsIn = (host: TestHost): string => fs.readFileSync(path.join(host.folder, 'shares.json'), 'utf8');

test('a photo that was deleted goes along with the design that still shows it', async () => {
  const { host, id, create, sent } = await card();
  const { hash } = host.vault.listAssets()[0]!;
  // The design still has the image element, so only the file goes; force removes it although it is
  // in use.
  await host.vault.removeAsset(hash, { force: true });
  const { shareId, report } = await create();
  expect(report.notes).toEqual([]);
  expect(Object.values(sent(shareId, 1))).toContain('photo');
  // The file came back while the link was packed, so it can be removed once more, this time to see
  // that opening the design brings it back too.
  await host.vault.removeAsset(hash, { force: true });
  await host.desktop.call('etsy:open', id);
  expect(host.vault.fileOf(hash)).not.toBeNull();
});

test('a card becomes a link, which can be brought up to date and deleted', async () => {
  const { host, id, peer, ask, sent, create, listed } = await card();
  expect(await ask('candidates', { kind: 'design', id })).toEqual({ designId: id, title: 'Card', pages: 1 });
  expect(await listed()).toEqual([]);
  // No link was made yet, so there is no key, and the list is answered without asking the service.
  expect(peer.asked).toEqual([]);

  // The label is a single space, which is cleaned away and replaced by 'Customer'.
  const { shareId, code, ...made } = await create({ expiresAt: 4_000_000_000, codeLabel: ' ' });
  expect(made).toMatchObject({ codeLabel: 'Customer', report: { files: 1 } });
  // package.json describes the version, and what is left are the files it must name: here one, the
  // photo.
  const { 'package.json': document, ...files } = sent(shareId, 1);
  expect(JSON.parse(document!)).toMatchObject({ revision: 1, title: 'Card', files: Object.keys(files) });
  expect(Object.values(files)).toEqual(['photo']);
  expect(code).not.toBe('');
  // The code is handed out once, in the answer to create; the records on disk must not hold it.
  expect(recordsIn(host)).not.toContain(code);
  expect(await listed()).toMatchObject([
    { id: shareId, revision: 1, canUpdate: true, access: [{ label: 'Customer', revoked: false }] },
  ]);

  expect(await ask<ShareAge>('stale', shareId)).toMatchObject({ outOfDate: false });
  // A new name is enough to make the link out of date, though no element has changed.
  host.vault.rename(id, 'Other card');
  expect(await ask<ShareAge>('stale', shareId)).toMatchObject({ outOfDate: true });
  // Both want the same number, and one has to pack the card again.
  const updates = [1, 2].map(() => ask<{ revision: number }>('update', { shareId }));
  // Either update may win number 2, and the other then gets 3, so the numbers are compared as
  // sets.
  const revisions = (await Promise.all(updates)).map(({ revision }) => revision);
  expect(new Set(revisions)).toEqual(new Set([2, 3]));
  // The link keeps its own title through updates, although the design is now called 'Other card'.
  expect(JSON.parse(sent(shareId, 3)['package.json']!)).toMatchObject({ revision: 3, title: 'Card' });
  expect(await ask<ShareAge>('stale', shareId)).toMatchObject({ outOfDate: false });

  expect(await ask('delete', shareId)).toEqual({ ok: true });
  expect([await listed(), JSON.parse(recordsIn(host))]).toEqual([[], {}]);
  // The record went with the link, so nothing tells any more what it could be packed from.
  expect(await ask('update', { shareId })).toMatchObject({ error: { code: 'unknown' } });
});

test('codes come and go, and a link is turned off, given another name and no end', async () => {
  const { ask, create, listed } = await card();
  const { shareId } = await create({ expiresAt: 4_000_000_000 });
  const { code } = await ask<{ code: string }>('access-create', { shareId, label: ' Ann ' });
  expect(code).not.toBe('');
  // The first access is the code that came with the link; the one for Ann was added after it.
  const [first] = (await listed())[0]!.access;
  await ask('access-revoke', { shareId, accessId: first!.id });
  // A null expiry is sent on and removes the end; leaving the field out would leave the expiry
  // alone.
  await ask('settings', { shareId, title: 'Party', status: 'disabled', expiresAt: null });
  expect(await listed()).toMatchObject([
    {
      title: 'Party',
      status: 'disabled',
      expiresAt: null,
      access: [{ revoked: true }, { label: 'Ann', revoked: false }],
    },
  ]);
});

test('a link that was cut off in the middle is never listed, and goes once the service is back', async () => {
  const { peer, create, listed } = await card();
  // Cuts off the photo's upload and also the deletion, so the host can't clear up the unfinished
  // link while create is failing.
  cutOff(/\/(?:upload\/.*webp.*|delete\/)$/);
  expect(await create()).toMatchObject({
    error: { code: 'offline', message: expect.stringMatching(/^The upload was interrupted/) },
  });
  expect(await listed()).toEqual([]);
  vi.restoreAllMocks();
  expect(await listed()).toEqual([]);
  // The list doesn't wait for the deletion, so the test has to wait until the peer has heard of
  // it.
  await vi.waitFor(() => expect(peer.asked.at(-1)!.route).toBe('delete'));
});

test.each(['access-create', 'commit'])(
  'a link that is complete at the service, but whose %s was never answered, has no code: it goes instead of being listed',
  async (route) => {
    const { peer, create, listed } = await card();
    // The peer has carried out this step, so the link may be complete there; the host never got an
    // answer that would let it show the code.
    loseAnswer(route);
    expect(await create()).toMatchObject({ error: { code: 'offline' } });
    vi.restoreAllMocks();
    expect(await listed()).toEqual([]);
    await vi.waitFor(() => expect(peer.asked.at(-1)!.route).toBe('delete'));
  },
);

test('a change whose answer was lost is known once the service tells how things are', async () => {
  const { host, id, ask, create, listed } = await card();
  const { shareId } = await create();
  host.vault.rename(id, 'Other card');
  loseAnswer('commit');
  // The service has revision 2 by now, while this computer knows only that it sent it.
  expect(await ask('update', { shareId })).toMatchObject({ error: { code: 'offline' } });
  vi.restoreAllMocks();
  expect(await listed()).toMatchObject([{ revision: 2 }]);
  // Listing has settled the open version: the record now describes the design under its new name.
  expect(await ask<ShareAge>('stale', shareId)).toMatchObject({ outOfDate: false });

  // Here the request never arrives, so the link stays active and the list names the wish that
  // wasn't carried out.
  cutOff(/settings/);
  await ask('settings', { shareId, status: 'disabled' });
  vi.restoreAllMocks();
  expect(await listed()).toMatchObject([{ status: 'active', undone: 'disabled' }]);
  // This time the service does turn the link off and only the answer is lost, so the next list
  // finds the wish fulfilled and drops it.
  loseAnswer('settings');
  await ask('settings', { shareId, status: 'disabled' });
  vi.restoreAllMocks();
  const [link] = await listed();
  expect([link!.status, link!.undone]).toEqual(['disabled', undefined]);
});

test('a link stands when this computer can’t write down what it was made of', async () => {
  const { host, create } = await card();
  // A folder in the place of the file exists but can't be read as one, so writing a record fails,
  // while the service is reached as usual.
  fs.mkdirSync(path.join(host.folder, 'shares.json'));
  const { code, report } = await create();
  expect([code, report.notes]).toEqual([
    expect.any(String),
    [expect.stringMatching(/can’t be updated from here/)],
  ]);
});

test('a product is shared as the design that is printed on it', async () => {
  const { host, id, ask, sent } = await card();
  const product = await host.desktop.call<{ id: string }>('products:create', {
    name: 'Invitation',
    designId: id,
    category: 'printed_invitation',
    providerType: 'manual',
  });
  const source = { kind: 'product', id: product.id };
  // The third argument asks for the items as well; the product suggests its selection from the
  // design's only page.
  expect(await ask('candidates', source, true)).toMatchObject({
    items: { suggested: { preset: 'personalize', pages: [0] }, variables: [] },
  });
  const { shareId } = await ask<CreatedShare>('create', { source, selection: WHOLE });
  // The package bears the product's name, not 'Card', the name of the design it is made from.
  expect(JSON.parse(sent(shareId, 1)['package.json']!)).toMatchObject({ title: 'Invitation' });
  expect(await ask('list', source)).toMatchObject({ shares: [{ id: shareId }] });
});

// '../x' doesn't fit the pattern for ids, while 'x' does and fails only because no such product is
// stored. In the last row the selection is empty too, but the complaint about formats comes first.
test.each([
  [{ expiresAt: 1.5 }, 'Choose when the share expires, or no expiry.'],
  [{ source: { kind: 'design', id: '../x' } }, 'Which design?'],
  [{ source: { kind: 'product', id: 'x' } }, 'That product is no longer in your library.'],
  [{ selection: {} }, 'Choose at least one text, picture or shape that customers may change.'],
  [{ selection: {}, formats: ['mp4'] }, 'Choose at least one download format.'],
])('%j makes no link', async (wanted, message) => {
  const { peer, create } = await card();
  expect(await create(wanted)).toMatchObject({ error: { message } });
  // The refusal comes before the service is asked for anything, so no unfinished link is left
  // there.
  expect(peer.asked).toEqual([]);
});
