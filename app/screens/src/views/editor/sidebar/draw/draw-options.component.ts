import { Component, computed, inject, input } from '@angular/core';
import { copiesOf, SYMMETRIES } from '@vantelle/design-format/ink/symmetry';
import { DRAW_TOOLS, EraserSettings, PenSettings, type DrawToolId } from '../../../../shared/pens/index.ts';
import { QHelp } from '../../../../controls/floating/tooltips/qhelp.component.ts';
import { PenWidths } from '../../tools/draw/pen-widths.ts';
import { Replay } from './replay.component.ts';
import { TracePhoto } from './trace-photo.component.ts';

const HELP = {
  tidy: 'Every line, arrow, circle, rectangle or triangle you draw is straightened.',
  hold: 'Or hold the pen still at the end of a stroke to straighten that one.',
  undo: ' Undo brings back the hand-drawn one.',
  part: 'Drag over a drawing to rub out what the eraser passes over; the rest of the stroke stays. A stroke drawn with pressure is taken whole. Undo brings it back.',
  whole:
    'Click a drawing to remove it, or drag across several. Only strokes drawn here are erased; Undo brings them back.',
  pen: 'Draw on the page. A lets you select and move what you have drawn, and Escape ends drawing.',
  select: 'Choose a drawing to move, colour or delete it. A pen from the dock goes on drawing.',
  pressure: 'Press harder for a wider line. It needs a stylus; a mouse always draws evenly.',
};

/** What can be set about the tool in hand, besides its colour and width. */
@Component({
  selector: 'pellu-draw-options',
  imports: [EraserSettings, QHelp, Replay, TracePhoto],
  templateUrl: './draw-options.component.html',
  styleUrl: './draw-options.component.css',
})
export class DrawOptions {
  /** Null while the person selects. */
  readonly tool = input.required<DrawToolId | null>();
  /** What was chosen on the page before drawing began. */
  readonly chosen = input('');
  protected readonly drawing = inject(PenSettings);
  protected readonly units = inject(PenWidths).units;
  protected readonly symmetries = SYMMETRIES;
  protected readonly help = HELP;
  protected readonly name = computed(() => DRAW_TOOLS.find(({ id }) => id === this.tool())?.name ?? 'Select');
  protected readonly toolHelp = computed(() => {
    if (this.tool() === 'eraser') return this.drawing.eraser().part ? HELP.part : HELP.whole;
    return this.tool() ? HELP.pen : HELP.select;
  });
  protected readonly tidyHelp = computed(() => (this.drawing.tidy() ? HELP.tidy : HELP.hold) + HELP.undo);
  protected readonly symmetryHelp = computed(() => {
    const copies = copiesOf(this.drawing.mirror());
    const times = copies === 1 ? 'several times' : `${copies} times`;
    return `Each stroke is drawn ${times} about the page’s middle, as one drawing. The guide lines are only on screen.`;
  });
}
