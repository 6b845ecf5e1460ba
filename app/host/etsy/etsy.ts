import type { EtsyChannels, Handlers } from '@vantelle/host-bridge';
import { createUnavailableProvider } from '../products/provider.ts';
import { aiHandlers } from './ai-handlers.ts';
import { listingHandlers } from './listing-handlers.ts';
import { packageHandlers } from './package-handlers.ts';
import { photoHandlers } from './photo-handlers.ts';
import { sendingHandlers } from './sending-handlers.ts';
import type { OwnerOf } from './listing-sender.ts';
import type { EtsyServices } from './services.ts';
import { shopHandlers } from './shop-handlers.ts';
import { supplierHandlers } from './supplier-handlers.ts';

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
