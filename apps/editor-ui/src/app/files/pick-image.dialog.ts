import { Component, inject } from '@angular/core';
import { smallCopy } from '@vantelle/host-bridge';
import { Sheet } from '../ui/sheet.component.ts';
import { NearOnly, squares } from './near-only.ts';
import { PickImage } from './pick-image.ts';

/** The sheet of the picture chooser. */
@Component({
  selector: 'pellu-pick-image',
  imports: [NearOnly, Sheet],
  template: `
    <pellu-sheet name="Choose a picture" [width]="620" (closed)="picker.cancel()">
      <div class="pictures">
        <ul #near="near" [pelluNearOnly]="picker.pictures()" [shape]="squares">
          @for (picture of near.drawn(); track picture.hash) {
            <li>
              <button
                type="button"
                [title]="picture.name || 'Picture'"
                [attr.data-hash]="picture.hash"
                [disabled]="picker.busy()"
                (click)="picker.takeFromLibrary(picture)"
              >
                <img alt="" decoding="async" draggable="false" [src]="small(picture.url)" />
              </button>
            </li>
          }
        </ul>
        @if (!picker.pictures().length) {
          <p class="muted">
            {{ picker.loading() ? 'Reading your pictures…' : 'There are no pictures in your library yet.' }}
          </p>
        }
      </div>
      @if (picker.error(); as error) {
        <p class="trouble" role="alert">{{ error }}</p>
      }
      <button type="button" class="button quiet" sheetAction (click)="picker.cancel()">Cancel</button>
      <button
        type="button"
        class="button"
        sheetAction
        [disabled]="picker.busy()"
        (click)="picker.takeFromComputer()"
      >
        From this computer…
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
    button:has(> img) {
      display: block;
      width: 100%;
      height: 100%;
      border-radius: 8px;
      background: var(--well);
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
  protected readonly picker = inject(PickImage);
  protected readonly squares = squares(104);
  protected readonly small = smallCopy;
}
