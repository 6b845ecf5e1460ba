import fs from 'node:fs';
import type http from 'node:http';
import path from 'node:path';
import { bytesOf } from './local-server.ts';
import { json, listen, type Answer, type Serve } from './share-peer/answer.ts';
import { PeerOwners } from './share-peer/owners.ts';
import { PeerShares } from './share-peer/shares.ts';
import { siteFile } from './share-peer/site.ts';
import { signedPlace, typeOf } from './share-peer/uploads.ts';
import { PeerVisitors } from './share-peer/visitors.ts';

export interface SharePeerOptions {
  /** Where the shares' files go. */
  folder: string;
  /** A build of the application: the page behind the links comes from there. */
  build?: string;
  port?: number;
}

export interface SharePeer {
  /** What `PELLU_SHARE_API` names. */
  base: string;
  /** Every call of a route, in order. */
  asked: { route: string; headers: http.IncomingHttpHeaders }[];
  /** All owners have to sign in again. */
  forgetOwners(): void;
  close(): void;
}

const ROUTE = /^\/api\/share\/([a-z-]+)\/$/;
const LINK = /^\/s\/([\w-]+)(?:\/(\d+\/[a-z0-9-]+\.[a-z0-9]+))?$/;

/** A share service on this computer. Its links have an origin of their own, where owners are never asked for anything. */
class PeerService {
  readonly asked: SharePeer['asked'] = [];
  readonly owners: PeerOwners;
  readonly #visitors: PeerVisitors;
  readonly #options: SharePeerOptions;

  constructor(options: SharePeerOptions, shares: PeerShares) {
    this.#options = options;
    this.owners = new PeerOwners(shares);
    this.#visitors = new PeerVisitors(shares);
  }

  readonly serveOwners: Serve = async (request, url) => {
    if (request.method === 'PUT') return this.#takeUpload(request, url);
    const route = ROUTE.exec(url.pathname)?.[1];
    if (!route) return { status: url.pathname === '/' ? 200 : 404 };
    return this.#call(request, route, (sent) =>
      json({ ok: true, ...this.owners.call(route, sent, request.headers['x-share-token']) }),
    );
  };

  readonly serveLinks: Serve = (request, { pathname }) => {
    const route = ROUTE.exec(pathname)?.[1];
    if (route) return this.#call(request, route, () => ({ status: 404 }));
    const [, shareId, file] = LINK.exec(pathname) ?? [];
    if (file) return this.#visitors.file(request, shareId!, file);
    const { build } = this.#options;
    return build ? siteFile(build, shareId ? '/share/index.html' : pathname) : { status: 404 };
  };

  async #call(
    request: http.IncomingMessage,
    route: string,
    others: (sent: object) => Answer,
  ): Promise<Answer> {
    this.asked.push({ route, headers: request.headers });
    const sent = JSON.parse((await bytesOf(request)).toString() || '{}') as object;
    if (route === 'unlock') return this.#visitors.unlock(sent);
    return route === 'package' ? this.#visitors.package(request, sent) : others(sent);
  }

  async #takeUpload(request: http.IncomingMessage, url: URL): Promise<Answer> {
    const signed = signedPlace(url);
    const content = await bytesOf(request);
    if (signed?.size !== content.length) return { status: 403 };
    if (request.headers['content-type'] !== typeOf(signed.place)) return { status: 403 };
    const file = path.join(this.#options.folder, signed.place);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, content);
    return {};
  }
}

/** Starts a share service on this computer: on two ports, the given one for owners and the next one for links. */
export async function openSharePeer(options: SharePeerOptions): Promise<SharePeer> {
  const { folder, port = 0 } = options;
  const at = { base: '', links: '' };
  const service = new PeerService(options, new PeerShares(folder, at));
  const own = await listen(service.serveOwners, port);
  const links = await listen(service.serveLinks, port && port + 1);
  Object.assign(at, { base: own.base, links: links.base.replace('127.0.0.1', 'localhost') });
  return {
    base: at.base,
    asked: service.asked,
    forgetOwners: () => service.owners.forget(),
    close() {
      own.close();
      links.close();
    },
  };
}
