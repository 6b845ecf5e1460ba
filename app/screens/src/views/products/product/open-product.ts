import { computed, inject, signal } from '@angular/core';
import {
  activeFulfillment,
  EMPTY_CHOICE,
  fieldsOf,
  followStored,
  frontOf,
  isTypedTwice,
  knownCosts,
  summariseProduct,
  type AmountsByVariant,
  type CatalogueChoice,
  type ProductFields,
  type ProductRecord,
} from '@vantelle/selling/products/index';
import {
  ipcMessage,
  refused,
  type CostLine,
  type OrRefusal,
  type ProviderStatus,
  type WindowProduct,
} from '@vantelle/host-bridge';
import { SaveQueue } from '../../../services/open-work/save-queue.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { NO_FRONT, readFrontDesign } from '../front-design.ts';
import { choiceKey, readChoice } from './read-choice.ts';

const isCatalogue = (maker: string | undefined): boolean => maker === 'printify' || maker === 'mock';

/** In the currency's smallest unit, by variant. */
type Amounts = Record<string, number>;

const pricesOf = ({ variants }: ProductRecord): AmountsByVariant =>
  new Map(variants.map(({ id, priceMinor }) => [id, priceMinor]));

/** A product as it is stored, and what was typed on its page since. */
export class OpenProduct {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #queue = inject(SaveQueue);
  readonly id: string;
  readonly host = this.#host.products ?? {};
  readonly product = signal<WindowProduct | null>(null);
  readonly isGone = signal(false);
  /** The page's line of news. */
  readonly message = signal('');
  readonly fields = signal<ProductFields | null>(null);
  /** The fields as they were stored when the seller went on typing. */
  readonly #taken = signal<ProductFields | null>(null);
  /** What is picked in the maker's catalogue, saved or not. */
  readonly choice = signal<CatalogueChoice>(EMPTY_CHOICE);
  #choiceKey = '';
  readonly provider = signal<ProviderStatus | null>(null);
  readonly front = signal(NO_FRONT);
  readonly #costLines = signal<readonly CostLine[]>([]);

  readonly #waiting: Record<'setPrices' | 'manualSetCosts', Amounts> = { setPrices: {}, manualSetCosts: {} };

  readonly active = computed(() => {
    const product = this.product();
    return product ? activeFulfillment(product) : undefined;
  });
  readonly isCatalogue = computed(() => isCatalogue(this.active()?.providerType));
  readonly isManual = computed(() => this.active()?.providerType === 'manual');
  readonly costs = computed(() => {
    const product = this.product();
    return product ? knownCosts(product, this.#costLines()) : new Map<string, number>();
  });
  readonly summary = computed(() => {
    const product = this.product();
    const names = new Map(product?.designs.map(({ designId, name }) => [designId, name]));
    return product && summariseProduct(product, (id) => names.get(id) ?? null);
  });

  constructor(id: string) {
    this.id = id;
  }

  /** Whether any of these fields holds something that isn't stored yet. */
  isUnsaved(fields: readonly (keyof ProductFields)[]): boolean {
    const typed = this.fields();
    const taken = this.#taken();
    return fields.some((field) => JSON.stringify(typed?.[field]) !== JSON.stringify(taken?.[field]));
  }

  type(fields: Partial<ProductFields>): void {
    this.fields.update((typed) => typed && { ...typed, ...fields });
  }

  /** Gives up what was typed and isn't stored. */
  forgetTyped(): void {
    this.fields.set(this.#taken());
  }

  /** Shows the product as it is stored now. One that can't be read stays as it was, with the reason in the line of news. */
  async read(): Promise<void> {
    await this.#queue.run(this.id, async () => {
      const answer = await this.host.get?.(this.id).catch((failure) => ipcMessage(failure));
      if (typeof answer === 'object' && !refused(answer)) {
        await this.#follow(answer);
        return;
      }
      this.message.set(refused(answer) ? answer.error.message : (answer ?? 'Products need the desktop app.'));
      this.isGone.set(refused(answer) && answer.error.code === 'PRODUCT_NOT_FOUND');
      if (this.isGone()) this.product.set(null);
    });
    await Promise.all([this.#readFront(), this.readProvider()]);
  }

  async readProvider(): Promise<void> {
    const status = await this.host.status?.().catch(() => undefined);
    if (status && !refused(status)) this.provider.set(status);
    await this.#readChoice();
  }

  /**
   * Sends a change, made on the product as the changes before have left it, and tells whether it was stored. Fields that
   * were sent follow the product from then on; all others keep what was typed. Null is for nothing left to send.
   */
  change(
    send: (product: WindowProduct) => Promise<OrRefusal<WindowProduct>> | undefined | null,
    said: string,
    fields: Partial<ProductFields> = {},
  ): Promise<boolean> {
    return this.#queue.run(this.id, async () => {
      const front = this.#frontId();
      const told = await this.#catchUp();
      if (told === null) return false;
      const sent = send(this.product()!);
      if (sent === null) return true;
      const answer = await sent?.catch((failure) => ipcMessage(failure));
      if (typeof answer !== 'object' || refused(answer)) {
        this.message.set(refused(answer) ? answer.error.message : (answer ?? ''));
        return false;
      }
      this.#taken.update((taken) => taken && { ...taken, ...fields });
      this.#take(answer);
      this.message.set([said, told].filter(Boolean).join(' '));
      if (this.#frontId() !== front) void this.#readFront();
      void this.#readChoice();
      return true;
    });
  }

  /** Stores the product with some of it changed. */
  save(
    edit: (product: WindowProduct) => Partial<ProductRecord>,
    said: string,
    fields?: Partial<ProductFields>,
  ): Promise<boolean> {
    return this.change((product) => this.host.save?.({ ...product, ...edit(product) }), said, fields);
  }

  /** Stores prices or costs by variant. What comes while others are being stored goes together: typing outruns no disk. */
  setAmounts(what: 'setPrices' | 'manualSetCosts', amounts: Amounts, said: string): Promise<boolean> {
    Object.assign(this.#waiting[what], amounts);
    return this.change(({ id }) => {
      const all = this.#waiting[what];
      if (Object.keys(all).length === 0) return null;
      this.#waiting[what] = {};
      return this.host[what]?.(id, all);
    }, said);
  }

  /** Another computer may have changed the product since it was read. One that can't be read fails with the change itself. */
  async #catchUp(): Promise<string | null> {
    const stored = await this.host.get?.(this.id).catch(() => undefined);
    if (!stored || refused(stored) || stored.modifiedAt === this.product()?.modifiedAt) return '';
    return this.#follow(stored);
  }

  /**
   * Takes a product that was read. Where something that is typed here would replace what was stored meanwhile, that version
   * is kept as a product of its own. Answers what the seller is told; null when it can't be kept.
   */
  async #follow(stored: WindowProduct): Promise<string | null> {
    let told = '';
    if (this.#wouldReplace(stored)) {
      const copy = await this.host.duplicate?.(this.id).catch((failure) => ipcMessage(failure));
      if (typeof copy !== 'object' || refused(copy)) {
        this.message.set(refused(copy) ? copy.error.message : (copy ?? ''));
        return null;
      }
      told = `The same was changed elsewhere meanwhile. That version stands among your products as “${copy.name}”.`;
      this.message.set(told);
    }
    this.#take(stored);
    return told;
  }

