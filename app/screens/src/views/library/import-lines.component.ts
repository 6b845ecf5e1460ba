import { Component, inject } from '@angular/core';
import type { ImportProgress } from '@vantelle/host-bridge';
import type { StoredImport } from './import-notice.ts';
import { LibraryImports } from './library-imports.ts';

/** How the running import gets on, and the files that need a word. */
@Component({
  selector: 'pellu-import-lines',
  template: `
    @if (imports.progress(); as progress) {
      <p class="note running" role="status">
        <span> {{ place(progress) }}<strong>{{ progress.file }}</strong> — {{ step(progress) }} </span>
        @if (progress.total > 0) {
          <progress [value]="progress.done" [max]="progress.total"></progress>
        } @else {
          <progress max="1"></progress>
        }
      </p>
    } @else if (imports.drawingCovers()) {
      <p class="note running" role="status"><span>Drawing the covers…</span><progress max="1"></progress></p>
    }
    @if (imports.issues().length) {
      <ul>
        @for (issue of imports.issues(); track issue) {
          <li class="note warning">
            @if (issue.ok) {
              <p>
                <strong>{{ issue.name }}</strong> was imported, but {{ issue.missing!.length }} of its files
                could not be downloaded: {{ firstMissing(issue) }}. They show as missing until it is imported
                again.
              </p>
            } @else {
              <p><strong>{{ issue.file }}</strong> could not be imported: {{ issue.error }}</p>
            }
            @if (issue.path && (issue.ok || issue.retryable)) {
              <button
                type="button"
                class="button small"
                [disabled]="imports.importing()"
                (click)="imports.retry(issue)"
              >
                Retry
              </button>
            }
            <button type="button" class="button small" (click)="imports.dismiss(issue)">Dismiss</button>
          </li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
    :host(:empty) {
      display: none;
    }
    .running {
      display: flex;
      gap: var(--space-4);
      align-items: center;
    }
    .running > span {
      min-width: 0;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    progress {
      flex: none;
      width: 160px;
      margin-left: auto;
      height: 6px;
      overflow: hidden;
      border: 0;
      border-radius: var(--radius-round);
      background: var(--line);
      appearance: none;
    }
    progress::-webkit-progress-bar {
      background: none;
    }
    progress::-webkit-progress-value {
      border-radius: var(--radius-round);
      background: var(--accent);
    }
    /* Nobody knows how far it is: the whole bar breathes. */
    progress:indeterminate {
      background: var(--accent);
      animation: pulse 1.2s ease-in-out infinite;
    }
    @keyframes pulse {
      50% {
        opacity: 0.35;
      }
    }
    ul {
      display: grid;
      gap: var(--space-1);
      max-height: 240px;
      padding: 0;
      overflow: auto;
      list-style: none;
    }
    li {
      display: flex;
      gap: var(--space-2);
      align-items: center;
    }
    li > p {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class ImportLines {
  protected readonly imports = inject(LibraryImports);

  protected place({ index, count }: ImportProgress): string {
    return count > 1 ? `(${index + 1} of ${count}) ` : '';
  }

  protected step({ step, done, total }: ImportProgress): string {
    return total > 0 ? `${step} ${done} of ${total}…` : `${step}…`;
  }

  protected firstMissing({ missing = [] }: StoredImport): string {
    return missing.slice(0, 3).join(', ') + (missing.length > 3 ? '…' : '');
  }
}
