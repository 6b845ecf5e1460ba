import { Component, inject, input, signal } from '@angular/core';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { FocusPanel } from '../../focus-panel.ts';
import { ChosenColourPop } from './chosen-colour-pop.component.ts';
import type { ChosenColour } from './chosen-colour.ts';

/** The colour of what is chosen: its row opens the quick box, the arrow all colours. */
@Component({
  selector: 'pellu-colour-row',
  imports: [ChosenColourPop, Icon],
  template: `
    <button
      #chip
      type="button"
      class="open"
      [attr.data-row]="colour().panel.key"
      [attr.aria-label]="'Colour: ' + colour().words()"
      [attr.aria-expanded]="open()"
      (click)="open.set(!open())"
    >
      <span class="swatch round" [style.--colour]="colour().paint()"></span>
      {{ colour().words() }}
    </button>
    <button type="button" class="all" title="All colours" (click)="showAll()">
      <pellu-icon name="caret-right" [size]="12" />
    </button>
    @if (open()) {
      <pellu-chosen-colour-pop [colour]="colour()" [anchor]="chip" (closed)="open.set(false)" />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      color: var(--muted);
    }
    .open {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      font-variant-numeric: tabular-nums;
    }
    /* The whole row opens the box. */
    .open::after {
      position: absolute;
      inset: 0;
      border-radius: var(--radius);
      content: '';
    }
    .open:hover::after {
      background: var(--hover);
    }
    .swatch {
      width: 16px;
      height: 16px;
    }
    .all {
      position: relative;
      display: grid;
      place-content: center;
      width: 24px;
      height: 24px;
      margin: 0 -9px 0 -2px;
      border-radius: var(--radius-small);
      color: var(--faint);
    }
    .all:hover {
      background: var(--hover);
      color: var(--ink);
    }
  `,
})
export class ColourRow {
  readonly colour = input.required<ChosenColour>();
  readonly #focus = inject(FocusPanel);
  protected readonly open = signal(false);

  protected showAll(): void {
    const { subject, key } = this.colour().panel;
    this.#focus.open(subject, key);
  }
}
