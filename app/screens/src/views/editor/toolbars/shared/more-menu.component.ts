import { Component, computed, inject, input, signal } from '@angular/core';
import { ShortcutService } from '../../../../services/shortcuts/shortcut.service.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../../controls/floating/menu-box.component.ts';
import type { MoreRow } from './more-rows.ts';

/** The last button of a toolbar, with a menu of what has no button of its own. A line parts the groups. */
@Component({
  selector: 'pellu-more-menu',
  imports: [Icon, MenuBox],
  template: `
    <button
      type="button"
      class="icon-button"
      data-tb="more"
      title="More"
      aria-haspopup="menu"
      [class.on]="menu()"
      [class.used]="inUse()"
      (click)="menu.set(startOf($event))"
    >
      <pellu-icon name="more" />
    </button>
    @if (menu(); as start) {
      <pellu-menu-box name="More" [start]="start" (closed)="menu.set(null)">
        @for (group of groups(); track $index) {
          @if (!$first) {
            <div class="rule"></div>
          }
          @for (row of group; track $index) {
            <button
              type="button"
              [attr.role]="row.checked ? 'menuitemcheckbox' : 'menuitem'"
              [attr.aria-checked]="row.checked?.()"
              [attr.data-more]="row.key"
              [class.used]="row.used"
              [class.danger]="row.danger"
              [disabled]="row.disabled"
              (click)="row.run(page)"
            >
              <pellu-icon [name]="row.icon" />
              {{ row.name }}
              @if (row.command; as command) {
                <kbd>{{ keys.keysFor(command) }}</kbd>
              }
            </button>
          }
        }
      </pellu-menu-box>
    }
  `,
  styleUrl: './bar.css',
})
export class MoreMenu {
  readonly groups = input.required<readonly (readonly MoreRow[])[]>();
  /** The button has a dot as well while an entry is in use. */
  readonly dot = input(true);
  protected readonly page = inject(OpenPage);
  protected readonly keys = inject(ShortcutService);
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;
  protected readonly inUse = computed(
    () => this.dot() && this.groups().some((rows) => rows.some(({ used }) => used)),
  );
}
