/*
 * Drives the chat through its host channels, with a scripted peer program in the place of Codex.
 * `chatting` signs in and creates a design, `openEditor` answers tool calls as the window would,
 * and `say` sends a message and waits for its end. The tests then compare three records: the
 * events told to the window, the tool calls that reached it, and the log of what the program was
 * asked. The environment has to be set before the host looks for a program, which is why
 * `beforeEach` does it.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { ChatAnswer, ChatEvent, ToolCall } from '@vantelle/host-bridge';
import { beforeEach, expect, test, vi } from 'vitest';
import { testHost, type TestHost } from '../test-host.ts';
import { pressing } from '../../harness/given-answers.ts';

/**
 * Resolved from the working directory, so the tests have to be started in the folder that holds
 * `tools`.
 */
const PEER = path.resolve('tools/assistant-peer.ts');

/** Lets the window answer tool calls as an editor with one text does; the calls as they come. */
function openEditor({ desktop }: TestHost, open: string): Omit<ToolCall, 'until'>[] {
  const calls: Omit<ToolCall, 'until'>[] = [];
  const answers: Record<string, unknown> = {
    _design: { id: open },
    get_design: { elements: [{ id: 'name', text: 'Ada is 30' }] },
    set_text: { ok: true },
    add_image: { ok: true },
  };
  const [window] = desktop.windows;
  const send = window!.send;
  // The original still gets each event; a tool call is answered on top of that, under its own id,
  // so that the host can match the two.
  window!.send = (event, value) => {
    send(event, value);
    if (event !== 'ai:call') return;
    const { id, until: _until, ...call } = value as ToolCall & { id: number };
    // `_design` is answered but not noted. Calls about another design are noted before they are
    // refused, so `calls` shows what reached the window, not what succeeded.
    if (call.tool in answers && call.tool !== '_design') calls.push(call);
    const isOther = call.design !== null && call.design !== open;
    desktop.message('ai:result', id, isOther ? { error: 'Another design is open.' } : answers[call.tool]);
  };
  // Comes after `send` is replaced, so that no call can go out while nobody answers it.
  desktop.message('ai:ready');
  return calls;
}

/** A person who has signed in, with a design open. */
async function chatting() {
  const host = await testHost();
  const { desktop, vault, folder } = host;
  const card = vault.createDesign({ name: 'Card', width: 100, height: 100 }).id;
  const calls = openEditor(host, card);
  const events = (): ChatEvent[] =>
    desktop.events.filter(({ event }) => event === 'chat:event').map(({ value }) => value as ChatEvent);
  // A turn ends with `done`, or with `exit` when the program itself goes down. `say` has to accept
  // both, or the crash below would run into its time limit.
  const ends = () => events().filter(({ kind }) => kind === 'done' || kind === 'exit');
  const call = <T = ChatAnswer>(channel: string, ...args: unknown[]) => desktop.call<T>(channel, ...args);
  expect(await call('chat:sign-in')).toMatchObject({ ok: true, account: { email: 'ada@example.com' } });
  return {
    ...host,
    card,
    calls,
    events,
    call,
    /** What the program was asked, a line each. */
    asked: (): string => fs.readFileSync(path.join(folder, 'codex', 'asked.log'), 'utf8'),
    /** Sends a message and waits until nothing more comes of it. */
    async say(words: string, design = card): Promise<void> {
      // Counted before sending, as the end may arrive while the answer to the send is still
      // awaited.
      const before = ends().length;
      expect(await call('chat:send', words, [], design)).toEqual({ ok: true });
      await vi.waitFor(() => expect(ends().length).toBeGreaterThan(before), 20_000);
    },
  };
}

// `PELLU_CODEX_PATH` is tried before any folder, so the peer wins over a Codex on this computer.
// Vitest runs the returned function after each test, which undoes later stubs too.
beforeEach(() => {
  vi.stubEnv('PELLU_CODEX_PATH', PEER);
  vi.stubEnv('PATH', path.dirname(process.execPath));
  return () => vi.unstubAllEnvs();
});

test('a message changes the design that it was about, and is told step by step', async () => {
  const { card, calls, events, say, desktop } = await chatting();
  expect(desktop.opened).toEqual(['https://example.com/sign-in']);
  await say('Change Ada to Emma');
  // The design comes from the message that is being worked on; the program doesn't choose it.
  const from = { client: 'ChatGPT', session: 'ChatGPT', design: card };
  expect(calls).toEqual([
    { tool: 'get_design', args: {}, ...from },
    { tool: 'set_text', args: { id: 'name', text: 'Emma is 30' }, ...from },
  ]);
  // Leaves out the streamed pieces of text, whose number doesn't matter here, and keeps the final
  // text. The pieces are joined and compared below.
  expect(events().filter((event) => event.kind !== 'text' || 'final' in event)).toMatchObject([
    { kind: 'tool', tool: 'get_design', status: 'running', design: card },
    { kind: 'tool', tool: 'get_design', status: 'completed' },
    { kind: 'tool', tool: 'set_text', status: 'running' },
    { kind: 'tool', tool: 'set_text', status: 'completed' },
    { kind: 'text', text: 'It now says “Emma is 30”.' },
    { kind: 'done', status: 'completed', design: card },
  ]);
  const pieces = events().map((event) => ('delta' in event ? event.delta : ''));
  expect(pieces.join('')).toBe('It now says “Emma is 30”.');

  // The window still has the card open, so a call about `another` is refused there and shows up as
  // a failed step.
  await say('Change Ada to Emma', 'another');
  const refused = { kind: 'tool', status: 'failed', error: 'Another design is open.', design: 'another' };
  expect(events()).toContainEqual(expect.objectContaining(refused));
});

