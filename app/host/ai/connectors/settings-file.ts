import fs from 'node:fs';
import path from 'node:path';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { AssistantSettings } from '@vantelle/host-bridge';
import { SERVER_NAME } from '../tool-catalogue/index.ts';

/** What assistants need to reach the tool server. */
export interface ServerEntry {
  url: string;
  key: string;
}

export const serverEntry = (port: number, key: string): ServerEntry => ({
  url: `http://127.0.0.1:${port}/mcp`,
  key,
});

/** What the header `Authorization` says. */
export const authorizationOf = ({ key }: ServerEntry): string => `Bearer ${key}`;

/** Writes Vantelle into an assistant's own settings and takes it out again. Everything else in them stays. */
export interface Connector {
  status(entry: ServerEntry): AssistantSettings;
  /** Fails with a sentence, and changes nothing, when the settings can't be changed safely. */
  connect(entry: ServerEntry): void;
  disconnect(): void;
}

/** The text of a settings file; empty when there is none yet. */
export function readSettings(file: string): string {
  return fs.existsSync(file) ? fs.readFileSync(file, 'utf8') : '';
}

/** Puts a new text in place of the one that was read, which stays beside it. Behind a link, its target changes. */
export function changeSettings(file: string, before: string, after: string): void {
  fs.mkdirSync(path.dirname(file), { recursive: true });
  if (before) writeFileWhole(`${file}.${SERVER_NAME}-backup`, before, 0o600);
  writeFileWhole(fs.existsSync(file) ? fs.realpathSync(file) : file, after, 0o600);
}
