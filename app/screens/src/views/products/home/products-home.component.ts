/*
 * Shows products, families and Etsy listings from the shared SoldList, narrowed by one search
 * text, and takes listings off the list. The sections are computed from the list and the query, so
 * a new read or a typed letter updates them without further calls. The constructor starts a read
 * and offers the search to HomeFind until the page is destroyed. Removing a listing asks first,
 * then calls the host, and reads the list again so that the row goes.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { frontOf } from '@vantelle/selling/products/index';
import type { EtsyDesignEntry, ProductCard } from '@vantelle/host-bridge';
import { HomeFind } from '../../../services/window/home-find.ts';
import { AppDialogs } from '../../../services/window/app-dialogs.ts';
import { WindowState } from '../../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { PageHead } from '../../../controls/panels/page-head.component.ts';
import { outcomeOf } from '../../etsy/outcome.ts';
import { EtsyListings } from '../../etsy/open-listing.ts';
import { ProductsNav } from '../products-nav.ts';
import { SoldCard } from './sold-card.component.ts';
import { SoldList } from './sold-list.ts';
import { entryWords, familyWords, productWords, soldFigures } from './sold-words.ts';

/** The design that stands for a product. */
const faceOf = ({ designs }: ProductCard): ProductCard['designs'][number] | undefined =>
  frontOf(designs) as ProductCard['designs'][number] | undefined;

/** All that is for sale. */
@Component({
  selector: 'pellu-products-home',
  imports: [Icon, PageHead, SoldCard],
  templateUrl: './products-home.component.html',
  styleUrl: './products-home.component.css',
})
export class ProductsHome {
  protected readonly nav = inject(ProductsNav);
  protected readonly sold = inject(SoldList);
  protected readonly listings = inject(EtsyListings);
  /**
   * Undefined where the host has no etsy part. It is held as a bare function, so it is called
   * without etsy as its this.
   */
  protected readonly removeListing = inject(PLATFORM_BRIDGE).etsy?.removeListing;
  readonly #questions = inject(AppDialogs);
  readonly #window = inject(WindowState);
  readonly #query = signal('');
  protected readonly query = this.#query.asReadonly();
  /**
   * No figures at all until the list has been read, rather than zeros that would look like an
   * answer.
   */
  protected readonly figures = computed(() => {
    const list = this.sold.list();
    return list ? soldFigures(list) : [];
  });
  /**
   * The category is searched along with the name, so a product can be found by its kind.
   */
  protected readonly products = computed(() =>
    this.#found(this.sold.list()?.products, ({ name, summary }) => `${name} ${summary.category}`).map(
      (product) => ({
        ...product,
        words: productWords(product),
        face: faceOf(product),
      }),
    ),
  );
  /**
   * Found by name alone. The cover is that of the first member that has one, or null when none
   * does.
   */
  protected readonly families = computed(() =>
    this.#found(this.sold.list()?.families).map((family) => ({
      ...family,
      words: familyWords(family),
      cover: family.members.find(({ cover }) => cover)?.cover ?? null,
    })),
  );
  /**
   * Without a search both sections stay, even with no entries. During a search a section without a
   * match goes.
   */
  protected readonly listed = computed(() =>
    [
      {
        as: 'physical' as const,
        title: 'Physical items on Etsy',
        about: 'A design you print and ship yourself, listed on Etsy from Vantelle.',
        kind: 'Physical product on Etsy',
        entries: this.#entries(this.sold.list()?.physicalListings, true),
      },
      {
        as: 'digital' as const,
        title: 'Digital downloads',
        about: 'A design sold as files the buyer downloads, listed on Etsy by Vantelle.',
        kind: 'Digital product',
        entries: this.#entries(this.sold.list()?.digital, false),
      },
    ].filter(({ entries }) => entries.length > 0 || !this.#query()),
  );
  /**
   * True just while a search finds nothing: with an empty query listed() has both its sections, so
   * its length is 2 even when nothing is for sale.
   */
  protected readonly isEmpty = computed(
    () => !this.products().length && !this.families().length && !this.listed().length,
  );

  /** Takes a design's listing off the list. What is on Etsy stays there, and the design stays here. */
  protected async remove({ designId, name, ...entry }: EtsyDesignEntry): Promise<void> {
    // Null for an entry that isn't listed, which leaves Etsy out of both the question and the
    // closing message.
    const number = entry.state === 'listed' ? entry.listingId : null;
    const staying = number
      ? ` The listing on Etsy (#${number}) stays on Etsy: delete it there in Shop Manager if you want it gone.`
      : '';
    const isSure = await this.#questions.confirm({
      title: 'Delete listing',
      message: `Delete “${name}” from this list?`,
      detail: `Its listing form and the files made for it go. The design stays in your library.${staying}`,
      ok: 'Delete',
      cancel: 'Keep it',
      danger: true,
    });
    if (!isSure) return;
    const { trouble } = await outcomeOf(this.removeListing?.(designId));
    // Returns before the list is read again, so the entry stays in view when the removal failed.
    if (trouble) return this.#window.say(trouble, 'error');
    this.#window.say(
      number
        ? `Deleted “${name}” from Vantelle. Listing #${number} is still on Etsy: delete it in Shop Manager if you want it gone.`
        : `Deleted “${name}”. The design is still in your library.`,
    );
    // Nothing is taken out of the list locally; the entry goes when this read brings a list
    // without it.
    await this.sold.read();
  }

  constructor() {
    // Not waited for: a list from an earlier visit shows meanwhile, since SoldList outlives this
    // page.
    void this.sold.read();
    const release = inject(HomeFind).offer({
      placeholder: 'Search what you sell',
      label: 'Search products',
      query: this.#query,
      // HomeFind gets the signal to read and this function to write, so the text has one home and
      // the sections follow it.
      find: (text) => this.#query.set(text),
      active: signal(false),
      summary: signal(''),
    });
    // Takes the offer back, or the search would go on pointing at a page that is gone.
    inject(DestroyRef).onDestroy(release);
  }

  /**
   * A list that hasn't been read yet is undefined and counts as empty, so callers needn't check
   * for it.
   */
  #found<Named extends { name: string }>(
    all: readonly Named[] = [],
    textOf = ({ name }: Named): string => name,
  ): readonly Named[] {
    const words = typedWords(this.#query());
    // Without typed words the list keeps its own order; with them, bestFirst decides. The text is
    // put in lower case before it is compared.
    return words.length ? bestFirst(all, (one) => fit(words, textOf(one).toLowerCase())) : all;
  }

  /**
   * Searches before it adds the words for the cards, so what a card says about its state isn't
   * searched.
   */
  #entries(entries: readonly EtsyDesignEntry[] | undefined, isPhysical: boolean) {
    return this.#found(entries).map((entry) => ({ ...entry, words: entryWords(entry, isPhysical) }));
  }
}
