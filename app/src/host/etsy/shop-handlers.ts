import type { EtsyShopChannels, Handlers } from '@vantelle/host-bridge';
import { answering, notYet, type EtsyServices } from './services.ts';

const notConnecting = notYet('connect an Etsy shop');

/** The seller's shop on Etsy, and what it is set up with. */
export const shopHandlers = (services: EtsyServices): Handlers<EtsyShopChannels> => ({
  'etsy:status': () =>
    answering(services, async () => ({ kind: services.service.kind, ...(await services.service.status()) })),
  'etsy:connect': notConnecting,
  'etsy:disconnect': notConnecting,
  'etsy:taxonomy': notConnecting,
  'etsy:setup': notConnecting,
  'etsy:setup:create': notConnecting,
  'etsy:attributes': notConnecting,
  'etsy:sections': notConnecting,
});
