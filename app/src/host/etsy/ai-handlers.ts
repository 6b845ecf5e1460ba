import type { EtsyAiChannels, Handlers } from '@vantelle/host-bridge';
import { notYet, type EtsyServices } from './services.ts';

const notFilling = notYet('let an AI fill in a listing');

/** Lets an AI of the seller's choice write a listing. */
export const aiHandlers = (_services: EtsyServices): Handlers<EtsyAiChannels> => ({
  'etsy:ai:prompt': notFilling,
  'etsy:ai:read': notFilling,
  'etsy:ai:picture': notFilling,
});
