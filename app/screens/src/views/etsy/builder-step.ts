import type { Type } from '@angular/core';
import type { ListingDraft } from '@vantelle/selling/listing/draft';

/** One of the steps in which a seller makes a listing. */
export interface BuilderStep {
  id: string;
  label: string;
  screen: Type<unknown>;
  /** The draft's fields that are filled in here: what is missing of them is counted at the step. */
  fields: readonly string[];
  isFor?(draft: ListingDraft): boolean;
}
