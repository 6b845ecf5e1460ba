import { Component, inject, input } from '@angular/core';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import type { Side } from '../../state/collage-types.ts';

const SIDES: readonly { to: Side; name: string; icon: IconName }[] = [
  { to: 'left', name: 'left edges', icon: 'align-left' },
  { to: 'centre', name: 'middles, across', icon: 'align-centre' },
  { to: 'right', name: 'right edges', icon: 'align-right' },
  { to: 'top', name: 'top edges', icon: 'align-top' },
  { to: 'middle', name: 'middles, down', icon: 'align-middle' },
  { to: 'bottom', name: 'bottom edges', icon: 'align-bottom' },
];

/** Lines the chosen items up with each other, or a single one with the page. */
@Component({
  selector: 'pellu-collage-align',
  imports: [Icon],
  template: `
    @for (side of sides; track side.to) {
      <button
        type="button"
        [title]="'Line up the ' + side.name + (isAlone() ? ' with the page' : '')"
        [attr.data-align]="side.to"
        (click)="edits.align(side.to)"
      >
        <pellu-icon [name]="side.icon" />
      </button>
    }
  `,
  host: { class: 'segmented', role: 'group', 'aria-label': 'Align' },
})
export class AlignButtons {
  readonly isAlone = input(false);
  protected readonly edits = inject(CollageEdits);
  protected readonly sides = SIDES;
}
