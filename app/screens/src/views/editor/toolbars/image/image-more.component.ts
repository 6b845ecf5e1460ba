import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';
import { ReplacePicture } from '../../inspector/image/controls/replace-picture.ts';
import { MoreMenu } from '../shared/more-menu.component.ts';
import { morePanels } from '../shared/more-panels.ts';
import { DELETE, DUPLICATE, type MoreRow } from '../shared/more-rows.ts';

/** The panels of a picture that have no button of their own on the bar. */
const PANELS = ['effects', 'shadows', 'border', 'position', 'frame', 'pattern'];

/** The rest of what can be done with a picture. */
@Component({
  selector: 'pellu-image-more',
  imports: [MoreMenu],
  template: '<pellu-more-menu [groups]="groups()" />',
})
export class ImageMore {
  readonly #page = inject(OpenPage);
  readonly #pagePictures = inject(PagePictures);
  readonly #picture = inject(ReplacePicture);
  readonly #panels = morePanels('image', PANELS);
  readonly #fitted = computed(() => {
    this.#page.selection();
    return this.#pagePictures.pageFitState();
  });

  readonly #replace = computed((): MoreRow => {
    const busy = this.#picture.busy();
    return {
      icon: 'image',
      name: busy ? 'Replacing…' : 'Replace picture…',
      disabled: busy,
      run: () => this.#picture.replace(),
    };
  });

  readonly #fits: readonly MoreRow[] = [
    {
      icon: 'fullscreen',
      name: 'Fill the page',
      checked: () => this.#fitted().fill,
      run: (page) => page.use(PagePictures).fitImageToPage('fill'),
    },
    {
      icon: 'fullscreen-exit',
      name: 'Fit the page',
      checked: () => this.#fitted().fit,
      run: (page) => page.use(PagePictures).fitImageToPage('fit'),
    },
  ];

  protected readonly groups = computed(() => [
    this.#panels(),
    this.#picture.available ? [this.#replace(), ...this.#fits] : this.#fits,
    [DUPLICATE, DELETE],
  ]);
}
