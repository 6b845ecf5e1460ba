import { Injectable, signal, type Type } from '@angular/core';
import type { IconName } from '../../../controls/icons/icons.ts';

/** One concern of what is chosen: a button of the inspector's rail, and the controls that it shows. */
export interface TabbedSection {
  key: string;
  title: string;
  icon: IconName;
  /** What is set in it, in a few words. */
  summary?: string;
  /** It marks its button; by default while there is a summary. */
  isChanged?: boolean;
  load(): Promise<Type<unknown>>;
}

/** The section that was chosen last: it shows again with the next thing that has it. */
@Injectable({ providedIn: 'root' })
export class ChosenSections {
  readonly #chosen = signal<Readonly<Record<string, string>>>({});

  of(inspector: string): string | undefined {
    return this.#chosen()[inspector];
  }

  choose(inspector: string, key: string): void {
    this.#chosen.update((chosen) => ({ ...chosen, [inspector]: key }));
  }
}
