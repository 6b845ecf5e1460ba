import { isRecord, record, text, type UnknownRecord } from '@vantelle/design-format/records';
import { INSTRUCTIONS, PROTOCOLS, SERVER_NAME, toolNamed, TOOLS } from './tool-catalogue/index.ts';
import { toolResult } from './tool-result.ts';

/** What the server's owner does with a tool call. Its answer is a record; a failure's message is for the assistant. */
export type CallTool = (
  tool: string,
  args: UnknownRecord,
  caller: { client: string; signal: AbortSignal },
) => Promise<unknown>;

/** What an answer needs to know of the server, and may change. */
export interface Conversation {
  readonly version: string;
  readonly call: CallTool;
  /** Who introduced itself last. */
  client: string;
  /** The calls that are under way, by the ids of their messages. */
  readonly calls: Set<{ id: unknown; withdraw(): void }>;
}

/** A message's answer; undefined when it gets none. */
type Answer = UnknownRecord | undefined;

const refusal = (id: unknown, code: number, message: string): Answer => ({
  jsonrpc: '2.0',
  id,
  error: { code, message },
});

function initialize(params: UnknownRecord, server: Conversation): UnknownRecord {
  const { title, name } = record(params.clientInfo);
  server.client = (text(title) || text(name) || 'AI').slice(0, 60);
  const asked = text(params.protocolVersion);
  return {
    protocolVersion: PROTOCOLS.includes(asked) ? asked : PROTOCOLS[0],
    capabilities: { tools: { listChanged: false } },
    serverInfo: { name: SERVER_NAME, title: 'Vantelle', version: server.version || '0' },
    instructions: INSTRUCTIONS,
  };
}

async function callTool(
  id: unknown,
  { name, arguments: args }: UnknownRecord,
  server: Conversation,
  gone: AbortSignal,
): Promise<unknown> {
  const withdrawal = new AbortController();
  const underWay = { id, withdraw: () => withdrawal.abort() };
  server.calls.add(underWay);
  try {
    const signal = AbortSignal.any([gone, withdrawal.signal]);
    return toolResult(await server.call(text(name), record(args), { client: server.client, signal }));
  } catch (failure) {
    return toolResult({ error: failure instanceof Error ? failure.message : String(failure) });
  } finally {
    server.calls.delete(underWay);
  }
}

/** Takes a call back. Assistants count their messages alike: where two calls have the id, it can't be told whose it is. */
function withdraw({ requestId }: UnknownRecord, { calls }: Conversation): void {
  const [call, another] = [...calls].filter(({ id }) => id === requestId);
  if (call && !another) call.withdraw();
}

/** Answers one message of an assistant. `gone` tells that nobody waits for it any more. */
export async function answerMessage(
  message: unknown,
  server: Conversation,
  gone: AbortSignal,
): Promise<Answer> {
  const { id, method, params: given, jsonrpc } = record(message);
  if (!isRecord(message) || jsonrpc !== '2.0' || typeof method !== 'string')
    return refusal(id ?? null, -32600, 'Invalid request');
  const params = record(given);
  const result = (of: unknown): Answer => ({ jsonrpc, id, result: of });
  if (method === 'notifications/cancelled') withdraw(params, server);
  if (method.startsWith('notifications/')) return undefined;
  if (method === 'initialize') return result(initialize(params, server));
  if (method === 'tools/list') return result({ tools: TOOLS });
  if (method === 'tools/call') {
    if (!toolNamed(text(params.name))) return refusal(id, -32602, `Unknown tool: ${text(params.name)}`);
    return result(await callTool(id, params, server, gone));
  }
  if (id === undefined || id === null) return undefined;
  return method === 'ping' ? result({}) : refusal(id, -32601, `Method not found: ${method}`);
}
