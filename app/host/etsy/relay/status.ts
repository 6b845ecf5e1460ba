/*
 * Works out what a window may show from the relay's mode and the stored credential. Without a
 * usable mode, or with 'off', it answers without a request. Otherwise a stored credential is tried
 * out on the relay, and the outcome decides between connected, unconnected and unreachable.
 */
import { EtsyError } from '../errors.ts';
import type { ServiceStatus } from '../service.ts';
import { connectionIn, type RelayConnection } from './answers.ts';
import { credentialIn } from './credential.ts';
import { LOOK_TIME, type RelayMode } from './mode.ts';
import type { RelayRequests } from './requests.ts';

const UNREACHABLE: readonly string[] = ['NETWORK', 'SERVICE_UNAVAILABLE', 'REQUEST_BLOCKED'];

const none = (available: boolean, mode: ServiceStatus['mode']): ServiceStatus => ({
  available,
  mode,
  connected: false,
  connections: [],
});

/** What a window may offer while the relay is in this mode. Whoever has a connected shop keeps it, also when others may connect none. */
export async function statusIn(mode: RelayMode, relay: RelayRequests): Promise<ServiceStatus> {
  const { credential, ownerKey } = relay.options;
  if (mode === null) return none(false, 'unreachable');
  if (mode === 'off') return none(false, 'off');
  const shown = mode === 'owner' ? 'owner-test' : 'public';
  // Worked out beforehand because it serves twice: when no credential is stored, and when the
  // relay refuses the stored one.
  const unconnected = mode === 'owner' && !ownerKey ? none(false, 'limited') : none(true, shown);
  if (!credentialIn(credential)) return unconnected;
  try {
    const told = await relay.asShop('GET', 'connection', { time: LOOK_TIME });
    return connectedStatus(shown, connectionIn(told));
  } catch (failure) {
    const code = failure instanceof EtsyError ? failure.code : '';
    if (code === 'NOT_CONNECTED') return unconnected;
    // Failures with codes outside this list go on to the caller.
    if (UNREACHABLE.includes(code)) return none(false, 'unreachable');
    throw failure;
  }
}

/**
 * A connection that needs consent again is listed but doesn't count as connected.
 */
const connectedStatus = (mode: ServiceStatus['mode'], connection: RelayConnection): ServiceStatus => ({
  available: true,
  mode,
  connections: [connection],
  connected: connection.status === 'active',
  needsReconsent: connection.status === 'needs_reconsent',
});
