import { randomBytes, timingSafeEqual } from 'node:crypto';
import http from 'node:http';
import type { AddressInfo } from 'node:net';

const CALLBACK = '/quorrin/callback';

/** The page on this computer to which the shop sends the browser back. */
export interface SignInPage {
  /** Proves to the page that it was this sign-in which sent the browser out. */
  state: string;
  /** Its address. */
  redirect: string;
  /** The one-time code; null when the customer refused. */
  code: Promise<string | null>;
  /** Tells the browser how it ended, and closes the page. */
  end(isConnected: boolean): void;
}

function isSame(sent: string, state: string): boolean {
  const given = Buffer.from(sent);
  const own = Buffer.from(state);
  return given.length === own.length && timingSafeEqual(given, own);
}

const html = (heading: string, words: string): string => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Vantelle</title>
<style>
body { max-width: 30em; margin: 20vh auto; padding: 0 1em; font: 16px/1.5 system-ui; color-scheme: light dark }
</style>
<h1>${heading}</h1>
<p>${words}</p>
</html>`;

const CONNECTED = html(
  'Connected',
  'Go back to Vantelle — your purchases are there. You can close this tab.',
);
const REFUSED = html('Not connected', 'Vantelle was not connected. You can close this tab.');

/** Opens the page. Whoever comes with the right state waits there until the sign-in has ended. */
export async function openSignInPage(): Promise<SignInPage> {
  const state = randomBytes(24).toString('base64url');
  const code = Promise.withResolvers<string | null>();
  const ended = Promise.withResolvers<boolean>();
  const server = http.createServer(async ({ url = '' }, response) => {
    response.setHeader('connection', 'close');
    const asked = URL.parse(url, 'http://127.0.0.1');
    if (asked?.pathname !== CALLBACK) return response.writeHead(404).end();
    if (!isSame(asked.searchParams.get('state') ?? '', state)) {
      response.writeHead(400, { 'content-type': 'text/plain; charset=utf-8' });
      return response.end('This page was not opened by Vantelle.');
    }
    const isRefused = Boolean(asked.searchParams.get('error'));
    code.resolve(isRefused ? null : asked.searchParams.get('code') || null);
    const page = (await ended.promise) ? CONNECTED : REFUSED;
    response.writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' });
    return response.end(page);
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(0, '127.0.0.1', resolve);
  });
  const end = (isConnected: boolean): void => {
    ended.resolve(isConnected);
    server.close();
  };
  const { port } = server.address() as AddressInfo;
  return { state, redirect: `http://127.0.0.1:${port}${CALLBACK}`, code: code.promise, end };
}
