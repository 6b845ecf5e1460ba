import { Component, computed, inject, signal } from '@angular/core';
import { ShortcutService } from '../../../../services/shortcuts/shortcut.service.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Words } from '../../page/texts/words.ts';
import { caseOf, type TextCase } from '@vantelle/design-format/words/text-case';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../../controls/floating/menu-box.component.ts';
import { LETTER_MARKS, LetterMarks } from '../../page/texts/letter-marks.ts';

const CASES: readonly { mode: TextCase; name: string }[] = [
  { mode: 'upper', name: 'CAPITALS' },
  { mode: 'lower', name: 'small letters' },
  { mode: 'title', name: 'Every Word' },
];

/** How the letters of the chosen texts are marked, and their case. */
@Component({
  selector: 'pellu-letter-buttons',
  imports: [Icon, MenuBox],
  template: `
    @for (one of LETTER_MARKS; track one.mark) {
      <button
        type="button"
        class="icon-button"
        [attr.data-tb]="one.mark"
        [title]="one.title + ' (' + keys.keysFor(one.mark) + ')'"
        [attr.aria-pressed]="marks.isOn(one.mark)"
        (click)="marks.toggle(one)"
      >
        <pellu-icon [name]="one.mark" />
      </button>
    }
    <button
      type="button"
      class="icon-button case"
      title="Capitals and small letters"
      data-tb="case"
      aria-haspopup="menu"
      [class.used]="textCase()"
      (click)="menu.set(startOf($event))"
    >
      Aa
    </button>
    @if (menu(); as start) {
      <pellu-menu-box name="Capitals and small letters" [start]="start" (closed)="menu.set(null)">
        @for (one of cases; track one.mode) {
          <button
            type="button"
            role="menuitemradio"
            [attr.aria-checked]="one.mode === textCase()"
            (click)="words.setTextCase(one.mode)"
          >
            {{ one.name }}
          </button>
        }
      </pellu-menu-box>
    }
  `,
  styleUrl: '../shared/bar.css',
  styles: `
    .case {
      font-weight: 600;
    }
  `,
})
export class LetterButtons {
  protected readonly page = inject(OpenPage);
  protected readonly words = inject(Words);
  protected readonly keys = inject(ShortcutService);
  protected readonly marks = inject(LetterMarks);
  protected readonly LETTER_MARKS = LETTER_MARKS;
  protected readonly cases = CASES;
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;
  /** The case of a single text. */
  protected readonly textCase = computed(() => {
    const { count, text } = this.page.selection() ?? {};
    return count === 1 && text ? caseOf(text) : null;
  });
}
