import { Component, computed, input, output } from '@angular/core';
import { ArrowKeys } from '../keys-and-pointer/arrow-keys.ts';
import { ColorField } from './color-field.component.ts';
import { colourKey, presetGroups, usedGroups, type Swatches } from './colour-groups.ts';
import { CustomColour } from './custom-colour.component.ts';

/** Colours to choose from, five to a row, under a large colour field where the caller wants one. */
@Component({
  selector: 'pellu-colour-grid',
  imports: [ArrowKeys, ColorField, CustomColour],
  template: `
    @if (field()) {
      <pellu-color-field
        data-colour-field
        [class]="'cg-field ' + fieldClass()"
        [large]="true"
        [opens]="opens()"
        [showPalette]="false"
        [value]="value() ?? '#000000'"
        [alpha]="alpha()"
        (preview)="preview.emit($event)"
        (commit)="commit.emit($event)"
        (alphaChange)="alphaChange.emit($event)"
      />
    }
    @if (note()) {
      <p class="words">{{ note() }}</p>
    }
    @for (group of groups(); track group.id) {
      <div class="group">
        @if (group.title) {
          <h4 class="heading">{{ group.title }}</h4>
        }
        <div
          class="row"
          pelluArrowKeys
          [class.presets]="group.id === 'solid'"
          [class.has-custom]="group.custom && opens()"
        >
          @if (group.custom && opens()) {
            <pellu-custom-colour
              data-colour-any
              [class]="customClass()"
              [value]="value()"
              [active]="!!value() && !inSwatches()"
              (preview)="preview.emit($event)"
              (commit)="commit.emit($event)"
            />
          }
          <div
            class="list"
            role="listbox"
            [attr.data-colour-group]="group.id"
            [attr.aria-label]="group.title ?? 'Colours'"
          >
            @for (colour of group.colours; track $index) {
              <button
                type="button"
                class="sw swatch round"
                role="option"
                [class.on]="same(colour)"
                [class.in-design]="marked().has(key(colour))"
                [title]="colour"
                [attr.aria-label]="'Colour ' + colour"
                [attr.aria-selected]="same(colour)"
                [attr.data-colour]="colour"
                [attr.data-shape-colour]="group.id === 'solid' && kind() === 'shape' ? colour : null"
                [attr.data-border-colour]="group.id === 'solid' && kind() === 'border' ? colour : null"
                [style.--colour]="colour"
                (click)="commit.emit(colour)"
              ></button>
            }
          </div>
        </div>
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 14px;
      container-type: inline-size;
    }
    .words {
      color: var(--muted);
      font-size: var(--type-small);
    }
    .group {
      display: grid;
      gap: var(--space-2);
    }
    .heading {
      margin: 0;
    }
    .row {
      display: grid;
      grid-template-columns: repeat(5, min(36px, (100cqi - 40px) / 5));
      gap: 10px;
    }
    /* Its colours stand in the row, beside the one that people mix themselves. */
    .list {
      display: contents;
    }
    .sw {
      aspect-ratio: 1;
      transition: transform var(--quick) var(--ease);
    }
    .sw:hover {
      transform: scale(1.06);
    }
    .sw.in-design {
      box-shadow:
        inset 0 0 0 1px var(--rim),
        inset 0 0 0 3px var(--colour),
        inset 0 0 0 5px #ffffff,
        inset 0 0 0 6px #00000040;
    }
  `,
})
export class ColourGrid {
  readonly value = input<string | null>(null);
  readonly swatches = input<Swatches>([]);
  readonly recent = input<readonly string[]>([]);
  readonly design = input<readonly string[]>([]);
  readonly field = input(false);
  /** The field and the button for any colour open a picker. Turn it off where one stands open above the grid. */
  readonly opens = input(true);
  readonly alpha = input<number | null>(null);
  readonly fieldClass = input('');
  readonly customClass = input('');
  /** What the swatches colour; page scripts find them by it. */
  readonly kind = input<'shape' | 'border' | null>(null);
  /** Colours to mark as used already, each in the form of `colourKey`. */
  readonly marked = input<ReadonlySet<string>>(new Set());
  readonly note = input<string | null>(null);
  readonly preview = output<string>();
  readonly commit = output<string>();
  readonly alphaChange = output<number>();

  protected readonly key = colourKey;
  private readonly presets = computed(() => presetGroups(this.swatches(), this.opens()));
  protected readonly groups = computed(() => [
    ...this.presets(),
    ...usedGroups(this.design(), this.recent()),
  ]);
  protected readonly inSwatches = computed(() =>
    this.presets().some(({ colours }) => colours.some(this.same)),
  );
  private readonly inUse = computed(() => colourKey(this.value() ?? ''));

  protected readonly same = (colour: string): boolean => colourKey(colour) === this.inUse();
}
