import type { SecretPlace } from '../../sealed-file.ts';

/** The relay gives one to each connected shop. It names the connection and nothing else of the seller. */
const FORM = /^vant_[\w-]{43}$/;

export const isCredential = (text: string): boolean => FORM.test(text);

/** The credential of the connected shop; null without one, or when it can't be read here. */
export function credentialIn(place: SecretPlace): string | null {
  const kept = place.get();
  return kept !== null && isCredential(kept) ? kept : null;
}
