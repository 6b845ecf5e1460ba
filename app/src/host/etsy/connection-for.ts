import type { EtsyConnection } from '@vantelle/host-bridge';
import { EtsyError } from './errors.ts';
import type { EtsyService } from './service.ts';

/** The connected shop that a window names, else the first one: there is seldom more than one. */
export async function connectionFor(service: EtsyService, sentId: unknown): Promise<EtsyConnection> {
  if (service.kind === 'unavailable') throw new EtsyError('SERVICE_UNAVAILABLE');
  const { connections } = await service.status();
  const connection = connections.find(({ connectionId }) => connectionId === sentId) ?? connections[0];
  if (!connection) throw new EtsyError('NOT_CONNECTED');
  return connection;
}
