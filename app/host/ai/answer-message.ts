import { isRecord, record, text, type UnknownRecord } from '@vantelle/design-format/records';
import type { Session } from './sessions.ts';
import { INSTRUCTIONS, PROTOCOLS, SERVER_NAME, toolNamed, TOOLS } from './tool-catalogue/index.ts';
import { toolResult } from './tool-result.ts';

/** What the server's owner does with a tool call. Its answer is a record; a failure's message is for the assistant. */
export type CallTool = (
  tool: string,
  args: UnknownRecord,
  caller: { client: string; session: string; signal: AbortSignal },
) => Promise<unknown>;

/** What an answer needs to know of the server. */
export interface Conversation {
  readonly version: string;
  readonly call: CallTool;
  /** The calls that are under way, by their connections and the ids of their messages. */
  readonly calls: Set<{ session: string; id: unknown; withdraw(): void }>;
}

/** Who waits for an answer. */
export interface Asker {
  readonly session: Session;
  /** Tells that nobody waits for it any more. */
  readonly gone: AbortSignal;
}

/** A message's answer; undefined when it gets none. */
type Answer = UnknownRecord | undefined;

const refusal = (id: unknown, code: number, message: string): Answer => ({
  jsonrpc: '2.0',
  id,
  error: { code, message },
});

export const isIntroduction = (message: unknown): boolean => record(message).method === 'initialize';

function initialize(params: UnknownRecord, server: Conversation, session: Session): UnknownRecord {
  const { title, name } = record(params.clientInfo);
  session.client = (text(title) || text(name) || 'AI').slice(0, 60);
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
  { session, gone }: Asker,
): Promise<unknown> {
  const withdrawal = new AbortController();
  const underWay = { session: session.id, id, withdraw: () => withdrawal.abort() };
  server.calls.add(underWay);
  try {
    const signal = AbortSignal.any([gone, withdrawal.signal]);
    const caller = { client: session.client, session: session.id, signal };
    return toolResult(await server.call(text(name), record(args), caller));
  } catch (failure) {
    return toolResult({ error: failure instanceof Error ? failure.message : String(failure) });
  } finally {
    server.calls.delete(underWay);
  }
}

/** Takes a call back. Assistants that share a connection count their messages alike: it can't be told whose such a call is. */
function withdraw({ requestId }: UnknownRecord, { calls }: Conversation, by: Session): void {
  const [call, another] = [...calls].filter(({ session, id }) => session === by.id && id === requestId);
  if (call && !another) call.withdraw();
}

/** Answers one message of an assistant. */
export async function answerMessage(message: unknown, server: Conversation, asker: Asker): Promise<Answer> {
  const { id, method, params: given, jsonrpc } = record(message);
  if (!isRecord(message) || jsonrpc !== '2.0' || typeof method !== 'string')
    return refusal(id ?? null, -32600, 'Invalid request');
  const params = record(given);
  const result = (of: unknown): Answer => ({ jsonrpc, id, result: of });
  if (method === 'notifications/cancelled') withdraw(params, server, asker.session);
  if (method.startsWith('notifications/')) return undefined;
  if (method === 'initialize') return result(initialize(params, server, asker.session));
  if (method === 'tools/list') return result({ tools: TOOLS });
  if (method === 'tools/call') {
    if (!toolNamed(text(params.name))) return refusal(id, -32602, `Unknown tool: ${text(params.name)}`);
    return result(await callTool(id, params, server, asker));
  }
  if (id === undefined || id === null) return undefined;
  return method === 'ping' ? result({}) : refusal(id, -32601, `Method not found: ${method}`);
}
