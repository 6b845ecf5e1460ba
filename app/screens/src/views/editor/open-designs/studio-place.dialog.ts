import { Component } from '@angular/core';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';

/** In a large window over the open design, or in the studio. */
export type StudioPlace = 'over' | 'studio';

/** Asks where a collage opens while a design is on the board. */
@Component({
  selector: 'pellu-studio-place',
  imports: [Sheet],
  template: `
    <pellu-sheet [name]="'Open “' + (dialog.given || 'Collage') + '”'" (closed)="dialog.close()">
      <div class="ways" data-collage-ask>
        <button type="button" (click)="dialog.close('over')">
          <b>In a large window</b>
          <small>Over this design: change it quickly, close it and carry on here.</small>
        </button>
        <button type="button" (click)="dialog.close('studio')">
          <b>In the Collage Maker</b>
          <small>Full screen, as before.</small>
        </button>
      </div>
      <button type="button" class="button quiet" sheetAction (click)="dialog.close()">Cancel</button>
    </pellu-sheet>
  `,
  styleUrl: '../dialogs/ways.css',
})
export class StudioPlaceDialog {
  /** The name of the collage. */
  readonly dialog = thisDialog<string, StudioPlace>();
}
