import http from 'node:http';
import type { AddressInfo } from 'node:net';
import { list, record, text, type UnknownRecord } from '@vantelle/design-format';
import { onTestFinished, vi } from 'vitest';

interface Asked {
  /** The route, or the name of an uploaded file. */
  at: string;
  headers: http.IncomingHttpHeaders;
  body: string;
}

type Reply = (body: UnknownRecord) => UnknownRecord | string | number;

/** A share service on this computer that keeps what it is sent, and says what a test wants it to say. */
export interface TestService {
  asked: Asked[];
  /** Answers in place of its own, by route; a number is a status, a text a page that is no JSON. */
  replies: Record<string, Reply>;
  shares: Map<string, UnknownRecord>;
}

/** Starts the service where the application looks for one; it goes with the test. */
export async function startService(): Promise<TestService> {
  const shares: TestService['shares'] = new Map();
  const service: TestService = { asked: [], replies: {}, shares };
  const server = http.createServer(async (request, response) => {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part as Buffer);
    const at = text(request.url)
      .replace(/^\/api\/share\/(.*)\/$/, '$1')
      .replace(/^\/files\//, '');
    const body = Buffer.concat(parts).toString();
    service.asked.push({ at, headers: request.headers, body });
    const reply = service.replies[at] ?? own[at] ?? (() => ({}));
    const told = reply(request.method === 'POST' ? record(JSON.parse(body)) : {});
    if (typeof told === 'number') response.statusCode = told;
    response.end(typeof told === 'string' ? told : JSON.stringify(told));
  });
  await new Promise<void>((started) => server.listen(0, '127.0.0.1', started));
  const base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  vi.stubEnv('PELLU_SHARE_API', base);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    server.close();
    server.closeAllConnections();
  });
  const uploads = (files: unknown): UnknownRecord =>
    Object.fromEntries(
      list(files)
        .map(record)
        .map(({ name }) => [text(name), `${base}/files/${text(name)}`]),
    );
  const own: Record<string, Reply> = {
    owner: () => ({ token: 'token', expiresAt: Date.now() / 1000 + 3600 }),
    list: () => ({ shares: [...shares.values()], limits: { shares: 9 } }),
    create: ({ title, files }) => {
      shares.set('share1', { id: 'share1', title, status: 'active', revision: 0 });
      return { shareId: 'share1', url: `${base}/s/share1`, uploads: uploads(files) };
    },
    revision: ({ revision, files }) => ({ revision, uploads: uploads(files) }),
    commit: ({ shareId, revision }) => {
      shares.get(text(shareId))!.revision = revision;
      return {};
    },
    'access-create': () => ({ code: 'ABC-123' }),
    delete: ({ shareId }) => {
      shares.delete(text(shareId));
      return {};
    },
  };
  return service;
}
