import path from 'node:path';
import type { EtsySendingChannels, Handlers } from '@vantelle/host-bridge';
import { optionsOf } from '../read-arguments.ts';
import { safeId } from './design-facts.ts';
import { Journal, sendingFiles, sendingsInMemory } from './journal.ts';
import { planForListing } from './personalization/plan-for-listing.ts';
import { ListingSender, type OwnerOf } from './sending.ts';
import { answering, withDesign, type EtsyServices } from './services.ts';

/** Takes a listing to the seller's shop. What an invented shop gets is forgotten with the run, as the shop is. */
export function sendingHandlers(
  services: EtsyServices,
  ownerOf: OwnerOf = () => null,
): Handlers<EtsySendingChannels> {
  const { service, folder } = services;
  const isInvented = service.kind === 'mock';
  const store = isInvented ? sendingsInMemory() : sendingFiles(path.join(folder.root, 'sent'));
  const sender = new ListingSender(services, { journal: new Journal(store), ownerOf });
  return {
    'etsy:personalization:plan': (id, variables, connectionId) =>
      answering(services, () => planForListing(services, safeId(id), variables, connectionId)),
    'etsy:sent': (id) => answering(services, () => sender.sent(safeId(id))),
    'etsy:draft:create': (sentId, options) =>
      withDesign(services, sentId, (id) => sender.create(id, optionsOf(options))),
    'etsy:publish': (id, options) =>
      answering(services, () => sender.publish(safeId(id), optionsOf(options))),
  };
}
