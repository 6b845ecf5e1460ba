import { Component, computed, inject } from '@angular/core';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { ColourGrid } from '../../../controls/colour-grid.component.ts';
import { keepAlpha, plainOf } from '../../../shared/studio/inspector/alpha.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { collageColours } from './collage-colours.ts';
import { CollageEditing } from './collage-editing.ts';

const RECENT = 10;

/** Colours for a text: usual ones, those of the page, and those that were used lately. */
@Component({
  selector: 'pellu-collage-colour',
  imports: [ColourGrid],
  template: `
    @if (editing.text(); as text) {
      <pellu-colour-grid
        [value]="text.gradient ? null : plainOf(text.color)"
        [design]="onPage()"
        [recent]="recent()"
        (preview)="editing.preview({ color: kept($event), gradient: undefined })"
        (commit)="paint($event)"
      />
    }
  `,
})
export class ColourSection {
  protected readonly editing = inject(CollageEditing);
  readonly #prefs = inject(EditorPrefs);
  readonly #studio = inject(CollageStudio);
  protected readonly plainOf = plainOf;
  protected readonly recent = computed(() => this.#prefs.recentOf('colour').slice(0, RECENT));
  /** As the last step left it: no colour comes and goes while one is looked for. */
  protected readonly onPage = computed(() => {
    const project = this.#studio.work.present();
    return project ? collageColours(project) : [];
  });

  protected readonly kept = (colour: string): string => keepAlpha(colour, this.editing.text()!.color);

  /** The whole text gets the colour, also one that had a gradient. */
  protected paint(colour: string): void {
    this.editing.commit({ color: this.kept(colour), gradient: undefined });
    this.#prefs.markRecent('colour', colour);
  }
}
