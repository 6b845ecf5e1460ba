import type http from 'node:http';
import { gzipSync } from 'node:zlib';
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

/** What gets smaller: pictures, sounds and most fonts are packed already. */
const PACKABLE = /^(?:text\/|application\/json|image\/svg|font\/[ot]tf)/;

/** Over a phone's connection, that is what people wait for. */
function packed(answer: Answer, { headers }: http.IncomingMessage): Answer {
  const isPackable = PACKABLE.test(text(answer.headers?.['content-type']));
  if (!answer.body || !isPackable || !text(headers['accept-encoding']).includes('gzip')) return answer;
  const told = { ...answer.headers, 'content-encoding': 'gzip', vary: 'accept-encoding' };
  return { ...answer, headers: told, body: gzipSync(answer.body) };
}

/** Serves on this computer; answers the server once it listens. */
export const listen = (serve: Serve, port: number): Promise<LocalServer> =>
  serveHere(async (request, response) => {
    const url = new URL(text(request.url), 'http://localhost');
    const answer = await (async () => serve(request, url))().catch(refusalOf);
    const { status, headers, body } = packed(answer, request);
    response.writeHead(status ?? 200, { ...ALWAYS, ...headers }).end(body);
  }, port);
