// The browser's only way out: a proxy on the loopback address that answers the application's own files and
// connections, and refuses everything else.
import type { FileHandle } from 'node:fs/promises';
import type http from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';
import type { Duplex } from 'node:stream';
import { WebSocket, WebSocketServer } from 'ws';
import type { FirstPage } from '../first-page.ts';
import { pathInside, serveFile } from './serve-file.ts';

// Importing it would load its WebSocket client too, and delay every start by that.
const { createServer } = process.getBuiltinModule('node:http');

/** The origin of every page of the application. It never changes, or the pages' storage would seem lost. */
export const ORIGIN = 'http://app.pellu.localhost';
/** `pellu://<root>/<path>` is served as this address with `<root>/<path>` behind it. */
export const ASSETS = `${ORIGIN}/pellu/`;
/** What a new window asks for. */
export const NEW_WINDOW = `${ORIGIN}/`;
/** An empty page of our origin. */
export const BLANK = `${ORIGIN}/blank`;
/** The cookie that proves to the server that a request comes from our own browser. */
export const KEY_COOKIE = 'key';

/** Files may come from a stranger: they load as pictures, sounds, fonts and data, and never run as a page or script. */
const PASSIVE = new Set(['image', 'video', 'audio', 'track', 'font', 'empty', 'document']);
const INERT = {
  'content-security-policy':
    "sandbox; default-src 'none'; style-src 'unsafe-inline'; img-src data:; font-src data:",
  'x-content-type-options': 'nosniff',
};

/** With this header a page's own code asks for a file as it is stored. No address that a design names can do that. */
const AS_STORED = 'as-stored';

/** A player asks for "all from here" and holds the connection while it pauses; the browser opens only six. */
const PLAYER_PIECE = 4 * 1024 * 1024;

const MOST_STRANGERS = 256;

export interface LoopbackOptions {
  /** Only requests that carry it as a cookie are answered. */
  key: string;
  /** An empty page, open to all: a new window shows it until the host has handed the browser its key. */
  blankPage: string;
  firstPage: FirstPage;
  assets: string;
  library: string;
  /** Whether pages may load the file at a place in the library. */
  mayLoad(place: string): boolean;
  /** Finds what the application makes. `folder` is the first part of the path of the page that asks. */
  findFile(address: URL, folder: string): Promise<string | null> | null;
  /** The type of a file, by its name. */
  fileType(name: string): string;
  /** The folder behind the first part of a page's path. */
  pageFolder(name: string): string | undefined;
  /** Pages' files that are served as they were, whatever lies in their place now. */
  held: ReadonlyMap<string, FileHandle>;
  /** A page has opened its connection. */
  connected(socket: WebSocket, page: string): void;
}

export interface LoopbackServer {
  port: number;
  close(): void;
}

/**
 * Connections that have shown no key yet. Any program may connect and wait: it must neither use up the files that the host
 * can open nor keep our pages out, so that who has waited longest goes.
 */
class Strangers extends Set<Duplex> {
  override add(socket: Duplex): this {
    // A tunnel's far end is the same connection once more.
    if (this.has(socket)) return this;
    const [longest] = this;
    if (this.size >= MOST_STRANGERS) longest?.destroy();
    socket.once('close', () => this.delete(socket));
    return super.add(socket);
  }
}

/** Starts the server on a free port of the loopback address. */
export async function startLoopbackServer(options: LoopbackOptions): Promise<LoopbackServer> {
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: 2 ** 31 - 1,
    perMessageDeflate: false,
  });
  const strangers = new Strangers();
  const server = createServer((request, response) => {
    if (isOurs(options.key, request)) strangers.delete(request.socket);
    answer(options, request, response).catch((error) => {
      if (response.destroyed) return; // the page wanted no more of it
      if (error instanceof URIError) return refuse(response, 400, 'malformed address');
      console.error('Serving a file failed:', error);
      if (response.headersSent) response.destroy();
      else refuse(response, 500, 'error');
    });
  });
  server.keepAliveTimeout = 60_000;
  server.on('connection', (socket) => strangers.add(socket));
  // A page's connection reaches a proxy through a tunnel. Its far end is this server, which checks it like any request.
  server.on('connect', (request, socket, head) => {
    socket.on('error', () => {});
    if (request.url !== `${new URL(ORIGIN).hostname}:80`)
      return void socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    socket.write('HTTP/1.1 200 OK\r\n\r\n');
    if (head.length > 0) socket.unshift(head);
    server.emit('connection', socket);
  });
  server.on('upgrade', (request, socket, head) => {
    socket.on('error', () => {});
    const address = addressOf(request);
    if (!isOurs(options.key, request) || request.headers.origin !== ORIGIN)
      return void socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    strangers.delete(socket);
    sockets.handleUpgrade(request, socket, head, (open) =>
      options.connected(open, address?.searchParams.get('page') ?? ''),
    );
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(0, '127.0.0.1', resolve);
  });
  return {
    port: (server.address() as AddressInfo).port,
    close() {
      server.close();
      server.closeAllConnections();
      for (const open of sockets.clients) open.terminate();
    },
  };
}

