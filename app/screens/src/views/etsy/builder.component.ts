import { NgComponentOutlet } from '@angular/common';
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { keepTyped } from '../../services/open-work/typed-forms.ts';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { handOver } from '../../controls/fields/hand-over.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { Modal } from '../../controls/floating/modal.ts';
import { BuyerFiles } from './buyer-files.ts';
import { BuyerQuestions } from './buyer-questions.ts';
import { Checklist } from './checklist.ts';
import { Listing } from './listing.ts';
import { ListingPhotos } from './listing-photos.ts';
import { PackageFolder } from './review/package-folder.ts';
import { SentDraft } from './review/sent-draft.ts';
import { EtsyShop } from './shop/etsy-shop.ts';
import { ShopSetup } from './shop/shop-setup.ts';
import { STEPS } from './steps.ts';
import { PrintPartner } from './supplier/print-partner.ts';
import { PrintifyProducts } from './supplier/printify-catalogue.ts';
import { AiReply } from './text/ai-reply.ts';
import { ListingCategory } from './text/listing-category.ts';
import type { WantedListing } from './wanted-listing.ts';

const STILL_AT_WORK =
  'Vantelle is still at work for this listing. What has arrived at Etsy stays; the rest is sent when you go on.';

/** Leads a seller from a design to its Etsy listing. */
@Component({
  selector: 'pellu-etsy-builder',
  imports: [Icon, Modal, NgComponentOutlet],
  providers: [
    ...[AiReply, BuyerFiles, BuyerQuestions, Checklist, Listing, ListingPhotos],
    ...[EtsyShop, ListingCategory, PrintifyProducts, PrintPartner, ShopSetup],
    ...[PackageFolder, SentDraft],
  ],
  templateUrl: './builder.component.html',
  styleUrl: './builder.component.css',
})
export class EtsyBuilder {
  readonly dialog = thisDialog<WantedListing>();
  protected readonly listing = inject(Listing);
  private readonly screen = viewChild<ElementRef<HTMLElement>>('screen');
  readonly #checklist = inject(Checklist);
  readonly #injector = inject(Injector);
  /** What a closed window would lose, or leave half-done. */
  #waiting: () => string[] = () => [];
  readonly #chosen = signal(STEPS[0]!.id);

  readonly #steps = computed(() => STEPS.filter(({ isFor }) => isFor?.(this.listing.draft()) ?? true));
  protected readonly index = computed(() =>
    Math.max(
      0,
      this.#steps().findIndex(({ id }) => id === this.#chosen()),
    ),
  );
  protected readonly step = computed(() => this.#steps()[this.index()]!);
  protected readonly rows = computed(() =>
    this.#steps().map((step, index) => {
      const toDo = this.#checklist.count(step);
      return { ...step, toDo, isDone: index < this.index() && !toDo };
    }),
  );
  protected readonly next = computed(() => this.#steps()[this.index() + 1]);
  protected readonly previous = computed(() => this.#steps()[this.index() - 1]);

  constructor() {
    void this.listing.open(this.dialog.given).then(() => {
      // What has been sent is opened to see what Etsy has of it.
      if (this.listing.opened()?.link) this.go('review');
    });
    // They belong to the listing, whether their step is ever opened or not.
    inject(BuyerQuestions);
    inject(ListingPhotos);
    inject(ShopSetup);
    void inject(EtsyShop).look();
    const setup = inject(ShopSetup);
    const partner = inject(PrintPartner);
    const reply = inject(AiReply);
    keepTyped({
      isTouched: () => !this.listing.isSaved() || this.listing.busy() !== '' || this.#waiting().length > 0,
      loses: () => this.#waiting().join('\n\n'),
      leave: () => this.close(),
    });
    this.#waiting = () => [
      ...(this.listing.busy() ? [STILL_AT_WORK] : []),
      ...(setup.isTouched() ? ['The new entry for your shop’s setup isn’t in your shop yet.'] : []),
      ...(partner.table().text.trim() ? ['The pasted variants aren’t in the listing yet.'] : []),
      ...(reply.text().trim() && !reply.used() ? ['The AI’s reply isn’t in the listing yet.'] : []),
    ];
  }

  protected go(id: string): void {
    this.#chosen.set(id);
    this.listing.message.set('');
    const screen = this.screen()?.nativeElement;
    screen?.scrollTo(0, 0);
    // It says which step has come, and another Enter doesn't go on from there.
    afterNextRender(() => screen?.focus({ preventScroll: true }), { injector: this.#injector });
  }

  protected goOn(): void {
    const next = this.next();
    if (next) this.go(next.id);
    else void this.close();
  }

  /** What was typed last is stored first. When that fails, the foot says so, with a way to leave all the same. */
  protected async close(): Promise<boolean> {
    const isKept = await this.keep();
    if (isKept) this.dialog.close();
    return isKept;
  }

  protected keep(): Promise<boolean> {
    handOver();
    return this.listing.persist();
  }
}
