import { Component, computed, inject, signal } from '@angular/core';
import { ShortcutService } from '../../../shortcuts/index.ts';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../ui/menu-box.component.ts';
import { FocusPanel } from '../../inspector/focus-panel.ts';
import { morePanels } from '../shared/more-panels.ts';

/** The panels of a shape that have no button of their own on the bar. */
const PANELS = ['effects', 'corners', 'transparency', 'position', 'frame', 'pattern'];

/** The rest of what can be done with a shape. */
@Component({
  selector: 'pellu-shape-more',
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
            (click)="focus.open('shape', row.panel.key)"
          >
            <pellu-icon [name]="row.panel.icon" />
            {{ row.panel.title }}
          </button>
        }
        <div class="rule"></div>
        <button type="button" role="menuitem" (click)="bridge.startEyedropper()">
          <pellu-icon name="eyedropper" />
          Copy the look of…
        </button>
        <button type="button" role="menuitem" (click)="bridge.duplicate()">
          <pellu-icon name="duplicate" />
          Duplicate
          <kbd>{{ keys.keysFor('duplicate') }}</kbd>
        </button>
        <button type="button" role="menuitem" (click)="bridge.toggleSelectedLock()">
          <pellu-icon name="lock" />
          Lock in place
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
export class ShapeMore {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly focus = inject(FocusPanel);
  protected readonly keys = inject(ShortcutService);
  protected readonly panels = morePanels('shape', PANELS);
  protected readonly inUse = computed(() => this.panels().some(({ used }) => used));
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;
}
