import { oneOf, record } from '@vantelle/design-format';
import { jsonOrNull } from '../../json-or-null.ts';
import { send, type RelayOptions } from './send.ts';

/** Who may connect a shop; null when the relay's answer is none. */
export type RelayMode = 'public' | 'owner' | 'off' | null;

/** A known mode is believed so long, in milliseconds. */
const BELIEVED = 60_000;
/** How long windows wait to learn whether there is a shop, in milliseconds. */
export const LOOK_TIME = 15_000;
const MOST_BYTES = 64 * 1024;

async function askMode(options: RelayOptions): Promise<RelayMode> {
  const time = Math.min(options.timeoutMs ?? LOOK_TIME, LOOK_TIME);
  const { status, body } = await send(options, { method: 'GET', route: 'status', time });
  const told = record(jsonOrNull((await body(MOST_BYTES)).toString()));
  const { mode, enabled } = record(told.etsy);
  const isSound = status >= 200 && status < 300 && enabled === (mode === 'public');
  return isSound ? oneOf(mode, ['public', 'owner', 'off'] as const, null) : null;
}

/** Looks which mode the relay is in, at most once a minute unless it is asked afresh. It never fails. */
export function modeLook(options: RelayOptions): (fresh?: boolean) => Promise<RelayMode> {
  let known: { mode: RelayMode; at: number } | null = null;
  return async (fresh = false) => {
    if (!fresh && known && performance.now() - known.at < BELIEVED) return known.mode;
    const mode = await askMode(options).catch(() => null);
    known = mode && { mode, at: performance.now() };
    return mode;
  };
}
