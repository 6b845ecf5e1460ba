import type { Handlers, OrShareRefusal, ShareChannels } from '@vantelle/host-bridge';
import { noService } from './share-error.ts';

const refuse = (): OrShareRefusal<never> => ({ error: noService().toJSON() });

/** The channels of links to designs. */
export const shareHandlers = (): Handlers<ShareChannels> => ({
  'share:candidates': refuse,
  'share:list': refuse,
  'share:create': refuse,
  'share:update': refuse,
  'share:stale': refuse,
  'share:settings': refuse,
  'share:delete': refuse,
  'share:access-create': refuse,
  'share:access-revoke': refuse,
});
