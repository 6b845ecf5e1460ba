import type { Refusal } from './contract.ts';

/** A refusal of these channels. */
export interface EtsyRefusal extends Refusal {
  error: Refusal['error'] & {
    /** Seconds that Etsy wants to be left alone. */
    retryAfter?: number;
    /** The draft's field that it is about. */
    field?: string;
  };
}

export type OrEtsyRefusal<Answer> = Answer | EtsyRefusal;

/** Nothing was done, and why, as a sentence for the seller. */
export interface Declined {
  reason: string;
}
