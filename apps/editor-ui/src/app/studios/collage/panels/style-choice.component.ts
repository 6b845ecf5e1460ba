/*
 * Shows a button for each entry of COLLAGE_STYLES, with a small picture of a sample page dressed
 * in that style. The pictures follow the sample page, while the pressed state is read from the
 * studio's project. A click passes only the style's id to CollageEdits; the dressed pages serve
 * the pictures alone.
 */
import { Component, computed, inject } from '@angular/core';
import {
  applyStyle,
  COLLAGE_STYLES,
  isFrame,
  STYLE_LOOKS,
  type CollageProject,
  type CollageStyle,
} from '@vantelle/design-format/collage/index';
import { QHelp } from '../../../ui/qhelp.component.ts';
import { PagePicture } from '../pages/page-picture.component.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { samplePage } from './sample-page.ts';

const SIDE = 400;
/** A corner of a page, where small pictures show what its edge and its frames are like. */
const CORNER = { x: 0, y: 0, width: SIDE, height: SIDE };

/** A page with the first photo in the corner that is shown. */
function inStyle(page: CollageProject, style: CollageStyle): CollageProject {
  // Only the first frame is asked: if it is empty, photo is undefined and the spread below adds no
  // image key.
  const photo = page.items.find(isFrame)?.image;
  const frame = { kind: 'frame', id: 'photo', shape: 'rect', ...(photo && { image: photo }) } as const;
  // The box lies wholly inside the 400 pixel corner: 60 + 280 leaves 60 at the right, 80 + 240
  // leaves 80 below.
  const box = { x: 60, y: 80, width: 280, height: 240, rotation: 0 };
  // A fixed page size keeps the corner the same share of the page, 400 of 1080, whatever the
  // collage measures.
  const size = { width: 1080, height: 1080 };
  return applyStyle({ ...page, ...size, items: [{ ...frame, box }] }, style);
}

/** The styles that the whole page can wear, shown with its first photo. */
@Component({
  selector: 'pellu-style-choice',
  imports: [PagePicture, QHelp],
  template: `
    <h4>Style <pellu-qhelp about="Style" [text]="help" /></h4>
    <div>
      @for (style of styles(); track style.id) {
        <button
          type="button"
          [title]="style.name"
          [attr.data-style]="style.id"
          [attr.aria-pressed]="style.id === studio.project()?.style"
          (click)="edits.setStyle(style.id)"
        >
          <pellu-page-picture [project]="style.page" [area]="corner" [wide]="96" />
          {{ style.name }}
        </button>
      }
    </div>
  `,
  styleUrl: './style-choice.component.css',
})
export class StyleChoice {
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollageEdits);
  protected readonly help =
    'Changes the background, the space between the photos and the shape of all frames at once. The layout stays.';
  protected readonly corner = CORNER;
  readonly #sample = samplePage();
  /**
   * Without a sample page the list is empty, so the heading stands without buttons.
   */
  protected readonly styles = computed(() => {
    const page = this.#sample();
    return page
      ? COLLAGE_STYLES.map((id) => ({ id, name: STYLE_LOOKS[id].name, page: inStyle(page, id) }))
      : [];
  });
}
