import { Component, computed, inject, input } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import type { FileWord } from './file-words.ts';

/** `<button pelluStar="clip" [hash]="…" [called]="…">`: makes a file a favourite, or takes it out of them. */
@Component({
  selector: 'button[pelluStar]',
  imports: [Icon],
  template: '<pellu-icon [name]="isOn() ? \'star-on\' : \'star\'" [size]="14" />',
  host: {
    type: 'button',
    '[class.on]': 'isOn()',
    '[attr.aria-pressed]': 'isOn()',
    '[title]': 'isOn() ? "Remove from favourites" : "Add to favourites"',
    '[attr.aria-label]': 'isOn() ? `Remove ${called()} from favourites` : `Add ${called()} to favourites`',
    '(click)': 'star()',
  },
})
export class FavouriteStar {
  readonly #prefs = inject(EditorPrefs);
  readonly kind = input.required<FileWord>({ alias: 'pelluStar' });
  readonly hash = input.required<string>();
  /** The file's name, for people who hear of one star after the other. */
  readonly called = input.required<string>();
  protected readonly isOn = computed(() => this.#prefs.isFavourite(this.kind(), this.hash()));

  protected star(): void {
    this.#prefs.toggleFavourite(this.kind(), this.hash());
  }
}
