import { Component, inject } from '@angular/core';
import { ReplacePicture } from './replace-picture.ts';

/** The way to another picture in the same place. */
@Component({
  selector: 'pellu-replace-control',
  template: `
    <button type="button" class="button small" [disabled]="picture.busy()" (click)="picture.replace()">
      {{ picture.busy() ? 'Replacing…' : 'Replace…' }}
    </button>
  `,
})
export class ReplaceControl {
  protected readonly picture = inject(ReplacePicture);
}
