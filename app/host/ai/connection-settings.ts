import { randomBytes } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { isRecord, text, type UnknownRecord } from '@vantelle/design-format/records';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';

const KEY_LENGTH = 32;

/** A key that nobody can guess. */
export const newKey = (): string => randomBytes((KEY_LENGTH * 3) / 4).toString('base64url');

export interface ConnectionSettings {
  /** Whether the person lets assistants in. */
  enabled: boolean;
  /** What an assistant has to show. */
  token: string;
}

/** Whether assistants may connect, and this installation's key: a file that only this person may read. */
export class ConnectionStore {
  readonly #file: string;

  constructor(file: string) {
    this.#file = file;
  }

  /** Makes the key when there is none yet. Fails when there are settings that can't be read, so that no key is lost. */
  get(): ConnectionSettings {
    const stored = this.#read();
    const { enabled, token } = stored;
    if (text(token).length >= KEY_LENGTH) return { enabled: enabled === true, token: text(token) };
    return this.#write({ ...stored, enabled: enabled === true, token: newKey() });
  }

  setEnabled(enabled: boolean): ConnectionSettings {
    return this.#write({ ...this.#read(), ...this.get(), enabled });
  }

  /** Shuts out whoever has the old key. Settings that can't be read are made anew, with the connection off. */
  replaceKey(): ConnectionSettings {
    let stored: UnknownRecord = {};
    try {
      stored = this.#read();
    } catch {
      // This is the way out of damaged settings.
    }
    return this.#write({ ...stored, enabled: stored.enabled === true, token: newKey() });
  }

  #read(): UnknownRecord {
    if (!fs.existsSync(this.#file)) return {};
    try {
      const stored: unknown = JSON.parse(fs.readFileSync(this.#file, 'utf8'));
      if (isRecord(stored)) return stored;
    } catch {
      // Told below.
    }
    throw new Error(
      `The settings of the AI connection (${this.#file}) can’t be read, so it is off. Make a new key, then connect your assistants again.`,
    );
  }

  #write(settings: UnknownRecord & ConnectionSettings): ConnectionSettings {
    fs.mkdirSync(path.dirname(this.#file), { recursive: true, mode: 0o700 });
    writeFileWhole(this.#file, JSON.stringify(settings, null, 2), 0o600);
    return { enabled: settings.enabled, token: settings.token };
  }
}
