/*
 * Lets a shape be filled with a drawn pattern. Tiles set a ready-made one by its id and can be
 * tried out by pointing at them; LookPreviews runs those changes. Once the shape has a pattern,
 * fields and sliders appear that change one property at a time. Both ways end in
 * PatternFills.setPatternFill, and what is shown is read back from patternFillOn.
 */
import { Component, computed, inject } from '@angular/core';
import { PATTERN_FILLS, patternSwatchSvg, type PatternFill } from '@vantelle/canvas-engine';
import { svgUrl } from '@vantelle/design-format';
import { OpenPage } from '../../../page/open-page.ts';
import { PatternFills } from '../../../page/shapes/pattern-fills.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

const picture = (pattern: PatternFill): string => svgUrl(patternSwatchSvg(pattern, 72));

/**
 * Made once when the module loads and shared by every panel, so opening the panel draws no
 * swatches again.
 */
const TILES = PATTERN_FILLS.map((preset) => ({ ...preset, picture: picture(preset.params) }));

/**
 * The limits are in the pattern's own numbers, and scale is the factor for showing them: Strength
 * goes from 0.05 to 1, which times 100 reads as 5 to 100 %. The usual value fills in where the
 * pattern leaves a property out; a 0 that is set stays 0.
 */
const SLIDERS = [
  { key: 'scale', label: 'Size', min: 10, max: 400, step: 5, unit: '%', usual: 100, scale: 1 },
  { key: 'spacing', label: 'Room between', min: 0, max: 100, step: 1, unit: '', usual: 0, scale: 1 },
  { key: 'rotation', label: 'Angle', min: 0, max: 180, step: 5, unit: '°', usual: 0, scale: 1 },
  { key: 'opacity', label: 'Strength', min: 0.05, max: 1, step: 0.05, unit: '%', usual: 1, scale: 100 },
] as const;

/**
 * The literal keys let the template read pattern[one.key] and pass the same key to change.
 */
const COLOURS = [
  { key: 'color', label: 'Colour' },
  { key: 'background', label: 'Behind it' },
] as const;

/** Drawn patterns in place of a shape's colour: ready-made ones, and all about the one that it has. */
@Component({
  selector: 'pellu-pattern-fill',
  imports: [ColorField, Slider],
  template: `
    <div class="tiles" (pointerleave)="lookPreviews.endPreview()">
      @for (one of tiles; track one.id) {
        <button
          type="button"
          [attr.data-pattern-fill]="one.id"
          [title]="one.group + ': ' + one.name"
          [attr.aria-label]="one.name + ' pattern'"
          [attr.aria-pressed]="one.id === preset()"
          (pointerenter)="lookPreviews.preview(fill(one.id, { live: true }))"
          (click)="lookPreviews.commit(fill(one.id))"
        >
          <i><img alt="" [src]="one.picture" /></i>
        </button>
      }
    </div>
    @if (pattern(); as pattern) {
      @for (one of colours; track one.key) {
        <div class="line">
          {{ one.label }}
          <pellu-color-field
            [compact]="true"
            [value]="pattern[one.key]"
            (preview)="change(one.key, $event, { live: true })"
            (commit)="change(one.key, $event)"
          />
        </div>
      }
      @for (one of sliders; track one.key) {
        <pellu-slider
          [label]="one.label"
          [min]="one.min"
          [max]="one.max"
          [step]="one.step"
          [unit]="one.unit"
          [scale]="one.scale"
          [value]="pattern[one.key] ?? one.usual"
          (preview)="change(one.key, $event, { live: true })"
          (commit)="change(one.key, $event)"
        />
      }
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    :host {
      padding: 0;
    }
    .tiles {
      grid-template-columns: repeat(4, 1fr);
      gap: var(--space-2);
    }
    .tiles > button > i {
      height: auto;
      aspect-ratio: 1;
    }
    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class PatternFillPanel {
  protected readonly page = inject(OpenPage);
  readonly #patternFills = inject(PatternFills);
  /**
   * The template ends the preview when the pointer leaves the whole block of tiles. Going from one
   * tile to the next just starts the next preview.
   */
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly tiles = TILES;
  protected readonly sliders = SLIDERS;
  protected readonly colours = COLOURS;
  protected readonly pattern = computed(() => this.#patternFills.patternFillOn());
  /** The ready-made pattern of this drawing in these colours; its size and angle may differ. */
  protected readonly preset = computed(() => {
    // The empty object lets this be taken apart when the shape has no pattern.
    const { kind, color, background } = this.pattern() ?? {};
    // Size, spacing and strength are not compared, so moving those sliders leaves the tile
    // pressed, while another colour releases it.
    const alike = PATTERN_FILLS.filter(
      ({ params }) => params.kind === kind && params.color === color && params.background === background,
    );
    // Rotation only settles a tie. If two alike presets are turned by 0 and 45, a pattern at 45
    // marks the second, and one at 30 falls back to the first. With none alike the id is undefined
    // and no tile is pressed.
    return (alike.find(({ params }) => params.rotation === this.pattern()?.rotation) ?? alike[0])?.id;
  });

  /**
   * Returns the change without making it, since LookPreviews takes a function to run: a live one
   * when a tile is pointed at, a final one on a click.
   */
  protected fill(preset: string, how?: Ending): () => Promise<boolean> {
    return () => this.#patternFills.setPatternFill({ preset }, how);
  }

  /**
   * Sends just the property that changed, for example { scale: 150 }. The promise is not awaited,
   * so this returns before the change has to be done.
   */
  protected change(key: keyof PatternFill, value: string | number, how?: Ending): void {
    void this.#patternFills.setPatternFill({ [key]: value }, how);
  }
}
