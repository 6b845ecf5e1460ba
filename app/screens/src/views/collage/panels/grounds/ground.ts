import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { flatColour } from '../../state/flat-colour.ts';

type Kind = CollageBackground['kind'];
type Of<One extends Kind> = Extract<CollageBackground, { kind: One }>;

/** The background of the page that shows, and its changes. */
@Injectable({ providedIn: 'root' })
export class Ground {
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);
  readonly now = computed((): CollageBackground => this.#studio.project()?.background ?? { kind: 'none' });

  /**
   * The colour that textures are drawn over: the page's own, until the person chooses another or the background changes. A
   * picture has none, so the last one stays.
   */
  readonly under = linkedSignal<CollageBackground, string>({
    source: this.now,
    computation: (now, before) =>
      now.kind === 'image' || now.kind === 'none'
        ? (before?.value ?? '#ffffff')
        : flatColour(now).slice(0, 7),
  });

  /** The background if it is of that kind. */
  of<One extends Kind>(kind: One): Of<One> | null {
    const now = this.now();
    return now.kind === kind ? (now as Of<One>) : null;
  }

  set(background: CollageBackground, how?: Ending): void {
    this.#edits.setBackground(background, how);
  }
}
