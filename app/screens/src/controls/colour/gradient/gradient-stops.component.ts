import { Component, computed, input, output, signal } from '@angular/core';
import type { Stop } from '../colour.ts';
import { Icon } from '../../icons/icon.component.ts';
import { ModelValue } from '../../fields/model-value.ts';
import { NumKeys } from '../../fields/num-keys.ts';
import { typedNumber } from '../../words-and-numbers/rounding.ts';
import { moveStop, recolourStop, removeStop } from './stop-bar.ts';
import { StopBar } from './stop-bar.component.ts';

/** The colours of a gradient on a bar, and the exact place of the chosen one. */
@Component({
  selector: 'pellu-gradient-stops',
  imports: [Icon, ModelValue, NumKeys, StopBar],
  template: `
    <pellu-stop-bar
      [stops]="stops()"
      [(chosen)]="picked"
      (preview)="preview.emit($event)"
      (commit)="commit.emit($event)"
    />
    @if (!compact()) {
      <p class="muted">{{ stops().length }} colours · click the bar to add one</p>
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
              data-unit="%"
              [pelluValue]="position()"
              (change)="setPos($event)"
            />%
          </span>
        </label>
        <button
          type="button"
          class="icon-button"
          [title]="stops().length > 2 ? 'Remove this colour' : 'A gradient needs two colours'"
          [disabled]="stops().length <= 2"
          (click)="remove()"
        >
          <pellu-icon name="bin" />
        </button>
      </div>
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
  readonly stops = input.required<readonly Stop[]>();
  /** The bar alone. */
  readonly compact = input(false);

  /** All colours, while one is being dragged. */
  readonly preview = output<Stop[]>();
  readonly commit = output<Stop[]>();

  protected readonly picked = signal(0);
  /** The chosen stop. */
  readonly at = computed(() => this.stops()[this.index()]);
  protected readonly position = computed(() => Math.round(this.at()?.pos ?? 0));
  private readonly index = computed(() => Math.min(this.picked(), this.stops().length - 1));

  /** All colours, with this one at the chosen place. */
  withColour(color: string): Stop[] {
    return recolourStop(this.stops(), this.index(), color);
  }

  protected setPos(event: Event): void {
    const pos = typedNumber((event.target as HTMLInputElement).value);
    if (pos === null) return;
    const moved = moveStop(this.stops(), this.index(), pos);
    this.#write(moved.stops, moved.at);
  }

  protected remove(): void {
    this.#write(removeStop(this.stops(), this.index()), Math.max(0, this.index() - 1));
  }

  #write(stops: Stop[], chosen: number): void {
    this.commit.emit(stops);
    this.picked.set(chosen);
  }
}
