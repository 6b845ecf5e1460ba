import path from 'node:path';
import type { EtsyChannels, Handlers } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { createUnavailableProvider } from '../products/provider.ts';
import { aiHandlers } from './ai-handlers.ts';
import { chooseService } from './choose-service.ts';
import { EtsyFolder } from './etsy-folder.ts';
import { Journal, sendingFiles, sendingsInMemory } from './journal.ts';
import { listingHandlers } from './listing-handlers.ts';
import { listingLinks } from './listing-links.ts';
import { bringListingsHome } from './old-place.ts';
import { packageHandlers } from './package-handlers.ts';
import { PhotoCopies } from './photo-copies.ts';
import { photoHandlers } from './photo-handlers.ts';
import { sendingHandlers } from './sending-handlers.ts';
import type { OwnerOf } from './sending.ts';
import type { EtsyServices } from './services.ts';
import { shopHandlers } from './shop-handlers.ts';
import { supplierHandlers } from './supplier-handlers.ts';

/** What selling on Etsy needs during a run. */
export function etsyServices(host: HostContext): EtsyServices {
  try {
    bringListingsHome(host.vault.root, (id) => host.vault.has(id));
  } catch (failure) {
    // They stay where they are until the next start.
    host.log.write('WARN', `listings beside the library: ${String(failure)}`);
  }
  const folder = new EtsyFolder(host.vault.root);
  const copies = new PhotoCopies(folder, host.desktop.folders.userData);
  const service = chooseService(host);
  // What an invented shop gets is forgotten with the run, as the shop is.
  const isInvented = service.kind === 'mock';
  const sent = isInvented ? sendingsInMemory() : sendingFiles(path.join(folder.root, 'sent'));
  const links = listingLinks(host.vault, service);
  return { host, folder, copies, service, links, journal: new Journal(sent) };
}

/** The channels of selling on Etsy, by hand and with a connected shop. The partner prints what is posted. */
export const etsyHandlers = (
  services: EtsyServices,
  partner = createUnavailableProvider(),
  ownerOf?: OwnerOf,
): Handlers<EtsyChannels> => ({
  ...shopHandlers(services),
  ...listingHandlers(services),
  ...aiHandlers(services),
  ...photoHandlers(services),
  ...packageHandlers(services),
  ...sendingHandlers(services, ownerOf),
  ...supplierHandlers(services, partner),
});
