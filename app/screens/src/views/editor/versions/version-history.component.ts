import { Component, input, output } from '@angular/core';
import type { DesignVersion } from '@vantelle/host-bridge';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { MOMENT } from '../../../controls/words-and-numbers/dates.ts';

/** The states of a design to which people can go back. */
@Component({
  selector: 'pellu-version-history',
  imports: [Sheet],
  template: `
    <pellu-sheet name="Version history" (closed)="leave()">
      <p>
        Up to 20 checkpoints stay in this browser on this device. A new one is kept after edits about every
        two minutes; your latest changes are saved automatically. Clearing browser data removes both.
        Restoring keeps your current design first.
      </p>
      @if (error(); as words) {
        <p class="trouble" role="alert">{{ words }}</p>
      }
      @if (busy()) {
        <p role="status">Saving or restoring this version…</p>
      }
      @if (loading()) {
        <p>Loading history…</p>
      } @else if (!versions().length) {
        <p>No checkpoints yet. Make a change or save a version to begin.</p>
      }
      <ul>
        @for (version of versions(); track version.id) {
          <li>
            <span>
              <b>{{ version.label }}</b>
              <small
                >{{ timeOf(version) }} · {{ version.pages }}
                {{ version.pages === 1 ? 'page' : 'pages' }}</small
              >
            </span>
            <button
              type="button"
              class="button small"
              [disabled]="busy()"
              [attr.aria-label]="'Restore ' + version.label + ' from ' + timeOf(version)"
              (click)="restore.emit(version.id)"
            >
              Restore
            </button>
          </li>
        }
      </ul>
      <button
        type="button"
        class="button"
        sheetAction
        aria-label="Close history"
        [disabled]="busy()"
        (click)="leave()"
      >
        Close
      </button>
      <button type="button" class="button primary" sheetAction [disabled]="busy()" (click)="save.emit()">
        Save version now
      </button>
    </pellu-sheet>
  `,
  styles: `
    ul {
      display: grid;
      gap: var(--space-2);
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      display: flex;
      gap: var(--space-3);
      align-items: center;
      padding-top: var(--space-2);
      border-top: 1px solid var(--line);
    }
    span {
      display: grid;
      flex: 1;
    }
    small {
      color: var(--muted);
    }
  `,
})
export class VersionHistory {
  readonly versions = input.required<readonly DesignVersion[]>();
  readonly loading = input(false);
  readonly busy = input(false);
  readonly error = input('');
  readonly close = output();
  readonly save = output();
  /** The id of the version to go back to. */
  readonly restore = output<string>();

  protected timeOf({ savedAt }: DesignVersion): string {
    return MOMENT.format(savedAt);
  }

  protected leave(): void {
    if (!this.busy()) this.close.emit();
  }
}
