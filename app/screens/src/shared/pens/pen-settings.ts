import { computed, Injectable, signal } from '@angular/core';
import { penById, type Pen, type PenId } from '@vantelle/design-format/ink/pens.table';
import { preference } from '../../services/preferences/preferences.ts';
import { clamp } from '../../controls/words-and-numbers/rounding.ts';
import {
  CHANGED_PENS,
  ERASER,
  LAST_PEN,
  MAX_PEN,
  MIRROR,
  STYLUS_PRESSURE,
  TIDY_SHAPES,
  type Eraser,
} from './pen-preferences.ts';
import type { Ending } from '../../services/open-work/ending.ts';

const LEAST = { size: 0.5, opacity: 0.05 };

/**
 * What the pens and the eraser draw with now, in every room that has them. A value that is being dragged counts, and is
 * stored when it settles. Sizes are in the units of what is drawn on.
 */
@Injectable({ providedIn: 'root' })
export class PenSettings {
  readonly #pens = preference(CHANGED_PENS);
  readonly #last = preference(LAST_PEN);
  readonly #storedEraser = preference(ERASER);
  readonly #live = signal<{ id: PenId; patch: Partial<Pen> } | null>(null);
  readonly #liveEraser = signal<Eraser | null>(null);

  readonly pressure = preference(STYLUS_PRESSURE);
  readonly tidy = preference(TIDY_SHAPES);
  readonly mirror = preference(MIRROR);

  /** The pen that is or was in hand. */
  readonly pen = computed(() => penById(this.#last()));
  readonly settings = computed(() => this.of(this.pen().id));
  readonly eraser = computed(() => this.#liveEraser() ?? this.#storedEraser());

  of(id: PenId): Pen {
    const live = this.#live();
    const stored = this.#pens()[id] ?? penById(id).start;
    return live?.id === id ? { ...stored, ...live.patch } : stored;
  }

  take(id: PenId): void {
    this.#last.set(id);
  }

  /** Changes the pen in hand. */
  change(patch: Partial<Pen>, how?: Ending): void {
    const { id, start } = this.pen();
    const settled = { ...this.of(id), ...patch };
    this.#live.set(
      how?.live ? { id, patch: { ...(this.#live()?.id === id && this.#live()!.patch), ...patch } } : null,
    );
    if (how?.live) return;
    const pen = {
      size: clamp(settled.size || start.size, LEAST.size, MAX_PEN),
      color: settled.color,
      opacity: clamp(settled.opacity || 1, LEAST.opacity, 1),
    };
    this.#pens.set({ ...this.#pens(), [id]: pen });
  }

  changeEraser(patch: Partial<Eraser>, how?: Ending): void {
    const eraser = { ...this.eraser(), ...patch };
    this.#liveEraser.set(how?.live ? eraser : null);
    if (!how?.live) this.#storedEraser.set(eraser);
  }
}
