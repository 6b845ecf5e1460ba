import { inject, Injectable, computed } from '@angular/core';
import { hasUploads } from '@vantelle/selling/listing/draft';
import type { DraftIssue } from '@vantelle/selling/listing/issues';
import { IMAGES, TAGS, TITLE, DIGITAL_FILES } from '@vantelle/selling/listing/limits';
import { counted } from '../../controls/counted.ts';
import { BuyerFiles } from './buyer-files.ts';
import { BuyerQuestions } from './buyer-questions.ts';
import { Listing } from './listing.ts';
import { EtsyShop } from './shop/etsy-shop.ts';
import type { BuilderStep } from './builder-step.ts';

/** What a seller without a connected shop chooses on Etsy's website. */
const CHOSEN_ON_ETSY = ['taxonomyId', 'shippingProfileId', 'returnPolicyId', 'readinessStateId'];

const NOTHING_ASKED: DraftIssue = {
  field: 'personalization',
  code: 'NOTHING_ASKED',
  message: 'Made to order, but buyers are asked nothing. Add a question on the Personalization step.',
  blocks: null,
  severity: 'warning',
};

const openWordsIssue = (message: string): DraftIssue[] =>
  message
    ? [{ field: 'personalization', code: 'OPEN_WORDS', message, blocks: null, severity: 'warning' }]
    : [];

export interface CheckedRow {
  label: string;
  isDone: boolean;
}

/** What a listing still lacks, at its steps and at the end. */
@Injectable()
export class Checklist {
  readonly #listing = inject(Listing);
  readonly #files = inject(BuyerFiles);
  readonly #shop = inject(EtsyShop);
  readonly #questions = inject(BuyerQuestions);
  readonly #badQuestions = computed(
    () => this.#questions.issues().filter(({ severity }) => severity === 'error').length,
  );

  readonly #issues = computed(() => {
    const { issues } = this.#listing.validation();
    return this.#shop.connection() ? issues : issues.filter(({ field }) => !CHOSEN_ON_ETSY.includes(field));
  });
  /** What Etsy would refuse. */
  readonly toFix = computed(() => this.#issues().filter(({ blocks }) => blocks !== null));
  readonly advice = computed(() => {
    const asksNothing =
      this.#listing.draft().productType === 'made_to_order' && !this.#questions.variables().length;
    return [
      ...openWordsIssue(this.#questions.openNote()),
      ...(asksNothing ? [NOTHING_ASKED] : []),
      ...this.#issues().filter(({ blocks }) => blocks === null),
    ];
  });

  /** All that there is to say about some fields. */
  of(fields: readonly string[]): DraftIssue[] {
    return this.#issues().filter(({ field }) => fields.includes(field));
  }

  /** How much is to be done at a step. */
  count({ id, fields }: BuilderStep): number {
    if (id === 'personalization') return this.#badQuestions();
    const missing = this.toFix().filter(({ field }) => fields.includes(field)).length;
    const areFilesWrong = id === 'files' && this.#files.made() !== null && !this.#files.areFine();
    return missing || (areFilesWrong ? 1 : 0);
  }

  #isFine(...fields: string[]): boolean {
    return !this.toFix().some(({ field }) => fields.includes(field));
  }

  readonly rows = computed((): CheckedRow[] => {
    const { title, tags, images, options, optionRows } = this.#listing.draft();
    const photos = images.filter(({ include }) => include).length;
    const isPhysical = this.#listing.isPhysical();
    const row = (label: string, isDone: boolean, isShown = true): CheckedRow[] =>
      isShown ? [{ label, isDone }] : [];
    return [
      ...row(`Title (${title.length}/${TITLE.maxLength})`, this.#isFine('title')),
      ...row('Description', this.#isFine('description')),
      ...row('Price', this.#isFine('price')),
      ...row(
        `Item options (${counted(optionRows.length, 'combination')})`,
        this.#isFine('options') && optionRows.length > 0,
        options.length > 0,
      ),
      ...row(`Tags (${tags.length}/${TAGS.maxCount})`, this.#isFine('tags')),
      ...row(`Listing photos (${photos}/${IMAGES.maxImages})`, photos > 0 && this.#isFine('images')),
      ...row(
        `Files (${this.#files.sold().length}/${DIGITAL_FILES.maxFiles})`,
        this.#files.areFine(),
        hasUploads(this.#listing.draft()),
      ),
      ...row(
        'Shipping, returns and processing',
        this.#isFine('shippingProfileId', 'returnPolicyId', 'readinessStateId'),
        isPhysical && this.#shop.connection() !== null,
      ),
      ...row(
        `Personalization (${this.#questions.variables().length})`,
        !this.#badQuestions() && this.#questions.plan()?.ok === true,
        this.#questions.variables().length > 0,
      ),
    ];
  });
}
