import { Component, computed, input, output } from '@angular/core';
import { ColorField } from '../../../controls/colour/color-field.component.ts';
import { alphaOf, keepAlpha, plainOf, withAlpha } from './alpha.ts';

/** A colour with its name. `preview` while the person is choosing, `commit` once they have: one step of undo. */
@Component({
  selector: 'pellu-colour-line',
  imports: [ColorField],
  template: `
    <div class="field">
      <span>{{ label() }}</span>
      <pellu-color-field
        [value]="plain()"
        [alpha]="alpha()"
        [showPalette]="false"
        (preview)="preview.emit(kept($event))"
        (commit)="commit.emit(kept($event))"
        (alphaChange)="commit.emit(seen($event))"
      />
    </div>
  `,
})
export class ColourLine {
  readonly label = input('Colour');
  readonly value = input.required<string>();
  /** Whether something may show through the colour. */
  readonly seeThrough = input(false);
  readonly preview = output<string>();
  readonly commit = output<string>();
  protected readonly plain = computed(() => plainOf(this.value()));
  protected readonly alpha = computed(() => (this.seeThrough() ? alphaOf(this.value()) : null));
  protected readonly kept = (colour: string): string =>
    this.seeThrough() ? keepAlpha(colour, this.value()) : colour;
  protected readonly seen = (alpha: number): string => withAlpha(this.value(), alpha);
}
