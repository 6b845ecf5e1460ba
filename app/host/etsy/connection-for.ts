import type { EtsyConnection } from '@vantelle/host-bridge';
import { EtsyError } from './errors.ts';
import type { EtsyService } from './service.ts';

const GONE =
  'The Etsy shop that this was meant for is no longer connected, so nothing was sent. Close the listing and open it again to see which shop is connected now.';

/** The connected shops; fails while nobody can tell. */
async function connectionsOf(service: EtsyService): Promise<EtsyConnection[]> {
  if (service.kind === 'unavailable') throw new EtsyError('SERVICE_UNAVAILABLE');
  const { mode, connections } = await service.status();
  if (mode === 'unreachable') throw new EtsyError('SERVICE_UNREACHABLE');
  return connections;
}

/** The connected shop that a window names, else the first one: there is seldom more than one. */
export async function connectionFor(service: EtsyService, sentId: unknown): Promise<EtsyConnection> {
  const connections = await connectionsOf(service);
  const connection = connections.find(({ connectionId }) => connectionId === sentId) ?? connections[0];
  if (!connection) throw new EtsyError('NOT_CONNECTED');
  return connection;
}

/** The same for what changes a shop: once the named one is gone, no other takes its place. */
export async function connectionToChange(service: EtsyService, sentId: unknown): Promise<EtsyConnection> {
  const connection = await connectionFor(service, sentId);
  const isNamed = sentId !== undefined && sentId !== null;
  if (isNamed && connection.connectionId !== sentId) throw new EtsyError('NOT_CONNECTED', { says: GONE });
  return connection;
}

/** The connection to the shop that has a listing. */
export async function connectionTo(service: EtsyService, shopId: number): Promise<EtsyConnection> {
  const connection = (await connectionsOf(service)).find((one) => one.shopId === shopId);
  if (connection) return connection;
  throw new EtsyError('NOT_CONNECTED', { says: 'Connect the Etsy shop that has this listing first.' });
}
