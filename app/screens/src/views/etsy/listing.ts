import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { openQuestions } from '@vantelle/design-format';
import { validateDraft } from '@vantelle/selling/listing/checks';
import type { ListingDraft, ListingFacts, ProductType } from '@vantelle/selling/listing/draft';
import { pricesIn } from '@vantelle/selling/listing/prices';
import { closeWords } from '@vantelle/selling/listing/printed-size';
import type { OpenedListing, PlatformBridge } from '@vantelle/host-bridge';
import { DesignStore } from '../../services/open-work/design-store.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { asKind } from './listing-kind.ts';
import { outcomeOf, type Done, type Outcome } from './outcome.ts';
import type { WantedListing } from './wanted-listing.ts';

export type Etsy = Required<NonNullable<PlatformBridge['etsy']>>;
/** Work that takes long; one runs at a time. */
export type Job = 'images' | 'mockups' | 'files' | 'links' | 'save' | 'draft' | 'publish' | 'picture';

/** So long typing rests before the draft is stored. */
const QUIET_MS = 500;

/** The listing that the builder has open. Every step changes its draft through `patch`, and it stores itself. */
@Injectable()
export class Listing {
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy as Etsy | undefined;
  readonly #works = inject(OpenWorks);
  readonly #board = inject(DesignStore);
  readonly #opened = signal<OpenedListing | null>(null);
  readonly #draft = signal<ListingDraft | null>(null);
  readonly #stored = signal<ListingDraft | null>(null);
  #timer: ReturnType<typeof setTimeout> | undefined;
  #saving: Promise<boolean> = Promise.resolve(true);
  #isClosed = false;
  readonly #settling: (() => Promise<unknown>)[] = [];
  /** The shop itself has said in which currency it sells. */
  #hasShop = false;

