// The program inside the extension for Claude Desktop, which talks to it over standard input and output, a message a line.
// It runs without the application: only Node's own modules, and the record that the extension puts before this script.
import http from 'node:http';
import type { ProxySettings } from './claude-extension.ts';

declare const VANTELLE: ProxySettings;

const SILENCE_MS = 90_000;

/** The name that Vantelle gave this connection. */
let session: string | undefined;

interface Message {
  id?: unknown;
  method?: unknown;
  params?: { protocolVersion?: string };
}

/** The lines of a stream. Node's own reader also cuts at signs that may stand inside a message. */
async function* linesOf(input: NodeJS.ReadStream): AsyncGenerator<string> {
  let held: string[] = [];
  for await (const part of input.setEncoding('utf8') as AsyncIterable<string>) {
    const [first, ...others] = part.split('\n');
    held.push(first!);
    for (const next of others) {
      yield held.join('');
      held = [next];
    }
  }
  yield held.join('');
}

/** Hands a message to Vantelle as it is. Fails when nobody answers. */
const send = (line: string): Promise<{ status?: number; text: string }> =>
  new Promise((resolve, reject) => {
    const body = Buffer.from(line);
    const headers = {
      'Content-Type': 'application/json',
      Accept: 'application/json, text/event-stream',
      Authorization: `Bearer ${VANTELLE.key}`,
      'Content-Length': body.length,
      ...(session && { 'Mcp-Session-Id': session }),
    };
    const request = http.request(VANTELLE.url, { method: 'POST', headers }, (response) => {
      const parts: Buffer[] = [];
      session = response.headers['mcp-session-id']?.toString() ?? session;
      response.on('data', (part: Buffer) => parts.push(part));
      response.on('error', reject);
      response.on('end', () =>
        resolve({ status: response.statusCode, text: Buffer.concat(parts).toString('utf8').trim() }),
      );
    });
    request.setTimeout(SILENCE_MS, () => request.destroy(new Error('silence')));
    request.on('error', reject).end(body);
  });

/** What Claude hears while Vantelle can't answer: the tools stay on its list, and each says what to do. */
function answerAlone({ id, method, params }: Message, reason: string): object | null {
  if (id === undefined || id === null) return null;
  const { protocols, serverInfo, instructions, tools } = VANTELLE;
  const asked = params?.protocolVersion;
  const results: Record<string, object> = {
    initialize: {
      protocolVersion: asked && protocols.includes(asked) ? asked : protocols[0],
      capabilities: { tools: { listChanged: false } },
      serverInfo,
      instructions,
    },
    'tools/list': { tools },
    'tools/call': { content: [{ type: 'text', text: reason }], isError: true },
    ping: {},
  };
  const result = typeof method === 'string' && Object.hasOwn(results, method) ? results[method] : undefined;
  return { jsonrpc: '2.0', id, ...(result ? { result } : { error: { code: -32601, message: reason } }) };
}

async function answerTo(line: string, message: Message): Promise<unknown> {
  try {
    const { status, text } = await send(line);
    if (status === 401) return answerAlone(message, VANTELLE.oldKey);
    return text ? JSON.parse(text) : null;
  } catch {
    return answerAlone(message, VANTELLE.closed);
  }
}

function messageIn(line: string): Message | null {
  try {
    return JSON.parse(line) ?? {};
  } catch {
    return null;
  }
}

async function pass(line: string): Promise<void> {
  const message = messageIn(line);
  const answer = message && (await answerTo(line, message));
  if (answer) process.stdout.write(`${JSON.stringify(answer)}\n`);
}

/** No message waits for the answer to another: it may take that one back. */
async function run(): Promise<void> {
  for await (const line of linesOf(process.stdin)) void pass(line.trim());
}

void run();
