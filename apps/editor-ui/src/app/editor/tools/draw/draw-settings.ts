import { computed, inject, Injectable, signal } from '@angular/core';
import { DesignStore } from '../../../state/design-store.ts';
import { EditorPrefs } from '../../../state/editor-prefs.ts';
import { MAX_PEN, type Pen, type PenId } from '../../../state/editor-prefs-record.ts';
import { realUnits } from '../../../ui/real-units.ts';
import { clamp } from '../../../ui/rounding.ts';
import { penById } from './pens.table.ts';

const LEAST = { size: 0.5, opacity: 0.05 };

/** What the pens and the eraser draw with now. A value that is being dragged counts, and is stored when it settles. */
@Injectable({ providedIn: 'root' })
export class DrawSettings {
  readonly #prefs = inject(EditorPrefs);
  readonly #store = inject(DesignStore);
  readonly #live = signal<{ id: PenId; patch: Partial<Pen> } | null>(null);
  readonly #liveEraser = signal<number | null>(null);

  readonly units = computed(() => realUnits(this.#store.document()));
  /** The pen that is or was in hand. */
  readonly pen = computed(() => penById(this.#prefs.state().drawTool ?? 'pen'));
  readonly settings = computed(() => this.of(this.pen().id));
  /** The width of its line in page pixels. */
  readonly width = computed(() => this.widthOf(this.pen().id));
  readonly eraserSize = computed(() => this.#liveEraser() ?? this.#prefs.eraserSize());
  /** How far the eraser reaches, in page pixels. */
  readonly reach = computed(() => this.eraserSize() / this.units().finePerPx / 2);

  of(id: PenId): Pen {
    const live = this.#live();
    const stored = this.#prefs.state().pens?.[id] ?? penById(id).start;
    return live?.id === id ? { ...stored, ...live.patch } : stored;
  }

  widthOf(id: PenId): number {
    return Math.max(0.25, this.of(id).size / this.units().finePerPx);
  }

  /** Changes the pen in hand. */
  change(patch: Partial<Pen>, commit = true): void {
    const { id, start } = this.pen();
    const settled = { ...this.of(id), ...patch };
    this.#live.set(
      commit ? null : { id, patch: { ...(this.#live()?.id === id && this.#live()!.patch), ...patch } },
    );
    if (!commit) return;
    this.#prefs.setPen(id, {
      size: clamp(settled.size || start.size, LEAST.size, MAX_PEN),
      color: settled.color,
      opacity: clamp(settled.opacity || 1, LEAST.opacity, 1),
    });
  }

  changeEraser(size: number, commit = true): void {
    this.#liveEraser.set(commit ? null : size);
    if (commit) this.#prefs.setEraser({ size });
  }
}
