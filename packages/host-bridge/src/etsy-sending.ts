import type { EtsyLink, Variable } from '@vantelle/design-format';
import type { DraftIssue } from '@vantelle/selling/listing/issues';
import type { Declined, OrEtsyRefusal } from './etsy-refusal.ts';

/** A question for the buyer, in the shape that Etsy takes. */
export interface EtsyQuestion {
  question_text: string;
  question_type: 'text_input' | 'dropdown' | 'unlabeled_upload';
  required: boolean;
  question_id?: number;
  instructions?: string;
  max_allowed_characters?: number;
  max_allowed_files?: number;
  options?: { label: string; option_id?: number }[];
  /** Null removes the price; without the field Etsy keeps what it has. */
  add_on_price?: number | null;
}

export interface QuestionIssue {
  /** The variable's id; null for a problem of all questions together. */
  variable: string | null;
  code: string;
  message: string;
}

export interface PersonalizationPlan {
  /** All questions that the listing will have. */
  questions: EtsyQuestion[];
  kept: EtsyQuestion[];
  added: { variable: string; after: EtsyQuestion }[];
  updated: { variable: string; before: EtsyQuestion; after: EtsyQuestion }[];
  removed: EtsyQuestion[];
  prices: { question: string; before: number | null; after: number | null }[];
  issues: QuestionIssue[];
  ok: boolean;
  needsMultipleFlag: boolean;
  needsConfirmation: boolean;
}

export interface DraftOptions {
  connectionId?: string;
  /** Makes a further listing of a design that has one. */
  another?: boolean;
  /** The seller has agreed to change questions that the listing has. */
  confirmedPersonalization?: boolean;
}

/** What Vantelle has sent of a design's listing to Etsy, compared with how the listing is here now. */
export interface SentListing {
  listingId: number;
  url: string;
  /** How many of each it has there. */
  photos: number;
  files: number;
  isPublished: boolean;
  /** It has ended or sold out there, was switched off, or deleted. */
  hasEnded: boolean;
  /** When the shop last told what buyers see, if it was asked and doesn't answer now. */
  seenAt: string;
  /** It was to be published, and nobody knows yet whether it is live. */
  isAwaited: boolean;
  /** What buyers were to pay when it was sent, for reading; empty where nobody has noted it. */
  prices: string;
  /** Earlier listings of the design that buyers may still see, with what they sold then. */
  alsoLive: number[];
  /** What it lacks there, each with a name for a list. */
  missing: string[];
  /** Sentences about what is otherwise there. */
  differences: string[];
  /** Why it can't be shown to buyers yet; empty when it can. */
  unready: string;
}

export interface CreatedDraft extends SentListing {
  /** Made by an earlier attempt whose answer was lost. */
  wasFound: boolean;
  /** Sentences about what Etsy didn't take. */
  notes: string[];
  /** The listing has questions there already: the seller has to agree before they change. */
  hasOtherQuestions: boolean;
}

export interface PublishedListing {
  listingId: number;
  state: 'active';
  url: string;
}

export type EtsySendingChannels = {
  'etsy:personalization:plan': (
    designId: string,
    variables: Variable[],
    connectionId?: string,
  ) => OrEtsyRefusal<PersonalizationPlan & { version: string | null; currency: string | null }>;
  /** Null while Vantelle has sent nothing, or the listing isn't its own. `asks`: the shop is asked what buyers see. */
  'etsy:sent': (designId: string, options?: { asks?: boolean }) => OrEtsyRefusal<SentListing | null>;
  /** The seller has changed the listing on Etsy as it is here. */
  'etsy:settle': (designId: string) => OrEtsyRefusal<SentListing | null>;
  /** Makes the draft, or sends what an earlier attempt has left out: there is never a second listing unasked. */
  'etsy:draft:create': (
    designId: string,
    options?: DraftOptions,
  ) => OrEtsyRefusal<CreatedDraft | Declined | { alreadyLinked: EtsyLink } | { invalid: DraftIssue[] }>;
  /** A reason tells what is still missing on Etsy. */
  'etsy:publish': (
    designId: string,
    options: { confirmFee: true },
  ) => OrEtsyRefusal<PublishedListing | Declined>;
};
