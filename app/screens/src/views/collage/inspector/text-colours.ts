import { computed, inject, Injectable } from '@angular/core';
import type { Gradient, GradientPatch } from '../../../controls/colour/colour.ts';
import type { Ending } from '../../../services/open-work/ending.ts';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { keepAlpha, plainOf } from '../../../shared/studio/inspector/alpha.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { collageColours } from './collage-colours.ts';
import { CollageEditing } from './collage-editing.ts';

const RECENT = 10;
const WHITE = '#ffffff';

/** An angle of the colour box as texts have it, and back: they count from opposite sides. */
const opposite = (angle: number): number => (angle + 180) % 360;

/** The colour of the chosen text: one, or a gradient from one to another. */
@Injectable({ providedIn: 'root' })
export class TextColours {
  readonly #editing = inject(CollageEditing);
  readonly #prefs = inject(EditorPrefs);
  readonly #studio = inject(CollageStudio);
  readonly recent = computed(() => this.#prefs.recentOf('colour').slice(0, RECENT));
  /** As the last step left it: no colour comes and goes while one is looked for. */
  readonly onPage = computed(() => {
    const project = this.#studio.work.present();
    return project ? collageColours(project) : [];
  });
  /** Null for a gradient. */
  readonly value = computed(() => {
    const text = this.#editing.text();
    return text && !text.gradient ? plainOf(text.color) : null;
  });
  readonly gradient = computed((): Gradient => {
    const { color = WHITE, gradient } = this.#editing.text() ?? {};
    const ends = [plainOf(color), gradient?.color ?? WHITE];
    return {
      on: gradient !== undefined,
      style: 'linear',
      angle: opposite(gradient?.angle ?? 0),
      stops: ends.map((end, at) => ({ pos: 100 * at, color: end, opacity: 1 })),
    };
  });

  /** The whole text gets the colour, also one that had a gradient. */
  paint(colour: string, how?: Ending): void {
    this.#set({ color: this.#kept(colour), gradient: undefined }, how);
    if (!how?.live) this.#prefs.markRecent('colour', colour);
  }

  /** Of a gradient's colours a text has the first and the last. */
  setGradient({ stops, angle }: GradientPatch, how?: Ending): void {
    const before = this.gradient();
    const colours = (stops ?? before.stops).map(({ color }) => color);
    const [first, last] = [colours[0]!, colours.at(-1)!];
    const gradient = { color: last, angle: opposite(angle ?? before.angle) };
    this.#set({ color: this.#kept(first), gradient }, how);
    const fresh = colours.find((colour, at) => colour !== before.stops[at]?.color) ?? last;
    if (stops && !how?.live) this.#prefs.markRecent('colour', fresh);
  }

  #kept(colour: string): string {
    return keepAlpha(colour, this.#editing.text()!.color);
  }

  #set(change: Parameters<CollageEditing['set']>[0], how?: Ending): void {
    if (how?.live) this.#editing.preview(change);
    else this.#editing.commit(change);
  }
}
