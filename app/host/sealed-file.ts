import fs from 'node:fs';
import path from 'node:path';
import type { Secrets } from '@vantelle/desktop';
import { KEY_STORE_HELP } from '@vantelle/host-bridge/key-store';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';

/** A place for one secret text. */
export interface SecretPlace {
  /** Whether this computer can keep a secret now. */
  available(): boolean;
  /** Whether it can't only because the computer's key store is locked. */
  locked(): boolean;
  /** Whether it can't only because a part of Vantelle is missing. */
  damaged(): boolean;
  /** Whether there is a secret, also one that can't be read here. */
  holds(): boolean;
  /** The secret, or null when there is none or it can't be read; it never fails. */
  get(): string | null;
  set(secret: string): void;
  delete(): void;
}

/** Keeps a secret in a file that only this person on this computer can read. */
export const sealedFile = (secrets: Secrets, file: string): SecretPlace => ({
  available: () => secrets.available(),
  locked: () => secrets.locked(),
  damaged: () => secrets.damaged(),
  holds: () => fs.existsSync(file),
  get() {
    try {
      return fs.existsSync(file) ? secrets.decrypt(fs.readFileSync(file)) : null;
    } catch {
      return null;
    }
  },
  set(secret) {
    fs.mkdirSync(path.dirname(file), { recursive: true, mode: 0o700 });
    writeFileWhole(file, secrets.encrypt(secret), 0o600);
  },
  delete: () => fs.rmSync(file, { force: true }),
});

/** Keeps a secret until the run ends. */
export function secretInMemory(): SecretPlace {
  let kept: string | null = null;
  return {
    available: () => true,
    locked: () => false,
    damaged: () => false,
    holds: () => kept !== null,
    get: () => kept,
    set: (secret) => void (kept = secret),
    delete: () => void (kept = null),
  };
}

/** Why a secret can't be kept now, as a sentence; null when it can. */
export function keepingTrouble(place: SecretPlace, secret: 'key' | 'token' | 'connection'): string | null {
  if (place.available()) return null;
  if (place.damaged())
    return `A part of Vantelle is missing, so the ${secret} was not saved. Install Vantelle again.`;
  return place.locked()
    ? `The protected storage of this computer is locked, so the ${secret} was not saved. Unlock it and try again in a minute.`
    : `This computer offers no protected storage for the ${secret}, so it was not saved. ${KEY_STORE_HELP}`;
}
