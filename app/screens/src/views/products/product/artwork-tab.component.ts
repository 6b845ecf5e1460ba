/*
 * Lets the seller choose a design and a page for each side that can be printed. The sides and what
 * lies on them are derived from the stored product, and a row's events go through place or setPage
 * to #edit, which saves a new artwork list; the rows change once the stored product comes back.
 * The product must have been read before this is shown.
 */
import { Component, computed, inject } from '@angular/core';
import { artworkPositionsFor, type ArtworkPlacement } from '@vantelle/selling/products/index';
import { ArtworkRow } from '../artwork-row.component.ts';
import { DesignRows } from '../design-rows.ts';
import { ProductsNav } from '../products-nav.ts';
import { OpenProduct } from './open-product.ts';

/** Which design is printed on which side. */
@Component({
  selector: 'pellu-artwork-tab',
  imports: [ArtworkRow],
  template: `
    @if (open.front().isMoving) {
      <p class="note warning">The design on the front moves, so it can’t be printed. Choose another one.</p>
    }
    @for (side of sides(); track side.position) {
      <pellu-artwork-row
        [side]="side"
        [placed]="placed().get(side.position)"
        (chosen)="place(side.position, $event)"
        (pageChosen)="setPage(side.position, $event)"
        (edit)="nav.editDesign($event)"
      />
    }
    @if (secondPage(); as designId) {
      <p class="note buttons">
        The design on the front has a second page.
        <button type="button" class="button" (click)="place('back', designId, 2)">
          Print page 2 on the back
        </button>
      </p>
    }
    <p class="muted">
      The product points at the design; editing the design changes what is printed. Nothing of the design is
      copied.
    </p>
  `,
  styleUrl: './tab.css',
})
export class ArtworkTab {
  protected readonly open = inject(OpenProduct);
  protected readonly nav = inject(ProductsNav);
  readonly #designs = inject(DesignRows);
  protected readonly sides = computed(() => artworkPositionsFor(this.open.product()!));
  protected readonly placed = computed(
    () => new Map(this.open.product()!.artwork.map((placement) => [placement.position, placement])),
  );
  /** The front design, when its second page could go on the empty back. */
  protected readonly secondPage = computed(() => {
    // Offers nothing when the product has no back, when something is on the back already, or when
    // the front has a single page. A design without a known row counts as 0 pages, so nothing is
    // offered for it either.
    const front = this.placed().get('front')?.designId ?? '';
    const hasBack = this.sides().some(({ position }) => position === 'back');
    const isFree = hasBack && !this.placed().has('back');
    return isFree && (this.#designs.of(front)?.pageCount ?? 0) > 1 ? front : null;
  });

  /** An empty id prints nothing there. */
  protected async place(position: string, designId: string, page = 1): Promise<void> {
    const said = designId ? 'Artwork saved.' : 'Nothing is printed there now.';
    // Builds the placement anew instead of changing the former one, so another design starts at
    // page 1 unless a page is given.
    await this.#edit(position, () => (designId ? [{ position, designId, page }] : []), said);
  }

  protected async setPage(position: string, page: number): Promise<void> {
    // Keeps whatever else the placement holds. A side with nothing on it stays empty.
    await this.#edit(position, (placement) => (placement ? [{ ...placement, page }] : []), 'Artwork saved.');
  }

  #edit(
    position: string,
    edit: (placement: ArtworkPlacement | undefined) => ArtworkPlacement[],
    said: string,
  ): Promise<boolean> {
    // Works on the product that save hands over, not on placed(), so a change that was stored just
    // before isn't undone. With front and back filled, an empty id for the back leaves [front]; a
    // new design for the front gives [back, front], as the edited side goes to the end.
    return this.open.save(({ artwork }) => {
      const others = artwork.filter((entry) => entry.position !== position);
      return { artwork: [...others, ...edit(artwork.find((entry) => entry.position === position))] };
    }, said);
  }
}
