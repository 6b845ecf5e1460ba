/*
 * Runs the built proxy program the way it is used: packed into an extension, unpacked in a
 * temporary folder, and started as a child process that an MCP client talks to over standard input
 * and output. Its calls travel on over HTTP to a ToolServer inside the test. The tests follow an
 * answer back, then change the key, stop the server, and take back a waiting call.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StdioClientTransport } from '@modelcontextprotocol/sdk/client/stdio.js';
import { build } from 'esbuild';
import { unzipSync } from 'fflate';
import { expect, onTestFinished, test } from 'vitest';
import { scripts } from '../../../../tools/build/scripts.ts';
import type { CallTool } from '../answer-message.ts';
import { ToolServer } from '../tool-server.ts';
import { claudeExtension } from './claude-extension.ts';

const KEY = 'k'.repeat(32);

/** The program as the build makes it. */
async function builtProgram(): Promise<string> {
  // The build settings are shared with the real build. With write off, esbuild hands the text back
  // in memory and leaves no output on disk.
  const part = scripts('', false).find(({ entryPoints }) => 'claude-proxy' in (entryPoints as object))!;
  const { outputFiles } = await build({ ...part, write: false });
  return outputFiles![0]!.text;
}

/** Installs the extension in a folder and talks to it as Claude Desktop does. */
async function install(extension: Uint8Array): Promise<{ client: Client; manifest: Record<string, any> }> {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'extension-'));
  for (const [name, bytes] of Object.entries(unzipSync(extension))) {
    fs.mkdirSync(path.dirname(path.join(folder, name)), { recursive: true });
    fs.writeFileSync(path.join(folder, name), bytes);
  }
  const manifest = JSON.parse(fs.readFileSync(path.join(folder, 'manifest.json'), 'utf8'));
  // The manifest holds the literal text ${__dirname}, which is filled in here with the folder of
  // the unpacked files.
  const [program] = manifest.server.mcp_config.args.map((one: string) => one.replace('${__dirname}', folder));
  const client = new Client({ name: 'claude', version: '1' });
  await client.connect(new StdioClientTransport({ command: process.execPath, args: [program] }));
  onTestFinished(async () => {
    // The child process runs from this folder, so the client closes before the folder is removed.
    await client.close();
    fs.rmSync(folder, { recursive: true });
  });
  return { client, manifest };
}

test('Claude reaches the tools through its extension, and hears what to do when it can’t', async () => {
  let key = KEY;
  // Texts may hold signs at which some readers cut lines.
  let caller = {};
  const call: CallTool = async (tool, _args, { client, session }) => {
    caller = { client, session };
    // JSON leaves U+2028 unescaped inside strings, yet Node's readline takes it for a line end.
    // The proxy cuts only at \n, so both this answer and the words in the request must arrive in
    // one piece.
    return { tool, text: 'a\u2028b' };
  };
  const server = new ToolServer({ key: () => key, call, version: '2.0.0' });
  // Port 0 lets the system choose a free one, so the tests don't collide with a running server.
  const port = await server.start(0);
  onTestFinished(() => server.stop());
  const url = `http://127.0.0.1:${port}/mcp`;
  const program = await builtProgram();
  const { client, manifest } = await install(claudeExtension({ url, key, version: '0.3.51-beta', program }));
  expect(manifest).toMatchObject({ manifest_version: '0.3', name: 'vantelle', version: '0.3.51-beta' });
  expect(manifest.tools).toHaveLength(27);
  // The extension was packed as 0.3.51-beta, so 2.0.0 shows that the running server answered the
  // handshake, not the record inside the program.
  expect(client.getServerVersion()!.version).toBe('2.0.0');
  const ask = () => client.callTool({ name: 'get_design', arguments: { words: 'c\u2028d' } });
  expect((await ask()).structuredContent).toEqual({ tool: 'get_design', text: 'a\u2028b' });

  expect(caller).toEqual({ client: 'claude', session: expect.stringMatching(/./) });

  const told = async () => {
    const { isError, content } = await ask();
    return [isError, (content as { text: string }[])[0]!.text];
  };
  // The server asks for its key through a function, while the program keeps the one it was packed
  // with. The next call is refused with 401, which the proxy turns into its text about the old
  // key.
  key = 'n'.repeat(32);
  expect(await told()).toEqual([true, expect.stringContaining('key was changed')]);
  await server.stop();
  expect(await told()).toEqual([true, expect.stringContaining('not open on this computer')]);
  // With the server stopped, the list comes from the record packed into the program.
  expect((await client.listTools()).tools).toHaveLength(27);
  // This copy starts with no server at all, so the proxy must answer the handshake alone. The
  // empty version becomes 0.0.0.
  const { client: second } = await install(claudeExtension({ url, key, version: '', program }));
  expect(second.getServerVersion()).toMatchObject({ name: 'vantelle', version: '0.0.0' });
});

test('Claude can take back a call that waits', async () => {
  const taken = Promise.withResolvers<void>();
  const withdrawn = Promise.withResolvers<void>();
  const server = new ToolServer({
    key: () => KEY,
    call: async (_tool, _args, { signal }) => {
      signal.addEventListener('abort', () => withdrawn.resolve());
      taken.resolve();
      // The tool's answer waits for the abort signal, so the call can't finish in the ordinary
      // way.
      return withdrawn.promise;
    },
    version: '2.0.0',
  });
  const url = `http://127.0.0.1:${await server.start(0)}/mcp`;
  onTestFinished(() => server.stop());
  const extension = claudeExtension({ url, key: KEY, version: '', program: await builtProgram() });
  const { client } = await install(extension);
  const stop = new AbortController();
  const call = client.callTool({ name: 'undo' }, undefined, { signal: stop.signal });
  // Aborting before the call has reached the server would not test the withdrawal of a running
  // one.
  await taken.promise;
  stop.abort();
  await expect(call).rejects.toThrow();
  // The rejection above happens in the client alone. This line shows that the withdrawal also got
  // through the proxy to the server while the first request was still open.
  await withdrawn.promise;
});
