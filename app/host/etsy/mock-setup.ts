/*
 * Makes sure that a shop's setup holds an entry for a request without adding an equal one twice.
 * ensureEntry has the request turned into a wish by its kind, searches the list that the wish
 * names, and either answers with the id found or adds the entry to the setup it was given.
 */
import type { UnknownRecord } from '@vantelle/design-format';
import type { SetupRequest } from '@vantelle/selling/listing/shop-setup';
import { EtsyError } from './errors.ts';
import type { EtsyBody, ShopSetup } from './service.ts';

const DAYS_A_WEEK = 7;

/** What a request would add to the setup: its list there, the entry, and the fields by which an equal one is known. */
interface Wish {
  list: keyof ShopSetup;
  entry: EtsyBody;
  sameBy: readonly string[];
}

function returnPolicy(policy: UnknownRecord): Wish {
  const accepts = ['accepts_returns', 'accepts_exchanges'];
  const { return_deadline = null } = policy;
  // Without a deadline only the two accepts fields decide, so such a request is met by a policy
  // with any deadline, 30 days for instance.
  const sameBy = return_deadline === null ? accepts : [...accepts, 'return_deadline'];
  return { list: 'return_policies', entry: { ...policy, return_deadline }, sameBy };
}

function readinessState(readiness: UnknownRecord): Wish {
  const { readiness_state, min_processing_time, max_processing_time, processing_time_unit } = readiness;
  // Entries are kept in days, so 1 to 2 weeks becomes 7 to 14. Any unit other than 'weeks' is
  // taken as days.
  const days = processing_time_unit === 'weeks' ? DAYS_A_WEEK : 1;
  const entry = {
    readiness_state,
    min_processing_days: Number(min_processing_time) * days,
    max_processing_days: Number(max_processing_time) * days,
    label: '',
  };
  const sameBy = ['readiness_state', 'min_processing_days', 'max_processing_days'];
  return { list: 'readiness_states', entry, sameBy };
}

function wishOf(request: SetupRequest): Wish {
  if (request.kind === 'shipping_profile')
    return { list: 'shipping_profiles', entry: request.profile, sameBy: ['title'] };
  if (request.kind === 'return_policy') return returnPolicy(request.policy);
  if (request.kind === 'readiness_state') return readinessState(request.readiness);
  throw new EtsyError('UNKNOWN', { detail: 'unknown kind of setup' });
}

/** Finds an equal entry of the shop's setup, or adds one. */
export function ensureEntry(
  setup: ShopSetup,
  request: SetupRequest,
  newId: () => number,
): { kind: SetupRequest['kind']; id: number; created: boolean } {
  const { list, entry, sameBy } = wishOf(request);
  const { kind } = request;
  // Compared without conversion, so 14 and '14' differ. If several entries match, the first one
  // answers.
  const found = setup[list].find((other) => sameBy.every((field) => other[field] === entry[field]));
  if (found) return { kind, id: Number(found.id), created: false };
  const id = newId();
  setup[list].push({ ...entry, id });
  return { kind, id, created: true };
}
