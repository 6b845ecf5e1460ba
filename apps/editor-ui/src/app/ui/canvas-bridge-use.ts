import { InjectionToken, signal, type Signal } from '@angular/core';
import { hex, tidyStops, type Gradient, type GradientPatch } from './colour.ts';
import { GRADIENT_PRESETS, presetStops } from './gradient-presets.ts';

/** What the shared controls use of the canvas bridge. */
export interface CanvasBridgeUse {
  /** What is chosen on the page, or null. */
  readonly selection: Signal<{ effects: { gradient: Gradient | null } } | null>;
  /** The open page's canvases: its drawing, and the one above it that shows the selection's handles. */
  surfaces(): { drawing: HTMLCanvasElement; handles: HTMLCanvasElement } | null;
  /** The colours used in the open design, as #rrggbb. */
  designColours(): readonly string[];

  /** `commit` (true by default) makes the change one undo step. */
  setGradient(patch: GradientPatch, commit?: boolean): void;
  setGradientPreset(id: string, commit?: boolean): void;
  setGradientAngle(angle: number, commit?: boolean): void;

  /** Shows a change while the pointer rests on a tile, without an undo step. */
  previewLook(change: () => void): void;
  /** Puts back what the preview changed. */
  endPreview(): void;
  /** Ends the preview and makes the change for good, as one undo step. */
  choose(change: () => void): void;
}

/** Provided by the editor window; controls on other screens do without. */
export const CANVAS_BRIDGE = new InjectionToken<CanvasBridgeUse>('CanvasBridge');

/** A canvas bridge without a canvas, for tests and the gallery: keeps one gradient and counts its undo steps. */
export class FakeCanvasBridge implements CanvasBridgeUse {
  readonly selection = signal<{ effects: { gradient: Gradient | null } } | null>(null);
  readonly calls: [name: string, ...values: unknown[]][] = [];
  steps = 0;
  colours: string[] = [];
  canvases: ReturnType<CanvasBridgeUse['surfaces']> = null;
  private before: Gradient | null = null;

  constructor(gradient: Gradient | null = null) {
    this.selection.set({ effects: { gradient } });
  }

  surfaces(): ReturnType<CanvasBridgeUse['surfaces']> {
    return this.canvases;
  }

  designColours(): readonly string[] {
    return this.colours.flatMap((colour) => hex(colour) ?? []);
  }

  setGradient(patch: GradientPatch, commit = true): void {
    const gradient = this.selection()?.effects.gradient;
    this.calls.push(['setGradient', patch, commit]);
    if (!gradient) return;
    const stops = tidyStops(patch.stops ?? gradient.stops).map((stop) => ({
      ...stop,
      pos: Math.round(stop.pos),
    }));
    const turnsRadial = patch.style === 'radial' && gradient.style !== 'radial';
    this.write({ ...gradient, ...patch, ...(turnsRadial && { angle: 90 }), stops });
    if (commit) this.steps += 1;
  }

  setGradientPreset(id: string, commit = true): void {
    this.calls.push(['setGradientPreset', id, commit]);
    const preset = GRADIENT_PRESETS.find((one) => one.id === id);
    if (!preset) return;
    const { style, angle } = preset;
    this.setGradient({ on: true, style, angle, stops: presetStops(preset) }, commit);
  }

  setGradientAngle(angle: number, commit = true): void {
    this.setGradient({ on: true, style: 'linear', angle }, commit);
  }

  previewLook(change: () => void): void {
    this.endPreview();
    this.before = this.selection()?.effects.gradient ?? null;
    change();
  }

  endPreview(): void {
    if (this.before) this.write(this.before);
    this.before = null;
  }

  choose(change: () => void): void {
    this.endPreview();
    change();
  }

  private write(gradient: Gradient): void {
    this.selection.set({ effects: { gradient } });
  }
}
