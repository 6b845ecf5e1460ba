import { Component, inject } from '@angular/core';
import { ShortcutService } from '../../services/shortcuts/shortcut.service.ts';
import { KeyCapture } from './key-capture.ts';

/** The keys of every command, and how people get others. */
@Component({
  selector: 'pellu-keyboard-shortcuts',
  template: `
    <div class="body">
      <p class="about">
        Click a shortcut and press the keys you want. Shortcuts pause while you type in a field or edit text
        on the canvas.
      </p>
      @for (group of keys.help(); track group.group) {
        <h4>{{ group.group }}</h4>
        @for (row of group.rows; track row.id) {
          <div class="keys" [class.editing]="capture.waiting() === row.id">
            <span>{{ row.label }}</span>
            <button
              type="button"
              class="button small quiet"
              [attr.aria-label]="'Reset ' + row.label"
              [disabled]="!keys.isOwn(row.id)"
              (click)="capture.reset(row.id); own.focus()"
            >
              Reset
            </button>
            <button
              #own
              type="button"
              class="button small"
              [attr.data-shortcut]="row.id"
              [attr.aria-label]="row.label + ': ' + (capture.waiting() === row.id ? 'Press keys…' : row.keys)"
              [title]="capture.waiting() === row.id ? 'Press the keys' : 'Click, then press the keys'"
              (click)="capture.start(row.id)"
            >
              {{ capture.waiting() === row.id ? 'Press keys…' : row.keys }}
            </button>
          </div>
          @if (capture.tried() === row.id) {
            <p class="message" role="status">{{ capture.message() }}</p>
          }
        }
      }
    </div>
    <footer>
      <button type="button" class="button quiet" [disabled]="!keys.customised()" (click)="keys.resetAll()">
        Reset all{{ keys.customised() ? ' (' + keys.customised() + ' changed)' : '' }}
      </button>
    </footer>
  `,
  styleUrl: './settings-page.css',
  styles: `
    .message {
      margin: 0;
      color: var(--accent-ink);
    }
    h4 {
      margin: var(--space-4) 0 var(--space-1);
      font-size: var(--type);
    }
    .keys {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      min-height: 32px;
    }
    .keys > span {
      flex: 1;
    }
    .editing {
      color: var(--accent-ink);
    }
  `,
})
export class KeyboardShortcuts {
  protected readonly keys = inject(ShortcutService);
  protected readonly capture = new KeyCapture();
}
