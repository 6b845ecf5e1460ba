/*
 * Edits the strokes of a drawing together, reading their colour and size from the first one. Sizes
 * are stored in the drawing's own plane: `lookOf` multiplies by `planeScale` to show pixels, and
 * `thick` divides by it on the way back. Colour and size patches replace the whole list of
 * strokes, while opacity belongs to the clip.
 */
import { Component, computed, inject } from '@angular/core';
import {
  isDrawing,
  planeScale,
  resized,
  type ClipPatch,
  type DrawingClip,
} from '@vantelle/design-format/video/index';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ColourLine } from '../../../../shared/studio/inspector/colour-line.component.ts';
import { ClipEditing } from '../clip-editing.ts';

/**
 * Stands in when a drawing has no strokes, and gives `lookOf` its return type.
 */
const BLANK = { color: '#222222', size: 2, isMixed: false };

/** What the strokes of a drawing look like, as its first one does. */
function lookOf(clip: DrawingClip): typeof BLANK {
  const [first, ...others] = clip.strokes;
  if (!first) return BLANK;
  // The size is rounded to half pixels to match the slider's step: 3 at a scale of 1.1 is 3.3 and
  // shows as 3.5. `isMixed` compares the stored values, so strokes can count as different although
  // they would show the same size.
  return {
    color: first.color,
    size: Math.round(first.size * planeScale(clip) * 2) / 2,
    isMixed: others.some(({ color, size }) => color !== first.color || size !== first.size),
  };
}

/** Colour and size of all strokes of a drawing at once. */
@Component({
  selector: 'pellu-video-drawing-section',
  imports: [ColourLine, Slider],
  template: `
    @if (clip(); as clip) {
      @let look = lookOf(clip);
      <pellu-colour-line
        [value]="look.color"
        (preview)="editing.preview(coloured(clip, $event))"
        (commit)="editing.commit(coloured(clip, $event))"
      />
      <pellu-slider
        label="Size"
        unit="px"
        [min]="0.5"
        [max]="most(look.size)"
        [step]="0.5"
        [value]="look.size"
        (preview)="editing.preview(thick(clip, $event))"
        (commit)="editing.commit(thick(clip, $event))"
      />
      <pellu-slider
        label="Opacity"
        unit="%"
        [min]="0"
        [max]="100"
        [value]="percent(clip.opacity)"
        (preview)="editing.preview({ opacity: $event / 100 })"
        (commit)="editing.commit({ opacity: $event / 100 })"
      />
      @if (look.isMixed) {
        <p class="hint">The strokes differ. A change here makes them alike.</p>
      }
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class DrawingSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return isDrawing(clip) ? clip : null;
  });
  protected readonly lookOf = lookOf;
  protected readonly percent = (share: number): number => Math.round(share * 100);
  /**
   * The slider ends at 60 or, for a thicker first stroke, just far enough to hold its size: 72.5
   * gives 73.
   */
  protected readonly most = (size: number): number => Math.max(60, Math.ceil(size));

  /**
   * Copies each stroke, so the strokes of the current clip stay as they are during a preview.
   */
  protected readonly coloured = ({ strokes }: DrawingClip, color: string): ClipPatch => ({
    strokes: strokes.map((stroke) => ({ ...stroke, color })),
  });

  protected thick(clip: DrawingClip, size: number): ClipPatch {
    // Must be the same scale as in `lookOf`, or the slider would jump after a change. At a scale
    // of 1.5, a typed 3 px is passed on as 2.
    const scale = planeScale(clip);
    return { strokes: clip.strokes.map((stroke) => resized(stroke, size / scale)) };
  }
}
