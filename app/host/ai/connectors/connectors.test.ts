/*
 * Runs both connectors on real files in a temporary home folder. The tests write settings as a
 * person might have them, connect and disconnect, and then compare the file, its backup and its
 * mode with what was there before. Other cases hold settings that must be refused, where the text
 * has to stay the same to the letter.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parse } from 'smol-toml';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { antigravity } from './antigravity-settings.ts';
import { codex } from './codex-settings.ts';
import { serverEntry } from './settings-file.ts';

/**
 * The two entries share an address and differ in the key alone, so a status that tells them apart
 * must have compared the key.
 */
const entry = serverEntry(47823, 'k'.repeat(32));
const newer = serverEntry(47823, 'n'.repeat(32));
let home = '';
let toml = '';
let json = '';

beforeEach(() => {
  home = fs.mkdtempSync(path.join(os.tmpdir(), 'assistants-'));
  toml = path.join(home, 'config.toml');
  json = path.join(home, '.gemini/config/mcp_config.json');
  // CODEX_HOME leads the one connector to the temporary folder, and the replaced homedir the
  // other. Without both, the tests would change the real settings of whoever runs them.
  vi.stubEnv('CODEX_HOME', home);
  vi.spyOn(os, 'homedir').mockReturnValue(home);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    vi.restoreAllMocks();
    fs.rmSync(home, { recursive: true });
  });
});

const read = (file: string): string => fs.readFileSync(file, 'utf8');
/**
 * The mask drops the bits for the kind of file and keeps the permissions.
 */
const modeOf = (file: string): number => fs.statSync(file).mode & 0o777;

/** What people have in their settings, beside an entry of ours that they may have written by hand. */
const OWN_SETTINGS: [what: string, text: string][] = [
  ['plain tables', 'model = "x"\n\n[mcp_servers.other]\nurl = "a"\n\n[profiles.fast]\nmodel = "y"\n'],
  [
    'our entry between theirs',
    '[mcp_servers.vantelle]\nurl = "old"\n# mine\n[mcp_servers.vantelle.env]\nA = "1"\n[tui]\nb = 1',
  ],
  ['a quoted name', "[ mcp_servers . 'vantelle' ] # old\nurl = 'old'\n[tui]\nb = 1\n"],
  ['a dotted name', '[mcp_servers]\nvantelle.url = "old"\nother.url = "b"\n'],
  ['our entry inline', '[mcp_servers]\nvantelle = { url = "old" }\nother = { url = "b" }\n'],
  ['dotted names at the top', 'mcp_servers.vantelle.url = "old"\nmcp_servers.other.url = "b"\n'],
  ['a text that quotes us', 'notes = """\n[mcp_servers.vantelle]\nurl = "x"\n"""\n[tui]\nb = 1\n'],
  [
    'a list over several lines',
    'notify = [\n  "a", # one\n  ["b"],\n]\r\n[mcp_servers.vantelle]\r\nurl = "old"\r\n',
  ],
  ['dates and large numbers', 'at = 2026-05-04T10:00:00Z\nlarge = 9007199254740993\nnot = nan\n'],
  ['nothing', ''],
];

test.each(OWN_SETTINGS)('ChatGPT is connected and disconnected beside %s', (_, text) => {
  fs.writeFileSync(toml, text);
  codex.connect(entry);
  // The second connect must replace the first entry, not add another. It also gives the case with
  // an empty file a backup, since changeSettings makes none from an empty text.
  codex.connect(newer);
  expect(codex.status(newer)).toEqual({ file: toml, connected: true, present: true });
  expect(codex.status(entry)).toMatchObject({ connected: false, present: true });
  expect(read(toml)).not.toContain(entry.key);
  expect([modeOf(toml), modeOf(`${toml}.vantelle-backup`)]).toEqual([0o600, 0o600]);
  codex.disconnect();
  expect(codex.status(newer).present).toBe(false);
  // Compares meaning, not letters, since blank lines at the end may change. 9007199254740993 is
  // 2^53 + 1, which a JavaScript number can't hold exactly, so such integers are read as BigInt.
  const { mcp_servers: before = {}, ...others } = parse(text, { integersAsBigInt: 'asNeeded' });
  const { mcp_servers: after = {}, ...kept } = parse(read(toml), { integersAsBigInt: 'asNeeded' });
  // Some cases begin with a hand-written entry of ours, which disconnecting removes too, so it
  // must not be expected back.
  delete (before as Record<string, unknown>).vantelle;
  expect([kept, after]).toEqual([others, before]);
});

