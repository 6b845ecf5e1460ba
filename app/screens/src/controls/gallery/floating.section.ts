import { Component, signal } from '@angular/core';
import { FocusHere } from '../keys-and-pointer/focus-here.ts';
import { Icon } from '../icons/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../floating/menu-box.component.ts';
import { PopBox } from '../floating/pop-box.component.ts';
import { Sheet } from '../floating/sheet.component.ts';
import { Slider } from '../fields/slider.component.ts';

/**
 * The first menu is plain markup with no handlers. The pop box gets its button as the anchor
 * through the `#spacing` reference. In the sheet, Cancel and Save both do no more than close it,
 * so the name in the field goes nowhere.
 */
@Component({
  selector: 'pellu-floating-section',
  imports: [FocusHere, Icon, MenuBox, PopBox, Sheet, Slider],
  template: `
    <div class="menu">
      <button><pellu-icon name="duplicate" />Duplicate<kbd>Ctrl+D</kbd></button>
      <button><pellu-icon name="edit" />Rename</button>
      <button disabled><pellu-icon name="ungroup" />Ungroup<kbd>Ctrl+Shift+G</kbd></button>
      <div class="rule"></div>
      <button class="danger"><pellu-icon name="bin" />Delete<kbd>Delete</kbd></button>
    </div>
    <button class="icon-button" title="More" (click)="menu.set(startOf($event))">
      <pellu-icon name="more" />
    </button>
    @if (menu(); as start) {
      <pellu-menu-box name="Picture" [start]="start" (closed)="menu.set(null)">
        <button type="button" role="menuitem">Rename…</button>
        <button type="button" role="menuitem">Tags…</button>
      </pellu-menu-box>
    }
    <button #spacing class="icon-button" title="Spacing" (click)="box.set(!box())">
      <pellu-icon name="spacing" />
    </button>
    @if (box()) {
      <pellu-pop-box name="Spacing" [anchor]="spacing" (closed)="box.set(false)">
        <pellu-slider label="Letter spacing" [value]="20" />
      </pellu-pop-box>
    }
    <button class="button" (click)="open.set(true)">Save as…</button>
    @if (open()) {
      <pellu-sheet name="Save as" (closed)="open.set(false)">
        <label class="field"><span>Name</span><input pelluFocusHere value="Summer market copy" /></label>
        <label><input type="checkbox" checked />Keep the pages that I chose</label>
        <button class="button quiet" sheetAction (click)="open.set(false)">Cancel</button>
        <button class="button primary" sheetAction (click)="open.set(false)">Save</button>
      </pellu-sheet>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: start;
      gap: var(--space-5);
      padding: var(--space-5);
      background: var(--stage);
    }
  `,
})
export class FloatingSection {
  protected readonly open = signal(false);
  /**
   * The Spacing button flips this, so it closes the box as well as opening it.
   */
  protected readonly box = signal(false);
  /**
   * Null means closed. Any other value is the start that `menuStart` made from the click, and `as
   * start` hands it to the menu without the null.
   */
  protected readonly menu = signal<MenuStart | null>(null);
  /**
   * A template reaches only members of its class, so the imported function needs one.
   */
  protected readonly startOf = menuStart;
}
