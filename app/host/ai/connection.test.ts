/*
 * Tries the AI connection through the channels that the panel would call, with a fake desktop and
 * settings files in a temporary folder. A test first gets a home folder of its own, then starts
 * the connection on it; starting twice on one folder plays a restart of the application. What the
 * calls answer is compared with what lies in the files, above all the key. Cleaning up is
 * registered by the helpers themselves, so a test that fails leaves no connection turned on and no
 * changed environment.
 */
import fs from 'node:fs';
import http from 'node:http';
import os from 'node:os';
import path from 'node:path';
import { fakeDesktop } from '@vantelle/desktop/fake';
import type { AiAnswer, AiStatus, ClaudeAnswer } from '@vantelle/host-bridge';
import { temporaryFolder } from '@vantelle/vault/test-library';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { HostContext } from '../../base/context.ts';
import { AiConnection } from './connection.ts';
import { aiHandlers } from './handlers.ts';
import { ToolCalls } from './tool-calls.ts';

/** A start of the application with these settings, where the assistants' own settings lie in the same folder. */
function start(folder: string, port = 0) {
  // The host has only the fields given here, hence the cast: code under test that reaches for
  // another one finds it undefined.
  const desktop = fakeDesktop({ userData: folder, downloads: folder });
  const host = { desktop, vault: { root: folder }, version: '1.0.0' } as unknown as HostContext;
  const connection = new AiConnection(host, new ToolCalls(host), port);
  for (const [channel, handler] of Object.entries(aiHandlers(host, connection)))
    desktop.handle(channel, handler as (...args: unknown[]) => unknown);
  // Turns the connection off even when the test fails, so that it doesn't outlast its test.
  onTestFinished(async () => {
    await connection.enable(false);
  });
  return { desktop, connection, call: desktop.call };
}

/**
 * Leads both CODEX_HOME and the home directory to a temporary folder, so that the tests never
 * write into the real settings of assistants. It has to come before the start.
 */
function homeFolder(): string {
  const folder = temporaryFolder();
  vi.stubEnv('CODEX_HOME', folder);
  vi.spyOn(os, 'homedir').mockReturnValue(folder);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    vi.restoreAllMocks();
  });
  return folder;
}

test('the connection is off until the person turns it on, and comes back with the next start', async () => {
  const folder = homeFolder();
  const file = path.join(folder, 'ai-connection.json');
  const { call } = start(folder);
  expect(await call('ai:status')).toMatchObject({
    enabled: false,
    running: false,
    error: null,
    client: null,
    refusedFolders: [],
  });
  // Asking for the status was enough to make the key, though the connection is still off.
  const { token } = JSON.parse(fs.readFileSync(file, 'utf8'));
  // 24 random bytes give 32 characters in base64url, without padding. The mask drops the file type
  // from the mode, which leaves the permissions: reading and writing for the owner alone.
  expect([token, fs.statSync(file).mode & 0o777]).toEqual([expect.stringMatching(/^[\w-]{32}$/), 0o600]);
  const on = await call<AiStatus>('ai:enable', true);
  expect(on).toMatchObject({ enabled: true, running: true, client: 'AI' });
  // The status goes to the window, which has no need of the key.
  expect(JSON.stringify(on)).not.toContain(token);
  // A second start on the same folder knows of the first only what the file says.
  const { connection } = start(folder);
  await connection.resume();
  expect(connection.status()).toMatchObject({ enabled: true, running: true });
  expect(await call('ai:enable', false)).toMatchObject({ enabled: false, running: false });
});

test('a new key reaches those assistants whose settings name Vantelle', async () => {
  const { call } = start(homeFolder());
  await call('ai:enable', true);
  expect(await call<AiAnswer>('ai:codex', true)).toMatchObject({ ok: true, codex: { connected: true } });
  const text = (file: string): string => fs.readFileSync(file, 'utf8');
  const status = await call<AiStatus>('ai:status');
  // Taken before the new key, since the same file is written again.
  const before = text(status.codex.file);
  const after = await call<AiStatus>('ai:new-key');
  expect(after).toMatchObject({ enabled: true, codex: { connected: true }, gemini: { present: false } });
  expect(text(after.codex.file)).not.toBe(before);
  // A new key must not create settings for an assistant that has none.
  expect(fs.existsSync(after.gemini.file)).toBe(false);
  fs.mkdirSync(path.dirname(after.gemini.file), { recursive: true });
  // Valid JSON, but a list and not a record, so it counts as unreadable too.
  fs.writeFileSync(after.gemini.file, '[]');
  expect(await call<AiAnswer>('ai:gemini', true)).toMatchObject({
    ok: false,
    message: expect.stringContaining('could not be read as JSON'),
    gemini: { unreadable: true },
  });
});

test('the command for Claude Code goes to the clipboard, with the address and the key', async () => {
  const { call, desktop, connection } = start(homeFolder());
  await call('ai:enable', true);
  // The call answers nothing: the command, which holds the key, is found on the clipboard only.
  expect(await call('ai:claude-code')).toBeUndefined();
  const { url, key } = connection.entry();
  expect(desktop.copied.text).toBe(
    `claude mcp add --transport http vantelle ${url} --header "Authorization: Bearer ${key}"`,
  );
});

test('damaged settings keep their key until the person makes a new one', async () => {
  const folder = homeFolder();
  const file = path.join(folder, 'ai-connection.json');
  // Breaks off in the middle of a word, so parsing it throws.
  fs.writeFileSync(file, '{"enabled": true, "tok');
  const { call } = start(folder);
  const off = { enabled: false, running: false, error: expect.stringContaining('can’t be read') };
  expect(await call('ai:status')).toMatchObject(off);
  // Turning it on reads the settings before it writes any, so it fails with the same error and the
  // damaged file stays as it was, which the next line checks.
  expect(await call('ai:enable', true)).toMatchObject(off);
  expect(fs.readFileSync(file, 'utf8')).toBe('{"enabled": true, "tok');
  // Nothing of the damaged file is taken over, not even its "enabled": true, so the person has to
  // turn the connection on once more.
  expect(await call('ai:new-key')).toMatchObject({ enabled: false, error: null });
  expect(await call('ai:enable', true)).toMatchObject({ running: true });
});

test('a program that has taken the port is named, with what to do', async () => {
  const other = http.createServer().listen(0, '127.0.0.1');
  // The port is known only once the server listens; before that, address() gives null.
  await new Promise((resolve) => other.once('listening', resolve));
  onTestFinished(() => void other.close());
  const { port } = other.address() as { port: number };
  const { call } = start(homeFolder(), port);
  // The person's choice is kept although the server couldn't start: enabled and running are told
  // apart.
  expect(await call('ai:enable', true)).toMatchObject({
    enabled: true,
    running: false,
    error: expect.stringContaining(`Another program uses port ${port}`),
  });
});

test('what keeps Claude from opening its extension is told', async () => {
  const { call } = start(homeFolder());
  // The program inside it comes with the build.
  const answer = await call<ClaudeAnswer>('ai:claude-desktop');
  // The missing program is named in the answer, and the call itself doesn't fail.
  expect(answer).toMatchObject({ ok: false, message: expect.stringContaining('claude-proxy.js') });
});
