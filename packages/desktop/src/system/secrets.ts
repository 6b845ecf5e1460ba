import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { createRequire } from 'node:module';
import { DesktopError } from '../desktop-error.ts';
import type { Secrets } from '../types.ts';

const KEY_BYTES = 32;
const NONCE_BYTES = 12;
const SEAL_BYTES = 16;
/** A locked key store asks the person for a password, so it isn't asked again at once. */
const RETRY_AFTER = 60_000;
/** What the systems say of a key store that is there, but whose password was not given. */
const LOCKED = /\b(?:locked|dismissed|cancell?ed)\b|interaction is not allowed/i;

/** Seals text with a key that lies in the system's key store, or for a tool run in memory only. */
export function systemSecrets(packageName: string, toolRun: boolean): Secrets {
  let key: Buffer | undefined = toolRun ? randomBytes(KEY_BYTES) : undefined;
  let failedAt = -Infinity;
  let trouble: 'locked' | 'damaged' | undefined;

  const find = (): Buffer | undefined => {
    if (key || performance.now() - failedAt < RETRY_AFTER) return key;
    try {
      key = storedKey(packageName);
    } catch (failure) {
      failedAt = performance.now();
      trouble = troubleOf(failure as Error);
      if (trouble === 'damaged') console.error('No secret can be kept:', failure);
    }
    return key;
  };
  const need = (): Buffer => {
    const found = find();
    if (found) return found;
    if (trouble === 'damaged')
      throw new DesktopError(
        'damaged-copy',
        'A part of this application is missing, so nothing secret can be kept. Install the application again.',
      );
    if (trouble === 'locked')
      throw new DesktopError(
        'no-key-store',
        'The key store of this computer is locked, so nothing secret can be kept here. Unlock it and try again in a minute.',
      );
    throw new DesktopError(
      'no-key-store',
      'This computer has no key store that answers, so nothing secret can be kept here. Install or start one (for example gnome-keyring) and try again.',
    );
  };

  return {
    available: () => find() !== undefined,
    locked: () => find() === undefined && trouble === 'locked',
    damaged: () => find() === undefined && trouble === 'damaged',
    encrypt: (text) => seal(need(), text),
    decrypt: (bytes) => unseal(need(), bytes),
  };
}

/** Thrown where the program that talks to the key store can't be loaded. It says nothing about the store. */
class MissingPart extends Error {}

const troubleOf = (failure: Error): 'locked' | 'damaged' | undefined =>
  failure instanceof MissingPart ? 'damaged' : LOCKED.test(failure.message) ? 'locked' : undefined;

/** Loaded at the first secret: most runs need none. */
function loadKeyStores(): typeof import('@napi-rs/keyring') {
  try {
    return createRequire(import.meta.url)('@napi-rs/keyring') as typeof import('@napi-rs/keyring');
  } catch (cause) {
    throw new MissingPart('The program that talks to the key store can’t be loaded.', { cause });
  }
}

/** The key of this installation; the first call makes it. */
function storedKey(packageName: string): Buffer {
  const { Entry } = loadKeyStores();
  // The other store of Linux forgets everything when the computer restarts.
  const entry = new Entry(packageName, 'secrets', { linux: { store: 'secret-service' } });
  const known = Buffer.from(entry.getPassword() ?? '', 'base64');
  if (known.length === KEY_BYTES) return known;
  const made = randomBytes(KEY_BYTES);
  entry.setPassword(made.toString('base64'));
  return made;
}

function seal(key: Buffer, text: string): Uint8Array {
  const nonce = randomBytes(NONCE_BYTES);
  const cipher = createCipheriv('aes-256-gcm', key, nonce);
  const hidden = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
  return new Uint8Array(Buffer.concat([nonce, cipher.getAuthTag(), hidden]));
}

function unseal(key: Buffer, bytes: Uint8Array): string {
  const tagEnd = NONCE_BYTES + SEAL_BYTES;
  try {
    const cipher = createDecipheriv('aes-256-gcm', key, bytes.subarray(0, NONCE_BYTES));
    cipher.setAuthTag(bytes.subarray(NONCE_BYTES, tagEnd));
    return Buffer.concat([cipher.update(bytes.subarray(tagEnd)), cipher.final()]).toString('utf8');
  } catch {
    throw new DesktopError('foreign-secret', 'This was sealed on another computer or for another person.');
  }
}
