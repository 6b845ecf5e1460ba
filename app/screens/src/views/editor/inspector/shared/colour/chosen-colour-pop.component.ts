import { Component, DestroyRef, inject, input, output } from '@angular/core';
import { ColourPop } from '../../../../../controls/colour/colour-pop.component.ts';
import { Board, PageLift } from '../../../board/index.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { FocusPanel } from '../../focus-panel.ts';
import type { ChosenColour } from './chosen-colour.ts';
import { seenBox } from './seen-box.ts';

/** The quick colour box of what is chosen. */
@Component({
  selector: 'pellu-chosen-colour-pop',
  imports: [ColourPop],
  template: `
    <pellu-colour-pop
      [anchor]="anchor()"
      [subject]="chosen"
      [value]="colour().value()"
      [gradient]="colour().gradient()"
      [recent]="colour().recent()"
      [design]="colour().design()"
      [note]="colour().note()"
      (preview)="colour().set($event, { live: true })"
      (commit)="colour().set($event)"
      (previewGradient)="colour().setGradient($event, { live: true })"
      (commitGradient)="colour().setGradient($event)"
      (more)="showAll()"
      (docked)="keepInSight($event)"
      (closed)="closed.emit()"
    />
  `,
})
export class ChosenColourPop {
  readonly colour = input.required<ChosenColour>();
  readonly anchor = input.required<HTMLElement>();
  readonly closed = output();
  readonly #focus = inject(FocusPanel);
  readonly #board = inject(Board);
  readonly #lift = inject(PageLift);
  readonly #page = inject(OpenPage);
  protected readonly chosen = (): DOMRectReadOnly | null => {
    const element = this.#page.activeObject();
    return element && seenBox(this.#board, element);
  };

  constructor() {
    inject(DestroyRef).onDestroy(() => this.#lift.end());
  }

  protected keepInSight(edge: number): void {
    const seen = this.chosen();
    if (seen) this.#lift.keepAbove(edge, seen);
  }

  protected showAll(): void {
    const { subject, key } = this.colour().panel;
    this.closed.emit();
    this.#focus.open(subject, key);
  }
}
