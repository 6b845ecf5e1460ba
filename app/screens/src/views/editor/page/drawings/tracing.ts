import type { Option } from '../elements/selection-parts.ts';
import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { isRecord } from '@vantelle/design-format';
import { OpenPage } from '../open-page.ts';

/** How strongly a photo shows that is drawn over. */
const FADED = 0.4;

interface Trace {
  opacity: number;
  locked: boolean;
}

const traceOf = (element: SceneObject): Trace | null => {
  const trace = (element.qtvStyles as { trace?: Trace } | undefined)?.trace;
  return isRecord(trace) ? trace : null;
};

const tracedOn = (page: OpenPage): SceneObject | undefined => page.pageElements().find(traceOf);

const isTraceable = (element: SceneObject): boolean => element.type === 'image' && !element.videoSrc;

const asOption = ({ id = '', qtvName }: SceneObject): Option => ({ id, name: qtvName?.trim() || 'Photo' });

const sizeOf = (element: SceneObject): number => element.getScaledWidth() * element.getScaledHeight();

/** Photos that people draw over: faded and locked meanwhile. */
@Injectable({ providedIn: 'root' })
export class Tracing {
  readonly #page = inject(OpenPage);

  /** The photo that would be traced: the one with this id, else the largest on the page. */
  traceCandidate(id?: string): Option | null {
    const photos = this.#page.pageElements().filter((element) => element.visible && isTraceable(element));
    const largest = photos.toSorted((one, other) => sizeOf(other) - sizeOf(one))[0];
    const photo = photos.find((element) => id && element.id === id) ?? largest;
    return photo ? asOption(photo) : null;
  }

  /** False when there is no such photo, or it is traced already. */
  startTrace(id: string): boolean {
    const photo = this.#page.find(id);
    if (!photo || !isTraceable(photo) || traceOf(photo)) return false;
    this.#page.changeLayers(() => {
      const trace: Trace = { opacity: photo.opacity, locked: photo.locked === true };
      photo.set({ opacity: FADED, qtvStyles: { ...photo.qtvStyles, trace } });
      if (!trace.locked) photo.lock();
    });
    return true;
  }

  /** Puts the traced photo back as it was. */
  stopTrace(): void {
    const photo = tracedOn(this.#page);
    if (!photo) return;
    this.#page.changeLayers(() => {
      const { opacity, locked } = traceOf(photo)!;
      const { trace: _trace, ...styles } = photo.qtvStyles as Record<string, unknown>;
      photo.set({ opacity: Number.isFinite(opacity) ? opacity : 1, qtvStyles: styles });
      if (!photo.visible) photo.show();
      if (!locked) photo.unlock();
    });
  }

  tracing(): (Option & { hidden: boolean }) | null {
    const photo = tracedOn(this.#page);
    return photo ? { ...asOption(photo), hidden: !photo.visible } : null;
  }

  /** A hidden photo is left out of files too: only the lines are there. */
  setTraceHidden(hidden: boolean): void {
    const photo = tracedOn(this.#page);
    if (!photo || photo.visible === !hidden) return;
    this.#page.changeLayers(() => {
      photo[hidden ? 'hide' : 'show']();
    });
  }
}
