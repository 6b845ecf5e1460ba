import fs from 'node:fs';
import path from 'node:path';
import type { CreatedShare, ListedShare, ShareAge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { testHost, withElements, type TestHost } from '../test-host.ts';
import { startService } from './share-service.fixture.ts';

const WHOLE = { schema: 'v4', fields: [], slots: [], pages: [] };

interface Sharing {
  host: TestHost;
  id: string;
  create(wanted?: object): Promise<CreatedShare>;
  ask<Answer>(channel: string, ...args: unknown[]): Promise<Answer>;
  listed(): Promise<ListedShare[]>;
}

/** A card with one photo in a library, and somebody who shares it. */
async function card(): Promise<Sharing> {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 50, height: 70 });
  const { ref } = await host.vault.addAsset(id, new TextEncoder().encode('photo'), { ext: 'webp' });
  host.vault.updateDocument(id, withElements(host, id, { type: 'image', src: ref }));
  const ask: Sharing['ask'] = (channel, ...args) => host.desktop.call(`share:${channel}`, ...args);
  return {
    host,
    id,
    ask,
    create: (wanted) => ask('create', { source: { kind: 'design', id }, selection: WHOLE, ...wanted }),
    listed: async () => (await ask<{ shares: ListedShare[] }>('list', { kind: 'design', id })).shares,
  };
}

const recordsIn = (host: TestHost): string => fs.readFileSync(path.join(host.folder, 'shares.json'), 'utf8');

test('a card becomes a link, which can be brought up to date and deleted', async () => {
  const { asked, replies } = await startService();
  const { host, id, ask, create, listed } = await card();
  expect(await ask('candidates', { kind: 'design', id })).toEqual({ designId: id, title: 'Card', pages: 1 });
  expect(await listed()).toEqual([]);
  expect(asked).toEqual([]);

  const made = await create({ expiresAt: 4_000_000_000, codeLabel: ' ' });
  expect(made).toMatchObject({
    shareId: 'share1',
    code: 'ABC-123',
    codeLabel: 'Customer',
    report: { files: 1 },
  });
  const [owner, created, one, other, commit, access] = asked;
  // Files are sent side by side.
  const [photo, document] = [one!, other!].toSorted((first, second) => (first.at < second.at ? -1 : 1));
  const sent = [owner, created, photo, document, commit, access];
  expect(sent.map((each) => [each!.at.slice(-12), each!.headers['x-share-token']])).toEqual([
    ['owner', undefined],
    ['create', 'token'],
    [expect.stringMatching(/\.webp$/), undefined],
    ['package.json', undefined],
    ['commit', 'token'],
    ['ccess-create', 'token'],
  ]);
  expect(photo).toMatchObject({ body: 'photo', headers: { 'content-type': 'application/octet-stream' } });
  // The code goes on working when the link gets more time.
  expect(JSON.parse(access!.body)).toMatchObject({ expiresAt: null });
  expect(recordsIn(host)).not.toContain('ABC-123');
  expect(await listed()).toMatchObject([{ id: 'share1', revision: 1, canUpdate: true, access: [] }]);

  expect(await ask<ShareAge>('stale', 'share1')).toMatchObject({ outOfDate: false });
  host.vault.rename(id, 'Other card');
  expect(await ask<ShareAge>('stale', 'share1')).toMatchObject({ outOfDate: true });
  replies.revision = (wanted) => {
    delete replies.revision;
    return { ok: false, error: 'conflict', message: 'Taken', nextRevision: Number(wanted.revision) + 5 };
  };
  expect(await ask('update', { shareId: 'share1' })).toMatchObject({ revision: 7 });
  expect(JSON.parse(asked.findLast(({ at }) => at === 'package.json')!.body)).toMatchObject({
    revision: 7,
    title: 'Card',
  });
  expect(await ask<ShareAge>('stale', 'share1')).toMatchObject({ outOfDate: false });

  expect(await ask('delete', 'share1')).toEqual({ ok: true });
  expect(JSON.parse(recordsIn(host))).toEqual({});
  expect(await ask('update', { shareId: 'share1' })).toMatchObject({ error: { code: 'unknown' } });
});

test('a link that was cut off in the middle is never listed, and goes once the service is back', async () => {
  const { replies, shares } = await startService();
  const { create, listed } = await card();
  replies.commit = () => 500;
  replies.delete = () => 'gone';
  expect(await create()).toEqual({
    error: { code: 'server', message: 'The share server answered unexpectedly.' },
  });
  expect(shares.size).toBe(1);
  expect(await listed()).toEqual([]);
  delete replies.delete;
  expect(await listed()).toEqual([]);
  await vi.waitFor(() => expect(shares.size).toBe(0));
});

test('a link stands when this computer can’t write down what it was made of', async () => {
  await startService();
  const { host, create } = await card();
  fs.mkdirSync(path.join(host.folder, 'shares.json'));
  const { code, report } = await create();
  expect([code, report.notes]).toEqual(['ABC-123', [expect.stringMatching(/can’t be updated from here/)]]);
});

test('a product is shared as the design that is printed on it', async () => {
  const { asked } = await startService();
  const { host, id, ask } = await card();
  const product = await host.desktop.call<{ id: string }>('products:create', {
    name: 'Invitation',
    designId: id,
    category: 'printed_invitation',
    providerType: 'manual',
  });
  const source = { kind: 'product', id: product.id };
  expect(await ask('create', { source, selection: WHOLE })).toMatchObject({ code: 'ABC-123' });
  expect(JSON.parse(asked[1]!.body)).toMatchObject({ title: 'Invitation', source });
});

test.each([
  [{ expiresAt: 1.5 }, 'Choose when the share expires, or no expiry.'],
  [{ source: { kind: 'design', id: '../x' } }, 'Which design?'],
  [{ source: { kind: 'product', id: 'x' } }, 'That product is no longer in your library.'],
  [{ selection: { schema: 'v3' } }, 'This copy of Vantelle can only share whole designs.'],
])('%j makes no link', async (wanted, message) => {
  const { asked } = await startService();
  const { create } = await card();
  expect(await create(wanted)).toMatchObject({ error: { message } });
  expect(asked).toEqual([]);
});
