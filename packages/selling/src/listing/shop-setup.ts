import { list, numeric, record, text, type UnknownRecord } from '@vantelle/design-format/records';
import { SHOP_SETUP } from './limits.ts';
import { isPayable } from './prices.ts';

interface Choice {
  id: number;
  label: string;
}

const idOf = (value: unknown): number => numeric(value) ?? 0;

/** A span of days as people say it; empty when neither end is known. */
function days(from: unknown, to: unknown): string {
  const ends = [...new Set([numeric(from), numeric(to)])].filter((end) => end !== null);
  return ends.length ? `${ends.join('-')} ${ends.length === 1 && ends[0] === 1 ? 'day' : 'days'}` : '';
}

const joined = (...parts: string[]): string => parts.filter(Boolean).join(' · ');

/** The text with what comes before it; nothing without a text. */
const after = (before: string, what: string): string => (what ? before + what : '');

function shippingLabel(profile: UnknownRecord): string {
  const title = text(profile.title) || `Profile ${idOf(profile.shipping_profile_id ?? profile.id)}`;
  const delivery = days(profile.min_delivery_days, profile.max_delivery_days);
  return joined(title, after('delivery ', delivery), after('from ', text(profile.origin_country_iso)));
}

function policyLabel(policy: UnknownRecord): string {
  const accepted = [policy.accepts_returns && 'Returns', policy.accepts_exchanges && 'exchanges'];
  const words = accepted.filter(Boolean).join(' and ');
  if (!words) return 'No returns or exchanges';
  const deadline = idOf(policy.return_deadline);
  return words + (deadline ? ` within ${deadline} days` : '');
}

const STATES: Readonly<Record<string, string>> = {
  made_to_order: 'Made to order',
  ready_to_ship: 'Ready to ship',
};

function readinessLabel(profile: UnknownRecord): string {
  const span = text(profile.label) || days(profile.min_processing_days, profile.max_processing_days);
  return joined(STATES[text(profile.readiness_state)] ?? '', span);
}

/** The shop's entries of a kind, as the seller chooses among them. */
const choices = (
  entries: unknown,
  idField: string,
  name: string,
  labelOf: (entry: UnknownRecord) => string,
): Choice[] =>
  list(entries)
    .map(record)
    .map((entry) => {
      const id = idOf(entry[idField] ?? entry.id);
      return { id, label: labelOf(entry) || `${name} ${id}` };
    });

/** What the service says of the shop's setup, in words for the seller. */
export function setupChoices(
  answer: unknown,
): Record<'shippingProfiles' | 'returnPolicies' | 'readinessStates' | 'productionPartners', Choice[]> {
  const setup = record(answer);
  const partnerLabel = ({ name, partner_name, location }: UnknownRecord): string =>
    joined(text(name ?? partner_name), text(location));
  return {
    shippingProfiles: choices(setup.shipping_profiles, 'shipping_profile_id', 'Profile', shippingLabel),
    returnPolicies: choices(setup.return_policies, 'return_policy_id', 'Policy', policyLabel),
    readinessStates: choices(setup.readiness_states, 'readiness_state_id', 'Profile', readinessLabel),
    productionPartners: choices(setup.production_partners, 'production_partner_id', 'Partner', partnerLabel),
  };
}

interface AttributeChoice {
  id: number;
  name: string;
  required: boolean;
  multi: boolean;
  max: number;
  values: { id: number; name: string; scaleId: number | null }[];
}

/** The category's attributes that have fixed values; the seller types the others on Etsy. */
export function attributeChoices(answer: unknown): { properties: AttributeChoice[]; leftOut: number } {
  const all = list(record(answer).properties).map(record);
  const offered = all.filter(({ values }) => list(values).length > 0);
  const properties = offered.map((property): AttributeChoice => {
    const multi = Boolean(property.multi);
    const values = list(property.values).map(record);
    return {
      id: idOf(property.property_id),
      name: text(property.name),
      required: Boolean(property.required),
      multi,
      max: multi ? idOf(property.max_values) : 1,
      values: values.map(({ value_id, name, scale_id }) => {
        return { id: idOf(value_id), name: text(name), scaleId: numeric(scale_id) };
      }),
    };
  });
  return { properties, leftOut: all.length - offered.length };
}

const isCountry = (value: unknown): boolean => /^[A-Z]{2}$/.test(text(value));
const isMoney = (value: unknown): boolean =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0 && isPayable(value);

