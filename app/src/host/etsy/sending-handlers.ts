import type { EtsySendingChannels, Handlers } from '@vantelle/host-bridge';
import { safeId } from './design-facts.ts';
import { planForListing } from './personalization/plan-for-listing.ts';
import { answering, notYet, type EtsyServices } from './services.ts';

const notSending = notYet('send a listing to Etsy');

/** Takes a listing to the seller's shop. */
export const sendingHandlers = (services: EtsyServices): Handlers<EtsySendingChannels> => ({
  'etsy:personalization:plan': (id, variables, connectionId) =>
    answering(services, () => planForListing(services, safeId(id), variables, connectionId)),
  'etsy:draft:create': notSending,
  'etsy:publish': notSending,
});
