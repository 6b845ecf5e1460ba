import { Component, computed, inject } from '@angular/core';
import { mergeFrames } from '@vantelle/design-format/collage/index';
import { CollageEdits } from '../../state/collage-edits.ts';
import { isOneGroup } from '../../state/choosing.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { AlignButtons } from './align-buttons.component.ts';

/** What can be done with several items at once. */
@Component({
  selector: 'pellu-collage-several',
  imports: [AlignButtons],
  template: `
    <pellu-collage-align />
    <div class="pair">
      @if (canMerge()) {
        <button type="button" class="button" data-merge (click)="edits.merge()">Merge frames</button>
      }
      @if (isGroup()) {
        <button type="button" class="button" data-ungroup (click)="edits.ungroup()">Ungroup</button>
      } @else {
        <button type="button" class="button" data-group (click)="edits.group()">Group</button>
      }
      <button type="button" class="button" data-duplicate (click)="edits.duplicate()">Duplicate</button>
      <button type="button" class="button" data-delete (click)="edits.remove()">Delete</button>
    </div>
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class SeveralSection {
  protected readonly edits = inject(CollageEdits);
  readonly #studio = inject(CollageStudio);
  protected readonly canMerge = computed(() => {
    const project = this.#studio.project();
    return project !== null && mergeFrames(project, this.#studio.selection()) !== project;
  });
  protected readonly isGroup = computed(() => isOneGroup(this.#studio.selected()));
}
