import { afterRenderEffect, Component, computed, ElementRef, inject, input, output } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { FontRegistry } from '../../services/media/font-registry.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { InView } from '../../controls/lists/in-view.ts';
import type { FontRow } from './font-sections.ts';

/** Fonts of signs, in which nobody could read their names. */
const SIGNS = /dings|dingbat|symbol|emoji|^D050000L$/i;

/** One font, its name in its own face. The face is loaded when the row comes into view. */
@Component({
  selector: 'pellu-font-row',
  imports: [Icon, InView],
  template: `
    <button
      type="button"
      class="use"
      [attr.data-family]="row().family"
      [title]="'Use ' + row().name + (row().isInstalled ? ', installed on this computer' : '')"
      [attr.aria-pressed]="current()"
      [style.font-family]="face()"
      (pelluInView)="load()"
      (pointerenter)="preview.emit()"
      (focus)="preview.emit()"
      data-once
      (click)="commit.emit()"
    >
      {{ row().name }}
    </button>
    @if (lacks(); as letters) {
      <span class="lacks" [title]="'This font has no ' + letters.join(', ')">
        has no <bdi>{{ letters.slice(0, 3).join(' ') }}</bdi>{{ letters.length > 3 ? ' …' : '' }}
      </span>
    }
    @if (current()) {
      <pellu-icon name="check" [size]="14" />
    }
    <button
      type="button"
      class="star"
      [class.on]="isFavourite()"
      [title]="isFavourite() ? 'Remove from favourites' : 'Add to favourites'"
      [attr.aria-label]="
        isFavourite() ? 'Remove ' + row().name + ' from favourites' : 'Add ' + row().name + ' to favourites'
      "
      (click)="prefs.toggleFavourite('font', row().family)"
    >
      <pellu-icon [name]="isFavourite() ? 'star-on' : 'star'" [size]="14" />
    </button>
    @if (hasFile()) {
      <button
        type="button"
        class="more"
        aria-haspopup="menu"
        title="More"
        [class.on]="menuOpen()"
        [attr.aria-label]="'More for ' + row().name"
        (click)="more.emit($event)"
      >
        <pellu-icon name="more" [size]="14" />
      </button>
    }
  `,
  host: {
    '[class.current]': 'current()',
    '[class.active]': 'active()',
    '(contextmenu)': 'hasFile() && more.emit($event)',
  },
  styleUrl: './font-row.component.css',
})
export class FontRowView {
  readonly row = input.required<FontRow>();
  readonly current = input(false);
  /** Reached with the arrow keys. */
  readonly active = input(false);
  /** The letters that the words need and the font hasn't. */
  readonly lacks = input<readonly string[]>();
  /** A file of the library stands behind it, which has a menu. */
  readonly hasFile = input(false);
  readonly menuOpen = input(false);
  readonly preview = output();
  readonly commit = output();
  /** Its menu is asked for. */
  readonly more = output<Event>();
  readonly #fonts = inject(FontRegistry);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly isFavourite = computed(() => this.prefs.isFavourite('font', this.row().family));
  protected readonly face = computed(() => {
    this.#fonts.version();
    const { family, name } = this.row();
    return this.#fonts.isLoaded(family) && !SIGNS.test(name) ? `"${family}"` : null;
  });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => this.active() && host.scrollIntoView({ block: 'nearest' }));
  }

  protected load(): void {
    void this.#fonts.ensure(this.row().family);
  }
}
