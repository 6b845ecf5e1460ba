/*
 * Starts a real server for each test and judges it by the status codes that `ask` gets back. The
 * folder of these sources is both assets and library, so `app` and other roots reach the same
 * files under different rules. The test that holds files closes their handles itself.
 */
import fs from 'node:fs';
import type { FileHandle } from 'node:fs/promises';
import http from 'node:http';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { holdFiles } from './held-files.ts';
import { KEY_COOKIE, ORIGIN, startLoopbackServer } from './loopback-server.ts';

async function startServer(held = new Map<string, FileHandle>(), pages?: string): Promise<number> {
  const server = await startLoopbackServer({
    key: 'ours',
    blankPage: '',
    firstPage: { address: async () => undefined } as never,
    assets: import.meta.dirname,
    library: import.meta.dirname,
    mayLoad: (place) => place === 'serve-file.ts',
    findFile: ({ search }) => (search === '?made' ? Promise.resolve(import.meta.filename) : null),
    fileType: () => 'text/html',
    pageFolder: () => pages,
    held,
    connected() {},
  });
  onTestFinished(() => server.close());
  return server.port;
}

/** What a page of ours is answered. */
const ask = (port: number, place: string, more = {}): Promise<number | undefined> =>
  new Promise((resolve, reject) => {
    // The server builds a request's origin from the host header, so without this one even the
    // right cookie would get 403.
    const headers = { host: new URL(ORIGIN).host, cookie: `${KEY_COOKIE}=ours`, ...more };
    const request = http.get({ port, host: '127.0.0.1', agent: false, path: place, headers });
    request.on('response', (response) => resolve(response.resume().statusCode)).on('error', reject);
  });

test('pages are answered however many connections another program holds', async () => {
  const port = await startServer();
  // The server keeps at most 256 connections that have shown no key and destroys the longest
  // waiting to admit another. Many of these 600 are therefore cut off, and an error without a
  // handler would fail the run.
  const idle = Array.from({ length: 600 }, () => net.connect(port, '127.0.0.1').on('error', () => {}));
  onTestFinished(() => idle.forEach((socket) => socket.destroy()));
  await Promise.all(idle.map((socket) => new Promise((resolve) => socket.once('connect', resolve))));
  expect(await ask(port, '/pellu/app/serve-file.ts')).toBe(200);
});

test('pages get only those files of the library that the application lets them load, however they are named', async () => {
  const port = await startServer();
  // `%74` decodes to `t`, so that place leads to the allowed file, yet it gets 404 because only
  // the plain spelling is served.
  const asked = [
    'vault/serve-file.ts',
    'vault/loopback-server.ts',
    'other/x/..%2Floopback-server.ts',
    'vault/',
    'vault/serve-file.%74s',
    'vault/serve-file.ts/',
  ];
  const answers = await Promise.all(asked.map((place) => ask(port, `/pellu/${place}`)));
  expect(answers).toEqual([200, 404, 404, 404, 404, 404]);
});

test('a page that asks for a file as it is stored gets nothing that is made in its place', async () => {
  // `mayLoad` refuses this name, so 200 can only come from `findFile`, which the header skips.
  const port = await startServer();
  const place = '/pellu/vault/gone.png?made';
  expect([await ask(port, place), await ask(port, place, { 'as-stored': 'yes' })]).toEqual([200, 404]);
});

test('a malformed address is refused and not worth a line in the log', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => log.mockRestore());
  const port = await startServer();
  // The first fails when the file's path is decoded, the second at the folder's name; both throw a
  // URIError, which becomes 400.
  expect([await ask(port, '/pellu/app/%E0%A4%A'), await ask(port, '/%/x')]).toEqual([400, 400]);
  expect(log).not.toHaveBeenCalled();
});

test('open pages find the parts that a new version has removed', async () => {
  const pages = fs.mkdtempSync(path.join(os.tmpdir(), 'pages-'));
  fs.writeFileSync(path.join(pages, 'part.js'), '');
  const held = new Map<string, FileHandle>();
  onTestFinished(async () => {
    await Promise.all(held.values().map((file) => file.close()));
    fs.rmSync(pages, { recursive: true });
  });
  // The server looks into this same map at each request, so files held after its start are found
  // too.
  const port = await startServer(held, pages);
  await holdFiles([pages], held);
  fs.rmSync(path.join(pages, 'part.js'));
  // Both requests read through one handle, so the first must leave it open.
  expect([await ask(port, '/page/part.js'), await ask(port, '/page/part.js')]).toEqual([200, 200]);
});
