/*
 * Reads and rewrites a JSON file in the home folder so that the record under mcpServers holds an
 * entry with the server's address and key. Connecting and disconnecting parse the file, change
 * that one entry and write everything back with the text that was read, which becomes the backup.
 * When the text has another shape, read gives null: the status is unreadable, connecting throws,
 * and disconnecting does nothing.
 */
import os from 'node:os';
import path from 'node:path';
import { isRecord, record, type UnknownRecord } from '@vantelle/design-format/records';
import { SERVER_NAME } from '../tool-catalogue/index.ts';
import { authorizationOf, changeSettings, readSettings, type Connector } from './settings-file.ts';

/** The servers that the Antigravity app, its command line and its editor know. */
const antigravityFile = (): string => path.join(os.homedir(), '.gemini', 'config', 'mcp_config.json');

interface Settings {
  text: string;
  whole: UnknownRecord;
  servers: UnknownRecord;
}

/** The settings, or null when they aren't what Antigravity writes: they are the person's to mend. */
function read(file: string): Settings | null {
  const text = readSettings(file);
  // A missing or blank file counts as empty settings, so the first connect can create it.
  if (!text.trim()) return { text, whole: {}, servers: {} };
  try {
    const whole: unknown = JSON.parse(text);
    if (!isRecord(whole)) return null;
    // The default replaces only a missing mcpServers. A null stays null, fails the next check and
    // makes the file unreadable.
    const { mcpServers: servers = {} } = whole;
    return isRecord(servers) ? { text, whole, servers } : null;
  } catch {
    return null;
  }
}

function write(file: string, { text, whole }: Settings, servers: UnknownRecord): void {
  changeSettings(file, text, `${JSON.stringify({ ...whole, mcpServers: servers }, null, 2)}\n`);
}

export const antigravity: Connector = {
  status(entry) {
    const file = antigravityFile();
    let settings: Settings | null = null;
    try {
      settings = read(file);
    } catch {
      // Told as unreadable.
    }
    if (!settings) return { file, connected: false, present: false, unreadable: true };
    const ours = settings.servers[SERVER_NAME];
    const { serverUrl, url, headers, disabled } = record(ours);
    const isCurrent =
      (serverUrl ?? url) === entry.url && record(headers).Authorization === authorizationOf(entry);
    return { file, connected: isCurrent && disabled !== true, present: ours !== undefined };
  },
  connect(entry) {
    const file = antigravityFile();
    const settings = read(file);
    if (!settings)
      throw new Error(
        `Antigravity's settings file (${file}) could not be read as JSON, so it was left as it is. Add Vantelle in Antigravity's Customizations › MCP Servers instead, or fix the file.`,
      );
    const ours = { serverUrl: entry.url, headers: { Authorization: authorizationOf(entry) } };
    // The old entry is replaced whole, not merged, so a disabled flag in it is gone after
    // connecting.
    write(file, settings, { ...settings.servers, [SERVER_NAME]: ours });
  },
  disconnect() {
    const file = antigravityFile();
    const settings = read(file);
    // Without an entry nothing is written, so an earlier backup isn't overwritten either.
    if (!settings || settings.servers[SERVER_NAME] === undefined) return;
    const { [SERVER_NAME]: _ours, ...others } = settings.servers;
    write(file, settings, others);
  },
};
