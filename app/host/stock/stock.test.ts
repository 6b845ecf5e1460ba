/*
 * Runs the stock client, and in one test the host's channels, against a small HTTP server on this
 * computer. Each test that needs the service calls openService first, which points the service's
 * address and the key at that server through environment variables and returns a growing list of
 * the addresses that were asked. So a test can check both what came back and how often, and with
 * what, the service was asked. The answers are looked up anew at each request, which lets a test
 * change the service's mind halfway.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { StockPage, StoredStock } from '@vantelle/host-bridge';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { serveHere } from '../../testing/local-server.ts';
import type { Patience } from '../ask-service.ts';
import { secretInMemory } from '../sealed-file.ts';
import { testHost } from '../test-host.ts';
import { StockClient } from './client.ts';
import { isOfService } from './service.ts';

/**
 * Twelve letters, digits and a hyphen, which fits the form that a person's own key must have; its
 * last four are the "cdef" that the status shows.
 */
const KEY = '12345-abcdef';
/**
 * As latin1, \x89 is one byte; UTF-8 would make two of it, and the file would no longer begin like
 * a PNG.
 */
const PICTURE = Buffer.from('\x89PNG\r\n', 'latin1');

/**
 * What the server sends for one path. A field left out takes its default in openService; "stall"
 * sends one character and then nothing, "drip" goes on sending without an end, and both leave
 * "body" unused.
 */
type Answer = {
  status?: number;
  type?: string;
  body?: string | Uint8Array;
  to?: string;
  stall?: boolean;
  drip?: boolean;
};

/** A service on this computer that answers by path, and tells what it was asked. */
async function openService(answers: Record<string, Answer>): Promise<{ base: string; asked: URL[] }> {
  const asked: URL[] = [];
  const { base, close } = await serveHere((request, response) => {
    const url = new URL(request.url!, 'http://service');
    asked.push(url);
    // A path that has no entry is answered with 404 and an empty body.
    const {
      status = 200,
      type = 'application/json',
      body = '',
      to,
      stall,
      drip,
    } = answers[url.pathname] ?? { status: 404 };
    response.writeHead(status, { 'content-type': type, ...(to && { location: to }) });
    // A space every 50 ms comes well within the 200 that IMPATIENT allows for a piece, so only its
    // limit of 1000 for the whole can end this. The timer is unreferenced so that it doesn't keep
    // the process alive.
    if (drip) setInterval(() => response.write(' '), 50).unref();
    else if (stall) response.write('{');
    else response.end(body);
  });
  onTestFinished(close);
  // The address is given with a slash at its end, yet the paths asked must come out as "/api/",
  // without a double slash.
  vi.stubEnv('PELLU_PIXABAY_BASE', `${base}/`);
  vi.stubEnv('PIXABAY_API_KEY', KEY);
  return { base, asked };
}

// Registered before each test, so the variables are restored even when a test fails, and no key or
// address reaches the next one.
beforeEach(() => onTestFinished(() => void vi.unstubAllEnvs()));

/**
 * The total is 50 however many hits are passed, so a test can tell the service's count from the
 * length of the list.
 */
const hits = (...found: object[]): Answer => ({ body: JSON.stringify({ totalHits: 50, hits: found }) });

/** For services that let people wait; a busy machine answers late, too. */
const IMPATIENT: Patience = { answer: 200, piece: 200, whole: 1000 };

/**
 * Each client gets a new folder, so one test's cached answers can't serve another. Without a
 * patience, the choice is left to the client itself.
 */
const client = (keys = secretInMemory(), patience?: Patience): StockClient => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'stock-test-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  return new StockClient(folder, keys, patience);
};

test('a search is asked once a day, whatever the key, and tells nothing but the words', async () => {
  const { asked } = await openService({
    '/api/': hits({ id: 1 }, { id: 2, largeImageURL: 'https://pixabay.com/a.jpg' }),
  });
  const stock = client();
  // The spaces shrink to "the sea ", which is 8 letters, so 92 of the 150 letters fit into the
  // limit of 100. Page 25.9 is floored to 25 and then cut to 20.
  const search = () => stock.search({ q: `  the  sea ${'a'.repeat(150)}`, page: 25.9 });
  // A hit that can't be shown or added is left out, and still counted.
  expect(await search()).toEqual({ total: 50, page: 20, perPage: 30, hits: [], cached: false });
  const words = `the+sea+${'a'.repeat(92)}`;
  expect(asked[0]!.search).toBe(
    `?q=${words}&safesearch=true&per_page=30&page=20&image_type=photo&key=${KEY}`,
  );
  // Only the key differs now. The cached page is named by an address without it, so no second
  // request goes out.
  vi.stubEnv('PIXABAY_API_KEY', 'another-key');
  expect(await search()).toMatchObject({ cached: true });
  expect(asked).toHaveLength(1);
});

