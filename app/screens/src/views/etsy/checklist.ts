import { inject, Injectable, computed, signal } from '@angular/core';
import { hasUploads } from '@vantelle/selling/listing/draft';
import type { DraftIssue } from '@vantelle/selling/listing/issues';
import { IMAGES, TAGS, TITLE, DIGITAL_FILES } from '@vantelle/selling/listing/limits';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { BuyerFiles } from './buyer-files.ts';
import { BuyerQuestions } from './buyer-questions.ts';
import { Listing } from './listing.ts';
import { ListingPhotos } from './listing-photos.ts';
import { EtsyShop } from './shop/etsy-shop.ts';
import { oldPromises } from './text/old-promises.ts';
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

const goneWordsIssue = (asked: readonly string[]): DraftIssue[] =>
  asked.map((words) => ({
    field: 'personalization',
    code: 'WORDS_GONE',
    message: `Buyers are asked about “${words}”, which the design no longer says. Change that on the Personalization step.`,
    blocks: null,
    severity: 'warning',
  }));

const droppedIssue = (photos: readonly string[]): DraftIssue[] =>
  photos.map((photo) => ({
    field: 'images',
    code: 'PHOTO_DROPPED',
    message: `The photo “${photo}” is left out: it would promise something that buyers don’t get.`,
    blocks: null,
    severity: 'warning',
  }));

const isEmpty = (value: unknown): boolean =>
  value == null || (Array.isArray(value) ? !value.length : String(value).trim() === '');

export interface CheckedRow {
  label: string;
  isDone: boolean;
  /** The draft's fields that it stands for. */
  fields: readonly string[];
  /** What is to be done about it. */
  toFix: readonly string[];
}

/** What a listing still lacks, at its steps and at the end. */
@Injectable()
export class Checklist {
  readonly #listing = inject(Listing);
  readonly #files = inject(BuyerFiles);
  readonly #photos = inject(ListingPhotos);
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
  readonly #toFix = computed(() => this.#issues().filter(({ blocks }) => blocks !== null));
  readonly advice = computed(() => {
    const asksNothing =
      this.#listing.draft().productType === 'made_to_order' && !this.#questions.variables().length;
    return [
      ...droppedIssue(this.#photos.dropped()),
      ...goneWordsIssue(this.#questions.goneWords()),
      ...oldPromises(
        this.#listing.draft(),
        this.#listing.opened()!.facts,
        this.#files.made() && this.#files.sold(),
      ),
      ...(asksNothing ? [NOTHING_ASKED] : []),
      // The row of the tags says how many there are.
      ...this.#issues().filter(({ blocks, code }) => blocks === null && code !== 'TAGS_UNUSED'),
    ];
  });

  readonly #left = signal<ReadonlySet<string>>(new Set());

  /** The seller has been at these fields, and gone on. */
  leave(fields: readonly string[]): void {
    this.#left.update((left) => new Set([...left, ...fields]));
  }

  /** All that there is to say about some fields. One that is empty still is no mistake before the seller has left it. */
  of(fields: readonly string[]): DraftIssue[] {
    const draft: Readonly<Record<string, unknown>> = { ...this.#listing.draft() };
    return this.#issues().filter(
      ({ field }) => fields.includes(field) && (this.#left().has(field) || !isEmpty(draft[field])),
    );
  }

  /** How much is to be done at a step. */
  count({ id, fields }: BuilderStep): number {
    if (id === 'personalization') return this.#badQuestions();
    return this.rows()
      .filter((row) => !row.isDone && row.fields.some((field) => fields.includes(field)))
      .reduce((sum, { toFix }) => sum + (toFix.length || 1), 0);
  }

  /** Each part of the listing, with what it still lacks; what belongs to none of them comes last. */
  readonly rows = computed((): CheckedRow[] => {
    const { title, tags, videos, options, optionRows } = this.#listing.draft();
    const photos = this.#photos.shown().length;
    const told = new Set<DraftIssue>();
    const row = (
      label: string,
      fields: readonly string[],
      { isDone = true, isShown = true }: { isDone?: boolean; isShown?: boolean } = {},
    ): CheckedRow[] => {
      if (!isShown) return [];
      const issues = this.#toFix().filter(({ field }) => fields.includes(field));
      issues.forEach((issue) => told.add(issue));
      const toFix = issues.map(({ message }) => message);
      return [{ label, fields, toFix, isDone: isDone && !toFix.length }];
    };
    const old = this.#photos.outdated();
    const isOld = (name: string): boolean => old.some(({ picture }) => picture === name);
    const rows = [
      ...row(`Title (${title.length}/${TITLE.maxLength})`, ['title']),
      ...row('Description', ['description']),
      ...row('Price', ['price']),
      ...row(`Item options (${counted(optionRows.length, 'combination')})`, ['options'], {
        isDone: optionRows.length > 0,
        isShown: options.length > 0,
      }),
      ...row(`Tags (${tags.length}/${TAGS.maxCount})`, ['tags'], { isDone: tags.length > 0 }),
      ...row(`Listing photos (${photos}/${IMAGES.maxImages})`, ['images'], {
        isDone: photos > 0 && !this.#photos.shown().some(({ name }) => isOld(name)),
      }),
      ...row(`Videos (${videos.length}/${IMAGES.maxVideos})`, ['videos'], {
        isDone: !videos.some(({ name }) => isOld(name)),
        isShown: videos.length > 0,
      }),
      ...row(`Files (${this.#files.sold().length}/${DIGITAL_FILES.maxFiles})`, ['files'], {
        isDone: this.#files.areFine(),
        isShown: hasUploads(this.#listing.draft()),
      }),
      ...row(
        'Shipping, returns and processing',
        ['shippingProfileId', 'returnPolicyId', 'readinessStateId'],
        { isShown: this.#listing.isPhysical() && this.#shop.connection() !== null },
      ),
      ...row(`Personalization (${this.#questions.variables().length})`, ['personalization'], {
        isDone: !this.#badQuestions() && this.#questions.plan()?.ok === true,
        isShown: this.#questions.variables().length > 0,
      }),
    ];
    const others = this.#toFix().filter((issue) => !told.has(issue));
    return [
      ...rows,
      ...others.map(({ message, field }) => ({ label: message, fields: [field], isDone: false, toFix: [] })),
    ];
  });
}
