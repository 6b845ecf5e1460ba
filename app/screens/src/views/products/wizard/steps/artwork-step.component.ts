import { Component, computed, inject } from '@angular/core';
import { FAMILY, offersSecondPage, placeDesign } from '@vantelle/selling/products/new-product/index';
import { ArtworkRow } from '../../artwork-row.component.ts';
import { DesignRows } from '../../design-rows.ts';
import { ProductsNav } from '../../products-nav.ts';
import { RolesEditor } from '../roles-editor.component.ts';
import { WizardState } from '../wizard-state.ts';

/** Which design is printed on which side, or for which role of a family. */
@Component({
  selector: 'pellu-artwork-step',
  imports: [ArtworkRow, RolesEditor],
  template: `
    @if (isFamily()) {
      <pellu-roles-editor />
    } @else {
      @for (side of state.facts().positions; track side.position) {
        <pellu-artwork-row
          [side]="side"
          [placed]="state.draft().artwork[side.position]"
          (chosen)="place(side.position, $event)"
          (pageChosen)="setPage(side.position, $event)"
          (edit)="nav.editDesign($event)"
        >
          <button type="button" class="button quiet" (click)="makeDesign(side.position)">
            Create new design…
          </button>
          @if (offersSecondPage(state.draft(), side.position, front())) {
            <button type="button" class="button quiet" (click)="place(side.position, front()!.id, 2)">
              Print page 2 of “{{ front()!.name }}” here
            </button>
          }
        </pellu-artwork-row>
      }
    }
  `,
  styleUrl: './step.css',
})
export class ArtworkStep {
  protected readonly state = inject(WizardState);
  protected readonly nav = inject(ProductsNav);
  readonly #designs = inject(DesignRows);
  protected readonly isFamily = computed(() => this.state.draft().type === FAMILY);

  protected readonly offersSecondPage = offersSecondPage;
  protected readonly front = computed(() =>
    this.#designs.of(this.state.draft().artwork.front?.designId ?? ''),
  );

  protected place(side: string, designId: string, page = 1): void {
    const { positions } = this.state.facts();
    this.state.change((draft) => placeDesign(draft, side, this.#designs.of(designId), positions, page));
  }

  protected setPage(side: string, page: number): void {
    this.state.change((draft) => {
      const placed = draft.artwork[side];
      return placed ? { ...draft, artwork: { ...draft.artwork, [side]: { ...placed, page } } } : draft;
    });
  }

  protected async makeDesign(side: string): Promise<void> {
    const made = await this.nav.makeDesign();
    if (!made) return;
    await this.#designs.read();
    this.place(side, made);
  }
}