test('pictures reach the window only from addresses that were given out', async () => {
  const host = await testHost();
  // Kept in a variable because the search needs the server's own address, known only once it runs,
  // and because the large picture is replaced later on.
  const answers: Record<string, Answer> = {
    '/small_340.jpg': { type: 'image/jpeg', body: 'small' },
    '/large.png': { type: 'image/png', body: '<html>Log in first</html>' },
    '/gone.jpg': { status: 403 },
    '/away.jpg': { status: 302, to: 'https://example.com/secret' },
  };
  const { base, asked } = await openService(answers);
  // The hits name the 640 size while the service has only the 340 one, so the small picture is
  // found only if the smaller size is asked for.
  const shown = { webformatURL: `${base}/small_640.jpg`, tags: 'sea, wave, blue, beach', user: 'studio9' };
  const files = ['large.png', 'gone.jpg', 'away.jpg'].map((file) => `${base}/${file}`);
  answers['/api/'] = hits(...files.map((largeImageURL, id) => ({ id, ...shown, largeImageURL })));
  const search = () => host.desktop.call<StockPage>('stock:search', { q: 'sea' });
  const [good, gone, away] = (await search()).hits;
  // The three hits share one small picture, which the search itself has begun to fetch. Two more
  // calls at the same time must still leave a single request.
  const fetched = await Promise.all([good!.thumb, good!.thumb].map((thumb) => host.desktop.fileFor(thumb)));
  expect(fetched.map((file) => fs.readFileSync(file!, 'utf8'))).toEqual(['small', 'small']);
  expect(asked.filter(({ pathname }) => pathname === '/small_340.jpg')).toHaveLength(1);
  // The form of the address is right, but it was never given out, so it leads to nothing.
  expect(await host.desktop.fileFor('pellu://stock/other.jpg')).toBeNull();

  const { id } = host.vault.createDesign({ width: 5, height: 5 });
  const add = (hit: unknown) => host.desktop.call<StoredStock>('stock:add', id, hit);
  // The server calls this file image/png while it holds HTML: the content decides, not the type
  // that was sent with it.
  await expect(add(good)).rejects.toThrow('Pixabay sent a file that is no picture.');
  answers['/large.png'] = { type: 'image/png', body: PICTURE };
  // Only the first three of the four tags enter the name, and the hit's id, here 0, stands at its
  // end.
  expect(await add(good)).toMatchObject({
    name: 'sea, wave, blue by studio9 (Pixabay 0).png',
    mime: 'image/png',
  });
  expect(host.vault.listAssets()).toMatchObject([{ source: 'stock', usedBy: 1 }]);
  // A hit comes back from the window, so its file address is checked again. The next line has an
  // address of the service that redirects elsewhere, and that is refused as well.
  await expect(add({ ...good, file: 'https://example.com/a.png' })).rejects.toThrow('not from Pixabay');
  await expect(add(away)).rejects.toThrow('not from Pixabay');
  // The address has expired, whatever the key: the next search asks for new ones.
  expect(await search()).toMatchObject({ cached: true });
  await expect(add(gone)).rejects.toThrow('Pixabay answered 403. Try again in a minute.');
  expect(await search()).toMatchObject({ cached: false });
});

// Each row has the words for the test's name, the server's answer, and the part of the error that
// must match.
test.each<[string, Answer, object]>([
  ['busy', { status: 429 }, { code: 'busy' }],
  ['that refuses the key', { status: 400 }, { message: "Pixabay did not accept this app's key." }],
  ['in trouble', { status: 503 }, { message: 'Pixabay answered 503. Try again in a minute.' }],
  ['that sends no JSON', { body: '<html>' }, { message: 'Pixabay sent an answer this app cannot read.' }],
  ['that sends no list', { body: '{}' }, { code: 'server' }],
  ['that stops in the middle', { stall: true }, { code: 'offline' }],
  ['that never comes to an end', { drip: true }, { code: 'offline' }],
])('a service %s is named as what it is', async (_what, answer, refusal) => {
  await openService({ '/api/': answer });
  // Only the two answers that never finish have to run into a limit, so only they get the short
  // ones; a slow machine could fail the others with them.
  const stock = client(secretInMemory(), answer.stall || answer.drip ? IMPATIENT : undefined);
  await expect(stock.search({ q: 'sea' })).rejects.toMatchObject({ name: 'StockError', ...refusal });
});

