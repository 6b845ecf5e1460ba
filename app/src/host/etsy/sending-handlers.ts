import type { EtsySendingChannels, Handlers } from '@vantelle/host-bridge';
import { notYet, type EtsyServices } from './services.ts';

const notSending = notYet('send a listing to Etsy');

/** Takes a listing to the seller's shop. */
export const sendingHandlers = (_services: EtsyServices): Handlers<EtsySendingChannels> => ({
  'etsy:personalization:plan': notSending,
  'etsy:draft:create': notSending,
  'etsy:publish': notSending,
});
