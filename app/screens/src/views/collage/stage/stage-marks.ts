import { inject, Injectable, signal } from '@angular/core';
import type { CollageDivider, CollageProject, PlacedBox } from '@vantelle/design-format/collage/index';
import { dragChange, type Drag } from '../../../shared/studio/drag-change.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import type { Guide } from './snapping.ts';

/** Where a photo would go. */
export interface Target {
  box: PlacedBox;
  label: string;
}

/** Letting a drag go over the button that it began on is no click. */
function swallowClick(): void {
  const over = new AbortController();
  const stop = (click: Event): void => click.stopImmediatePropagation();
  window.addEventListener('click', stop, { capture: true, once: true, signal: over.signal });
  setTimeout(() => over.abort());
}

/** What the stage shows while the pointer is on its way. */
@Injectable()
export class StageMarks {
  readonly #studio = inject(CollageStudio);
  /** The id of the item under the pointer. */
  readonly hovered = signal<string | null>(null);
  /** The line between frames under the pointer. */
  readonly divider = signal<CollageDivider | null>(null);
  readonly guides = signal<readonly Guide[]>([]);
  readonly target = signal<Target | null>(null);
  /** Something follows the pointer. */
  readonly isDragging = signal(false);

  /** Follows a press that changes the collage, and clears the marks behind it. */
  drag(press: PointerEvent, drag: Drag<CollageProject>): void {
    this.forget();
    dragChange(this.#studio.work, press, {
      ...drag,
      change: (moved, event) => {
        this.isDragging.set(true);
        return drag.change(moved, event);
      },
      end: () => {
        this.forget();
        if (this.isDragging()) swallowClick();
        this.isDragging.set(false);
        drag.end?.();
      },
    });
  }

  forget(): void {
    this.hovered.set(null);
    this.divider.set(null);
    this.guides.set([]);
    this.target.set(null);
  }
}
