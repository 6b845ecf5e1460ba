import { normaliseEtsyLink, type EtsyLink } from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';
import type { EtsyService } from './service.ts';

/** Which listing on Etsy each design has. */
export interface ListingLinks {
  get(designId: string): EtsyLink | null;
  set(designId: string, link: Omit<EtsyLink, 'listingUrl'> | null): void;
}

/** The links that the library keeps. Those to an invented shop end with the run: its numbers belong to strangers on Etsy. */
export function listingLinks(vault: Vault, { kind }: EtsyService): ListingLinks {
  if (kind !== 'mock')
    return { get: (id) => vault.etsyLink(id), set: (id, link) => void vault.setEtsyLink(id, link) };
  const links = new Map<string, EtsyLink | null>();
  return {
    get: (id) => links.get(id) ?? null,
    set: (id, link) => void links.set(id, normaliseEtsyLink(link)),
  };
}
