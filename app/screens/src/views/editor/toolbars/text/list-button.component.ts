import { Component, inject, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Lists } from '../../page/texts/lists.ts';
import type { ListKind } from '../../page/letters/list-marks.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../../controls/floating/menu-box.component.ts';

const LISTS: readonly { kind: ListKind | null; mark: string; name: string }[] = [
  { kind: 'bullet', mark: '•', name: 'Bulleted list' },
  { kind: 'number', mark: '1.', name: 'Numbered list' },
  { kind: null, mark: '—', name: 'No list' },
];

/** Makes lists of the chosen texts. */
@Component({
  selector: 'pellu-list-button',
  imports: [Icon, MenuBox],
  template: `
    <button
      type="button"
      class="icon-button"
      data-tb="list"
      title="List"
      aria-haspopup="menu"
      [class.used]="page.selection()?.list"
      (click)="menu.set(startOf($event))"
    >
      <pellu-icon name="list" />
    </button>
    @if (menu(); as start) {
      <pellu-menu-box name="List" [start]="start" (closed)="menu.set(null)">
        @for (list of lists; track list.kind) {
          <button
            type="button"
            role="menuitemradio"
            [attr.aria-checked]="list.kind === (page.selection()?.list ?? null)"
            (click)="pageLists.setTextList(list.kind)"
          >
            <span class="mark">{{ list.mark }}</span>
            {{ list.name }}
          </button>
        }
      </pellu-menu-box>
    }
  `,
  styleUrl: '../shared/bar.css',
  styles: `
    .mark {
      width: 16px;
      text-align: center;
    }
  `,
})
export class ListButton {
  protected readonly page = inject(OpenPage);
  protected readonly pageLists = inject(Lists);
  protected readonly lists = LISTS;
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;
}
