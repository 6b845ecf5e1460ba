import { refused, type CatalogEntry, type ProviderStatus } from '@vantelle/host-bridge';
import fs from 'node:fs';
import path from 'node:path';
import { beforeEach, describe, expect, it, onTestFinished } from 'vitest';
import { openPrintifyPeer, type PeerAnswer, type PrintifyPeer } from '../../testing/printify-peer.ts';
import { secretInMemory, sealedFile } from '../sealed-file.ts';
import { testHost, type TestHost } from '../test-host.ts';
import { createPrintifyProvider } from './printify-provider.ts';
import { PrintifyToken } from './printify-token.ts';
import { PrintifyTransport } from './printify-transport.ts';
import { allProductHandlers, productServices } from './products.ts';
import { isPrintifyPicture, ProviderPictures } from './provider-pictures.ts';
import type { FulfillmentProvider } from './provider.ts';

const DAY = 24 * 60 * 60 * 1000;

let peer: PrintifyPeer;
let token: PrintifyToken;
let provider: FulfillmentProvider;
let now: number;

const printifyAt = (base: string, patience?: number): FulfillmentProvider =>
  createPrintifyProvider({
    transport: new PrintifyTransport({ token: () => token.token(), version: '1.2', base, patience }),
    token,
    now: () => now,
  });

beforeEach(async () => {
  now = Date.now();
  peer = await openPrintifyPeer();
  onTestFinished(() => peer.close());
  token = new PrintifyToken(secretInMemory());
  token.set(peer.token);
  provider = printifyAt(peer.base);
});

/** A token that says when it expires, and what it may do. */
const signed = (claims: object): string =>
  ['header', JSON.stringify(claims), 'signature']
    .map((part) => Buffer.from(part).toString('base64url'))
    .join('.');

describe('the catalogue', () => {
  it('gives each category its products, and asks for the list once an hour', async () => {
    const titles = async (category: string, search?: string): Promise<string[]> =>
      (await provider.getCatalog({ category, search })).map(({ title }) => title);
    expect(await titles('printed_invitation')).toEqual(['Greeting Cards']);
    expect(await titles('tshirt')).toEqual(['Unisex Tee']);
    expect(await titles('custom', 'Gift tees')).toEqual(['Unisex Tee']);
    await expect(titles('custom', 'a b')).rejects.toMatchObject({ code: 'PROVIDER_REJECTED' });
    expect(peer.asked.map(({ url }) => url)).toEqual(['/v1/catalog/blueprints.json']);
    now += DAY;
    await titles('tshirt');
    expect(peer.asked).toHaveLength(2);
  });

  it('tells cards from other things that are called so, and whom a shirt is for', async () => {
    const titles = ['Business Cards', 'Postcard Bundle', 'Tarot Cards', 'Note Cards', 'Card Holder'];
    const shirts = ['Baby Short Sleeve Tee', 'Kids T-Shirt', 'Toddler Tee', 'Men’s T-shirt', 'Steel Teeth'];
    const body = [...titles, ...shirts].map((title, index) => ({ id: index + 1, title }));
    peer.answers['/v1/catalog/blueprints.json'] = { body };
    const cards = await provider.getCatalog({ category: 'printed_invitation' });
    expect(cards.map(({ title }) => title)).toEqual(['Postcard Bundle', 'Note Cards']);
    const tees = await provider.getCatalog({ category: 'tshirt' });
    expect(tees.map(({ audience }) => audience)).toEqual(['baby', 'youth', 'toddler', 'adult']);
  });

  it('reads variants, printers and shipping as records of our own', async () => {
    expect(await provider.getProviders(900_001)).toEqual([
      { id: 900_101, title: 'Mock card printer', location: 'Riga, LV' },
    ]);
    const [variant] = await provider.getVariants(900_001, 900_101);
    expect(variant).not.toHaveProperty('cost');
    expect(variant!.placeholders[1]).toEqual({ position: 'back', width: 1575, height: 2175 });
    expect(await provider.getShipping(900_001, 900_101)).toMatchObject({
      handlingTime: { value: 4, unit: 'day' },
      profiles: [{ firstItem: { costMinor: 450, currency: 'USD' }, countries: ['US'] }],
      methods: ['standard', 'economy'],
    });
    expect(peer.asked.map(({ method }) => method)).toEqual(['GET', 'GET', 'GET', 'GET']);
    expect(peer.asked[1]!.url).toMatch(/variants\.json\?show_out_of_stock=1$/);
    const area = { position: 'front', width: 10, height: 20, decoration_method: 'embroidery' };
    const body = { variants: [{ id: 1, decoration_methods: ['dtg', 'embroidery'], placeholders: [area] }] };
    peer.answers['/v1/catalog/blueprints/1/print_providers/2/variants.json'] = { body };
    expect(await provider.getVariants(1, 2)).toMatchObject([
      { decorationMethods: ['dtg', 'embroidery'], placeholders: [{ decorationMethod: 'embroidery' }] },
    ]);
  });

  it('reads a shop’s products', async () => {
    const { products } = await provider.listShopProducts('900900', 0);
    expect(products[0]).toMatchObject({ variants: 11, options: ['Colors', 'Sizes'], visible: true });
    expect(await provider.getShopProduct('900900', products[0]!.id)).toHaveProperty('blueprint_id');
    await expect(provider.getShopProduct('900900', '../shops')).rejects.toMatchObject({
      code: 'PRODUCT_NOT_FOUND',
    });
  });

  it('takes nothing that has another form than it should', async () => {
    peer.answers['/v1/catalog/blueprints.json'] = {
      body: [{ id: 'x' }, null, { id: 5, title: { a: 1 }, images: 'no' }],
    };
    expect(await provider.listBlueprints()).toEqual([
      { id: 5, title: '', brand: '', model: '', image: null },
    ]);
    peer.answers['/v1/catalog/blueprints/5/print_providers.json'] = { body: { error: 'none' } };
    expect(await provider.getProviders(5)).toEqual([]);
  });
});

