/*
 * Puts the service together from its parts. One `RelayRequests` serves pairing and all shop
 * operations, so they share the options and the stored credential. One mode look is shared by
 * `status` and pairing, so a mode learned while connecting also answers the next `status`.
 */
import { text } from '@vantelle/design-format';
import type { EtsyService } from '../service.ts';
import { credentialIn } from './credential.ts';
import { listingChanges, type ListingChanges } from './listing-changes.ts';
import { listingOperations } from './listing-operations.ts';
import { modeLook } from './mode.ts';
import { Pairings } from './pairing.ts';
import { RelayRequests } from './requests.ts';
import type { RelayOptions } from './send.ts';
import { shopOperations } from './shop-operations.ts';
import { statusIn } from './status.ts';
import { uploadsTo, type Uploads } from './uploads.ts';

export type RelayService = Omit<EtsyService, keyof Uploads> & Uploads & ListingChanges;

/** The shop is told goodbye, and its credential goes whatever comes back. */
async function disconnect(relay: RelayRequests): Promise<{ disconnected: boolean; note?: string }> {
  const { credential } = relay.options;
  try {
    // Nothing is sent without a credential, but `finally` still runs on this early return.
    if (!credentialIn(credential)) return { disconnected: true };
    const note = text((await relay.asShop('POST', 'disconnect')).etsy_access_note);
    return { disconnected: true, ...(note && { note }) };
  } finally {
    // Also runs when the relay fails: after a 502 the caller gets the error, yet the credential is
    // gone.
    credential.delete();
  }
}

/** Sells through the relay, which alone talks to Etsy. The stored credential names the shop, so connection ids stay here. */
export function createRelayService(options: RelayOptions): RelayService {
  const relay = new RelayRequests(options);
  const look = modeLook(options);
  const pairings = new Pairings(relay, look);
  return {
    kind: 'remote',
    status: async ({ fresh } = {}) => statusIn(await look(fresh), relay),
    connect: () => pairings.begin(),
    completeConnect: (pending) => pairings.complete(pending),
    disconnect: () => disconnect(relay),
    ...shopOperations(relay),
    ...listingOperations(relay),
    ...uploadsTo(relay),
    ...listingChanges(relay),
  };
}
