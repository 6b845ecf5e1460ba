import { Component, computed, inject, signal } from '@angular/core';
import { ShortcutService } from '../../../shortcuts/index.ts';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../ui/menu-box.component.ts';
import { FocusPanel } from '../../inspector/focus-panel.ts';
import { ReplacePicture } from '../../inspector/image/controls/replace-picture.ts';
import { morePanels } from '../shared/more-panels.ts';

/** The panels of a picture that have no button of their own on the bar. */
const PANELS = ['effects', 'shadows', 'border', 'position', 'frame', 'pattern'];

/** The rest of what can be done with a picture. */
@Component({
  selector: 'pellu-image-more',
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
        @for (row of panels(); track row.panel.key) {
          <button
            type="button"
            role="menuitem"
            [attr.data-more]="row.panel.key"
            [class.used]="row.used"
            (click)="focus.open('image', row.panel.key)"
          >
            <pellu-icon [name]="row.panel.icon" />
            {{ row.panel.title }}
          </button>
        }
        <div class="rule"></div>
        @if (picture.available) {
          <button type="button" role="menuitem" [disabled]="picture.busy()" (click)="picture.replace()">
            <pellu-icon name="image" />
            {{ picture.busy() ? 'Replacing…' : 'Replace picture…' }}
          </button>
        }
        <button
          type="button"
          role="menuitemcheckbox"
          [attr.aria-checked]="fitted().fill"
          (click)="bridge.fitImageToPage('fill')"
        >
          <pellu-icon name="fullscreen" />
          Fill the page
        </button>
        <button
          type="button"
          role="menuitemcheckbox"
          [attr.aria-checked]="fitted().fit"
          (click)="bridge.fitImageToPage('fit')"
        >
          <pellu-icon name="fullscreen-exit" />
          Fit the page
        </button>
        <div class="rule"></div>
        <button type="button" role="menuitem" (click)="bridge.duplicate()">
          <pellu-icon name="duplicate" />
          Duplicate
          <kbd>{{ keys.keysFor('duplicate') }}</kbd>
        </button>
        <button type="button" role="menuitem" class="danger" (click)="bridge.deleteSelected()">
          <pellu-icon name="bin" />
          Delete
        </button>
      </pellu-menu-box>
    }
  `,
  styleUrl: '../shared/bar.css',
})
export class ImageMore {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly focus = inject(FocusPanel);
  protected readonly keys = inject(ShortcutService);
  protected readonly picture = inject(ReplacePicture);
  protected readonly panels = morePanels('image', PANELS);
  protected readonly inUse = computed(() => this.panels().some(({ used }) => used));
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;
  protected readonly fitted = computed(() => {
    this.bridge.selection();
    return this.bridge.pageFitState();
  });
}
