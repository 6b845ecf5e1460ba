/*
 * Draws one sold thing as a card and tells its parent when it is to be opened; it loads and
 * changes nothing itself. The picture and the footer button send the same event, but the picture
 * is left out of the tab order, so keyboard users meet one stop for it instead of two.
 */
import { Component, input, output } from '@angular/core';
import type { SoldWords } from './sold-words.ts';

/** Something that is sold: its picture, how far it is, and what can be done with it. More buttons stand inside. */
@Component({
  selector: 'pellu-sold-card',
  template: `
    <button type="button" class="picture" tabindex="-1" (click)="open.emit()">
      @if (cover(); as url) {
        <img loading="lazy" draggable="false" [alt]="name()" [src]="url" />
      } @else {
        <span role="img" [attr.aria-label]="name()">{{ name().charAt(0) }}</span>
      }
      <b [class.listed]="words().isOnEtsy">{{ words().badge }}</b>
    </button>
    <h3 dir="auto" [title]="name()">{{ name() }}</h3>
    @for (line of words().lines; track $index) {
      <p class="muted" [title]="line">{{ line }}</p>
    }
    @if (words().lacks; as lacks) {
      <p class="lacks" [title]="lacks">{{ lacks }}</p>
    }
    <footer>
      <button
        type="button"
        class="button"
        [attr.aria-label]="openLabel() + ' ' + name()"
        (click)="open.emit()"
      >
        {{ openLabel() }}
      </button>
      <ng-content />
    </footer>
  `,
  styleUrl: './sold-card.component.css',
})
export class SoldCard {
  readonly name = input.required<string>();
  /**
   * With null, or an empty text, the first letter of the name stands in for the picture.
   */
  readonly cover = input.required<string | null>();
  /**
   * An empty lacks leaves its line out altogether.
   */
  readonly words = input.required<SoldWords>();
  /**
   * Also read out before the name, as in “Open Lake mug”, so that buttons of different cards can
   * be told apart.
   */
  readonly openLabel = input('Open');
  readonly open = output();
}
