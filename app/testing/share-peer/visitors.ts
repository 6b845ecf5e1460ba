/*
 * Lets browsers into shares by code and then serves what they may see. Unlocking trades a code for
 * a cookie, and the map kept here ties that cookie to the access that was used. Package and file
 * requests bring the cookie back and are checked against the current state of the share, so
 * revoking an access also shuts out browsers already let in.
 */
import fs from 'node:fs';
import type http from 'node:http';
import path from 'node:path';
import { accessFor, newId } from './access.ts';
import { json, type Answer } from './answer.ts';
import { PeerRefusal } from './refusal.ts';
import type { PeerShares } from './shares.ts';
import { typeOf } from './uploads.ts';

/**
 * A missing cookie gives an empty string, which no visitor is stored under.
 */
const cookieOf = ({ headers }: http.IncomingMessage, name: string): string =>
  new Map((headers.cookie ?? '').split('; ').map((cookie) => cookie.split('=', 2) as [string, string])).get(
    name,
  ) ?? '';

/** Whoever opens links: a right code lets one browser in, for as long as the code holds. */
export class PeerVisitors {
  readonly #shares: PeerShares;
  /** The access that was used, by cookie. */
  readonly #let = new Map<string, string>();

  constructor(shares: PeerShares) {
    this.#shares = shares;
  }

  unlock({ shareId, code }: any): Answer {
    const { id, access } = this.#shares.open(shareId);
    const used = accessFor(id, access, String(code));
    if (!used)
      throw new PeerRefusal('code', 'That code doesn’t open this design. Check it and try again.', {}, 403);
    // The cookie is named after the share, so one browser can hold several links open at once.
    const visitor = newId(24);
    this.#let.set(visitor, used.id);
    return json({ ok: true }, { 'set-cookie': `share-${id}=${visitor}; Path=/; HttpOnly; SameSite=Strict` });
  }

  package(request: http.IncomingMessage, { shareId }: any): Answer {
    const { id, revision } = this.#shares.open(shareId);
    if (!this.#mayOpen(request, id))
      throw new PeerRefusal('locked', 'Type the code that came with the link.', {}, 401);
    const file = path.join(this.#shares.folder, id, String(revision), 'package.json');
    return json({ ok: true, package: JSON.parse(fs.readFileSync(file, 'utf8')) });
  }

  /** A file of a share, as `<revision>/<name>`. */
  file(request: http.IncomingMessage, shareId: string, place: string): Answer {
    const { id, folder } = { ...this.#shares.open(shareId), folder: this.#shares.folder };
    const file = path.join(folder, id, place);
    // A locked share and a missing file get the same answer, unlike the package, which asks for
    // the code.
    if (!this.#mayOpen(request, id) || !fs.existsSync(file)) return { status: 404 };
    const headers = {
      'content-type': typeOf(place),
      'content-security-policy': 'sandbox',
      'cache-control': 'private, max-age=31536000, immutable',
    };
    return { headers, body: fs.readFileSync(file) };
  }

  #mayOpen(request: http.IncomingMessage, shareId: string): boolean {
    const used = this.#let.get(cookieOf(request, `share-${shareId}`));
    // An unknown cookie or a removed share or access leaves this undefined, and only an explicit
    // false lets the visitor in.
    const access = this.#shares.all.get(shareId)?.access.find(({ id }) => id === used);
    return access?.revoked === false;
  }
}
