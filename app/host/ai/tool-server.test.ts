import http from 'node:http';
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { MAX_BODY, MOST_VALUES } from './admission.ts';
import type { CallTool } from './answer-message.ts';
import { RequestsUnderWay } from './requests-under-way.ts';
import { ToolServer } from './tool-server.ts';

/**
 * As long as the wrong key of 32 x's below, so that one is refused for its content and not for its
 * length.
 */
const KEY = 'k'.repeat(32);

async function startServer(call: CallTool = async () => ({ ok: true })) {
  const server = new ToolServer({ key: () => KEY, call, version: '1.2.3' });
  // Port 0 lets the system pick a free one, so tests don't get in each other's way; the address
  // needs the port that comes back.
  const port = await server.start(0);
  // A test may stop the server earlier by itself: a second stop finds nothing running and returns
  // at once.
  onTestFinished(() => server.stop());
  return { server, port, address: `http://127.0.0.1:${port}/mcp` };
}

/** An assistant as programs connect it. */
async function connect(address: string, key = KEY, title = 'The tester'): Promise<Client> {
  const client = new Client({ name: 'test-client', title, version: '1' });
  const headers = { Authorization: `Bearer ${key}` };
  // Connecting sends the introduction, and the transport then brings the session id it was given
  // along with later requests.
  await client.connect(new StreamableHTTPClientTransport(new URL(address), { requestInit: { headers } }));
  onTestFinished(() => client.close());
  return client;
}

/** Any request, also such as no honest program sends. */
function send(port: number, { method = 'POST', path = '/mcp', headers = {}, body = '' as string | Buffer }) {
  return new Promise<{ status: number; headers: http.IncomingHttpHeaders; body: string }>(
    (resolve, reject) => {
      const request = http.request({ port, host: '127.0.0.1', method, path, headers }, async (response) => {
        let text = '';
        for await (const part of response) text += part;
        resolve({ status: response.statusCode!, headers: response.headers, body: text });
      });
      // Giving the whole body to end makes Node tell the length of a POST, so one that is too
      // large can be refused before it is read.
      request.on('error', reject).end(body);
    },
  );
}

const AUTHORIZATION = `Bearer ${KEY}`;

test('an assistant connects, learns of the tools and calls them; one that fails is told as failed', async () => {
  const call = vi.fn<CallTool>(async (tool) => {
    // A tool that throws still gives a result, marked isError, with the error's message as its
    // text.
    if (tool === 'undo') throw new Error('Nothing to undo.');
    return tool === 'preview' ? { image: 'data:image/png;base64,AAAA', page: 1 } : { name: 'Card' };
  });
  const { address } = await startServer(call);
  const client = await connect(address);
  expect(client.getServerVersion()).toEqual({ name: 'vantelle', title: 'Vantelle', version: '1.2.3' });
  expect(client.getInstructions()!.slice(0, 512)).toContain('get_design');
  const { tools } = await client.listTools();
  // Nine of the 27 are video tools. A tool added to either table changes the count, and the two
  // ends show that the design tools come first.
  expect([tools.length, tools[0]!.name, tools.at(-1)!.name]).toEqual([27, 'get_design', 'video_preview']);
  const removing = tools.filter(({ annotations }) => annotations!.destructiveHint);
  expect(removing.map(({ name }) => name)).toEqual(['delete_element', 'video_delete']);

  expect(await client.callTool({ name: 'get_design', arguments: { a: 1 } })).toMatchObject({
    content: [{ type: 'text', text: '{"name":"Card"}' }],
    structuredContent: { name: 'Card' },
  });
  // The arguments arrive as they were sent, and the client is known by its title rather than by
  // its name, test-client.
  expect(call).toHaveBeenCalledWith(
    'get_design',
    { a: 1 },
    expect.objectContaining({ client: 'The tester' }),
  );
  // The 22 signs of "data:image/png;base64," are cut off, which leaves AAAA as the data; the page
  // number follows as text.
  expect((await client.callTool({ name: 'preview' })).content).toEqual([
    { type: 'image', data: 'AAAA', mimeType: 'image/png' },
    { type: 'text', text: '{"page":1}' },
  ]);
  expect(await client.callTool({ name: 'undo' })).toEqual({
    content: [{ type: 'text', text: 'Nothing to undo.' }],
    isError: true,
  });
  // Unlike a tool that fails, a name that no tool has is an error of the protocol, so the client's
  // promise rejects.
  await expect(client.callTool({ name: 'export_pdf' })).rejects.toThrow('Unknown tool: export_pdf');
});

