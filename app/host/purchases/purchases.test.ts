import fs from 'node:fs';
import path from 'node:path';
import type { PurchaseImport, PurchaseList, QuorrinConnection, QuorrinStatus } from '@vantelle/host-bridge';
import { writePackage } from '@vantelle/package-io';
import { sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import sharp from 'sharp';
import { expect, onTestFinished, test, vi } from 'vitest';
import { WebShopPeer, type SoldDesign } from '../../testing/web-shop-peer.ts';
import { testHost, type TestHost } from '../test-host.ts';

const PICTURE = Buffer.from('a picture');

function sold(title: string, more: Partial<SoldDesign> = {}): SoldDesign {
  const { manifest, ...rest } = samplePackage(sampleDocument([[]], { name: title }));
  const id = title.toLowerCase().replaceAll(' ', '-');
  return {
    title,
    content: writePackage({ ...rest, manifest: { ...manifest, id } }),
    picture: PICTURE,
    ...more,
  };
}

interface Shopping {
  host: TestHost;
  shop: WebShopPeer;
  ask<Answer = PurchaseList>(channel: string, ...args: unknown[]): Promise<Answer>;
  /** Presses Connect; the answer comes with what the browser shows in the end. */
  connect(choice?: 'allow' | 'refuse'): Promise<[QuorrinConnection, string]>;
  times(request: string): number;
}

/** A shop whose customers own these designs, and the host of somebody who may connect to it. */
async function shopping(...designs: SoldDesign[]): Promise<Shopping> {
  const host = await testHost();
  const shop = await new WebShopPeer(designs).open();
  vi.stubEnv('PELLU_QUORRIN_API', shop.base);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    vi.useRealTimers();
    shop.close();
  });
  const ask: Shopping['ask'] = (channel, ...args) => host.desktop.call(`quorrin:${channel}`, ...args);
  return {
    host,
    shop,
    ask,
    async connect(choice) {
      const connecting = ask<QuorrinConnection>('connect');
      const page = await vi.waitUntil(() => host.desktop.opened.pop());
      const seen = await shop.visit(page, choice);
      return [await connecting, seen];
    },
    times: (request) => shop.asked.filter((one) => one === request).length,
  };
}

const TOKEN = 'POST /api/vantelle/token';

test('a customer connects and finds their purchases, also when the shop is out of reach', async () => {
  const { host, shop, ask, connect, times } = await shopping(sold('Card'), sold('Sign'), sold('Menu'));
  expect(await connect()).toEqual([
    { ok: true, account: { name: 'Ada Buyer' } },
    expect.stringContaining('<h1>Connected</h1>'),
  ]);
  expect(await ask('purchases')).toMatchObject({ connected: true, items: [], stale: true });
  expect((await ask('refresh')).items).toHaveLength(2);
  const { items, ...rest } = await ask('more');
  expect(items.map(({ title }) => title)).toEqual(['Card', 'Sign', 'Menu']);
  expect(rest).toMatchObject({ nextCursor: null, stale: false });

  shop.close();
  expect(await ask('purchases')).toMatchObject({ items, stale: false });
  const picture = await host.desktop.fileFor(items[0]!.thumbnailUrl!);
  expect(fs.readFileSync(picture!)).toEqual(PICTURE);
  const { error, ...kept } = await ask('refresh');
  expect(error).toMatchObject({ code: 'offline' });
  expect(kept.items).toEqual(items);
  expect(times(TOKEN)).toBe(1);

  const files = fs.readdirSync(host.folder).filter((name) => name.startsWith('quorrin-'));
  const list = fs.readFileSync(path.join(host.folder, 'quorrin-purchases.json'), 'utf8');
  expect(files).toEqual(['quorrin-account.bin', 'quorrin-purchases.json']);
  expect(list).not.toMatch(/example\.com|Q-1001|acc_|ref_/);
  expect(await ask('logout')).toEqual({ ok: true });
  expect(fs.readdirSync(host.folder).join()).not.toMatch(/quorrin|purchase/);
});

test('an import asks before it replaces a design, and the answer costs no second download', async () => {
  const { host, ask, connect, times } = await shopping(sold('Card'));
  await connect();
  const [{ entitlementId }] = (await ask('refresh')).items as [PurchaseList['items'][number]];
  const take = (decision?: string) => ask<PurchaseImport>('import', entitlementId, { decision });
  expect(await take()).toMatchObject({ ok: true, id: 'card', replaced: false });
  expect(host.vault.rowOf('card')).toMatchObject({ name: 'Card', origin_source: 'quorrin' });
  expect((await ask('refresh')).imported).toEqual({ [entitlementId]: 'card' });

  const question = { existingName: 'Card', choices: ['update', 'copy', 'cancel'] };
  expect(await take()).toMatchObject({ ok: false, collision: question });
  expect(await take('replace')).toMatchObject({ ok: false, collision: question });
  expect(await take('update')).toMatchObject({ ok: true, id: 'card', replaced: true });
  expect(times(`GET /files/${entitlementId}`)).toBe(2);
  await take();
  expect(await take('cancel')).toEqual({ ok: false, cancelled: true });
  host.vault.remove('card');
  expect((await ask('purchases')).imported).toEqual({});
  expect(await ask('import', 'ent_bad')).toMatchObject({ error: { code: 'not_found' } });
});

