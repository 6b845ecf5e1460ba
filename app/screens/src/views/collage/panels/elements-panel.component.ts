import { Component, computed, inject, signal } from '@angular/core';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { CollageItems } from '../state/collage-items.ts';
import { ELEMENT_KINDS, ELEMENT_THEMES, foundElements } from './element-groups.ts';
import { CollageItemTile } from './item-tile.component.ts';
import { OutlineTile } from './outline-tile.component.ts';
import { Tiles, TileGroups } from './tile-groups.component.ts';

const WORDS = ['LOVE', 'HOME', 'FAMILY', 'MUM', 'DAD', 'BABY', 'FUN', 'SUMMER'];

/** Shapes, frames and mosaics. */
@Component({
  selector: 'pellu-collage-elements',
  imports: [CollageItemTile, FindBar, OutlineTile, TileGroups, Tiles],
  templateUrl: './elements-panel.component.html',
  styleUrl: './elements-panel.component.css',
})
export class CollageElementsPanel {
  protected readonly items = inject(CollageItems);
  protected readonly kinds = [{ id: '', name: 'All' }, ...ELEMENT_KINDS];
  protected readonly themes = ELEMENT_THEMES;
  protected readonly query = signal('');
  /** The words that are to be filled with photos. */
  protected readonly typed = signal('');
  /** The ids of a kind and a theme; empty for all. */
  protected readonly kind = signal('');
  protected readonly theme = signal('');
  protected readonly filters = computed(() =>
    [
      this.kind() && this.kinds.find(({ id }) => id === this.kind())!.name,
      this.theme() && this.themes.find(({ id }) => id === this.theme())!.name,
    ]
      .filter(Boolean)
      .join(', '),
  );
  protected readonly isSearched = computed(() => this.query().trim() !== '');
  protected readonly groups = computed(() => foundElements(this.query(), this.kind(), this.theme()));
  /** Words to fill with photos: they are found as what they become, too. */
  protected readonly shownWords = computed(() => {
    if (this.theme() || !['', 'words'].includes(this.kind())) return [];
    const typed = typedWords(this.query());
    return bestFirst(WORDS, (word) => fit(typed, word.toLowerCase(), 'photos in words letters mosaics'));
  });

  protected readonly showAll = (): void => {
    this.kind.set('');
    this.theme.set('');
  };

  /** Words whose letters are filled with photos. */
  protected async fill(field: HTMLInputElement): Promise<void> {
    if (!(await this.addWords(this.typed()))) return;
    this.typed.set('');
    // The next keys are for the mosaic.
    field.blur();
  }

  protected async addWords(typed: string): Promise<boolean> {
    const text = typed.trim();
    return (
      text !== '' && (await this.items.addMosaic({ kind: 'text', text, font: 'bowlby-one', weight: 400 }))
    );
  }
}