  /** The listing as it was opened; null until then. */
  readonly opened = this.#opened.asReadonly();
  /** Why it can't be opened. */
  readonly refusal = signal('');
  /** The draft as it is on screen. The steps show only once there is one. */
  readonly draft = computed(() => this.#draft()!);
  readonly isPhysical = computed(() => this.draft().productType === 'physical');
  /** What ideas for words are made of: the size is the design's by now, whatever it was when the listing was begun. */
  readonly facts = computed((): ListingFacts => {
    const size = closeWords(this.opened()!.facts.print, ' x ');
    return { ...this.draft().facts, size };
  });
  /** The design that the listing is of, while it lies on the board. */
  readonly design = computed(() => {
    const design = this.#board.document();
    return design && design.id === this.#draft()?.designId ? design : null;
  });
  /** What the design asks whoever orders it. */
  readonly #asked = computed(() => {
    const design = this.design();
    return design ? openQuestions(design) : [];
  });
  readonly validation = computed(() => validateDraft(this.draft(), this.draft().currency, this.#asked()));
  /** The one line of news under the steps. */
  readonly message = signal('');
  readonly busy = signal<Job | ''>('');
  readonly endedJobs = signal(0);
  /** How often an answer has said that the shop's access has ended. */
  readonly accessEnded = signal(0);
  readonly isSaved = computed(() => this.#draft() === this.#stored());
  /** Why the last changes aren't stored; empty when they are. */
  readonly saveTrouble = signal('');

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.#isClosed = true));
  }

  async open({ designId, startAs, words }: WantedListing): Promise<void> {
    const { answer, trouble } = await outcomeOf(this.#etsy?.open(designId));
    const refusal = answer ? answer.facts.refusal : trouble || 'Selling on Etsy needs the desktop app.';
    if (!answer || refusal) return this.refusal.set(refusal ?? '');
    // Whoever chose to sell a design finds it among the products, however soon the form is closed.
    const isBegun = startAs !== undefined && !answer.isStored;
    this.#stored.set(isBegun ? null : answer.draft);
    this.#draft.set(answer.draft);
    this.#opened.set(answer);
    const { productType, title, description, tags } = answer.draft;
    if (startAs === 'physical' && productType !== 'physical') this.become('physical');
    if (startAs === 'digital' && productType === 'physical') this.become('instant_download');
    if (words && !(title && description && tags.length))
      this.patch({
        title: title || words.title,
        description: description || words.description,
        tags: tags.length ? tags : words.tags,
      });
    if (isBegun) await this.persist();
  }

  /** Changes the draft, which is stored once typing rests. */
  patch(fields: Partial<ListingDraft>): void {
    this.#draft.update((draft) => draft && { ...draft, ...fields });
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => void this.persist(), QUIET_MS);
  }

  /** The shop sells in this currency: what was typed in another one is asked about. */
  takeCurrency(currency: string): void {
    this.#hasShop = true;
    this.#sellIn(currency);
  }

  /** Until a shop says in which currency it sells, it is the one that the seller has typed last. */
  nameCurrency(currency: string): void {
    if (!this.#hasShop) this.#sellIn(currency);
  }

  #sellIn(currency: string): void {
    const before = this.draft();
    if (before.currency === currency) return;
    const draft = { ...before, ...pricesIn(before, currency) };
    // Whoever only looks at the form makes no listing by that.
    const { isStored, draft: first } = this.opened()!;
    if (!isStored && before === first && this.isSaved()) this.#stored.set(draft);
    this.#draft.set(draft);
    if (!this.isSaved()) this.patch({});
  }

  /** Makes another kind of listing of it. */
  become(kind: ProductType): void {
    this.patch(asKind(this.draft(), kind));
  }

  setFacts(facts: Partial<ListingFacts>): void {
    this.patch({ facts: { ...this.draft().facts, ...facts } });
  }

  /** Stores the draft as it is now; false when that failed. One save follows the other, so that the newest stays. */
  persist({ looks = false } = {}): Promise<boolean> {
    clearTimeout(this.#timer);
    this.#saving = this.#saving.then(() => this.#store(looks));
    return this.#saving;
  }

  /** As `persist`, and shows what another computer has stored even if nothing was typed here: the host works with that. */
  catchUp = (): Promise<boolean> => this.persist({ looks: true });

  /** A job may outlive its form. What it answers then is stored by the host, and the draft here is no longer the newest. */
  async #store(looks: boolean): Promise<boolean> {
    const draft = this.#draft();
    const isStored = draft === this.#stored();
    if (!draft || this.#isClosed || (isStored && !looks)) return true;
    const { answer, trouble } = await outcomeOf(this.#etsy?.saveDraft(draft.designId, draft, this.#stored()));
    if (!answer && isStored) return true;
    this.saveTrouble.set(answer ? '' : trouble);
    if (answer) this.#stored.set(draft);
    if (answer?.theirs) this.#show(answer.theirs, draft);
    if (answer?.theirs?.images || answer?.theirs?.files) await this.#readMade(draft.designId);
    return answer !== null;
  }

  /** Another computer's rows may name photos and files that weren't there when the form was opened. */
  async #readMade(designId: string): Promise<void> {
    const { answer } = await outcomeOf(this.#etsy?.open(designId));
    if (answer) this.#opened.set(answer);
  }

  /** Shows what another computer has stored, but for what was typed over since the draft was sent. */
  #show(theirs: Partial<ListingDraft>, sent: ListingDraft): void {
    const [now, stored] = [this.draft(), { ...sent, ...theirs }];
    const fields = Object.keys(now) as (keyof ListingDraft)[];
    const typed = fields.filter((field) => now[field] !== sent[field]).map((field) => [field, now[field]]);
    this.#stored.set(stored);
    this.#draft.set(now === sent ? stored : { ...stored, ...Object.fromEntries(typed) });
  }

  /** Notes when an answer says that the shop's access has ended. */
  hear({ needsAccess }: Outcome<unknown>): void {
    if (needsAccess) this.accessEnded.update((times) => times + 1);
  }

  /** The answer of a call; null when there is none, and why stands in the message. */
  async ask<Answer>(call: (etsy: Etsy, designId: string) => Promise<Answer>): Promise<Done<Answer> | null> {
    const outcome = await outcomeOf(this.#etsy && call(this.#etsy, this.draft().designId));
    const { answer, trouble } = outcome;
    this.hear(outcome);
    if (trouble) this.message.set(trouble);
    return answer;
  }

  /** Starts work that nobody pressed a button for: the one that led here stays free, so that people can go on. */
  runByItself(work: () => Promise<void>): void {
    setTimeout(() => void work());
  }

  /** Jobs wait for this: it brings something into the draft that was typed elsewhere. */
  waitFor(settled: () => Promise<unknown>): void {
    this.#settling.push(settled);
  }

  /** Runs a job, unless another does, once the host finds the design and the draft as they are on screen. */
  async run(job: Job, work: () => Promise<unknown>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(job);
    this.message.set('');
    try {
      if (!(await this.#works.bringUpToDate()))
        this.message.set('The design could not be saved, so nothing was made from it.');
      else {
        for (const settled of this.#settling) await settled();
        if (await this.catchUp()) await work();
      }
    } finally {
      this.busy.set('');
      this.endedJobs.update((count) => count + 1);
    }
  }
}
