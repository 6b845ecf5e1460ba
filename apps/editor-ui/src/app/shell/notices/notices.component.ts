import { Component, computed, inject } from '@angular/core';
import { Icon } from '../../ui/icon.component.ts';
import { MissingPictures } from '../missing-pictures.ts';
import { WindowState } from '../window-state.ts';

/** What the person has to know now: errors, pictures that are gone, trouble with an export, a long task's progress. */
@Component({
  selector: 'pellu-notices',
  imports: [Icon],
  templateUrl: './notices.component.html',
  styleUrl: './notices.component.css',
  host: { '[class.editing]': "state.view() === 'editor'" },
})
export class Notices {
  protected readonly state = inject(WindowState);
  protected readonly pictures = inject(MissingPictures);
  protected readonly missingWords = computed(() => {
    const count = this.pictures.missing().length;
    return count === 1
      ? {
          lead: '1 picture used here is no longer in your library',
          rest: 'it was deleted. Nothing is drawn where it used to be.',
        }
      : {
          lead: `${count} pictures used here are no longer in your library`,
          rest: 'they were deleted. Nothing is drawn where they used to be.',
        };
  });
}
