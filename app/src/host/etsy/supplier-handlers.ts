import type { EtsySupplierChannels, Handlers } from '@vantelle/host-bridge';
import { notYet, type EtsyServices } from './services.ts';

const notReading = notYet('take item options from a print partner');

/** Takes item options from whoever prints the item. */
export const supplierHandlers = (_services: EtsyServices): Handlers<EtsySupplierChannels> => ({
  'etsy:supplier:printify': notReading,
  'etsy:supplier:printify:search': notReading,
  'etsy:supplier:printify:use': notReading,
  'etsy:supplier:printify:catalog': notReading,
  'etsy:supplier:printify:blueprint': notReading,
  'etsy:supplier:table': notReading,
  'etsy:supplier:open-link': notReading,
});
