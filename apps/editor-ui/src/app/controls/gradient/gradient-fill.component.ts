import { booleanAttribute, Component, computed, input, output, signal, type OnDestroy } from '@angular/core';
import { AngleField } from '../angle-field.component.ts';
import { ArrowKeys } from '../arrow-keys.ts';
import { ChipRow } from '../chip-row.ts';
import { ColorField } from '../color-field.component.ts';
import type { Gradient, GradientEdit, GradientPatch } from '../colour.ts';
import { EdgeScroll } from '../edge-scroll.ts';
import {
  GRADIENT_CATEGORIES,
  GRADIENT_PRESETS,
  gradientsIn,
  presetOf,
  presetStops,
  type GradientCategory,
} from '../gradient-presets.ts';
import { HsvPicker } from '../hsv-picker.component.ts';
import { Icon } from '../icon.component.ts';
import { Slider } from '../slider.component.ts';
import { squareFill } from '../stop-bar.ts';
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

/** A gradient: ready-made ones to try and choose, and everything about the one that there is. */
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
  readonly gradient = input.required<Gradient | null>();
  /** Also tells the place of each colour as a number. */
  readonly exact = input(false, { transform: booleanAttribute });
  readonly edit = output<GradientEdit>();
  /** The ready-made gradient that the pointer rests on; null when it has gone on. */
  readonly tryOn = output<GradientEdit | null>();
  protected readonly categories = GRADIENT_CATEGORIES;
  protected readonly directions = DIRECTIONS;
  protected readonly cat = signal<GradientCategory>('All');
  protected readonly presets = computed(() =>
    gradientsIn(this.cat()).map((preset) => ({
      ...preset,
      fill: squareFill({ ...preset, stops: presetStops(preset) }),
    })),
  );

  protected readonly inUse = computed(() => presetOf(this.gradient())?.id);

  ngOnDestroy(): void {
    this.tryOn.emit(null);
  }

  /** Fingers have no way to rest on a tile. */
  protected peek(event: PointerEvent, id: string): void {
    if (event.pointerType !== 'touch') this.tryOn.emit(presetEdit(id, false));
  }

  protected take(id: string): void {
    this.tryOn.emit(null);
    this.edit.emit(presetEdit(id, true));
  }

  protected set(patch: GradientPatch, commit: boolean): void {
    this.edit.emit({ patch, commit });
  }
}

function presetEdit(preset: string, commit: boolean): GradientEdit {
  const found = GRADIENT_PRESETS.find(({ id }) => id === preset)!;
  const { style, angle } = found;
  return { patch: { on: true, style, angle, stops: presetStops(found) }, commit, preset };
}
