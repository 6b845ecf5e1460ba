import { inject, Injectable } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { takeEscape } from '../../commands/escape-order.ts';
import { OpenPanel } from '../../sidebar/open-panel.ts';
import type { CanvasTool } from '../canvas-tool.ts';

/** The pens lie aside for a moment: the canvas works as always, and the last Escape ends drawing. */
@Injectable({ providedIn: 'root' })
export class SelectTool implements CanvasTool {
  readonly #page = inject(OpenPage);
  readonly #panel = inject(OpenPanel);

  key(event: KeyboardEvent): (() => unknown) | null {
    return event.key === 'Escape' ? () => takeEscape(this.#page) || this.#panel.close() : null;
  }
}
