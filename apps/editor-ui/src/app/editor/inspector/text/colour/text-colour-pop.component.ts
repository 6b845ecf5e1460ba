import { Component, inject, input, output } from '@angular/core';
import { ColourPop } from '../../../../ui/colour-pop.component.ts';
import { FocusPanel } from '../../focus-panel.ts';
import { TextColour } from './text-colour.ts';

/** Nine colours for a quick choice; all others are one press away. */
const QUICK = [
  '#000000',
  '#ffffff',
  '#e0322c',
  '#f5821f',
  '#f9c80e',
  '#3fa34d',
  '#1b74e4',
  '#9b3fc1',
  '#7b4b2a',
];

/** The quick colour box of the chosen texts. */
@Component({
  selector: 'pellu-text-colour-pop',
  imports: [ColourPop],
  template: `
    <pellu-colour-pop
      [anchor]="anchor()"
      [value]="colour.value()"
      [gradient]="colour.gradient()"
      [swatches]="quick"
      [recent]="colour.recent()"
      [design]="colour.design()"
      [note]="colour.note()"
      (preview)="colour.set($event, false)"
      (pick)="colour.set($event)"
      (gradientEdit)="colour.editGradient($event)"
      (more)="showAll()"
      (closed)="closed.emit()"
    />
  `,
})
export class TextColourPop {
  readonly anchor = input.required<HTMLElement>();
  readonly closed = output();
  readonly #focus = inject(FocusPanel);
  protected readonly colour = inject(TextColour);
  protected readonly quick = QUICK;

  protected showAll(): void {
    this.closed.emit();
    this.#focus.open('text', 'color');
  }
}