test('every connection has its own name, also after a restart; programs that name none go on as before', async () => {
  const callers: { client: string; session: string }[] = [];
  const { port, address, server } = await startServer(async (_tool, _args, { client, session }) => {
    callers.push({ client, session });
    return {};
  });
  const ask = async (message: object, session?: string) => {
    const headers = { Authorization: AUTHORIZATION, ...(session && { 'Mcp-Session-Id': session }) };
    const body = JSON.stringify({ jsonrpc: '2.0', id: 1, ...message });
    return (await send(port, { headers, body })).status;
  };
  const undo = { method: 'tools/call', params: { name: 'undo' } };
  // This introduction has a name but no title, and its session id is dropped, as a program does
  // that knows nothing of sessions.
  await ask({ method: 'initialize', params: { clientInfo: { name: 'Old' } } });
  const one = await connect(address, KEY, 'One');
  const other = await connect(address, KEY, 'Other');
  expect(server.lastClient).toBe('Other');
  // Going back to One after Other shows that the name follows the session, not the latest
  // introduction.
  for (const client of [one, other, one]) await client.callTool({ name: 'undo' });
  // An id that this server never gave, such as a program still holds after a restart. It is taken
  // and kept, but the caller is then just "AI"; the text "no session" gets 404.
  const earlier = '0b5f1c9e-3f2a-4c47-9d55-0f6a1b2c3d4e';
  expect([await ask(undo), await ask(undo, earlier), await ask(undo, 'no session')]).toEqual([200, 200, 404]);
  expect(callers.map(({ client }) => client)).toEqual(['One', 'Other', 'One', 'Old', 'AI']);
  const sessions = callers.map(({ session }) => session);
  expect([sessions[2], ...sessions.slice(3)]).toEqual([sessions[0], '', earlier]);
  // Five calls make four sessions: One's, which comes twice, Other's, the empty one and the
  // earlier one.
  expect(new Set(sessions).size).toBe(4);
});

test('a call that its assistant takes back, or no longer waits for, is told so', async () => {
  const { promise: begun, resolve: begin } = Promise.withResolvers<AbortSignal>();
  const { promise: dropped, resolve: drop } = Promise.withResolvers<AbortSignal>();
  const { port, address } = await startServer((tool, _, { signal }) => {
    (tool === 'undo' ? drop : begin)(signal);
    // The tool ends only when its signal aborts, so both halves of the test depend on the server
    // passing that on.
    return new Promise((resolve) => signal.addEventListener('abort', () => resolve({})));
  });
  const client = await connect(address);
  const cancel = new AbortController();
  // Aborting makes the client send a cancel notice in a request of its own, so the server has to
  // find the running call from there. The client's promise rejects without waiting for that, hence
  // the waitFor below.
  const call = client.callTool({ name: 'preview' }, undefined, { signal: cancel.signal });
  const signal = await begun;
  cancel.abort();
  await expect(call).rejects.toThrow();
  await vi.waitFor(() => expect(signal.aborted).toBe(true));

  const request = http.request({
    port,
    method: 'POST',
    path: '/mcp',
    headers: { Authorization: AUTHORIZATION },
  });
  // Destroying the request raises an error on it, which would fail the run if nobody listened.
  request.on('error', () => {});
  request.end('{"jsonrpc":"2.0","id":1,"method":"tools/call","params":{"name":"undo"}}');
  // The connection may only be cut once the tool runs, or there would be no call to abort. Here no
  // notice is sent: the closed response is the only sign.
  const gone = await dropped;
  request.destroy();
  await vi.waitFor(() => expect(gone.aborted).toBe(true));
});

test('nobody gets in who isn’t a program of this person with the key', async () => {
  const call = vi.fn<CallTool>();
  const { port, address } = await startServer(call);
  const body = '{"jsonrpc":"2.0","id":1,"method":"tools/call","params":{"name":"undo"}}';
  // Each wish is laid over a request with a good body. A GET gets 401 without the key and 405 with
  // it, so the key is looked at before the method.
  const cases: [status: number, wish: Parameters<typeof send>[1]][] = [
    [421, { headers: { Authorization: AUTHORIZATION, Host: `vantelle.example:${port}` } }],
    [403, { headers: { Authorization: AUTHORIZATION, Origin: 'https://vantelle.example' } }],
    [401, { headers: { Authorization: `Bearer ${'x'.repeat(32)}` } }],
    [401, { headers: { Authorization: '' }, method: 'GET' }],
    [404, { headers: { Authorization: AUTHORIZATION }, path: '/other' }],
    [405, { headers: { Authorization: AUTHORIZATION }, method: 'GET' }],
    [413, { headers: { Authorization: AUTHORIZATION }, body: Buffer.alloc(MAX_BODY + 10, 32) }],
    [400, { headers: { Authorization: AUTHORIZATION }, body: '{not json' }],
  ];
  for (const [status, wish] of cases)
    expect(await send(port, { body, ...wish }), JSON.stringify(wish.headers)).toMatchObject({ status });
  await expect(connect(address, 'wrong')).rejects.toThrow('Vantelle needs its AI connection key');
  // This has to come before the last request, which does reach the tool.
  expect(call).not.toHaveBeenCalled();
  // The host counts in any case of letters, and what follows the question mark isn't part of the
  // path.
  const fine = { Authorization: AUTHORIZATION, Host: `LOCALHOST:${port}` };
  expect(await send(port, { body, path: '/mcp?a=1', headers: fine })).toMatchObject({ status: 200 });
});