  #wouldReplace(stored: WindowProduct): boolean {
    const [known, typed, taken] = [this.product(), this.fields(), this.#taken()];
    if (!known || !typed || !taken) return false;
    const isSetTwice = (typedAmounts: Amounts, amountsOf: (product: WindowProduct) => AmountsByVariant) => {
      const [before, now] = [amountsOf(known), amountsOf(stored)];
      return Object.entries(typedAmounts).some(
        ([id, amount]) => now.has(id) && ![before.get(id), amount].includes(now.get(id)),
      );
    };
    return (
      isTypedTwice(typed, taken, fieldsOf(stored)) ||
      isSetTwice(this.#waiting.setPrices, pricesOf) ||
      isSetTwice(this.#waiting.manualSetCosts, knownCosts)
    );
  }

  #take(product: WindowProduct): void {
    const stored = fieldsOf(product);
    const typed = this.fields();
    const taken = this.#taken();
    this.fields.set(typed && taken ? followStored(typed, taken, stored) : stored);
    this.#taken.set(stored);
    this.isGone.set(false);
    this.product.set(product);
    void this.#readCosts();
  }

  /** A provider says what its products cost; what the seller pays stands in the product. */
  async #readCosts(): Promise<void> {
    const isMade = this.active()?.providerProductId !== undefined;
    const lines = isMade ? await this.host.costs?.(this.id).catch(() => null) : null;
    this.#costLines.set(lines && !refused(lines) ? lines : []);
  }

  #frontId = (): string => frontOf(this.product()?.artwork ?? [])?.designId ?? '';

  async #readFront(): Promise<void> {
    const id = this.#frontId();
    const front = id ? await readFrontDesign(this.#host, id) : null;
    if (id === this.#frontId()) this.front.set(front ?? NO_FRONT);
  }

  /** Reads the stored choice once: what the seller picks next stays, whatever else is saved. */
  async #readChoice(): Promise<void> {
    const product = this.product();
    if (!product) return;
    const isConnected = this.isCatalogue() && this.provider()?.connected === true;
    const key = choiceKey(product) + String(isConnected);
    if (key === this.#choiceKey) return;
    this.#choiceKey = key;
    const choice = await readChoice(product, isConnected ? this.host : {});
    if (key === this.#choiceKey) this.choice.set(choice);
  }
}
