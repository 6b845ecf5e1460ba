import { randomBytes } from 'node:crypto';
import { KEY_STORE_HELP } from '@vantelle/host-bridge/key-store';
import type { SecretPlace } from '../sealed-file.ts';
import { ShareError } from './share-error.ts';

const FORM = /^[\w-]{43}$/;

/** What proves to the service whose links they are: a random key, made with this computer's first link. */
export function ownerKey(place: SecretPlace, file: string): string {
  if (!place.available()) throw new ShareError('storage', place.locked() ? LOCKED : NO_STORAGE);
  const kept = place.get();
  if (kept !== null && FORM.test(kept)) return kept;
  // A new key would give up every link made with the old one.
  if (place.holds()) throw new ShareError('storage', unreadable(file));
  const made = randomBytes(32).toString('base64url');
  place.set(made);
  return made;
}

const LOCKED =
  'The protected storage of this computer is locked, and the key to your links lies there. Unlock it and try again in a minute.';
const NO_STORAGE = `This computer offers no protected storage for the key to your links, so Vantelle can’t make any here. ${KEY_STORE_HELP}`;
const unreadable = (file: string): string =>
  `The key to your links (${file}) can’t be read. Restart the computer and try again. If that doesn’t help, move this file elsewhere: new links can be made then, but earlier ones can no longer be changed from here.`;