test('the program gets no commands and no files of the person, and its key by no command line', async () => {
  const { asked, calls, events, say, folder } = await chatting();
  const secret = path.join(folder, 'secret.png');
  fs.writeFileSync(secret, '');
  // The link lies in a folder that the chat may use but leads out of it. It is refused because the
  // real path is checked, not the one given.
  fs.symlinkSync(secret, path.join(folder, 'codex', 'way.png'));
  await say('Run cat /etc/hostname');
  await say(`Put ${secret}`);
  await say(`Put ${path.join(folder, 'codex', 'way.png')}`);
  const said = events().flatMap((event) => ('final' in event ? event.text : []));
  const refusal = expect.stringContaining('not given to this chat') as string;
  expect(said).toEqual(['I have no commands to run.', refusal, refusal]);
  // The refusals came from the host, before any call was passed to the window.
  expect(calls).toEqual([]);
  expect(asked()).toMatch(/^started .*127\.0\.0\.1/);
  // The key is 32 random bytes written as 64 hex digits, so the pattern would find it anywhere in
  // the log, with or without `Bearer`.
  expect(asked()).not.toMatch(/Bearer|[0-9a-f]{64}/);
});

test('each design has its conversation, which outlives the program until the person wants a new one', async () => {
  const { asked, call, card, events, say } = await chatting();
  vi.stubEnv('ASSISTANT_PEER', 'plain-resume'); // for the program that starts after the crash
  // Splitting at n matches gives n + 1 pieces.
  const threads = (method: string) => asked().split(`${method} `).length - 1;
  await say('Hello');
  await say('Hello', 'another');
  await say('Hello');
  // Two designs, two conversations: the third message goes on in the first one.
  expect(threads('thread/start')).toBe(2);
  await say('Crash');
  expect(events().at(-1)).toEqual({ kind: 'exit', code: 1 });
  await say('Hello');
  // One conversation is taken up with two requests: the first, with `excludeTurns`, is turned
  // down, and the second goes without it. No new one is started.
  expect([threads('thread/start'), threads('thread/resume')]).toEqual([2, 2]);
  await call('chat:new', card);
  await say('Hello');
  expect([threads('thread/start'), threads('thread/delete')]).toEqual([3, 1]);
});

test('a picture that the chat made can be put on the page, and no other file', async () => {
  const { call, calls, card, events, folder, say } = await chatting();
  await say('Make a picture');
  const picture = events().findLast((event) => event.kind === 'image')!;
  expect(picture).toMatchObject({ status: 'completed', prompt: 'An evening by the sea' });
  expect(picture.thumb).toMatch(/^data:image\/webp;base64,/);
  expect(await call('chat:picture', card, picture.path)).toEqual({ ok: true });
  expect(calls).toMatchObject([{ tool: 'add_image', args: { mime: 'image/png' }, design: card }]);
  // Lying in the person's folder is not enough: the path must be one that the program reported as
  // its picture.
  expect(await call('chat:picture', card, path.join(folder, 'own.png'))).toMatchObject({ ok: false });

  // A window writes the lines, so that they can't say which files may be loaded.
  const line = { kind: 'picture', path: '/own.png' };
  // The line is stored and comes back as it was, but reading a history only admits files from its
  // separate `pictures` list, which the host fills itself.
  await call('chat:save-history', card, [line]);
  expect(await call('chat:history', card)).toEqual({ lines: [line] });
  expect(await call('chat:picture', card, '/own.png')).toMatchObject({ ok: false });
});

test('one message at a time; a stop also ends work that has only just been handed over', async () => {
  const { call, card, events } = await chatting();
  // Not awaited yet, because the stop below has to arrive while this message is in work.
  const sent = call('chat:send', 'Hang', [], card);
  // Without this wait the second message could get in before the first counts as being worked on.
  await vi.waitFor(async () => expect(await call('chat:status')).toMatchObject({ workingOn: card }));
  expect(await call('chat:send', 'Hello', [], card)).toMatchObject({
    message: 'ChatGPT is still working on the last message.',
  });
  await call('chat:stop');
  // A stopped message still counts as sent; that it was cut short is told by the `done` event.
  expect(await sent).toEqual({ ok: true });
  await vi.waitFor(() => expect(events().at(-1)).toMatchObject({ kind: 'done', status: 'interrupted' }));
  expect(await call('chat:status')).toMatchObject({ workingOn: null });
});

test('a program that is too old for the tools is left out from then on', async () => {
  // Set before `chatting`, so that signing in already meets the old program. That still works;
  // only the first message shows that it is too old.
  vi.stubEnv('ASSISTANT_PEER', 'old');
  const { call, card } = await chatting();
  expect(await call('chat:send', 'Hello', [], card)).toEqual({ ok: false, message: 'Codex stopped.' });
  expect(await call('chat:available')).toMatchObject({ installed: false, outdated: true });
  expect(await call('chat:send', 'Hello', [], card)).toMatchObject({
    message: 'The Codex on this computer is too old for this chat.',
  });
});

test('a design that is deleted takes its chat along', async () => {
  const { questions, desktop, vault } = await testHost();
  const [card, other] = ['Card', 'Other'].map((name) => vault.createDesign({ name, width: 9, height: 9 }).id);
  const lines = [{ kind: 'note', text: 'Hello' }];
  for (const id of [card, other]) await desktop.call('chat:save-history', id, lines);
  // Presses the button that starts with “Delete” when the app asks whether to go on.
  questions.askInApp = pressing(/^Delete/);
  await desktop.call('design:delete', card);
  expect(await desktop.call('chat:history', card)).toEqual({ lines: [] });
  expect(await desktop.call('chat:history', other)).toEqual({ lines });
});
