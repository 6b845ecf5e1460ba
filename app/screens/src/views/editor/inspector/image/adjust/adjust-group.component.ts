import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { isChanged, type AdjustGroup } from './adjust-groups.table.ts';

/** A new value for one of the amounts. */
export interface AmountChange<Key extends string> {
  key: Key;
  value: number;
}

/** Amounts under a title that folds: each has a slider and a way back to none. What else belongs there stands inside. */
@Component({
  selector: 'pellu-adjust-group',
  imports: [Icon, Slider],
  template: `
    <details [open]="group().open" [attr.data-adjust-group]="group().id">
      <summary>
        {{ group().title }}
        @if (isMarked()) {
          <i class="mark" title="Changed"></i>
        }
      </summary>
      <div class="fields">
        @for (slider of group().sliders; track slider.key) {
          <div class="resettable">
            <pellu-slider
              [cls]="'adjust-' + slider.key"
              [label]="slider.label"
              [unit]="slider.unit ?? ''"
              [min]="slider.min"
              [max]="1"
              [step]="slider.step"
              [scale]="slider.scale"
              [value]="now()[slider.key]"
              (preview)="preview.emit({ key: slider.key, value: $event })"
              (commit)="commit.emit({ key: slider.key, value: $event })"
            />
            <button
              type="button"
              class="icon-button"
              [title]="'Reset ' + slider.label.toLowerCase()"
              [attr.data-adjust-reset]="slider.key"
              [disabled]="now()[slider.key] === 0"
              (click)="commit.emit({ key: slider.key, value: 0 })"
            >
              <pellu-icon name="undo" [size]="14" />
            </button>
          </div>
        }
        <ng-content />
      </div>
    </details>
  `,
  styleUrl: './adjust-group.component.css',
})
export class AdjustGroupView<Key extends string> {
  readonly group = input.required<AdjustGroup<Key>>();
  readonly now = input.required<Readonly<Record<Key, number>>>();
  /** What stands inside was changed, too. */
  readonly changed = input(false, { transform: booleanAttribute });
  readonly preview = output<AmountChange<Key>>();
  readonly commit = output<AmountChange<Key>>();
  protected readonly isMarked = computed(() => this.changed() || isChanged(this.now(), this.group()));
}
