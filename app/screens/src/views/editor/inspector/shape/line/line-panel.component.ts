/*
 * Shows the fields for a selected line, a selected table, or both at once, since each block of the
 * template asks for its own part of the selection. The values come from the page's selection and
 * every change goes back through Lines, so the panel keeps no copy that could fall out of step.
 * The thickness slider sends live widths while it moves and a plain one at the end. Style tiles
 * appear where the line can be dashed.
 */
import type { LineStyle } from '@vantelle/artwork';
import { Component, computed, inject } from '@angular/core';
import { dashesOf } from '../../../page/paint/border-dashes.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { Lines } from '../../../page/lines-and-tables/lines.ts';
import { ContextActions } from '../../../page-menu/context-actions.ts';
import { TABLE_MAX } from '../../../page/elements/table-cells.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../../../controls/fields/num-keys.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { DashPicture } from '../border/dash-picture.component.ts';
import { fineUnit } from '../../shared/effects/fine-unit.ts';
import { LineArtParts } from './line-art-parts.component.ts';
import { LINE_STYLES } from './line-styles.table.ts';

/** How a line is drawn, and the cells of a table. */
@Component({
  selector: 'pellu-line-panel',
  imports: [DashPicture, LineArtParts, ModelValue, NumKeys, Slider],
  template: `
    @if (line(); as line) {
      @if (line.canBeDashed) {
        <div class="tiles">
          @for (one of styles; track one.id) {
            <button
              type="button"
              [attr.data-line]="one.id"
              [attr.aria-pressed]="one.id === line.style"
              (click)="lines.setLineStyle(one.id)"
            >
              <i><pellu-dash-picture [dashes]="dashes(one.id)" /></i>
              {{ one.name }}
            </button>
          }
        </div>
      }
      <pellu-line-art-parts />
      <pellu-slider
        [label]="table() ? 'Line thickness' : 'Thickness'"
        [min]="thinnest().least"
        [step]="thinnest().step"
        [max]="40"
        [unit]="fine().unit"
        [scale]="fine().scale"
        [decimals]="fine().decimals"
        [value]="line.width"
        (preview)="lines.setLineWidth($event, { live: true })"
        (commit)="lines.setLineWidth($event)"
      />
    }
    @if (table(); as table) {
      <div class="cells">
        <label class="field-frame">
          Rows
          <input
            #rows
            inputmode="numeric"
            min="1"
            pelluNumKeys
            [attr.max]="most"
            [pelluValue]="table.rows"
            (change)="lines.setTableGrid({ rows: count(rows) })"
          />
        </label>
        <label class="field-frame">
          Columns
          <input
            #cols
            inputmode="numeric"
            min="1"
            pelluNumKeys
            [attr.max]="most"
            [pelluValue]="table.cols"
            (change)="lines.setTableGrid({ cols: count(cols) })"
          />
        </label>
      </div>
      <p class="hint">
        Double-click a cell to write in it{{
          hasMenu ? ', right-click it to add or delete rows and columns' : ''
        }}. Resize the table on the page to change its cells; the lines keep their thickness.
      </p>
    }
    <p class="hint">The line's colour is its Colour.</p>
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .cells {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-2);
    }
    .field-frame {
      padding-left: 9px;
    }
  `,
})
export class LinePanel {
  protected readonly page = inject(OpenPage);
  protected readonly lines = inject(Lines);
  /**
   * Read once when the panel is created. It decides whether the hint mentions the right-click
   * menu.
   */
  protected readonly hasMenu = inject(ContextActions).available;
  protected readonly fine = fineUnit();
  /** In print a line may be a hair, however large the page's pixels are. */
  protected readonly thinnest = computed(() => {
    const { unit, scale } = this.fine();
    // Widths are kept in the page's own unit and multiplied by the scale for showing, so dividing
    // here makes the limits come out the same in points on any page. With a scale of 0.5 the least
    // width is 0.4 and the step 0.2, shown as 0.2 pt and 0.1 pt. Other units start at 1 and go in
    // whole steps.
    return unit === 'pt' ? { least: 0.2 / scale, step: 0.1 / scale } : { least: 1, step: 1 };
  });
  protected readonly styles = LINE_STYLES;
  /**
   * One limit serves both fields, as their max attribute.
   */
  protected readonly most = TABLE_MAX;
  /**
   * With nothing selected this is undefined, and the tiles, the line art parts and the slider are
   * left out. A table may have a line too, and then the slider's label changes to Line thickness.
   */
  protected readonly line = computed(() => this.page.selection()?.line);
  protected readonly table = computed(() => this.page.selection()?.table);

  /**
   * The 3 is fixed and does not follow the line's own width, so the pictures on the tiles stay the
   * same while the slider moves.
   */
  protected readonly dashes = (style: LineStyle) => dashesOf(style, 3);
  /** What is no number counts as one row or column. */
  protected readonly count = ({ value }: HTMLInputElement): number => Number(value) || 1;
}
