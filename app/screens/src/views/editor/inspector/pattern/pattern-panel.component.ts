import { Component, computed, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { OpenPage } from '../../page/open-page.ts';
import { Patterns } from '../../page/effects/patterns.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { PATTERN_LAYOUTS, PATTERN_SLIDERS, type PatternSlider } from './pattern-sliders.table.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** Repeats a picture or a text over the page. */
@Component({
  selector: 'pellu-pattern',
  imports: [ModelValue, Slider],
  template: `
    @if (pattern(); as pattern) {
      <label class="line switch">
        Repeat as a pattern
        <input
          #on
          type="checkbox"
          role="switch"
          [disabled]="busy()"
          [pelluValue]="pattern.on"
          (change)="toggle(on.checked)"
        />
      </label>
      @if (pattern.isAnimated) {
        <p class="hint">A GIF that is repeated stands still in the video.</p>
      }
      @if (pattern.on) {
        <div class="segmented" role="group" aria-label="Layout">
          @for (layout of layouts; track layout.name) {
            <button
              type="button"
              [title]="layout.title"
              [attr.aria-pressed]="
                layout.offsets.hOffset === pattern.hOffset && layout.offsets.vOffset === pattern.vOffset
              "
              (click)="patterns.setPatternLayout(layout.offsets)"
            >
              {{ layout.name }}
            </button>
          }
        </div>
        @for (section of sections; track section.title) {
          <section class="block">
            <h4>{{ section.title }}</h4>
            @for (field of section.fields; track field.key) {
              <pellu-slider
                [cls]="'pattern-' + field.key"
                [title]="field.title"
                [label]="field.label"
                [unit]="field.unit"
                [min]="field.min"
                [max]="field.max"
                [step]="field.step"
                [value]="pattern[field.key]"
                (preview)="set(field, $event, { live: true })"
                (commit)="set(field, $event)"
              />
            }
          </section>
        }
      } @else {
        <p class="hint">
          It covers the whole page, in rows and columns. What you change about one changes all.
        </p>
      }
    }
    @if (error(); as words) {
      <p class="trouble" role="alert">{{ words }}</p>
    }
  `,
  styleUrl: '../shared/panel.css',
  styles: `
    .switch {
      color: var(--ink);
      font-weight: 500;
    }
  `,
})
export class PatternPanel {
  protected readonly page = inject(OpenPage);
  protected readonly patterns = inject(Patterns);
  protected readonly layouts = PATTERN_LAYOUTS;
  protected readonly sections = PATTERN_SLIDERS;
  protected readonly busy = signal(false);
  protected readonly error = signal<string | null>(null);
  protected readonly pattern = computed(() => this.page.selection()?.pattern);

  protected async toggle(on: boolean): Promise<void> {
    this.busy.set(true);
    this.error.set(null);
    try {
      await this.patterns.setPattern(on);
    } catch (error) {
      this.error.set(`Could not ${on ? 'make' : 'undo'} the pattern: ${ipcMessage(error)}`);
    } finally {
      this.busy.set(false);
    }
  }

  protected set({ key }: PatternSlider, value: number, how?: Ending): void {
    if (key === 'angle') this.patterns.setPatternAngle(value, how);
    else if (key === 'tileSize') this.patterns.setPatternTileSize(value, how);
    else this.patterns.setPatternLayout({ [key]: value }, how);
  }
}