test('settings that ChatGPT could not read any more afterwards are left as they are', () => {
  // The first text is sound, but its inline table can't be extended by a table of ours. The second
  // has a string without an end and can't be read even before the change.
  for (const text of ['mcp_servers = { other = { url = "a" } }\n', 'model = "x\n']) {
    fs.writeFileSync(toml, text);
    expect(() => codex.connect(entry)).toThrow(`(${toml}) can’t be changed safely`);
    codex.disconnect();
    expect(read(toml)).toBe(text);
  }
  // The refusal comes before changeSettings runs, so there is no backup either.
  expect(fs.readdirSync(home)).toEqual(['config.toml']);
});

test('settings behind a link are changed where they lie, and the person’s own come first', () => {
  const real = path.join(home, 'dotfiles.toml');
  fs.writeFileSync(real, 'model = "x" # mine\n\n');
  fs.symlinkSync(real, toml);
  codex.connect(entry);
  // lstat looks at the link itself; a write that put a plain file in its place would fail here.
  expect(fs.lstatSync(toml).isSymbolicLink()).toBe(true);
  expect(read(real)).toMatch(/^model = "x" # mine\n\n# Vantelle: .*\n\[mcp_servers\.vantelle\]\nurl = /);
  // The backup lies beside the link, not beside its target, and keeps both line ends that the
  // changed file trims before adding its own blank line.
  expect(read(`${toml}.vantelle-backup`)).toBe('model = "x" # mine\n\n');
});

test('Gemini is connected and disconnected beside other servers', () => {
  // A file that doesn't exist yet is not unreadable: it reads as empty settings.
  expect(antigravity.status(entry)).toEqual({ file: json, connected: false, present: false });
  antigravity.connect(entry);
  const headers = { Authorization: `Bearer ${entry.key}` };
  expect(JSON.parse(read(json))).toEqual({ mcpServers: { vantelle: { serverUrl: entry.url, headers } } });
  const own = { theme: 'dark', mcpServers: { other: { command: 'x' } } };
  // An old entry that is switched off and has no address. Connecting has to replace it whole, or
  // the disabled flag would keep the status from being connected.
  const old = { ...own, mcpServers: { vantelle: { disabled: true }, ...own.mcpServers } };
  fs.writeFileSync(json, JSON.stringify(old));
  antigravity.connect(newer);
  expect(antigravity.status(newer)).toMatchObject({ connected: true, present: true });
  expect(antigravity.status(entry)).toMatchObject({ connected: false, present: true });
  // The backup holds the text from just before the latest change, here the old entry included.
  expect(JSON.parse(read(`${json}.vantelle-backup`))).toEqual(old);
  expect(modeOf(json)).toBe(0o600);
  antigravity.disconnect();
  expect(JSON.parse(read(json))).toEqual(own);
});

// In turn: JSON that breaks off, a list at the top, a list as mcpServers, and null there, which
// the default for a missing value doesn't replace.
test.each(['{"mcpServers": {', '[]', '{"mcpServers": []}', '{"mcpServers": null}'])(
  'Gemini’s settings %s are left as they are',
  (text) => {
    fs.mkdirSync(path.dirname(json), { recursive: true });
    fs.writeFileSync(json, text);
    expect(() => antigravity.connect(entry)).toThrow('could not be read as JSON');
    // Disconnecting must neither throw nor write here, though connecting just threw on the same
    // text.
    antigravity.disconnect();
    expect(antigravity.status(entry)).toMatchObject({ connected: false, unreadable: true });
    expect(read(json)).toBe(text);
  },
);
