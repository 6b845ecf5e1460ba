/*
 * Offers the photo on the page for tracing and, once tracing has begun, a switch to hide it and a
 * button to stop. It keeps no state of its own: two computed values ask Tracing what to show, and
 * the clicks in the template call Tracing back. The template tries `traced` first, then
 * `candidate`, then falls to a plain note.
 */
import { Component, computed, inject, input } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Tracing } from '../../page/drawings/tracing.ts';
import { QHelp } from '../../../../controls/floating/tooltips/qhelp.component.ts';

/** A photo of the page to draw over. */
@Component({
  selector: 'pellu-trace-photo',
  imports: [QHelp],
  template: `
    <h4>
      Trace a photo
      <pellu-qhelp
        about="tracing"
        text="The photo is faded and locked while you draw over it. Stop tracing, and it is as it was."
      />
    </h4>
    @if (traced(); as photo) {
      <p>Tracing "{{ photo.name }}": faded and locked.</p>
      <label class="row">
        <input
          type="checkbox"
          role="switch"
          [checked]="photo.hidden"
          (change)="tracing.setTraceHidden(!photo.hidden)"
        />
        Hide photo
        <pellu-qhelp about="the hidden photo" [text]="photo.hidden ? help.hidden : help.shown" />
      </label>
      <button type="button" class="button small" (click)="tracing.stopTrace()">Stop tracing</button>
    } @else if (candidate(); as photo) {
      <button
        type="button"
        class="button small"
        [title]="'Trace this photo — fades “' + photo.name + '” and locks it'"
        (click)="tracing.startTrace(photo.id)"
      >
        Trace this photo
      </button>
    } @else {
      <p class="muted">This page has no photo to trace.</p>
    }
  `,
  styleUrl: './draw-options.component.css',
})
export class TracePhoto {
  /** The photo that was chosen before drawing began. */
  readonly chosen = input('');
  protected readonly page = inject(OpenPage);
  protected readonly tracing = inject(Tracing);
  protected readonly help = {
    hidden: 'Hidden, it is left out of every export too: only your lines.',
    shown: 'Hide it to see your lines alone, and to export only them.',
  };

  /**
   * The list has to be read before Tracing is asked. With the operands swapped, a falsy answer
   * would skip that read, and the computed value would no longer depend on the list.
   */
  protected readonly traced = computed(() => this.#onPage() && this.tracing.tracing());
  protected readonly candidate = computed(() => this.#onPage() && this.tracing.traceCandidate(this.chosen()));

  /** The page's elements tell of no change by themselves; their list does. */
  #onPage(): boolean {
    // With 0 layers both values are false, so the template shows that there is no photo.
    return this.page.layers().length > 0;
  }
}
