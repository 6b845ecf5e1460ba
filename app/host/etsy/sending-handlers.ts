import type { EtsySendingChannels, Handlers } from '@vantelle/host-bridge';
import { optionsOf } from '../../base/read-arguments.ts';
import { safeId } from './design-facts.ts';
import { planForListing } from './personalization/plan-for-listing.ts';
import { ListingSender, type OwnerOf } from './listing-sender.ts';
import { answering, withDesign, type EtsyServices } from './services.ts';

/** Takes a listing to the seller's shop. */
export function sendingHandlers(
  services: EtsyServices,
  ownerOf: OwnerOf = () => null,
): Handlers<EtsySendingChannels> {
  const sender = new ListingSender(services, { ownerOf });
  return {
    'etsy:personalization:plan': (id, variables, connectionId) =>
      answering(services, () => planForListing(services, safeId(id), variables, connectionId)),
    'etsy:sent': (id, options) =>
      answering(services, () =>
        optionsOf(options).asks ? sender.look(safeId(id)) : sender.sent(safeId(id)),
      ),
    'etsy:settle': (id) => answering(services, () => sender.settle(safeId(id))),
    'etsy:draft:create': (sentId, options) =>
      withDesign(services, sentId, (id) => sender.create(id, optionsOf(options))),
    'etsy:publish': (id, options) =>
      answering(services, () => sender.publish(safeId(id), optionsOf(options))),
  };
}
