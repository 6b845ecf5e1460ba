/*
 * Changes a piece of line art by its three parts: the body, the start and the end. The tiles for
 * the body are drawn with the line's present ends, those for an end on a straight line with
 * nothing at its other side. A click sends LineArtDrawing just the parts that change, and the
 * pressed tiles follow from the selection. Swapping sends both ends in one change, each taken from
 * the same reading, and is disabled when they are equal.
 */
import type { LineEnd, LineParts } from '@vantelle/artwork';
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LineArtDrawing } from '../../../page/lines-and-tables/line-art-drawing.ts';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { LineArtPicture } from './line-art-picture.component.ts';
import { LINE_BODIES, LINE_ENDS } from './line-styles.table.ts';

/** Each end of a line, with the part of its picture that shows it. */
const SIDES = [
  { key: 'start', name: 'Start', box: '0 6 36 28' },
  { key: 'end', name: 'End', box: '44 6 36 28' },
] as const;

/** The course of a piece of line art, and what it ends in. */
@Component({
  selector: 'pellu-line-art-parts',
  imports: [Icon, LineArtPicture],
  template: `
    @if (art(); as art) {
      <div class="tiles" role="group" aria-label="Course">
        @for (one of bodies; track one.id) {
          <button
            type="button"
            [attr.data-body]="one.id"
            [attr.aria-pressed]="one.id === art.body"
            (click)="lineArtDrawing.setLineArt({ body: one.id })"
          >
            <i><pellu-line-art-picture [parts]="{ body: one.id, start: art.start, end: art.end }" /></i>
            {{ one.name }}
          </button>
        }
      </div>
      @for (side of sides; track side.key) {
        <div class="block">
          <h4 class="heading">{{ side.name }}</h4>
          <div class="tiles ends" role="group" [attr.aria-label]="side.name">
            @for (one of ends; track one.id) {
              <button
                type="button"
                [title]="one.name"
                [attr.aria-label]="side.name + ': ' + one.name"
                [attr.data-end]="side.key + ':' + one.id"
                [attr.aria-pressed]="one.id === art[side.key]"
                (click)="lineArtDrawing.setLineArt(endedBy(side.key, one.id))"
              >
                <i>
                  <pellu-line-art-picture [parts]="straight(side.key, one.id)" [box]="side.box" />
                </i>
              </button>
            }
          </div>
        </div>
      }
      <button
        type="button"
        class="button small"
        [disabled]="art.start === art.end"
        (click)="lineArtDrawing.setLineArt({ start: art.end, end: art.start })"
      >
        <pellu-icon name="flip-across" [size]="14" />
        Swap the ends
      </button>
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    :host {
      padding: 0;
    }
    .ends {
      grid-template-columns: repeat(5, 1fr);
    }
    .tiles.ends > button > i {
      height: 34px;
    }
    .button {
      justify-self: start;
    }
  `,
})
export class LineArtParts {
  protected readonly page = inject(OpenPage);
  protected readonly lineArtDrawing = inject(LineArtDrawing);
  protected readonly bodies = LINE_BODIES;
  protected readonly ends = LINE_ENDS;
  /**
   * The key of a side is also the name of its field in the reading, so art[side.key] gives the end
   * to mark as pressed.
   */
  protected readonly sides = SIDES;
  /**
   * Nothing is drawn while the selection has no line art.
   */
  protected readonly art = computed(() => this.page.selection()?.lineArt);

  /**
   * The computed key leaves one field in the result: for the side 'start' it is { start: end },
   * with neither body nor other end, so a click on an end tile does not ask for those to change.
   */
  protected readonly endedBy = (side: 'start' | 'end', end: LineEnd): Partial<LineParts> => ({ [side]: end });

  /**
   * Used for the pictures on the end tiles, not for what a click sends. The spread has to come
   * last: for the side 'end' it replaces the 'none' given above and leaves start at 'none'. Placed
   * first, it would be overwritten by the defaults, and the tiles would all show a bare line.
   */
  protected readonly straight = (side: 'start' | 'end', end: LineEnd): LineParts => ({
    body: 'straight',
    start: 'none',
    end: 'none',
    ...this.endedBy(side, end),
  });
}
