import { Component, computed, inject, signal, type OnDestroy } from '@angular/core';
import { AngleField } from '../../../ui/angle-field.component.ts';
import { ArrowKeys } from '../../../ui/arrow-keys.ts';
import { CANVAS_BRIDGE } from '../../../ui/canvas-bridge-use.ts';
import { ChipRow } from '../../../ui/chip-row.ts';
import { ColorField } from '../../../ui/color-field.component.ts';
import type { GradientPatch } from '../../../ui/colour.ts';
import { EdgeScroll } from '../../../ui/edge-scroll.ts';
import {
  GRADIENT_CATEGORIES,
  gradientsIn,
  presetOf,
  presetStops,
  type GradientCategory,
} from '../../../ui/gradient-presets.ts';
import { HsvPicker } from '../../../ui/hsv-picker.component.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { Slider } from '../../../ui/slider.component.ts';
import { squareFill } from '../../../ui/stop-bar.ts';
import { GradientStopsEditor } from './gradient-stops.component.ts';

/** Clockwise; the angles count as the canvas engine does. */
const DIRECTIONS: readonly { name: string; angle: number }[] = [
  { name: 'To the right', angle: 180 },
  { name: 'To the bottom right', angle: 225 },
  { name: 'Down', angle: 270 },
  { name: 'To the bottom left', angle: 315 },
  { name: 'To the left', angle: 0 },
  { name: 'To the top left', angle: 45 },
  { name: 'Up', angle: 90 },
  { name: 'To the top right', angle: 135 },
];

/** The selected element's gradient: ready-made ones to try and choose, and everything about the one it has. */
@Component({
  selector: 'pellu-gradient-fill',
  imports: [
    AngleField,
    ArrowKeys,
    ChipRow,
    ColorField,
    EdgeScroll,
    GradientStopsEditor,
    HsvPicker,
    Icon,
    Slider,
  ],
  templateUrl: './gradient-fill.component.html',
  styleUrl: './gradient-fill.component.css',
})
export class GradientFill implements OnDestroy {
  protected readonly categories = GRADIENT_CATEGORIES;
  protected readonly directions = DIRECTIONS;
  protected readonly cat = signal<GradientCategory>('All');
  protected readonly presets = computed(() =>
    gradientsIn(this.cat()).map((preset) => ({
      ...preset,
      fill: squareFill({ ...preset, stops: presetStops(preset) }),
    })),
  );
  protected readonly bridge = inject(CANVAS_BRIDGE);
  protected readonly gradient = computed(() => this.bridge.selection()?.effects.gradient ?? null);
  protected readonly inUse = computed(() => presetOf(this.gradient())?.id);

  ngOnDestroy(): void {
    this.bridge.endPreview();
  }

  /** Fingers have no way to rest on a tile. */
  protected peek(event: PointerEvent, id: string): void {
    if (event.pointerType !== 'touch')
      this.bridge.previewLook(() => this.bridge.setGradientPreset(id, false));
  }

  protected take(id: string): void {
    this.bridge.choose(() => this.bridge.setGradientPreset(id));
  }

  protected set(patch: GradientPatch, commit: boolean): void {
    this.bridge.setGradient(patch, commit);
  }
}
