import { Component, computed, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { FontLibrary, TextPresets } from '../../../shared/fonts/index.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { FontChoices } from '../../../shared/studio/font-choices.ts';
import { TEXT_GROUPS } from '../../../shared/studio/items/texts.table.ts';
import { findItems } from '../../../shared/studio/items/find-items.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { CollageItemTile } from './item-tile.component.ts';
import { NewWords } from './new-words.ts';
import { Tiles, TileGroups } from './tile-groups.component.ts';

const VIEWS = [
  { id: 'styles', name: 'Text styles' },
  { id: 'fonts', name: 'Fonts' },
] as const;

/** Words and their styles. */
@Component({
  selector: 'pellu-collage-text',
  imports: [CollageItemTile, FindBar, FontLibrary, TextPresets, TileGroups, Tiles],
  template: `
    <div class="segmented" role="tablist" aria-label="Texts">
      @for (one of views; track one.id) {
        <button
          type="button"
          role="tab"
          [attr.data-text-view]="one.id"
          [attr.aria-selected]="one.id === view()"
          (click)="view.set(one.id)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    @if (view() === 'styles') {
      <pellu-tile-groups label="texts" [whole]="isSearched()">
        <pellu-find-bar [hasOptions]="false">
          <input
            #field
            type="search"
            spellcheck="false"
            placeholder="Search text styles"
            aria-label="Search text styles"
            [value]="query()"
            (input)="query.set(field.value)"
          />
        </pellu-find-bar>
        @if (!isSearched()) {
          <pellu-text-presets
            [faceOf]="words.faceOf"
            (basic)="tell(words.addBasic($event))"
            (typo)="tell(words.wear($event))"
          />
        }
        @if (!groups().length) {
          <p class="muted">No text styles match “{{ query() }}”.</p>
        }
        <ng-template [pelluTiles]="groups()" let-item>
          <pellu-collage-item [item]="item" />
        </ng-template>
      </pellu-tile-groups>
    } @else {
      <pellu-font-library
        work="collage"
        [ofComputer]="false"
        [current]="current()"
        [inUse]="used()"
        (commit)="tell(words.useFamily($event))"
      />
    }
  `,
  styles: `
    :host {
      --tile-size: 104px;
      --tile-height: 78px;

      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
    .segmented {
      display: flex;
    }
    p {
      padding: var(--space-4) 0;
    }
  `,
})
export class CollageTextPanel {
  readonly #studio = inject(CollageStudio);
  readonly #fonts = inject(FontChoices);
  protected readonly words = inject(NewWords);
  protected readonly views = VIEWS;
  protected readonly view = signal<(typeof VIEWS)[number]['id']>('styles');
  protected readonly query = signal('');
  protected readonly isSearched = computed(() => this.query().trim() !== '');
  protected readonly groups = computed(() => findItems(TEXT_GROUPS, this.query()));
  protected readonly current = computed(() => this.#fonts.familyOfKey(this.words.chosen()?.font ?? ''));
  protected readonly used = computed(() => {
    const texts = this.#studio.project()?.items.filter((item) => item.kind === 'text') ?? [];
    return new Set(texts.map(({ font }) => this.#fonts.familyOfKey(font)));
  });

  constructor() {
    // Without them the buttons are set in the window's own font.
    this.words.loadFaces().catch(() => {});
  }

  protected tell(work: Promise<void>): void {
    work.catch((failure: unknown) =>
      this.#studio.note.set(`The text could not be changed: ${ipcMessage(failure)}`),
    );
  }
}
