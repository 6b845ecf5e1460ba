import { Component, computed, DestroyRef, inject } from '@angular/core';
import { WrittenFiles } from '../../services/window/written-files.ts';
import { closeWhenClickedAway } from '../../controls/floating/click-away.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { filesNote } from './export-report.ts';
import { ExportRun } from './export-run.ts';

/** What the last export wrote, and the way there. It goes with the next press elsewhere, or with Escape. */
@Component({
  selector: 'pellu-export-done',
  imports: [Icon],
  template: `
    <!-- Only what is there before its words come is read out. -->
    <p class="only-heard" role="status">{{ heard() }}</p>
    @if (done(); as report) {
      <div class="popover">
        <pellu-icon class="check" name="check" [size]="20" />
        <div>
          <strong>Exported {{ filesNote(report.files) }}</strong>
          <p>{{ report.what }}</p>
          @if (files.canShow) {
            <button type="button" class="button small" (click)="reveal(report.files[0]!)">
              Show the file
            </button>
          }
        </div>
        <button type="button" class="icon-button small" title="Close" (click)="run.dismiss()">
          <pellu-icon name="close" [size]="14" />
        </button>
      </div>
    }
  `,
  styles: `
    .popover {
      /* Beside what people use next: the bars above the page and what can be changed. */
      position: fixed;
      z-index: 40;
      right: 300px;
      bottom: 60px;
      display: flex;
      gap: var(--space-3);
      width: 340px;
      animation: rise var(--calm) var(--ease);
    }
    @media (max-width: 700px) {
      .popover {
        right: var(--space-3);
        bottom: 112px;
        width: auto;
        left: var(--space-3);
      }
    }
    .popover > div {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }
    .check {
      color: var(--accent-ink);
    }
    .button {
      margin-top: var(--space-2);
    }
  `,
})
export class ExportDone {
  protected readonly run = inject(ExportRun);
  protected readonly done = this.run.done;
  protected readonly heard = computed(() => {
    const report = this.done();
    return report ? `Exported ${filesNote(report.files)} ${report.what}` : '';
  });
  protected readonly filesNote = filesNote;
  protected readonly files = inject(WrittenFiles);

  constructor() {
    closeWhenClickedAway(
      () => this.done() !== null,
      () => this.run.dismiss(),
    );
    // It comes by itself, also while somebody types: their Escape goes on to what they meant to end.
    const hear = ({ key }: KeyboardEvent): void => {
      if (key === 'Escape' && this.done()) this.run.dismiss();
    };
    window.addEventListener('keydown', hear, true);
    inject(DestroyRef).onDestroy(() => window.removeEventListener('keydown', hear, true));
  }

  protected reveal(file: string): Promise<void> {
    this.run.dismiss();
    return this.files.show(file);
  }
}
