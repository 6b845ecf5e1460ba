import { Component, computed, inject, input, signal } from '@angular/core';
import { CANVAS_BRIDGE } from '../../../ui/canvas-bridge-use.ts';
import { ColorField } from '../../../ui/color-field.component.ts';
import type { Stop } from '../../../ui/colour.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { ModelValue } from '../../../ui/model-value.ts';
import { NumKeys } from '../../../ui/num-keys.ts';
import { typedNumber } from '../../../ui/rounding.ts';
import { moveStop, recolourStop, removeStop } from '../../../ui/stop-bar.ts';
import { StopBar } from '../../../ui/stop-bar.component.ts';

/** The colours of the selected element's gradient, written straight to the element. */
@Component({
  selector: 'pellu-gradient-stops',
  imports: [ColorField, Icon, ModelValue, NumKeys, StopBar],
  template: `
    @if (stops(); as stops) {
      <pellu-stop-bar [stops]="stops" [(chosen)]="picked" (edit)="write($event.stops, $event.commit)" />
      @if (!compact()) {
        <p class="muted">{{ stops.length }} colours · click the bar to add one</p>
        <pellu-color-field
          [showPalette]="false"
          [value]="at()!.color"
          (preview)="setColour($event, false)"
          (pick)="setColour($event, true)"
        />
        <div class="row">
          <label>
            At
            <span class="field-frame">
              <input
                type="text"
                inputmode="numeric"
                class="number"
                min="0"
                max="100"
                pelluNumKeys
                [pelluValue]="position()"
                (change)="setPos($event)"
              />%
            </span>
          </label>
          <button
            type="button"
            class="icon-button"
            [title]="stops.length > 2 ? 'Remove this colour' : 'A gradient needs two colours'"
            [disabled]="stops.length <= 2"
            (click)="remove()"
          >
            <pellu-icon name="bin" />
          </button>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
    p {
      font-size: var(--type-small);
    }
    .row,
    label {
      display: flex;
      align-items: center;
      gap: var(--space-2);
    }
    label {
      flex: 1;
      color: var(--muted);
    }
    .field-frame {
      width: 58px;
    }
  `,
})
export class GradientStopsEditor {
  /** The bar alone, for a panel with pickers of its own. */
  readonly compact = input(false);

  protected readonly picked = signal(0);
  protected readonly stops = computed(() => this.bridge.selection()?.effects.gradient?.stops);
  /** The chosen stop. */
  readonly at = computed(() => this.stops()?.[this.index()]);
  protected readonly position = computed(() => Math.round(this.at()?.pos ?? 0));
  private readonly index = computed(() => Math.min(this.picked(), (this.stops()?.length ?? 1) - 1));
  private readonly bridge = inject(CANVAS_BRIDGE);

  setColour(color: string, commit: boolean): void {
    const stops = this.stops();
    if (stops) this.write(recolourStop(stops, this.index(), color), commit);
  }

  protected setPos(event: Event): void {
    const pos = typedNumber((event.target as HTMLInputElement).value.replace('%', ''));
    const stops = this.stops();
    if (pos === null || !stops) return;
    const moved = moveStop(stops, this.index(), pos);
    this.write(moved.stops, true, moved.at);
  }

  protected remove(): void {
    const stops = this.stops();
    if (stops) this.write(removeStop(stops, this.index()), true, Math.max(0, this.index() - 1));
  }

  protected write(stops: Stop[], commit: boolean, focus?: number): void {
    this.bridge.setGradient({ stops }, commit);
    if (focus !== undefined) this.picked.set(focus);
  }
}
