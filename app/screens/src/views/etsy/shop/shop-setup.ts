import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import { typedPrice } from '@vantelle/selling/listing/prices';
import type { SetupChoice, SetupChoices } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Listing } from '../listing.ts';
import { outcomeOf } from '../outcome.ts';
import { EtsyShop } from './etsy-shop.ts';
import { NEW_SETUP, SETUP_KINDS, type FormOf, type SetupForms, type SetupKind } from './setup-kinds.table.ts';

const has = (choices: readonly SetupChoice[], id: number | null): boolean =>
  choices.some((choice) => choice.id === id);

const NO_COSTS = { primaryCost: '', secondaryCost: '' };

/** The draft's choices that the shop still has; where it has only one entry, that one. A partner is never chosen by itself. */
function keptChoices(draft: ListingDraft, setup: SetupChoices): Partial<ListingDraft> {
  const { productionPartnerId } = draft;
  const chosen = SETUP_KINDS.map(({ list, field }) => {
    const [only, more] = setup[list];
    return [field, has(setup[list], draft[field]) ? draft[field] : more ? null : (only?.id ?? null)];
  });
  return {
    ...Object.fromEntries(chosen),
    productionPartnerId: has(setup.productionPartners, productionPartnerId) ? productionPartnerId : null,
  };
}

/** How the connected shop posts its items, and the form for what it doesn't have yet. */
@Injectable()
export class ShopSetup {
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy;
  readonly #listing = inject(Listing);
  readonly #shop = inject(EtsyShop);
  readonly #choices = signal<SetupChoices | null>(null);

  /** Null until the shop has answered. */
  readonly choices = this.#choices.asReadonly();
  readonly isReading = signal(false);
  /** Why the last reading failed; empty when it didn't. */
  readonly trouble = signal('');
  readonly missing = computed(() => {
    const setup = this.#choices();
    return setup ? SETUP_KINDS.filter(({ list }) => !setup[list].length) : [];
  });
  /** The form that is open. */
  readonly adding = signal<SetupKind | null>(null);
  readonly forms = signal<SetupForms>(NEW_SETUP);
  /** What stands in the fields for costs. */
  readonly costs = signal(NO_COSTS);
  readonly isSending = signal(false);
  readonly problems = signal<readonly string[]>([]);
  /** What became of the last new entry. */
  readonly note = signal('');

  constructor() {
    effect(() => {
      const isWanted = this.#listing.opened() !== null && this.#listing.isPhysical();
      if (isWanted && this.#shop.connectionId()) untracked(() => void this.read());
    });
  }

  async read(): Promise<void> {
    this.isReading.set(true);
    this.trouble.set('');
    const outcome = await outcomeOf(this.#etsy?.setup?.(this.#shop.connectionId()));
    const { answer, trouble } = outcome;
    this.#listing.hear(outcome);
    this.isReading.set(false);
    if (!answer) return this.trouble.set(trouble);
    this.#choices.set(answer);
    this.#choose(keptChoices(this.#listing.draft(), answer));
    if (!this.adding()) this.open(this.missing()[0]?.kind ?? null);
  }

  /** Changes the draft only where something differs. */
  #choose(fields: Partial<ListingDraft>): void {
    const draft = this.#listing.draft();
    const isNew = Object.entries(fields).some(([field, id]) => draft[field as keyof ListingDraft] !== id);
    if (isNew) this.#listing.patch(fields);
  }

  /** What was filled in before stands there again. */
  open(kind: SetupKind | null): void {
    this.adding.set(kind);
    this.problems.set([]);
  }

  edit<Kind extends SetupKind>(kind: Kind, changes: Partial<FormOf<Kind>>): void {
    this.forms.update((forms) => ({ ...forms, [kind]: { ...forms[kind], ...changes } }));
  }

  setCost(field: keyof typeof NO_COSTS, typed: string): void {
    this.costs.update((costs) => ({ ...costs, [field]: typed }));
    this.edit('shipping', { [field]: typedPrice(typed, this.#listing.draft().currency).price });
  }

  /** Whether a form for the shop holds something that isn't there yet. */
  isTouched(): boolean {
    return JSON.stringify([this.forms(), this.costs()]) !== JSON.stringify([NEW_SETUP, NO_COSTS]);
  }

  /** Adds the open form to the shop and chooses it for this listing. */
  async add(): Promise<void> {
    const kind = this.adding();
    if (!kind || this.isSending()) return;
    this.isSending.set(true);
    this.open(kind);
    this.note.set('');
    const sending = this.#etsy?.createSetup?.(this.#shop.connectionId(), this.forms()[kind]);
    const outcome = await outcomeOf(sending);
    const { answer, trouble } = outcome;
    this.#listing.hear(outcome);
    if (!answer) this.#refuse(kind, [trouble]);
    else if ('problems' in answer) this.#refuse(kind, answer.problems);
    else await this.#take(kind, answer);
    this.isSending.set(false);
  }

  /** The problems stand under the form that was sent, whichever was opened since. */
  #refuse(kind: SetupKind, problems: readonly string[]): void {
    this.open(kind);
    this.problems.set(problems);
  }

  /** The form closes before the shop is read again, so that the next missing one opens. */
  async #take(kind: SetupKind, { id, created }: { id: number; created: boolean }): Promise<void> {
    this.edit(kind, NEW_SETUP[kind]);
    if (kind === 'shipping') this.costs.set(NO_COSTS);
    if (this.adding() === kind) this.open(null);
    await this.read();
    this.#choose({ [SETUP_KINDS.find((row) => row.kind === kind)!.field]: id });
    this.note.set(
      created
        ? 'Added to your Etsy shop and chosen for this listing.'
        : 'Your shop already has this one, so it is chosen for this listing.',
    );
  }
}