const refuse = (response: http.ServerResponse, status: number, text: string): void =>
  void response.writeHead(status, { 'content-type': 'text/plain' }).end(text);

const addressOf = (request: http.IncomingMessage): URL | null =>
  URL.parse(request.url ?? '', `http://${request.headers.host}`);

const isOurs = (key: string, request: http.IncomingMessage): boolean =>
  addressOf(request)?.origin === ORIGIN &&
  (request.headers.cookie ?? '').split('; ').includes(`${KEY_COOKIE}=${key}`);

function madeFile({ findFile }: LoopbackOptions, request: http.IncomingMessage, rest: string) {
  const [, folder = ''] = URL.parse(request.headers.referer ?? '')?.pathname.split('/') ?? [];
  return findFile(new URL(`pellu:/${rest}${addressOf(request)!.search}`), decodeURIComponent(folder));
}

async function answer(
  options: LoopbackOptions,
  request: http.IncomingMessage,
  response: http.ServerResponse,
): Promise<void> {
  const location = request.url === NEW_WINDOW ? await options.firstPage.address() : undefined;
  if (location) return void response.writeHead(302, { location }).end();
  if (request.url === NEW_WINDOW || request.url === BLANK)
    return void response.writeHead(200, { 'content-type': 'text/html' }).end(options.blankPage);
  if (!isOurs(options.key, request)) return refuse(response, 403, 'forbidden');
  const [, first = '', rest = ''] = /^\/([^/]*)(.*)$/s.exec(addressOf(request)!.pathname) ?? [];
  const destination = String(request.headers['sec-fetch-dest'] ?? 'empty');
  const isAsset = first === 'pellu';
  if (isAsset && !PASSIVE.has(destination)) return refuse(response, 403, 'forbidden');
  const made = isAsset && !request.headers[AS_STORED] && (await madeFile(options, request, rest));
  const file = made || (isAsset ? assetFile(options, rest) : pageFile(options, first, rest));
  const isPlayer = destination === 'video' || destination === 'audio';
  const wanted = {
    range: isPlayer ? shorten(request.headers.range) : request.headers.range,
    knownVersion: request.headers['if-none-match'],
    held: file && !isAsset ? options.held.get(file) : undefined,
  };
  const headers = file && { 'content-type': options.fileType(file), ...(isAsset && INERT) };
  const served = headers && (await serveFile(file, wanted, response, headers));
  if (!served) refuse(response, 404, 'not found');
}

function assetFile({ assets, library, mayLoad }: LoopbackOptions, rest: string): string | undefined {
  const [, root, relative = ''] = /^\/([^/]*)(.*)$/s.exec(rest) ?? [];
  if (root === 'app') return pathInside(assets, decodeURIComponent(relative));
  const file = pathInside(library, decodeURIComponent(relative));
  // By its plain name only: with another spelling a stranger's design would get round what is shown in a file's place.
  if (!file || !relative.endsWith(`/${path.basename(file)}`)) return undefined;
  return mayLoad(path.relative(library, file).replaceAll(path.sep, '/')) ? file : undefined;
}

function pageFile({ pageFolder }: LoopbackOptions, name: string, rest: string): string | undefined {
  const folder = pageFolder(decodeURIComponent(name));
  return folder && pathInside(folder, decodeURIComponent(rest));
}

const shorten = (range: string | undefined): string | undefined =>
  range?.replace(/^bytes=(\d+)-$/, (all, start) => all + (Number(start) + PLAYER_PIECE - 1));
