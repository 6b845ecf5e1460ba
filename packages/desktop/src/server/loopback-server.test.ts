import http from 'node:http';
import net from 'node:net';
import { expect, onTestFinished, test, vi } from 'vitest';
import { KEY_COOKIE, ORIGIN, startLoopbackServer } from './loopback-server.ts';

async function startServer(): Promise<number> {
  const server = await startLoopbackServer({
    key: 'ours',
    blankPage: '',
    firstPage: { address: async () => undefined } as never,
    assets: import.meta.dirname,
    library: import.meta.dirname,
    mayLoad: (place) => place === 'serve-file.ts',
    findFile: () => null,
    pageFolder: () => undefined,
    connected() {},
  });
  onTestFinished(() => server.close());
  return server.port;
}

/** What a page of ours is answered. */
const ask = (port: number, path: string): Promise<number | undefined> =>
  new Promise((resolve, reject) => {
    const headers = { host: new URL(ORIGIN).host, cookie: `${KEY_COOKIE}=ours` };
    const request = http.get({ port, host: '127.0.0.1', agent: false, path, headers });
    request.on('response', (response) => resolve(response.resume().statusCode)).on('error', reject);
  });

test('pages are answered however many connections another program holds', async () => {
  const port = await startServer();
  const idle = Array.from({ length: 600 }, () => net.connect(port, '127.0.0.1').on('error', () => {}));
  onTestFinished(() => idle.forEach((socket) => socket.destroy()));
  await Promise.all(idle.map((socket) => new Promise((resolve) => socket.once('connect', resolve))));
  expect(await ask(port, '/pellu/app/serve-file.ts')).toBe(200);
});

test('pages get only those files of the library that the application lets them load, however they are named', async () => {
  const port = await startServer();
  const asked = [
    'vault/serve-file.ts',
    'vault/loopback-server.ts',
    'other/x/..%2Floopback-server.ts',
    'vault/',
  ];
  const answers = await Promise.all(asked.map((place) => ask(port, `/pellu/${place}`)));
  expect(answers).toEqual([200, 404, 404, 404]);
});

test('a malformed address is refused and not worth a line in the log', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => log.mockRestore());
  const port = await startServer();
  expect([await ask(port, '/pellu/app/%E0%A4%A'), await ask(port, '/%/x')]).toEqual([400, 400]);
  expect(log).not.toHaveBeenCalled();
});
