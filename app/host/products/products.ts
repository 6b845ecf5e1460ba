/*
 * Puts together the services that products work with and binds the channels a window calls to
 * them. `productServices` comes first, and what it returns goes to `allProductHandlers`. The
 * vault, the store and the pictures come from `files`, so a caller that already has them can pass
 * them in and share them.
 */
import path from 'node:path';
import type {
  ConnectionChannels,
  FamilyChannels,
  Handlers,
  ProductChannels,
  ProductTypeChannels,
  ProviderChannels,
} from '@vantelle/host-bridge';
import { CollectionStore, ProductTypeStore } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { sealedFile, type SecretPlace } from '../sealed-file.ts';
import { refusing } from './answers.ts';
import { connectionHandlers } from './connections.ts';
import { familyHandlers } from './family-channels.ts';
import { MerchizeCredential } from './merchize-credential.ts';
import { createMockProvider } from './mock-provider.ts';
import { createPrintifyProvider } from './printify-provider.ts';
import { PrintifyToken } from './printify-token.ts';
import { PrintifyTransport } from './printify-transport.ts';
import { productHandlers } from './product-channels.ts';
import { productFiles } from './product-files.ts';
import { providerHandlers } from './provider-channels.ts';
import type { ProductServices } from './services.ts';
import { typeHandlers } from './type-channels.ts';

/**
 * An intersection, so leaving out the handlers of one group fails to compile.
 */
type AllHandlers = Handlers<
  ProductChannels & FamilyChannels & ProductTypeChannels & ProviderChannels & ConnectionChannels
>;

/** The services of a run. With `--products-mock` it reaches no real provider. */
export function productServices(
  host: HostContext,
  parts: Partial<ProductServices> = {},
  files = productFiles(host),
): ProductServices {
  const { vault, desktop, version } = host;
  const { userData } = desktop.folders;
  const secret = (name: string): SecretPlace => sealedFile(desktop.secrets, path.join(userData, name));
  // Settled before the rest because the transport, the provider and the returned services must
  // share one token object; a token given in `parts` therefore reaches all three.
  const printify = parts.printify ?? new PrintifyToken(secret('printify-token'));
  // The token is passed as a function, not a value, so the transport can ask for it when it needs
  // it.
  const transport = new PrintifyTransport({ token: () => printify.token(), version });
  return {
    ...files,
    types: new ProductTypeStore(vault.root, () => files.store.list()),
    provider: process.argv.includes('--products-mock')
      ? createMockProvider()
      : createPrintifyProvider({ transport, token: printify }),
    printify,
    merchize: new MerchizeCredential(secret('merchize-credential')),
    clipboard: desktop.clipboard,
    // This and the next entry answer that nothing is known of Etsy, until `parts`, spread last,
    // replaces them.
    etsyDrafts: () => [],
    notedOnEtsy: () => ({ isDraft: false, hasEnded: false, isAwaited: false, alsoLive: [] }),
    // `void` drops what `forget` returns, so whoever removes a product gets nothing back from
    // this.
    onRemoved: (id) => void new CollectionStore(vault.root).forget({ productId: id }),
    ...parts,
  };
}

/** The channels of products, their families, types and providers. */
export function allProductHandlers(host: HostContext, services: ProductServices): AllHandlers {
  // One wrapper serves all five groups, so they turn failures into answers in the same way.
  const answering = refusing(host);
  return {
    ...productHandlers(services, answering),
    ...familyHandlers(services, answering),
    ...typeHandlers(services, answering),
    ...providerHandlers(services, answering),
    ...connectionHandlers(services, answering),
  };
}
