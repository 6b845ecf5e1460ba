/*
 * Puts a table for the server into a TOML file, or takes it out, by cutting the text into
 * statements and keeping the foreign ones to the letter, comments included. Connecting and
 * disconnecting both go through replaceEntry, which parses the new text and compares its meaning
 * with the old before anything is written. The status only reads.
 */
import os from 'node:os';
import path from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { record, type UnknownRecord } from '@vantelle/design-format/records';
import { SERVER_NAME } from '../tool-catalogue/index.ts';
import {
  authorizationOf,
  changeSettings,
  readSettings,
  type Connector,
  type ServerEntry,
} from './settings-file.ts';
import { readToml, statementsOf } from './toml-statements.ts';

/**
 * Only the start of the comment line: withoutOurs finds the line by this prefix, so the words
 * after it can change and older ones are still removed.
 */
const COMMENT = '# Vantelle: lets ChatGPT and Codex';

/** The settings that ChatGPT desktop, the Codex app and its command line share. */
const codexFile = (): string =>
  path.join(process.env.CODEX_HOME || path.join(os.homedir(), '.codex'), 'config.toml');

const entryText = (
  entry: ServerEntry,
): string => `${COMMENT} work on the design open in Vantelle (Settings › AI connection).
[mcp_servers.${SERVER_NAME}]
url = ${JSON.stringify(entry.url)}
http_headers = { Authorization = ${JSON.stringify(authorizationOf(entry))} }
startup_timeout_sec = 5
tool_timeout_sec = 60
`;

const ownEntry = (settings: UnknownRecord): unknown => record(settings.mcp_servers)[SERVER_NAME];

/** Everything in the settings that isn't ours. */
function foreign({ mcp_servers: servers, ...rest }: UnknownRecord): UnknownRecord {
  // A missing mcp_servers and one that holds only our entry both come out as an empty record, so
  // adding or removing the table doesn't count as a change to foreign settings.
  const { [SERVER_NAME]: _ours, ...others } = record(servers);
  return { ...rest, servers: others };
}

/** The text without our entry, however it is written, and without empty lines at its end. */
function withoutOurs(toml: string): string {
  // Each statement is judged by what it says from the top. Under [mcp_servers], the line
  // vantelle.url = "old" says mcp_servers.vantelle.url and goes, while the header and other.url
  // stay.
  const kept = statementsOf(toml).filter(
    ({ written, says }) => ownEntry(says) === undefined && !written.startsWith(COMMENT),
  );
  return kept
    .map(({ written }) => written)
    .join('')
    .replace(/[\r\n]+$/, '');
}

/** Replaces our entry by a new one, or by nothing, once it is certain that the person's own settings stay the same. */
function replaceEntry(file: string, entry: ServerEntry | null): void {
  const before = readSettings(file);
  const settings = readToml(before);
  const rest = settings && withoutOurs(before);
  // Empty parts drop out, and the join leaves one blank line between the person's text and ours.
  // With no entry and nothing else in the file, the result is an empty text.
  const after = [rest && `${rest}\n`, entry && entryText(entry)].filter(Boolean).join('\n');
  const changed = readToml(after);
  // Text that parsed before may not parse afterwards: when mcp_servers is an inline table, a
  // [mcp_servers.vantelle] table can't extend it, so changed is null and the file stays untouched.
  const isSafe =
    settings &&
    changed &&
    isDeepStrictEqual(foreign(settings), foreign(changed)) &&
    (ownEntry(changed) !== undefined) === (entry !== null);
  if (!isSafe)
    throw new Error(
      `The settings of ChatGPT and Codex (${file}) can’t be changed safely the way they are written, so they were left as they are. Give each server in them a table of its own, such as [mcp_servers.name], then try again.`,
    );
  changeSettings(file, before, after);
}

export const codex: Connector = {
  status(entry) {
    const file = codexFile();
    let settings: UnknownRecord | null = null;
    try {
      settings = readToml(readSettings(file));
    } catch {
      // Told as unreadable.
    }
    if (!settings) return { file, connected: false, present: false, unreadable: true };
    const ours = ownEntry(settings);
    const { url, http_headers: headers, enabled } = record(ours);
    const isCurrent = url === entry.url && record(headers).Authorization === authorizationOf(entry);
    // A missing enabled counts as on; only an explicit false means not connected.
    return { file, connected: isCurrent && enabled !== false, present: ours !== undefined };
  },
  connect: (entry) => replaceEntry(codexFile(), entry),
  disconnect() {
    const settings = readToml(readSettings(codexFile()));
    // Settings that can't be parsed, or don't name us, are left alone without an error, unlike in
    // connect.
    if (settings && ownEntry(settings) !== undefined) replaceEntry(codexFile(), null);
  },
};