it.each<[string, PeerAnswer, string, string]>([
  ['refuses the token', { status: 401 }, 'NOT_CONNECTED', 'HTTP 401'],
  ['is busy', { status: 429, body: { code: 10_001 } }, 'RATE_LIMITED', 'HTTP 429 code 10001'],
  ['is in trouble', { status: 502, body: '<html>' }, 'PROVIDER_ERROR', 'HTTP 502 (not JSON)'],
  ['knows no such thing', { status: 404 }, 'PRODUCT_NOT_FOUND', 'HTTP 404'],
  ['sends no data', { body: 'hello' }, 'PROVIDER_REJECTED', 'HTTP 200 (not JSON)'],
  ['leads elsewhere', { to: 'https://example.com/shops' }, 'NETWORK', 'redirect'],
  ['stops in the middle', { body: [{ id: 1, title: 'x'.repeat(5000) }], half: true }, 'NETWORK', ''],
  ['never answers', { silent: true }, 'NETWORK', ''],
])('a Printify that %s is told as what it is', async (_what, answer, code, detail) => {
  peer.answers['/v1/shops.json'] = answer;
  // Only who is kept waiting gives up soon: a busy machine answers late, too.
  const asked = answer.silent ? printifyAt(peer.base, 50) : provider;
  const failure: unknown = await asked.getShops().catch((error: unknown) => error);
  expect(failure).toMatchObject({ code, detail: expect.stringContaining(`GET /v1/shops.json: ${detail}`) });
  expect(JSON.stringify(failure) + String(failure)).not.toContain(peer.token);
});

it('is reached over HTTPS, or on this computer', () => {
  for (const base of ['http://example.com', 'http://127.0.0.1:80/path', 'http://127.0.0.1.example.com'])
    expect(() => printifyAt(base)).toThrow('Printify must be reached over HTTPS');
});

it('writes nothing at Printify', async () => {
  await expect(provider.publishProduct('900900', 'x', { operationId: 'op' })).rejects.toMatchObject({
    code: 'PROVIDER_UNAVAILABLE',
  });
  expect(peer.asked).toEqual([]);
});

it.each([
  ['without an expiry', {}, { connected: true }],
  ['for 12 days', { exp: 12 }, { connected: true, daysLeft: 11, expiresSoon: true }],
  [
    'for half a year',
    { exp: 180, scope: 'shops.read Catalog.read' },
    { expiresSoon: false, scopes: ['shops.read'] },
  ],
  ['until yesterday', { exp: -1 }, { connected: false, reason: expect.stringContaining('expired') }],
])(
  'a token %s says how long it is good for',
  async (_what, { exp, ...claims }: { exp?: number }, expected) => {
    token.set(signed({ ...claims, ...(exp && { exp: Math.floor((now + exp * DAY) / 1000) }) }));
    const status = await provider.status();
    expect(status).toMatchObject(expected);
    expect(JSON.stringify(status)).not.toContain(token.token()!.slice(10, 30));
  },
);

