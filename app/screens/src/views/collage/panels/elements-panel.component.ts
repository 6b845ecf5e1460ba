import { Component, computed, inject, signal } from '@angular/core';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/best-first';
import { FindBar } from '../../../controls/find-bar.component.ts';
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
  protected readonly kinds = ELEMENT_KINDS;
  protected readonly kind = signal(ELEMENT_KINDS[0]!);
  protected readonly query = signal('');
  protected readonly themes = ELEMENT_THEMES;
  /** The id of a theme; empty for all. */
  protected readonly theme = signal('');
  protected readonly themeName = computed(() => this.themes.find(({ id }) => id === this.theme())!.name);
  protected readonly isSearched = computed(() => this.query().trim() !== '' || this.theme() !== '');
  protected readonly groups = computed(() =>
    this.isSearched() ? foundElements(this.query(), this.theme()) : this.kind().groups,
  );
  /** Words to fill with photos: they are mosaics, and found as such. */
  protected readonly shownWords = computed(() => {
    if (!this.isSearched()) return this.kind().id === 'mosaic' ? WORDS : [];
    const typed = typedWords(this.query());
    return this.theme()
      ? []
      : bestFirst(WORDS, (word) => fit(typed, word.toLowerCase(), 'photos in words letters mosaics'));
  });
  protected readonly anyTheme = (): void => this.theme.set('');

  protected show(kind: (typeof ELEMENT_KINDS)[number]): void {
    this.kind.set(kind);
    this.query.set('');
    this.theme.set('');
  }

  /** Words whose letters are filled with photos. */
  protected async fill(field: HTMLInputElement): Promise<void> {
    if (!(await this.addWords(field.value))) return;
    field.value = '';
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
