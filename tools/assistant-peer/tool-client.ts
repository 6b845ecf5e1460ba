/*
 * Posts JSON-RPC requests to one HTTP address and hands back their results. Both `connect` and
 * `call` go through `#ask`, which numbers the requests from 1 and throws on a failed HTTP status
 * or a JSON-RPC error. A tool's own failure is not thrown: it comes back as a result with
 * `isError`, which callers have to check.
 */
import { record, text, type UnknownRecord } from '@vantelle/design-format';

/** What a tool answered, as the protocol has it. */
export type ToolResult = UnknownRecord & { isError?: boolean };

/** The words of a tool's answer. */
export function wordsOf({ content }: ToolResult): string {
  const parts = Array.isArray(content) ? content.map(record) : [];
  return parts.map((part) => text(part.text)).join(' ');
}

/** Speaks the Model Context Protocol with the server that the command line names. */
export class ToolClient {
  readonly #url: string;
  readonly #key: string;
  #asked = 0;

  constructor(url: string, key: string) {
    this.#url = url;
    this.#key = key;
  }

  async connect(): Promise<void> {
    const clientInfo = { name: 'assistant-peer', version: '1' };
    await this.#ask('initialize', { protocolVersion: '2025-06-18', capabilities: {}, clientInfo });
  }

  call = (name: string, args: UnknownRecord = {}): Promise<ToolResult> =>
    this.#ask('tools/call', { name, arguments: args });

  async #ask(method: string, params: UnknownRecord): Promise<ToolResult> {
    // The key is the whole header value, so it must bring a scheme such as `Bearer` itself.
    const answer = await fetch(this.#url, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: this.#key },
      body: JSON.stringify({ jsonrpc: '2.0', id: ++this.#asked, method, params }),
    });
    if (!answer.ok) throw new Error(`The tool server answered ${answer.status}`);
    const { result, error } = record(await answer.json());
    // JSON-RPC can report an error in the body of a successful HTTP answer.
    if (error) throw new Error(text(record(error).message));
    return record(result);
  }
}