/** What is wrong with a range of whole numbers from 1; nothing when it is fine. */
function* rangeProblems(what: string, from: unknown, to: unknown, most: number): Generator<string> {
  const isIn = (value: unknown): boolean =>
    Number.isInteger(value) && Number(value) >= 1 && Number(value) <= most;
  if (!isIn(from) || !isIn(to)) yield `${what}: whole numbers from 1 to ${most}.`;
  else if (Number(from) > Number(to)) yield `${what}: the first number is larger than the second.`;
}

type Checked<Request> = { problems: string[]; request: Request };

interface ShippingRequest {
  kind: 'shipping_profile';
  profile: UnknownRecord;
}

function shipping(form: UnknownRecord): Checked<ShippingRequest> {
  const title = text(form.title).trim();
  const postalCode = text(form.originPostalCode).trim();
  const { minDeliveryDays: from, maxDeliveryDays: to } = form;
  const isNamed = title !== '' && Array.from(title).length <= SHOP_SETUP.maxTitle;
  const checks: [boolean, string][] = [
    [isNamed, 'Name this shipping profile, in at most 100 characters.'],
    [isCountry(form.originCountry), 'Choose the country it ships from.'],
    [SHOP_SETUP.postalCode(postalCode), 'Enter the postal code it ships from.'],
    [isCountry(form.destinationCountry), 'Choose the country it ships to.'],
    [isMoney(form.primaryCost), `Enter what shipping one item costs: ${MONEY}`],
    [isMoney(form.secondaryCost), `Enter what each additional item adds: ${MONEY}`],
  ];
  const problems = checks.filter(([isFine]) => !isFine).map(([, problem]) => problem);
  const profile = {
    title,
    origin_country_iso: form.originCountry,
    origin_postal_code: postalCode,
    destination_country_iso: form.destinationCountry,
    primary_cost: form.primaryCost,
    secondary_cost: form.secondaryCost,
    min_delivery_days: from,
    max_delivery_days: to,
  };
  problems.push(...rangeProblems('Delivery days', from, to, SHOP_SETUP.maxDeliveryDays));
  return { problems, request: { kind: 'shipping_profile', profile } };
}

const MONEY = 'zero or more, at most two decimals.';

interface ReturnsRequest {
  kind: 'return_policy';
  policy: UnknownRecord;
}

function returns(form: UnknownRecord): Checked<ReturnsRequest> {
  const accepts_returns = Boolean(form.acceptsReturns);
  const accepts_exchanges = Boolean(form.acceptsExchanges);
  const deadlines: readonly unknown[] = SHOP_SETUP.returnDeadlines;
  const isAccepting = accepts_returns || accepts_exchanges;
  const isFine = !isAccepting || deadlines.includes(form.returnDeadline);
  const policy = {
    accepts_returns,
    accepts_exchanges,
    ...(isAccepting && { return_deadline: form.returnDeadline }),
  };
  const problems = isFine ? [] : [`Choose how long the buyer has: ${deadlines.join(', ')} days.`];
  return { problems, request: { kind: 'return_policy', policy } };
}

interface ProcessingRequest {
  kind: 'readiness_state';
  readiness: UnknownRecord;
}

function processing(form: UnknownRecord): Checked<ProcessingRequest> {
  const { readinessState, processingTimeUnit, minProcessingTime: from, maxProcessingTime: to } = form;
  const [states, units]: (readonly unknown[])[] = [SHOP_SETUP.readiness, SHOP_SETUP.processingUnits];
  const problems = [
    ...(states!.includes(readinessState) ? [] : ['Say whether it is made to order or ready to ship.']),
    ...(units!.includes(processingTimeUnit) ? [] : ['Processing time is in days or weeks.']),
    ...rangeProblems('Processing time', from, to, SHOP_SETUP.maxProcessing),
  ];
  const readiness = {
    readiness_state: readinessState,
    min_processing_time: from,
    max_processing_time: to,
    processing_time_unit: processingTimeUnit,
  };
  return { problems, request: { kind: 'readiness_state', readiness } };
}

export type SetupRequest = ShippingRequest | ReturnsRequest | ProcessingRequest;

const FORMS: Readonly<Record<string, (form: UnknownRecord) => Checked<SetupRequest>>> = {
  shipping,
  returns,
  processing,
};

/** A new entry of the shop's setup in the service's words, or everything that is wrong with the form. */
export function toSetupRequest(
  sent: unknown,
): { ok: true; request: SetupRequest } | { ok: false; problems: string[] } {
  const form = record(sent);
  const kind = text(form.kind);
  if (!Object.hasOwn(FORMS, kind)) return { ok: false, problems: ['Nothing to add.'] };
  const { problems, request } = FORMS[kind]!(form);
  return problems.length ? { ok: false, problems } : { ok: true, request };
}
