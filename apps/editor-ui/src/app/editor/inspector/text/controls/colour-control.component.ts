import { Component, inject, signal } from '@angular/core';
import { Icon } from '../../../../ui/icon.component.ts';
import { FocusPanel } from '../../focus-panel.ts';
import { TextColourPop } from '../colour/text-colour-pop.component.ts';
import { TextColour } from '../colour/text-colour.ts';

/** The colour of the chosen texts: its row opens the quick box, the arrow all colours. */
@Component({
  selector: 'pellu-colour-control',
  imports: [Icon, TextColourPop],
  template: `
    <button
      #chip
      type="button"
      class="open"
      data-row="color"
      [attr.aria-label]="'Colour: ' + colour.words()"
      [attr.aria-expanded]="open()"
      (click)="open.set(!open())"
    >
      <span class="swatch round" [style.--colour]="colour.paint()"></span>
      {{ colour.words() }}
    </button>
    <button type="button" class="all" title="All colours" (click)="focus.open('text', 'color')">
      <pellu-icon name="caret-right" [size]="12" />
    </button>
    @if (open()) {
      <pellu-text-colour-pop [anchor]="chip" (closed)="open.set(false)" />
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 2px;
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
      margin-right: -6px;
      border-radius: var(--radius-small);
    }
    .all:hover {
      background: var(--hover);
      color: var(--ink);
    }
  `,
})
export class ColourControl {
  protected readonly colour = inject(TextColour);
  protected readonly focus = inject(FocusPanel);
  protected readonly open = signal(false);
}