describe('connecting', () => {
  let host: TestHost;
  let call: <Answer = ProviderStatus>(channel: string, ...args: unknown[]) => Promise<Answer>;

  beforeEach(async () => {
    host = await testHost();
    token = new PrintifyToken(sealedFile(host.desktop.secrets, path.join(host.folder, 'printify-token')));
    const services = productServices(host, { provider: printifyAt(peer.base), printify: token });
    const handlers = allProductHandlers(host, services) as Record<string, (...args: unknown[]) => unknown>;
    call = async (channel, ...args) => (await handlers[channel]!(...args)) as never;
  });

  const filesWith = (text: string): string[] =>
    fs
      .readdirSync(host.folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => path.join(entry.parentPath, entry.name))
      .filter((file) => fs.readFileSync(file).includes(text));

  it('keeps a token that Printify takes, and lets nobody see it', async () => {
    const pasted = await call('products:printify:connectWithToken', ` ${peer.token}\n`);
    expect(pasted).toMatchObject({ connected: true, shops: [{ id: '900900', salesChannel: 'etsy' }] });
    expect(token.token()).toBe(peer.token);
    expect(JSON.stringify([pasted, await call('products:status')])).not.toContain(peer.token);
    expect(filesWith(peer.token)).toEqual([]);
    expect(fs.statSync(path.join(host.folder, 'printify-token')).mode & 0o777).toBe(0o600);
    expect(new Set(peer.asked.map(({ method }) => method))).toEqual(new Set(['GET']));
    await call('products:printify:disconnect');
    expect(await call('products:status')).toMatchObject({ reason: 'Printify is not connected.' });
  });

  it('takes the token off the clipboard, but nothing that was copied since', async () => {
    host.desktop.copied = { text: peer.token };
    expect(await call('products:printify:connectFromClipboard')).toMatchObject({ connected: true });
    expect(host.desktop.copied).toEqual({});
    host.desktop.copied = { text: peer.token };
    const connecting = call('products:printify:connectFromClipboard');
    await Promise.resolve();
    host.desktop.copied = { text: 'my notes' };
    await connecting;
    expect(host.desktop.copied).toEqual({ text: 'my notes' });
  });

  it.each([
    ['hello', 'NO_TOKEN', 0],
    [signed({ exp: 1_777_900_000 }), 'TOKEN_EXPIRED', 0],
    ['another-token-that-nobody-knows', 'TOKEN_REFUSED', 1],
  ])('refuses %s and keeps the token from before', async (sent, code, requests) => {
    token.set('the-token-that-was-there-before');
    const answer = await call('products:printify:connectWithToken', sent);
    expect(refused(answer) && answer.error.code).toBe(code);
    expect([token.token(), peer.asked.length]).toEqual(['the-token-that-was-there-before', requests]);
  });

  it('says that a token was saved by another copy, and why none can be kept', async () => {
    fs.writeFileSync(path.join(host.folder, 'printify-token'), 'sealed elsewhere');
    expect(await call('products:status')).toMatchObject({
      connected: false,
      reason: expect.stringContaining('this copy of Vantelle cannot open it'),
    });
    Object.assign(host.desktop.secrets, { available: () => false, locked: () => true });
    expect(await call('products:printify:connectWithToken', peer.token)).toMatchObject({
      error: { message: expect.stringContaining('is locked, so the token was not saved') },
    });
  });

  it('keeps access to a Merchize store without asking there', async () => {
    const save = (address: string, secret: string) =>
      call<unknown>('products:merchize:save', address, secret);
    const good = signed({ exp: Math.floor(now / 1000) + 60 });
    expect(await call('products:merchize:status')).toEqual({ available: true, saved: null });
    for (const address of [
      'http://a.merchize.store',
      'https://amerchize.store',
      'https://me:x@a.merchize.store',
    ])
      expect(await save(address, good)).toMatchObject({ error: { code: 'BAD_URL' } });
    expect(await save('https://a.merchize.store', 'short')).toMatchObject({ error: { code: 'NO_TOKEN' } });
    expect(await save('https://a.merchize.store', signed({ exp: 1 }))).toMatchObject({
      error: { code: 'TOKEN_EXPIRED', message: expect.stringContaining('1970-01-01') },
    });
    expect(await save(' https://My-Store.Merchize.store/bo-api/ ', ` ${good} `)).toMatchObject({
      saved: { host: 'my-store.merchize.store', expiresAt: expect.any(String) },
    });
    expect(filesWith(good)).toEqual([]);
    await call('products:merchize:remove');
    expect(await call('products:merchize:status')).toEqual({ available: true, saved: null });
  });

  it('gives windows the catalogue’s pictures under addresses of its own', async () => {
    token.set(peer.token);
    const [card] = await call<CatalogEntry[]>('products:catalog', 'printed_invitation');
    expect(card!.image).toMatch(/^pellu:\/\/product-pictures\/[0-9a-f]{40}\.png$/);
  });
});

it('fetches pictures, and nothing that is none or too large', async () => {
  const host = await testHost();
  const pictures = new ProviderPictures(path.join(host.folder, 'pictures'), () => true);
  const most = 3 * 1024 * 1024;
  Object.assign(peer.answers, {
    '/one.png': { type: 'IMAGE/PNG; charset=x', body: 'x'.repeat(most) },
    '/large.png': { type: 'image/png', body: 'x'.repeat(most + 1) },
    '/page.png': { type: 'text/html', body: '<html>' },
    '/away.png': { to: `${peer.base}/one.png` },
  });
  const fetched = async (name: string): Promise<string | null> => {
    const product = { id: 1, title: '', brand: '', model: '', image: `${peer.base}/${name}` };
    return pictures.find(new URL(pictures.withOwnAddress(product).image!));
  };
  expect(fs.statSync((await fetched('one.png'))!).size).toBe(most);
  for (const name of ['large.png', 'page.png', 'away.png']) expect(await fetched(name)).toBeNull();
});

it.each([
  ['https://images.printify.com/a.png', true],
  ['http://images.printify.com/a.png', false],
  ['https://example.com/printify.com/a.png', false],
  ['https://printify.com.example.com/a.png', false],
  ['https://me:x@images.printify.com/a.png', false],
  ['file:///etc/passwd', false],
])('a picture at %s is fetched: %s', (address, isFetched) => {
  expect(isPrintifyPicture(address)).toBe(isFetched);
});
