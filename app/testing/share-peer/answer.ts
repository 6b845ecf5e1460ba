import type http from 'node:http';
import { text } from '@vantelle/design-format';
import { serveHere, type LocalServer } from '../local-server.ts';
import { PeerRefusal } from './refusal.ts';

export interface Answer {
  status?: number;
  headers?: http.OutgoingHttpHeaders;
  body?: string | Buffer;
}

/** Whatever a stranger's design holds, no browser takes it for a page, and no other site learns of the link. */
const ALWAYS = { 'x-content-type-options': 'nosniff', 'referrer-policy': 'no-referrer' };

export const json = (told: object, headers: http.OutgoingHttpHeaders = {}, status = 200): Answer => ({
  status,
  headers: { 'content-type': 'application/json', ...headers },
  body: JSON.stringify(told),
});

function refusalOf(failure: unknown): Answer {
  if (!(failure instanceof PeerRefusal)) return json({ ok: false, message: String(failure) }, {}, 500);
  const { code, message, detail, status } = failure;
  return json({ ok: false, error: code, message, ...detail }, {}, status);
}

export type Serve = (request: http.IncomingMessage, url: URL) => Answer | Promise<Answer>;

/** Serves on this computer; answers the server once it listens. */
export const listen = (serve: Serve, port: number): Promise<LocalServer> =>
  serveHere(async (request, response) => {
    const url = new URL(text(request.url), 'http://localhost');
    const { status, headers, body } = await (async () => serve(request, url))().catch(refusalOf);
    response.writeHead(status ?? 200, { ...ALWAYS, ...headers }).end(body);
  }, port);
