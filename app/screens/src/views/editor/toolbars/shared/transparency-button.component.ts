import { Component, computed, inject, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { PopBox } from '../../../../controls/floating/pop-box.component.ts';
import { isBlended } from '../../inspector/shared/blending/blend-words.ts';
import { Blending } from '../../inspector/shared/blending/blending.component.ts';

/** How much of what is chosen shows, and how it mixes with what lies below, in a box under the bar. */
@Component({
  selector: 'pellu-transparency-button',
  imports: [Blending, Icon, PopBox],
  template: `
    @if (offered()) {
      <button
        #button
        type="button"
        class="icon-button"
        data-tb="opacity"
        [title]="'Transparency: ' + percent() + '%'"
        [class.on]="open()"
        [class.used]="used()"
        [attr.aria-expanded]="open()"
        (click)="open.set(!open())"
      >
        <pellu-icon name="transparency" />
      </button>
      @if (open()) {
        <pellu-pop-box name="Transparency" [anchor]="button" (closed)="open.set(false)">
          <pellu-blending class="box" />
        </pellu-pop-box>
      }
    }
  `,
  styleUrl: './bar.css',
  styles: `
    .box {
      width: 246px;
    }
  `,
})
export class TransparencyButton {
  readonly #page = inject(OpenPage);
  readonly #prefs = inject(EditorPrefs);
  protected readonly offered = computed(() => this.#prefs.visible('blend'));
  protected readonly open = signal(false);
  protected readonly percent = computed(() => Math.round((this.#page.selection()?.opacity ?? 1) * 100));
  protected readonly used = computed(() => {
    const chosen = this.#page.selection();
    return !!chosen && isBlended(chosen);
  });
}
