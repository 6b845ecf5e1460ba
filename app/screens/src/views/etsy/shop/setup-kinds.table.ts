import type { SetupForm } from '@vantelle/host-bridge';

export type SetupKind = SetupForm['kind'];
export type FormOf<Kind extends SetupKind> = Extract<SetupForm, { kind: Kind }>;
export type SetupForms = { [Kind in SetupKind]: FormOf<Kind> };

/** What Etsy wants to know of each item that is posted, in the order in which the seller is led through it. */
export const SETUP_KINDS = [
  { kind: 'shipping', label: 'Shipping profile', list: 'shippingProfiles', field: 'shippingProfileId' },
  { kind: 'returns', label: 'Return policy', list: 'returnPolicies', field: 'returnPolicyId' },
  { kind: 'processing', label: 'Processing time', list: 'readinessStates', field: 'readinessStateId' },
] as const;

/** The forms before anything is filled in. */
export const NEW_SETUP: SetupForms = {
  shipping: {
    kind: 'shipping',
    title: '',
    originCountry: '',
    originPostalCode: '',
    destinationCountry: '',
    primaryCost: null,
    secondaryCost: null,
    minDeliveryDays: null,
    maxDeliveryDays: null,
  },
  returns: { kind: 'returns', acceptsReturns: true, acceptsExchanges: true, returnDeadline: 30 },
  processing: {
    kind: 'processing',
    readinessState: 'made_to_order',
    minProcessingTime: null,
    maxProcessingTime: null,
    processingTimeUnit: 'days',
  },
};
