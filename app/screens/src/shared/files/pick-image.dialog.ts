/*
 * Shows the open question of PickImage as a sheet. The template reads the picker's signals and
 * hands presses back to it, while `near` draws the tiles around the window in a grid whose rows
 * leave room for a caption. Closing runs one way: a cancel or a chosen picture makes the picker's
 * `open` false, and the effect then closes the dialog.
 */
import { Component, effect, inject } from '@angular/core';
import { smallCopy } from '@vantelle/host-bridge';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import { NearOnly, squares } from './near-only.ts';
import { PickImage } from './pick-image.ts';

/** Room for a line below each picture. */
const CAPTION = 18;

/**
 * Makes the rows of a grid taller by CAPTION and leaves its columns and gap alone. The second row
 * of `li` in the styles has the same 18px; if the two differ, the pictures are no longer square,
 * as they get the height that the caption leaves.
 */
const captioned =
  (shape: ReturnType<typeof squares>): ReturnType<typeof squares> =>
  (width) => {
    const grid = shape(width);
    return { ...grid, height: grid.height + CAPTION };
  };

/** The sheet of the picture chooser. */
@Component({
  selector: 'pellu-pick-image',
  imports: [Icon, NearOnly, Sheet],
  template: `
    <pellu-sheet name="Choose a picture" [width]="620" (closed)="picker.cancel()">
      <div class="pictures">
        <ul #near="near" [pelluNearOnly]="picker.pictures()" [shape]="tiles">
          @for (picture of near.drawn(); track picture.hash) {
            <li>
              <button
                type="button"
                [title]="picture.name || 'Picture'"
                [attr.data-hash]="picture.hash"
                [disabled]="picker.busy()"
                (click)="picker.takeFromLibrary(picture)"
              >
                <img
                  decoding="async"
                  draggable="false"
                  [alt]="picture.name || 'Picture'"
                  [src]="small(picture.url)"
                />
              </button>
              @if (picture.name; as name) {
                <small dir="auto">{{ name }}</small>
              }
            </li>
          }
        </ul>
        @if (!picker.pictures().length) {
          <p class="muted">
            {{
              picker.loading()
                ? 'Reading the library…'
                : 'Nothing in the library yet. Add one from your computer.'
            }}
          </p>
        }
      </div>
      @if (picker.error(); as error) {
        <p class="trouble" role="alert">{{ error }}</p>
      }
      <button type="button" class="button quiet" sheetAction (click)="picker.cancel()">Cancel</button>
      <button
        type="button"
        class="button primary"
        sheetAction
        [disabled]="picker.busy()"
        (click)="picker.takeFromComputer()"
      >
        <pellu-icon name="plus" [size]="14" />
        Add from your computer…
      </button>
    </pellu-sheet>
  `,
  styles: `
    .pictures {
      height: min(440px, 55vh);
      margin: 0 calc(-1 * var(--space-2));
      padding: 2px var(--space-2);
      overflow: auto;
    }
    ul {
      list-style: none;
    }
    li {
      position: relative;
      display: grid;
      grid-template-rows: minmax(0, 1fr) 18px;
    }
    small {
      overflow: hidden;
      color: var(--muted);
      font-size: var(--type-small);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    button:has(> img) {
      display: block;
      width: 100%;
      min-height: 0;
      border-radius: 8px;
      background: var(--well);
    }
    /* The name below a picture takes it, too. */
    button:has(> img)::after {
      position: absolute;
      inset: 0;
      content: '';
    }
    button:has(> img):enabled:hover {
      outline: 2px solid var(--accent);
    }
    img {
      width: 100%;
      height: 100%;
      border-radius: inherit;
      object-fit: cover;
    }
    button:disabled > img {
      opacity: 0.5;
    }
  `,
})
export class PickImageDialog {
  readonly dialog = thisDialog();
  protected readonly picker = inject(PickImage);
  /**
   * In a list 600 wide this gives floor(608 / 112) = 5 columns of 113.6 each, and rows of 131.6
   * with the caption. It is made once, so the `shape` input keeps the same function from one check
   * to the next.
   */
  protected readonly tiles = captioned(squares(104));
  /**
   * A template reaches the members of its class but not the imports, hence the field.
   */
  protected readonly small = smallCopy;

  constructor() {
    // Runs again when `open` changes. choose() sets it to true before asking for the dialog, so
    // the first run closes nothing, unless the question has ended while the dialog's code was
    // loading.
    effect(() => {
      if (!this.picker.open()) this.dialog.close();
    });
  }
}
