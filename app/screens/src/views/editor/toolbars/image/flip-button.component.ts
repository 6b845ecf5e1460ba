import { Component, inject, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Placing } from '../../page/arranging/placing.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../../controls/floating/menu-box.component.ts';

/** Mirrors what is chosen. */
@Component({
  selector: 'pellu-flip-button',
  imports: [Icon, MenuBox],
  template: `
    @if (page.selection(); as chosen) {
      <button
        type="button"
        class="icon-button"
        data-tb="flip"
        title="Flip"
        aria-haspopup="menu"
        [class.on]="menu()"
        [class.used]="chosen.flipX || chosen.flipY"
        [attr.aria-expanded]="menu() !== null"
        (click)="menu.set(startOf($event))"
      >
        <pellu-icon name="flip-across" />
      </button>
      @if (menu(); as start) {
        <pellu-menu-box name="Flip" [start]="start" (closed)="menu.set(null)">
          <button
            type="button"
            role="menuitemcheckbox"
            [attr.aria-checked]="chosen.flipX"
            (click)="placing.flip('x')"
          >
            <pellu-icon name="flip-across" />
            Flip across
          </button>
          <button
            type="button"
            role="menuitemcheckbox"
            [attr.aria-checked]="chosen.flipY"
            (click)="placing.flip('y')"
          >
            <pellu-icon name="flip-down" />
            Flip up and down
          </button>
        </pellu-menu-box>
      }
    }
  `,
  styleUrl: '../shared/bar.css',
})
export class FlipButton {
  protected readonly page = inject(OpenPage);
  protected readonly placing = inject(Placing);
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;
}