test('a purchase with the id of a design that the person made comes beside it, and is updated there', async () => {
  const { host, ask, connect } = await shopping(sold('Card'));
  await host.vault.importPackage(samplePackage(sampleDocument([[]], { name: 'Mine' })), { id: 'card' });
  await connect();
  const [{ entitlementId }] = (await ask('refresh')).items as [PurchaseList['items'][number]];
  const take = (decision?: string) => ask<PurchaseImport>('import', entitlementId, { decision });
  // Whatever is asked for: there is nothing of the shop's yet that could be updated.
  const beside = await take('update');
  expect(beside).toMatchObject({ ok: true, replaced: false });
  const { id } = beside as { id: string };
  expect(await take()).toMatchObject({ ok: false, collision: { id } });
  expect(await take('update')).toMatchObject({ ok: true, id, replaced: true });
  expect(await take('copy')).toMatchObject({ ok: true, replaced: false });
  expect(host.vault.rowOf('card')).toMatchObject({ name: 'Mine' });
  expect(host.vault.list()).toHaveLength(3);
});

test('a purchase whose picture has too many pixels for the window shows without it', async () => {
  const create = { width: 8400, height: 8400, channels: 3, background: 'white' } as const;
  const picture = await sharp({ create }).png().toBuffer();
  const { host, ask, connect } = await shopping(sold('Banner', { picture }));
  await connect();
  const { items } = await ask('refresh');
  expect(await host.desktop.fileFor(items[0]!.thumbnailUrl!)).toBeNull();
});

test('pictures that no purchase has any more go after a month', async () => {
  const { host, ask, connect } = await shopping(sold('Card'));
  await connect();
  const earlier = path.join(host.folder, 'purchase-pictures', 'earlier.jpg');
  fs.mkdirSync(path.dirname(earlier));
  fs.writeFileSync(earlier, PICTURE);
  fs.utimesSync(earlier, 0, 0);
  await ask('refresh');
  expect(fs.existsSync(earlier)).toBe(false);
});

test('requests that find the token spent share one new one', async () => {
  const { shop, ask, connect, times } = await shopping(sold('Card'), sold('Sign'));
  await connect();
  const [first] = (await ask('refresh')).items;
  shop.customers.expire();
  const [list, design] = await Promise.all([ask('refresh'), ask('import', first!.entitlementId)]);
  expect([list.error, design]).toMatchObject([undefined, { ok: true }]);
  expect(times(TOKEN)).toBe(2);

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2 * 60 * 60_000 });
  await Promise.all([ask('refresh'), ask('refresh')]);
  expect(times(TOKEN)).toBe(3);

  shop.customers.disconnectAll();
  expect(await ask('refresh')).toMatchObject({ connected: false, error: { code: 'connection_expired' } });
});

test.each<SoldDesign['trouble']>(['changed', 'endless'])(
  'a package that comes %s is refused, and the library stays as it was',
  async (trouble) => {
    const { host, ask, connect } = await shopping(sold('Card', { trouble }));
    await connect();
    const [item] = (await ask('refresh')).items;
    const error = { message: 'The design did not arrive whole. Try importing it again.' };
    expect(await ask('import', item!.entitlementId)).toMatchObject({ error });
    expect(host.vault.has('card')).toBe(false);
  },
);

test('the next customer sees nothing of the last one’s purchases, also when those arrive late', async () => {
  const { shop, ask, connect } = await shopping(sold('Card'));
  await connect();
  await ask('refresh');
  const reach = globalThis.fetch;
  const late = Promise.withResolvers<void>();
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...asked) => {
    const answer = await reach(...asked);
    await late.promise;
    return answer;
  });
  onTestFinished(() => void vi.restoreAllMocks());
  const refreshing = ask('refresh');
  shop.customer = { id: 'c2', name: 'Bob' };
  await connect();
  late.resolve();
  expect(await refreshing).toMatchObject({ account: { id: 'c2', name: 'Bob' }, items: [], stale: true });
});

test('only the customer’s own yes connects', async () => {
  const { host, ask, connect } = await shopping();
  const nothing = { ok: false, code: 'cancelled' };
  expect(await connect('refuse')).toEqual([
    expect.objectContaining(nothing),
    expect.stringContaining('<h1>Not connected</h1>'),
  ]);

  const connecting = ask('connect');
  const page = new URL(await vi.waitUntil(() => host.desktop.opened.pop()));
  const forged = await fetch(`${page.searchParams.get('redirect_uri')}?code=stolen&state=wrong`);
  expect([forged.status, await forged.text()]).toEqual([400, 'This page was not opened by Vantelle.']);
  expect(await ask('connect')).toMatchObject({ ok: false, code: 'busy' });
  expect(await ask<QuorrinStatus>('status')).toMatchObject({ connecting: true, connected: false });
  await ask('cancel');
  expect(await connecting).toMatchObject(nothing);

  expect(await ask<QuorrinStatus>('status')).toMatchObject({ connecting: false, signInAddress: null });
});

test('where no browser opens, the customer can take the address to one', async () => {
  const { host, shop, ask } = await shopping();
  host.desktop.shell.openAddress = async () => Promise.reject(new Error('no browser'));
  const connecting = ask('connect');
  const page = await vi.waitUntil(async () => (await ask<QuorrinStatus>('status')).signInAddress);
  await shop.visit(page);
  expect(await connecting).toMatchObject({ ok: true });
});

test.each([
  ['', 'no_shop'],
  ['http://shop.example', 'config'],
])('with “%s” for a shop, nothing is asked of anybody', async (address, code) => {
  const { ask } = await shopping();
  vi.stubEnv('PELLU_QUORRIN_API', address);
  expect(await ask<QuorrinStatus>('status')).toMatchObject({ hasShop: address !== '', connected: false });
  expect(await ask('connect')).toMatchObject({ ok: false, code });
  expect(await ask('purchases')).toMatchObject({ error: { code } });
});