test('of more pictures than were asked for, the first ones are fetched, a few at a time', async () => {
  const answers: Record<string, Answer> = {};
  const { base, asked } = await openService(answers);
  const found = Array.from({ length: 200 }, (_, id) => ({
    id,
    webformatURL: `${base}/${id}.jpg`,
    largeImageURL: `${base}/large.jpg`,
  }));
  answers['/api/'] = hits(...found);
  // Pictures that never finish hold their places, so the number of requests stops at the most that
  // run at once.
  for (const { id } of found) answers[`/${id}.jpg`] = { stall: true };
  expect((await client().search({ q: 'sea' })).hits).toHaveLength(30);
  // One request is the search and ten are small pictures, out of the 30 hits that remain of 200.
  await vi.waitFor(() => expect(asked).toHaveLength(1 + 10));
});

test('clips are taken in the largest size that a video needs', async () => {
  const answers: Record<string, Answer> = {};
  const { base, asked } = await openService(answers);
  const size = (name: string, width: number) => ({
    url: `${base}/${name}.mp4`,
    width,
    thumbnail: `${base}/${name}.jpg`,
  });
  // The 3840 wide file is passed over and the 1920 one taken, so the largest on offer isn't simply
  // the one chosen.
  const videos = { large: size('large', 3840), medium: size('medium', 1920), small: size('small', 960) };
  answers['/api/videos/'] = hits({ id: 1, duration: 12, videos });
  const {
    hits: [clip],
  } = await client().search({ kind: 'video', orientation: 'vertical' });
  expect(clip).toMatchObject({ kind: 'video', duration: 12, width: 1920, file: `${base}/medium.mp4` });
  // A search without words asks for the editors' choice, and for clips the orientation is left out
  // of the address.
  expect(asked[0]!.search).toBe(`?q=&safesearch=true&per_page=30&page=1&editors_choice=true&key=${KEY}`);
});

test('the person’s own key is tried, then kept, and comes before the shared one', async () => {
  const answers: Record<string, Answer> = { '/api/': { status: 400 } };
  const { asked } = await openService(answers);
  // An empty variable counts as no key, so the choice falls through to the person's own, which
  // isn't there yet.
  vi.stubEnv('PIXABAY_API_KEY', '');
  const keys = secretInMemory();
  const stock = client(keys);
  await expect(stock.search({})).rejects.toMatchObject({ code: 'nokey' });
  // Nine characters are one too few, an underscore is not allowed, and 81 are one too many. All
  // are refused by their form, before the service is asked.
  for (const wrong of ['123456789', 'under_score1', 'a'.repeat(81)])
    await expect(stock.setOwnKey(wrong)).rejects.toMatchObject({ code: 'shape' });
  expect(asked).toEqual([]);
  await expect(stock.setOwnKey(KEY)).rejects.toMatchObject({ code: 'key' });
  // The service refused the key, so nothing was stored and the status is as before.
  expect(stock.status()).toMatchObject({ ready: false, pixabay: false, whose: null, ending: null });
  answers['/api/'] = hits();
  // Spaces and line breaks are taken out even from the middle, so this is KEY again, as the
  // address asked below shows.
  expect(await stock.setOwnKey(` 12345-\nabcdef`)).toMatchObject({
    ready: true,
    whose: 'own',
    ending: 'cdef',
  });
  expect(asked.at(-1)!.search).toBe(`?key=${KEY}&q=flower&per_page=3&safesearch=true`);
  answers['/api/'] = { status: 403 };
  await expect(stock.search({})).rejects.toThrow('Settings › Free photos');
  expect(stock.removeOwnKey()).toMatchObject({ whose: null });
});

test.each([
  [true, 'is locked, so the key was not saved'],
  [false, 'install a keyring'],
])('a key that can’t be kept is refused with the reason (locked: %s)', async (isLocked, reason) => {
  await openService({ '/api/': hits() });
  // The service accepts the key here, so the refusal can only come from the storage; "locked"
  // decides which reason is given.
  const stock = client({ ...secretInMemory(), available: () => false, locked: () => isLocked });
  await expect(stock.setOwnKey(KEY)).rejects.toThrow(reason);
  // The status has "locked" only when it is true, hence the fallback.
  expect(stock.status().locked ?? false).toBe(isLocked);
});

test('only the service’s own addresses are ever asked; a test server gets no key over an open line', () => {
  vi.stubEnv('PELLU_PIXABAY_BASE', 'http://example.com');
  const strange = [
    'http://pixabay.com/a',
    'https://notpixabay.com/a',
    'http://example.com/a',
    'file:///a',
    '',
  ];
  // The list holds an address under the test server's own base, refused because it is plain http
  // to another computer, and a host that merely ends in the same letters as the service's.
  expect(strange.filter(isOfService)).toEqual([]);
  expect(['https://pixabay.com/a', 'https://cdn.pixabay.com/a'].every(isOfService)).toBe(true);
});
