import { Component, computed } from '@angular/core';
import { MoreMenu } from '../shared/more-menu.component.ts';
import { morePanels } from '../shared/more-panels.ts';
import { COPY_LOOK, DELETE, DUPLICATE, type MoreRow } from '../shared/more-rows.ts';
import { Locks } from '../../page/arranging/locks.ts';

/** The panels of a shape that have no button of their own on the bar. */
const PANELS = ['effects', 'corners', 'transparency', 'position', 'frame', 'pattern'];

const LOCK: MoreRow = {
  icon: 'lock',
  name: 'Lock in place',
  run: (page) => page.use(Locks).toggleSelectedLock(),
};

/** The rest of what can be done with a shape. */
@Component({
  selector: 'pellu-shape-more',
  imports: [MoreMenu],
  template: '<pellu-more-menu [groups]="groups()" />',
})
export class ShapeMore {
  readonly #panels = morePanels('shape', PANELS);
  protected readonly groups = computed(() => [this.#panels(), [COPY_LOOK, DUPLICATE, LOCK, DELETE]]);
}
