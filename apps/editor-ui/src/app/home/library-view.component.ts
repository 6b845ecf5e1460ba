import { Component, inject } from '@angular/core';
import { Library } from '../library/index.ts';
import { WindowState } from '../shell/index.ts';

/** The library as a view of the home, with its wishes passed on to the window. */
@Component({
  selector: 'pellu-library-view',
  imports: [Library],
  template: `<pellu-library (notice)="state.say($event)" (newDesign)="state.showNew.set(true)" />`,
})
export class LibraryView {
  protected readonly state = inject(WindowState);
}
