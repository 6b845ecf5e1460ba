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
import { thisDialog } from '../../controls/dialogs/dialogs.ts';
import { handOver } from '../../controls/hand-over.ts';
import { Icon } from '../../controls/icon.component.ts';
import { Modal } from '../../controls/modal.ts';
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
  host: { '(window:beforeunload)': 'void keep()' },
})
export class EtsyBuilder {
  readonly dialog = thisDialog<WantedListing>();
  protected readonly listing = inject(Listing);
  private readonly screen = viewChild<ElementRef<HTMLElement>>('screen');
  readonly #checklist = inject(Checklist);
  readonly #injector = inject(Injector);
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
    void this.listing.open(this.dialog.given);
    // They belong to the listing, whether their step is ever opened or not.
    inject(BuyerQuestions);
    inject(ListingPhotos);
    inject(ShopSetup);
    void inject(EtsyShop).look();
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
  protected async close(): Promise<void> {
    if (await this.keep()) this.dialog.close();
  }

  protected keep(): Promise<boolean> {
    handOver();
    return this.listing.persist();
  }
}
