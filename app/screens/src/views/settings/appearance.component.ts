import { Component, inject } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';

/** Light or dark. */
@Component({
  selector: 'pellu-appearance',
  template: `
    <div class="body">
      <p class="about">
        Dark by day is hard on some eyes and light by night on others. Following the computer means the app
        changes when it does.
      </p>
      @for (theme of themes; track theme.id) {
        <button
          type="button"
          class="choice"
          [attr.data-theme-choice]="theme.id"
          [class.on]="prefs.theme() === theme.id"
          [attr.aria-pressed]="prefs.theme() === theme.id"
          (click)="prefs.setTheme(theme.id)"
        >
          <span class="swatch" [attr.data-theme]="theme.id === 'system' ? null : theme.id"><i></i></span>
          <span>
            <strong>{{ theme.label }}</strong>
            <span class="hint">{{ theme.hint }}</span>
          </span>
        </button>
      }
    </div>
    <footer></footer>
  `,
  styleUrl: './settings-page.css',
  styles: `
    .choice {
      display: flex;
      gap: var(--space-4);
      align-items: center;
      width: 100%;
      margin-bottom: var(--space-2);
      padding: var(--space-3);
      border: 1px solid var(--line);
      border-radius: var(--radius-large);
      text-align: left;
    }
    .choice:hover {
      background: var(--hover);
    }
    .choice.on {
      outline: 2px solid var(--accent);
    }
    .choice .hint {
      display: block;
    }
    .swatch {
      display: grid;
      place-items: center;
      width: 56px;
      height: 40px;
      border: 1px solid var(--line);
      border-radius: var(--radius);
      background: var(--stage);
    }
    .swatch i {
      width: 20px;
      height: 26px;
      border-radius: 2px;
      background: var(--raised);
      box-shadow: inset 0 6px var(--accent);
    }
  `,
})
export class Appearance {
  protected readonly prefs = inject(EditorPrefs);
  protected readonly themes = [
    { id: 'light', label: 'Light', hint: 'White panels round the page' },
    { id: 'dark', label: 'Dark', hint: 'Dark panels, easy on the eyes at night' },
    { id: 'system', label: 'Same as the computer', hint: 'Light or dark, as the computer is' },
  ] as const;
}
