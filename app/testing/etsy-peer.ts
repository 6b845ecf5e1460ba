// Stands in for the relay that talks to Etsy, over an invented shop. To try the way to a shop by hand:
//   npx node app/testing/etsy-peer.ts 8123, and the application started with PELLU_ETSY_API=http://127.0.0.1:8123
//   curl -X POST http://127.0.0.1:8123/next/drafts/lose loses the next answer about drafts; "cut" and "hold" work, too
//   curl -X POST http://127.0.0.1:8123/state/1001/sold_out lets a listing end as if on Etsy's own pages
//   curl -X POST http://127.0.0.1:8123/currency/EUR lets the shop sell in euros, and /listings tells all that it has
import fs from 'node:fs';
import type http from 'node:http';
import os from 'node:os';
import path from 'node:path';
import { record } from '@vantelle/design-format';
import { createMockService, type MockEtsyService } from '../host/etsy/mock-service.ts';
import { PeerPairing, refuse } from './etsy-peer-pairing.ts';
import { SHOP_ROUTES } from './etsy-peer-routes.ts';
import { bytesOf, serveHere } from './local-server.ts';

/** An answer in place of the relay's own: nothing is done. */
export interface OtherAnswer {
  status: number;
  headers?: Record<string, string>;
  body?: string;
}

/** What happens to an answer whose work is done: it gets lost, ends in the middle, or never comes. */
export type Trouble = 'lose' | 'cut' | 'hold';

export interface EtsyPeer {
  /** Its address on this computer. */
  base: string;
  /** The shop behind it, with all that was done there. */
  etsy: MockEtsyService;
  pairing: PeerPairing;
  asked: Pick<Asked, 'at' | 'headers'>[];
  /** Lets this happen to the next answer of a route. */
  next(route: string, trouble: Trouble | OtherAnswer): void;
  close(): void;
}

interface Asked {
  /** The method and the route. */
  at: string;
  query: Record<string, string>;
  headers: http.IncomingHttpHeaders;
  body: Buffer<ArrayBuffer>;
}

async function read(request: http.IncomingMessage): Promise<Asked> {
  const { pathname, searchParams } = new URL(request.url ?? '', 'http://127.0.0.1');
  const route = /^\/api\/etsy\/(.+)\/$/.exec(pathname)?.[1] ?? pathname;
  const query = Object.fromEntries(searchParams);
  return { at: `${request.method} ${route}`, query, headers: request.headers, body: await bytesOf(request) };
}

/** The relay's refusal: a code, and words that are nobody's business. */
function refusal(failure: unknown): [status: number, told: object] {
  const { code, retryAfter } = record(failure);
  const status = { UNAUTHORIZED: 401, RATE_LIMITED: 429 }[String(code)] ?? 400;
  return [status, { error: { code, message: 'for the relay’s makers', retry_after: retryAfter } }];
}

/** What the relay answers to whom. */
function relayOver(etsy: MockEtsyService, pairing: PeerPairing, folder: string) {
  return async ({ at, query, headers, body }: Asked): Promise<object> => {
    const bearer = headers.authorization?.replace('Bearer ', '') ?? '';
    const isForm = headers['content-type']?.startsWith('multipart/') ?? false;
    const json = record(isForm || !body.length ? null : JSON.parse(body.toString()));
    if (at === 'GET status') return { etsy: pairing.told };
    if (at === 'POST connect/start') return pairing.start(headers['x-pellu-owner-key']);
    if (at === 'POST connect/complete') return pairing.complete(String(json.attempt_id), bearer);
    if (!bearer || bearer !== pairing.credential) return refuse('UNAUTHORIZED');
    if (at === 'GET connection') return pairing.connection();
    if (at === 'POST disconnect') return pairing.leave();
    const type = headers['content-type'] ?? '';
    const form = isForm ? await new Response(body, { headers: { 'content-type': type } }).formData() : null;
    const shop = etsy.state.connections[0]!.connectionId;
    const route = SHOP_ROUTES[at] ?? (() => refuse('METHOD_NOT_ALLOWED'));
    return route({ etsy, shop, query, json, folder, form: form ?? new FormData() });
  };
}

function give(response: http.ServerResponse, [status, told]: [number, object], trouble?: Trouble): void {
  const text = JSON.stringify(told);
  if (trouble === 'hold') return;
  if (trouble === 'lose') return void response.destroy();
  response.writeHead(status, {
    'content-type': 'application/json',
    'content-length': Buffer.byteLength(text),
  });
  if (trouble === 'cut') response.write(text.slice(0, text.length / 2), () => response.destroy());
  else response.end(text);
}

/** Opens the relay's stand-in, at a port of its own unless one is named. */
export async function openEtsyPeer(port = 0): Promise<EtsyPeer> {
  const etsy = createMockService();
  const pairing = new PeerPairing(etsy);
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'etsy-peer-'));
  const answerTo = relayOver(etsy, pairing, folder);
  const asked: EtsyPeer['asked'] = [];
  const troubles = new Map<string, (Trouble | OtherAnswer)[]>();
  const next: EtsyPeer['next'] = (route, trouble) =>
    void troubles.set(route, [...(troubles.get(route) ?? []), trouble]);

  const server = await serveHere(async (request, response) => {
    const question = await read(request);
    const [, route, wish] = /^POST \/next\/(.+)\/(lose|cut|hold)$/.exec(question.at) ?? [];
    if (route) {
      next(route, wish as Trouble);
      return void response.end();
    }
    const [, currency] = /^POST \/currency\/([A-Z]{3})$/.exec(question.at) ?? [];
    if (currency) etsy.state.currency = currency;
    const [, ended, state] = /^POST \/state\/(\d+)\/(\w+)$/.exec(question.at) ?? [];
    const listing = etsy.state.listings.get(Number(ended));
    if (listing) listing.state = state as typeof listing.state;
    if (listing || currency || question.at === 'GET /listings')
      return void response.end(JSON.stringify([...etsy.state.listings.values()]));
    asked.push(question);
    const trouble = troubles.get(question.at.split(' ')[1]!)?.shift();
    if (typeof trouble === 'object')
      return void response.writeHead(trouble.status, trouble.headers).end(trouble.body);
    const answer = await answerTo(question).then((told): [number, object] => [200, told], refusal);
    give(response, answer, trouble);
  }, port);
  const close = (): void => {
    server.close();
    fs.rmSync(folder, { recursive: true, force: true });
  };
  return { base: server.base, etsy, pairing, asked, next, close };
}

if (import.meta.main) {
  const { base } = await openEtsyPeer(Number(process.argv[2]) || 0);
  process.stdout.write(`PELLU_ETSY_API=${base}\n`);
}