test('messages are answered as the protocol wants it, also several at once', async () => {
  const { port } = await startServer();
  const ask = async (message: unknown) => {
    const { status, body } = await send(port, {
      headers: { Authorization: AUTHORIZATION },
      body: JSON.stringify(message),
    });
    // A 202 has no body, and parsing an empty text would throw.
    return [status, body && JSON.parse(body)];
  };
  const ping = { jsonrpc: '2.0', id: 1, method: 'ping' };
  const note = { jsonrpc: '2.0', method: 'notifications/initialized' };
  const error = (code: number) => ({ error: { code } });
  expect(await ask(note)).toEqual([202, '']);
  expect(await ask([])).toEqual([202, '']);
  // The note gets no answer, yet a list is answered with a list, even of one.
  expect(await ask([ping, note])).toEqual([200, [{ jsonrpc: '2.0', id: 1, result: {} }]]);
  expect(await ask(Array(101).fill(ping))).toMatchObject([400, error(-32600)]);
  // The text holds MOST_VALUES + 5 of the signs that are counted: one brace, one bracket, three
  // commas between the fields and MOST_VALUES commas in the list.
  expect(await ask({ ...ping, params: Array(MOST_VALUES + 1).fill(1) })).toMatchObject([400, error(-32600)]);
  // A single bad message is answered with 200 and an error under its own id, or null where it has
  // none; 400 is for a request refused as a whole.
  expect(await ask({ ...ping, jsonrpc: '1.0' })).toMatchObject([200, { id: 1, ...error(-32600) }]);
  expect(await ask(7)).toMatchObject([200, { id: null, ...error(-32600) }]);
  expect(await ask({ ...ping, method: 'resources/list' })).toMatchObject([200, error(-32601)]);
  const hello = (protocolVersion: string) =>
    ask({ ...ping, method: 'initialize', params: { protocolVersion } });
  expect(await hello('2025-06-18')).toMatchObject([200, { result: { protocolVersion: '2025-06-18' } }]);
  // A version that the server doesn't speak is answered with the first in PROTOCOLS.
  expect(await hello('1999-01-01')).toMatchObject([200, { result: { protocolVersion: '2025-11-25' } }]);
});

test('what is more than can be worked on at once is refused without a wait', async () => {
  const { promise: answered, resolve: answerAll } = Promise.withResolvers<object>();
  const { port } = await startServer(() => answered);
  const body = '{"jsonrpc":"2.0","id":1,"method":"tools/call","params":{"name":"undo"}}';
  const call = async () => (await send(port, { headers: { Authorization: AUTHORIZATION }, body })).status;
  const calls = Array.from({ length: 101 }, call);
  // The 100 calls that got in can't end before answerAll, so the first to settle must be the one
  // refused.
  expect(await Promise.race(calls)).toBe(503);
  answerAll({});
  expect((await Promise.all(calls)).filter((status) => status === 200)).toHaveLength(100);
  expect(await call()).toBe(200);
});

test('large requests share the memory, and leave room for small ones', () => {
  const underWay = new RequestsUnderWay();
  const places = Array.from({ length: 3 }, () => underWay.enter()!);
  // Two of the largest bodies fit at once and a third doesn't, while a small one still finds room.
  expect(places.map((place) => place.hold(MAX_BODY))).toEqual([true, true, false]);
  expect(underWay.enter()!.hold(1000)).toBe(true);
  for (const place of places) place.leave();
  expect(underWay.enter()!.hold(MAX_BODY)).toBe(true);
});

test('a server can be stopped while a tool runs, and started again; a port in use is told', async () => {
  const { promise: begun, resolve: begin } = Promise.withResolvers<void>();
  const { server, port, address } = await startServer(() => {
    begin();
    return new Promise(() => {});
  });
  const other = new ToolServer({ key: () => KEY, call: async () => ({}), version: '' });
  await expect(other.start(port)).rejects.toMatchObject({ code: 'EADDRINUSE' });
  // The failed start leaves nothing behind, so the same server can take this port further down.
  expect(other.port).toBe(0);
  const client = await connect(address);
  const call = client.callTool({ name: 'get_design' });
  // The call rejects while stop is still awaited, before the expect below listens; without this it
  // would count as an unhandled rejection.
  call.catch(() => {});
  await begun;
  await server.stop();
  await expect(call).rejects.toThrow();
  expect(server.port).toBe(0);
  // This works only because stop waits until the first server has closed and let go of the port.
  expect(await other.start(port)).toBe(port);
  await other.stop();
});
