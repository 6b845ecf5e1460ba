import { once } from 'node:events';
import http, { type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setImmediate } from 'node:timers/promises';
import { hasMoreSigns } from '@vantelle/design-format/documents/json-signs';
import {
  BROKEN,
  BUSY,
  MAX_BODY,
  MOST_MESSAGES,
  MOST_VALUES,
  NO_JSON,
  NO_SESSION,
  refusalFor,
  TOO_DETAILED,
  TOO_LARGE,
  TOO_MANY,
  type Refusal,
} from './admission.ts';
import { answerMessage, isIntroduction, type CallTool, type Conversation } from './answer-message.ts';
import { RequestsUnderWay, type RequestPlace } from './requests-under-way.ts';
import { Sessions } from './sessions.ts';

/** Where assistants look for the server. Their settings hold it, so it never changes. */
export const DEFAULT_PORT = 47823;

const IDLE_MS = 5000;
/** Names the connection: the answer to an introduction gives it, and every later request should bring it along. */
const SESSION_HEADER = 'Mcp-Session-Id';

export interface ToolServerOptions {
  /** The key that assistants have to show. It is asked for with every request, so a new one counts at once. */
  key(): string;
  call: CallTool;
  /** The application's version. */
  version: string;
}

function answer(
  response: ServerResponse,
  status: number,
  body?: unknown,
  headers: Record<string, string> = {},
): void {
  response.writeHead(status, {
    'Content-Type': 'application/json',
    'Cache-Control': 'no-store',
    ...headers,
  });
  response.end(body === undefined ? undefined : JSON.stringify(body));
}

const refuse = (response: ServerResponse, { status, code, message, headers }: Refusal): void =>
  answer(response, status, { jsonrpc: '2.0', id: null, error: { code, message } }, headers);

const sessionOf = ({ headers }: IncomingMessage): string | undefined =>
  headers[SESSION_HEADER.toLowerCase()]?.toString();

/** The message that a request carries, or why it can't be taken. */
async function readMessage(
  request: IncomingMessage,
  place: RequestPlace,
): Promise<{ message: unknown } | { refusal: Refusal }> {
  // Most say how long they are, and need not be read to be refused.
  const told = Number(request.headers['content-length'] ?? 0);
  if (told > MAX_BODY) return { refusal: TOO_LARGE };
  if (!place.hold(told)) return { refusal: BUSY };
  const parts: Buffer[] = [];
  let size = 0;
  // Ending the request would end its connection, and with it the answer.
  for await (const part of request.iterator({ destroyOnReturn: false }) as AsyncIterable<Buffer>) {
    size += part.length;
    if (size > MAX_BODY) return { refusal: TOO_LARGE };
    if (!told && !place.hold(part.length)) return { refusal: BUSY };
    parts.push(part);
  }
  const json = Buffer.concat(parts);
  // A large one takes a moment at each step: in between, the window is answered.
  await setImmediate();
  if (hasMoreSigns(json, '[{,', MOST_VALUES)) return { refusal: TOO_DETAILED };
  await setImmediate();
  try {
    return { message: JSON.parse(json.toString('utf8')) };
  } catch {
    return { refusal: NO_JSON };
  }
}

/** Lets AI assistants on this computer use the tools, by the Model Context Protocol over HTTP. Nobody else reaches it. */
export class ToolServer {
  readonly #key: () => string;
  readonly #conversation: Conversation;
  readonly #sessions = new Sessions();
  readonly #underWay = new RequestsUnderWay();
  #running: Promise<Server> | null = null;
  #port = 0;

  constructor({ key, call, version }: ToolServerOptions) {
    this.#key = key;
    this.#conversation = { version, call, calls: new Set() };
  }

  /** The port that it listens on; 0 while it is stopped. */
  get port(): number {
    return this.#port;
  }

  /** The name of the assistant that introduced itself last. */
  get lastClient(): string {
    return this.#sessions.lastClient;
  }

  /** Listens on this port, or with 0 on any that is free, and gives the port. A server that runs stays as it is. */
  async start(port = DEFAULT_PORT): Promise<number> {
    this.#running ??= this.#listen(port);
    await this.#running;
    return this.#port;
  }

  /** Ends every connection, also those that wait for a tool: what hasn't begun by then isn't done any more. */
  async stop(): Promise<void> {
    const server = await this.#running?.catch(() => null);
    [this.#running, this.#port] = [null, 0];
    if (!server?.listening) return;
    const closed = once(server, 'close');
    server.close();
    server.closeAllConnections();
    await closed;
  }

  async #listen(port: number): Promise<Server> {
    const server = http.createServer({ keepAliveTimeout: IDLE_MS }, (request, response) => {
      this.#take(request, response).catch(() => {
        if (!response.headersSent) refuse(response, BROKEN);
      });
    });
    try {
      await once(server.listen(port, '127.0.0.1'), 'listening');
    } catch (failure) {
      this.#running = null;
      throw failure;
    }
    this.#port = (server.address() as AddressInfo).port;
    return server;
  }

  async #take(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const refusal = refusalFor(request, this.#port, this.#key());
    if (refusal) return refuse(response, refusal);
    const place = this.#underWay.enter();
    if (!place) return refuse(response, BUSY);
    response.on('close', place.leave);
    const read = await readMessage(request, place);
    if ('refusal' in read) return refuse(response, read.refusal);
    const { message } = read;
    const messages: unknown[] = Array.isArray(message) ? message : [message];
    if (messages.length > MOST_MESSAGES) return refuse(response, TOO_MANY);
    const isNew = messages.some(isIntroduction);
    const session = isNew ? this.#sessions.begin() : this.#sessions.find(sessionOf(request));
    if (!session) return refuse(response, NO_SESSION);
    const gone = new AbortController();
    response.on('close', () => gone.abort());
    const asker = { session, gone: gone.signal };
    const answers = await Promise.all(messages.map((one) => answerMessage(one, this.#conversation, asker)));
    const given = answers.filter((one) => one !== undefined);
    if (given.length === 0) return answer(response, 202);
    const headers: Record<string, string> = isNew ? { [SESSION_HEADER]: session.id } : {};
    answer(response, 200, Array.isArray(message) ? given : given[0], headers);
  }
}
