import { computed, inject, Injectable } from '@angular/core';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';

type Kind = CollageBackground['kind'];
type Of<One extends Kind> = Extract<CollageBackground, { kind: One }>;

/** Whether two backgrounds are the same, whatever the order of their fields. */
export const isSameGround = (one: CollageBackground, other: CollageBackground): boolean => {
  const plain = (ground: CollageBackground): string =>
    JSON.stringify(ground, Object.keys(flat(ground)).toSorted());
  return plain(one) === plain(other);
};

const flat = (ground: CollageBackground): object => ({
  ...ground,
  ...(ground.kind === 'pattern' && ground.recipe),
});

/** The background of the page that shows, and its changes. */
@Injectable({ providedIn: 'root' })
export class Ground {
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);
  readonly now = computed((): CollageBackground => this.#studio.project()?.background ?? { kind: 'none' });

  /** The background if it is of that kind. */
  of<One extends Kind>(kind: One): Of<One> | null {
    const now = this.now();
    return now.kind === kind ? (now as Of<One>) : null;
  }

  /** With `live` it is only shown. */
  set(background: CollageBackground, live = false): void {
    this.#edits.setBackground(background, live);
  }
}
