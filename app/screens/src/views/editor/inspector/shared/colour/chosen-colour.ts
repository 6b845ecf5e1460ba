import { computed, inject, type Signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { BoardColours } from '../../../page/looks/board-colours.ts';
import { Styling } from '../../../page/looks/styling.ts';
import { Gradients } from '../../../page/effects/gradients.ts';
import { colourTakers } from '../../../page/looks/colour-takers.ts';
import { fillFacts } from '../../../page/paint/element-fill.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import type { Gradient, GradientPatch } from '../../../../../controls/colour/colour.ts';
import type { InspectorPanel } from '../../inspector-panel.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** The colours that were used lately, as the colour boxes offer them. */
export const recentColours = (prefs: EditorPrefs): readonly string[] => prefs.recentOf('colour').slice(0, 10);

/** The colour of what is chosen, for the rows, bars and panels that change it. */
export abstract class ChosenColour {
  protected readonly page = inject(OpenPage);
  readonly #boardColours = inject(BoardColours);
  readonly #styling = inject(Styling);
  readonly #gradients = inject(Gradients);
  protected readonly prefs = inject(EditorPrefs);

  /** The panel with all colours. */
  abstract readonly panel: Pick<InspectorPanel, 'subject' | 'key'>;
  /** Null where only a plain colour will do. */
  abstract readonly gradient: Signal<Gradient | null>;
  /** The one plain colour; null for several colours, a gradient and a pattern. */
  abstract readonly value: Signal<string | null>;
  abstract readonly words: Signal<string>;
  /** What a swatch shows of it. */
  abstract readonly paint: Signal<string>;
  /** What the quick box says about a colour that isn't a single one. */
  abstract readonly note: Signal<string | null>;
  readonly recent = computed(() => recentColours(this.prefs));
  readonly design = computed(() => this.#boardColours.designColours());
  /** Whether several elements are chosen that have colours, but not one and the same: gradients, or drawings. */
  protected readonly isColourful = computed(() => {
    const chosen = this.page.selection();
    if (!chosen || chosen.count < 2 || this.value() !== null) return false;
    const takers = colourTakers(this.page, this.page.chosen());
    return takers.some((taker) => fillFacts(taker).fillKind !== 'none');
  });

  /** Colours the characters that are chosen while a text is typed, else all that is chosen. */
  set(colour: string, how?: Ending): void {
    if (!this.page.selection()) return;
    this.#styling.applyEach({ fill: colour }, how);
    if (!how?.live) this.prefs.markRecent('colour', colour);
  }

  setGradient(patch: GradientPatch, how?: Ending): void {
    this.#gradients.setGradient(patch, how);
  }
}
