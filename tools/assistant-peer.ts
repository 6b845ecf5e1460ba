#!/usr/bin/env node
// Stands in for the assistant's program, which needs an account and a network: `PELLU_CODEX_PATH=tools/assistant-peer.ts`
// lets the chat start this in its place. It understands "change Ada to Emma", "make a picture", "put /a/file.png",
// "run", "crash" and "hang"; "slowly" leaves time to watch. ASSISTANT_PEER names faults, separated by commas:
// `old` can't read the key of the tool server, `plain-resume` refuses to leave earlier turns out.
import { randomUUID } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { createInterface } from 'node:readline';
import { list, record, text, type UnknownRecord } from '@vantelle/design-format';
import { keyFrom, settingsOf } from './assistant-peer/command-line.ts';
import { ToolClient } from './assistant-peer/tool-client.ts';
import { workOn } from './assistant-peer/turn.ts';

const home = process.env.CODEX_HOME ?? '.';
const faults = new Set((process.env.ASSISTANT_PEER ?? '').split(','));
const settings = settingsOf(process.argv.slice(2));
const key = faults.has('old') ? '' : keyFrom(settings, process.env);
const tools = new ToolClient(settings['mcp_servers.vantelle.url'] ?? '', key);
const accountFile = path.join(home, 'account.json');
const threadFile = (id: unknown): string => path.join(home, 'threads', path.basename(text(id, 'none')));

let turn: { id: string; control: AbortController } | null = null;

const say = (message: UnknownRecord): void => void process.stdout.write(`${JSON.stringify(message)}\n`);
const notify = (method: string, params: UnknownRecord): void => say({ method, params });

/** What was asked of this program, for whoever wants to know. */
const note = (method: string, params: UnknownRecord): void =>
  fs.appendFileSync(path.join(home, 'asked.log'), `${method} ${JSON.stringify(params)}\n`);

/** Conversations connect to the tools when they begin or are taken up. */
async function openThread(id: string): Promise<UnknownRecord> {
  const told = { threadId: id, name: 'vantelle', error: null };
  await tools.connect().then(
    () => notify('mcpServer/startupStatus/updated', { ...told, status: 'ready' }),
    (error: Error) =>
      notify('mcpServer/startupStatus/updated', { ...told, status: 'failed', error: error.message }),
  );
  return { thread: { id } };
}

async function beginTurn({ input }: UnknownRecord): Promise<void> {
  const words = list(input).map((part) => text(record(part).text));
  const own = { id: randomUUID(), control: new AbortController() };
  turn = own;
  const told = (status: string, error: UnknownRecord | null = null): void =>
    notify('turn/completed', { turn: { id: own.id, status, error } });
  notify('turn/started', { turn: { id: own.id } });
  const mayRunCommands = settings['features.shell_tool'] !== 'false';
  try {
    const { signal } = own.control;
    // A stop ends the work at once, whatever it waits for.
    const stopped = new Promise<never>((_, reject) =>
      signal.addEventListener('abort', () => reject(signal.reason as Error)),
    );
    const work = workOn(words.join(' '), { tools, home, mayRunCommands, notify, signal });
    await Promise.race([work, stopped]);
    told('completed');
  } catch (failure) {
    if (own.control.signal.aborted) told('interrupted');
    else told('failed', { message: (failure as Error).message });
  }
  turn = null;
}

const ANSWERS: Record<string, (params: UnknownRecord) => UnknownRecord | Promise<UnknownRecord>> = {
  initialize: () => ({ userAgent: 'assistant-peer' }),
  'account/read': () => ({
    account: fs.existsSync(accountFile) ? record(JSON.parse(fs.readFileSync(accountFile, 'utf8'))) : null,
  }),
  'account/login/start': () => {
    const loginId = randomUUID();
    const account = { type: 'chatgpt', email: 'ada@example.com', planType: 'plus' };
    fs.writeFileSync(accountFile, JSON.stringify(account));
    setImmediate(() => notify('account/login/completed', { loginId, success: true, error: null }));
    return { loginId, authUrl: 'https://example.com/sign-in' };
  },
  'account/login/cancel': () => ({}),
  'account/logout': () => {
    fs.rmSync(accountFile, { force: true });
    return {};
  },
  'thread/start': () => {
    const id = randomUUID();
    fs.mkdirSync(path.join(home, 'threads'), { recursive: true });
    fs.writeFileSync(threadFile(id), '');
    return openThread(id);
  },
  'thread/resume': ({ threadId, excludeTurns }) => {
    if (faults.has('plain-resume') && excludeTurns)
      throw new Error('thread/resume.excludeTurns requires experimentalApi capability');
    if (!fs.existsSync(threadFile(threadId))) throw new Error('no such conversation');
    return openThread(text(threadId));
  },
  'thread/delete': ({ threadId }) => {
    fs.rmSync(threadFile(threadId), { force: true });
    return {};
  },
  'turn/start': (params) => {
    setImmediate(() => void beginTurn(params));
    return {};
  },
  'turn/interrupt': ({ turnId }) => {
    if (turn?.id !== turnId) throw new Error('no active turn to interrupt');
    turn?.control.abort();
    return {};
  },
};

async function answer({ id, method, params }: UnknownRecord): Promise<void> {
  const name = text(method);
  note(name, record(params));
  if (id === undefined) return;
  try {
    const work = ANSWERS[name];
    if (!work) throw new Error(`unknown method ${name}`);
    say({ id, result: await work(record(params)) });
  } catch (failure) {
    say({ id, error: { code: -32600, message: (failure as Error).message } });
  }
}

note('started', { args: process.argv.slice(2) });
const input = createInterface({ input: process.stdin });
input.on('line', (line) => void answer(record(JSON.parse(line))));
input.on('close', () => process.exit());
