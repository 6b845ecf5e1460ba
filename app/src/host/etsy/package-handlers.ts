import type { EtsyPackageChannels, Handlers } from '@vantelle/host-bridge';
import { notYet, type EtsyServices } from './services.ts';

const notMaking = notYet('make the files for buyers');

/** What buyers download, and the folder with which a seller lists by hand. */
export const packageHandlers = (_services: EtsyServices): Handlers<EtsyPackageChannels> => ({
  'etsy:package:prepare': notMaking,
  'etsy:package:links': notMaking,
  'etsy:package:save': notMaking,
});
