import type { Clipboard } from '@vantelle/desktop';
import type { EtsyNotes } from '@vantelle/host-bridge';
import type { ProductStore, ProductTypeStore, Vault } from '@vantelle/vault';
import type { MerchizeCredential } from './merchize-credential.ts';
import type { PrintifyToken } from './printify-token.ts';
import type { ProviderPictures } from './provider-pictures.ts';
import type { FulfillmentProvider } from './provider.ts';

/** What the host knows of a design's Etsy listing that is still being written. */
export interface EtsyDraft {
  designId: string;
  physical: boolean;
  /** Whether the buyer's files are prepared. */
  filesReady: boolean;
  savedAt: string | null;
}

/** What the products' channels share. */
export interface ProductServices {
  vault: Vault;
  store: ProductStore;
  types: ProductTypeStore;
  /** The provider of this run. */
  provider: FulfillmentProvider;
  pictures: ProviderPictures;
  printify: PrintifyToken;
  merchize: MerchizeCredential;
  clipboard: Clipboard;
  etsyDrafts(): EtsyDraft[] | Promise<EtsyDraft[]>;
  /** What is noted of a design's listing on Etsy. */
  notedOnEtsy(designId: string, listingId: number): EtsyNotes;
  /** A product is gone for good. */
  onRemoved(id: string): void;
}
