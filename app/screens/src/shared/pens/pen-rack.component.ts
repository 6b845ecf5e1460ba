import { Component, inject, input, output } from '@angular/core';
import { PenPicture } from './pen-picture.component.ts';
import { PenSettings } from './pen-settings.ts';
import { DRAW_TOOLS, type DrawToolId } from './pen-tools.ts';

/** The pens and the eraser, each in its own colour; the one in hand comes out a little. */
@Component({
  selector: 'pellu-pen-rack',
  imports: [PenPicture],
  template: `
    @for (tool of tools; track tool.id) {
      <button
        type="button"
        [class.on]="tool.id === inHand()"
        [attr.aria-pressed]="tool.id === inHand()"
        [attr.aria-label]="tool.name"
        [title]="tool.name + ' — ' + tool.hint"
        [attr.data-draw-tool]="tool.id"
        (click)="choose.emit(tool.id)"
      >
        <pellu-pen-picture [pen]="tool.id" [colour]="colourOf(tool.id)" />
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      align-content: start;
      overflow: hidden;
    }
    button {
      height: 36px;
      outline-offset: -2px;
    }
    button:hover {
      background: var(--hover);
    }
    :host(.row) {
      grid-auto-flow: column;
    }
    :host(.row) button {
      width: 56px;
      overflow: hidden;
    }
    button.on {
      background: var(--accent-tint);
    }
    pellu-pen-picture {
      display: block;
      translate: -14px;
      transition: translate var(--calm) var(--ease);
    }
    .on pellu-pen-picture {
      translate: -1px;
    }
  `,
})
export class PenRack {
  readonly #settings = inject(PenSettings);
  /** Null while nothing is drawn. */
  readonly inHand = input.required<DrawToolId | null>();
  readonly choose = output<DrawToolId>();
  protected readonly tools = DRAW_TOOLS;

  protected colourOf(id: DrawToolId): string {
    return id === 'eraser' ? '' : this.#settings.of(id).color;
  }
}
