import { booleanAttribute, Component, computed, input, output, signal, type OnDestroy } from '@angular/core';
import { AngleField } from './angle-field.component.ts';
import { ArrowKeys } from '../../keys-and-pointer/arrow-keys.ts';
import { ChipRow } from '../../lists/chip-row.ts';
import { ColorField } from '../color-field.component.ts';
import type { Gradient, GradientChange } from '../colour.ts';
import { EdgeScroll } from '../../lists/edge-scroll.ts';
import {
  GRADIENT_CATEGORIES,
  GRADIENT_PRESETS,
  gradientsIn,
  presetOf,
  presetStops,
  type GradientCategory,
} from './gradient-presets.ts';
import { HsvPicker } from '../hsv-picker.component.ts';
import { Icon } from '../../icons/icon.component.ts';
import { Slider } from '../../fields/slider.component.ts';
import { squareFill } from './stop-bar.ts';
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
  /** With `preset` it is the ready-made gradient that the pointer rests on; null when that has gone on. */
  readonly preview = output<GradientChange | null>();
  readonly commit = output<GradientChange>();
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
    this.preview.emit(null);
  }

  /** Fingers have no way to rest on a tile. */
  protected peek(event: PointerEvent, id: string): void {
    if (event.pointerType !== 'touch') this.preview.emit(changeTo(id));
  }

  protected take(id: string): void {
    this.preview.emit(null);
    this.commit.emit(changeTo(id));
  }
}

function changeTo(preset: string): GradientChange {
  const found = GRADIENT_PRESETS.find(({ id }) => id === preset)!;
  const { style, angle } = found;
  return { patch: { on: true, style, angle, stops: presetStops(found) }, preset };
}
