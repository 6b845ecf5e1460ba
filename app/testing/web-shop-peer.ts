// Stands in for the web shop whose designs people import. To buy there by hand:
//   npx node app/testing/web-shop-peer.ts 8124 card.pellu sign.pellu, and the application started with
//   PELLU_QUORRIN_API=http://127.0.0.1:8124. A purchase shows the picture that lies beside its package: card.png.
//   curl http://127.0.0.1:8124/expire lets every access token run out
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import type http from 'node:http';
import path from 'node:path';
import { record, type UnknownRecord } from '@vantelle/design-format';
import { bytesOf, serveHere } from './local-server.ts';
import { ShopCustomers, type Customer } from './web-shop-customers.ts';

/** A design that every customer has bought. */
export interface SoldDesign {
  title: string;
  content: Uint8Array;
  picture?: Uint8Array;
  /** What happens to it on its way: one byte changes, or it never ends. */
  trouble?: 'changed' | 'endless';
}

type Told = [status: number, told: object];

const BUYER: Customer = { id: 'c1', name: 'Ada Buyer' };
const PAGE = 2;
const EXPIRED: Told = [401, { ok: false, error: { code: 'connection_expired' } }];

const REFUSED: Told = [400, { ok: false, error: { code: 'invalid_code', message: 'Connect again.' } }];

const sha256 = (content: string | Uint8Array): Buffer => createHash('sha256').update(content).digest();
const idOf = ({ title }: SoldDesign): string => `ent_${sha256(title).toString('hex').slice(0, 32)}`;

/** The shop with its customers' connections, on this computer. */
export class WebShopPeer {
  /** What `PELLU_QUORRIN_API` names. */
  base = '';
  /** Every request, by its method and path. */
  readonly asked: string[] = [];
  readonly sold: SoldDesign[];
  /** Who signs in next. */
  customer = BUYER;
  readonly customers = new ShopCustomers();
  /** Ends it, once it is open. */
  close = (): void => {};

  constructor(sold: SoldDesign[]) {
    this.sold = sold;
  }

  async open(port = 0): Promise<this> {
    const server = await serveHere((request, response) => void this.#answer(request, response), port);
    return Object.assign(this, server);
  }

  /** Does in place of a browser what a customer does on the sign-in page; answers the words that they see in the end. */
  async visit(page: string, choice: 'allow' | 'refuse' = 'allow'): Promise<string> {
    return (await fetch(page.replace('/vantelle?', `/${choice}?`))).text();
  }

  async #answer(request: http.IncomingMessage, response: http.ServerResponse): Promise<void> {
    const { pathname, searchParams } = new URL(request.url ?? '', this.base);
    this.asked.push(`${request.method} ${pathname}`);
    const [, place, name = ''] = /^\/(customer|files|pictures)\/(.+)$/.exec(pathname) ?? [];
    if (place === 'customer') return this.#signIn(response, name, searchParams);
    if (place) return this.#send(response, place, name);
    const bearer = request.headers.authorization?.replace('Bearer ', '') ?? '';
    const body = (await bytesOf(request)).toString();
    const json = record(body ? JSON.parse(body) : null);
    const [status, told] = this.#tell(pathname, { bearer, json, cursor: searchParams.get('cursor') });
    response.writeHead(status, { 'content-type': 'application/json' }).end(JSON.stringify(told));
  }

  #signIn(response: http.ServerResponse, choice: string, query: URLSearchParams): void {
    const redirect = query.get('redirect_uri');
    if (choice === 'vantelle') {
      response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' });
      const links = ['allow', 'refuse'].map((word) => `<p><a href="/customer/${word}?${query}">${word}</a>`);
      return void response.end(`<h1>May Vantelle see what you bought?</h1>${redirect ? links.join('') : ''}`);
    }
    const { customer } = this;
    const signIn = { customer, challenge: query.get('challenge') ?? '', redirect: redirect ?? '' };
    const back = new URLSearchParams({ state: query.get('state') ?? '' });
    if (choice === 'allow') back.set('code', this.customers.allow(signIn));
    else back.set('error', 'access_denied');
    response.writeHead(302, { location: `${redirect}?${back}` }).end();
  }

  #send(response: http.ServerResponse, place: string, id: string): void {
    const design = this.sold.find((one) => idOf(one) === id);
    if (place === 'pictures') {
      response.writeHead(design?.picture ? 200 : 404, { 'content-type': 'image/png' });
      return void response.end(design?.picture);
    }
    const content = Buffer.from(design?.content ?? []);
    if (design?.trouble === 'changed') content[content.length >> 1]! ^= 1;
    if (design?.trouble !== 'endless') return void response.end(content);
    const more = (): void => {
      while (!response.destroyed && response.write(Buffer.alloc(1 << 20)));
    };
    response.on('drain', more);
    more();
  }

  #tell(
    pathname: string,
    { bearer, json, cursor }: { bearer: string; json: UnknownRecord; cursor: string | null },
  ): Told {
    if (pathname === '/api/vantelle/token') {
      const granted = this.customers.grant(json);
      if (granted) return [200, granted];
      return json.grant_type === 'authorization_code' ? REFUSED : EXPIRED;
    }
    if (pathname === '/expire') this.customers.expire();
    if (!this.customers.knows(bearer)) return EXPIRED;
    if (pathname === '/api/vantelle/logout') return [200, { ok: this.customers.leave(bearer) }];
    if (pathname === '/api/vantelle/purchases') return this.#list(Number(cursor));
    const design = this.sold.find((one) => pathname === `/api/vantelle/purchases/${idOf(one)}/import`);
    if (!design) return [404, { ok: false, error: { code: 'not_found', message: 'You don’t own that.' } }];
    const { content, title } = design;
    const facts = { size: content.length, sha256: sha256(content).toString('hex') };
    const url = `${this.base}/files/${idOf(design)}?expires=300`;
    return [200, { ok: true, title, download: { url, ...facts } }];
  }

  #list(from: number): Told {
    const items = this.sold.slice(from, from + PAGE).map((design) => ({
      entitlementId: idOf(design),
      title: design.title,
      thumbnailUrl: design.picture ? `${this.base}/pictures/${idOf(design)}` : null,
      purchasedAt: '2026-10-05T10:00:00Z',
      updatedAt: '2026-10-06T10:00:00Z',
      orderNumber: 'Q-1001',
      email: 'ada@example.com',
    }));
    const next = from + PAGE;
    return [200, { ok: true, items, nextCursor: next < this.sold.length ? String(next) : null }];
  }
}

/** The package in a file, with the picture that lies beside it. */
function soldFile(file: string): SoldDesign {
  const { name } = path.parse(file);
  const picture = file.replace(/\.pellu$/, '.png');
  const isThere = picture !== file && fs.existsSync(picture);
  return {
    title: name,
    // The shop sells whatever lies there now.
    get content() {
      return fs.readFileSync(file);
    },
    ...(isThere && { picture: fs.readFileSync(picture) }),
  };
}

if (import.meta.main) {
  const [port, ...files] = process.argv.slice(2);
  const { base } = await new WebShopPeer(files.map(soldFile)).open(Number(port));
  process.stdout.write(`PELLU_QUORRIN_API=${base}\n`);
}
