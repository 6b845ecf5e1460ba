/*
 * Builds the row of pages from the collage's last settled step and passes the choice of a
 * transition on to the page edits. Each entry joins a page with the collage as it looks on that
 * page, which a small picture can draw. The summary counts the same entries, and an effect after
 * rendering keeps the shown page in sight.
 */
import { afterRenderEffect, Component, computed, ElementRef, inject } from '@angular/core';
import {
  PAGE_TRANSITIONS,
  pageNow,
  pageProjects,
  videoSeconds,
  type PageTransition,
} from '@vantelle/design-format/collage/index';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { EdgeScroll } from '../../../controls/lists/edge-scroll.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { CollagePreviewButton } from '../export/preview-button.component.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { CollagePageEdits } from '../state/page-edits.ts';
import { PagePicture } from './page-picture.component.ts';
import { TRANSITION_NAMES } from './page-transitions.table.ts';

/**
 * Rounds to tenths and leaves out a needless zero: 2.34 becomes "2.3 s" and 4 becomes "4 s".
 */
const seconds = (length: number): string => `${Math.round(length * 10) / 10} s`;

/** The pages of the collage in a row, with how each one arrives. */
@Component({
  selector: 'pellu-collage-pages',
  imports: [CollagePreviewButton, EdgeScroll, Icon, ModelValue, PagePicture],
  templateUrl: './pages.component.html',
  styleUrl: './pages.component.css',
})
export class CollagePages {
  readonly #studio = inject(CollageStudio);
  protected readonly edits = inject(CollagePageEdits);
  protected readonly names = TRANSITION_NAMES;
  protected readonly transitions = PAGE_TRANSITIONS;

  /** As the last step left them: nothing is drawn here while something is dragged on the stage. */
  protected readonly pages = computed(() => {
    const project = this.#studio.work.present();
    if (!project) return [];
    const shown = pageNow(project);
    return pageProjects(project).map(([page, content]) => ({
      ...page,
      content,
      isShown: page.id === shown,
      length: seconds(page.motion.seconds),
    }));
  });
  /**
   * Empty as long as no collage is open, like the row itself.
   */
  protected readonly summary = computed(() => {
    const project = this.#studio.work.present();
    return project ? `${counted(this.pages().length, 'page')} · ${seconds(videoSeconds(project))} video` : '';
  });

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // The page that shows is in sight in the row, too.
    afterRenderEffect(() => {
      // Reading the id here makes the effect run again when another page is shown. It runs after
      // rendering because a page that was just added has no element to find before that.
      const id = this.#studio.pageId();
      const picture = id && nativeElement.querySelector(`[data-page-id="${CSS.escape(id)}"]`);
      // With "nearest" the row stays still when the picture is already in full view.
      if (picture) picture.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    });
  }

  protected arrive(id: string, transition: string): void {
    // The cast checks nothing, so the value has to be one of PAGE_TRANSITIONS.
    this.edits.setPageMotion(id, { transition: transition as PageTransition });
  }
}
