/*
 * Decides which EtsyService the host gets, asking for the mock shop before the relay's
 * configuration is even read. Only the relay gets a place for its credential, a sealed file in the
 * user data folder.
 */
import path from 'node:path';
import type { HostContext } from '../../base/context.ts';
import { sealedFile } from '../sealed-file.ts';
import { createMockService } from './mock-service.ts';
import { createRelayService } from './relay/relay-service.ts';
import { createUnavailableService, type EtsyService } from './service.ts';
import { etsyServiceConfig, wantsMockShop } from './service-config.ts';

/** What this run sells through: an invented shop, the relay when it has an address, else nothing. */
export function chooseService({ desktop, version, log }: HostContext): EtsyService {
  if (wantsMockShop()) return createMockService();
  const { baseUrl, ownerKey, source } = etsyServiceConfig();
  // Doesn't stop the run: an invalid address comes with a null baseUrl, so the next line falls
  // back to the unavailable service.
  if (source === 'invalid') log.write('WARN', 'etsy: PELLU_ETSY_API names no address that may be asked.');
  if (!baseUrl) return createUnavailableService();
  const file = path.join(desktop.folders.userData, 'etsy-connection');
  const credential = sealedFile(desktop.secrets, file);
  return createRelayService({ baseUrl, ownerKey, version, credential });
}
