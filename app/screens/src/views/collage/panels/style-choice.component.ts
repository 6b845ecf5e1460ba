import { Component, computed, inject, input } from '@angular/core';
import {
  applyStyle,
  COLLAGE_STYLES,
  isFrame,
  STYLE_LOOKS,
  type CollageProject,
  type CollageStyle,
  type FrameItem,
} from '@vantelle/design-format/collage/index';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { QHelp } from '../../../controls/floating/tooltips/qhelp.component.ts';
import { PagePicture } from '../pages/page-picture.component.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { samplePage } from './sample-page.ts';

/** How much of a page is shown, so that small pictures tell what its edge and its frames are like. */
const SHOWN = { width: 300, height: 300 };
const LOOSE = { box: { x: 45, y: 45, width: 210, height: 210, rotation: 0 } };
const TILED = { cell: { x: 0, y: 0, w: 0.5, h: 0.5 } };
/** The styles that are known by what the edge of the page does, and where that is seen. */
const AT_EDGE: Partial<Record<CollageStyle, { x: number; y: number }>> = {
  film: { x: 100, y: 0 },
  magazine: { x: 0, y: 0 },
};

/** A page in a style with its first photo, and the part of it that is shown. */
function inStyle(page: CollageProject, style: CollageStyle) {
  const image = page.items.find(isFrame)?.image;
  const edge = AT_EDGE[style];
  const place = edge ? TILED : LOOSE;
  const frame: FrameItem = { kind: 'frame', id: 'photo', shape: 'rect', ...(image && { image }), ...place };
  return {
    page: applyStyle({ ...page, width: 1080, height: 1080, items: [frame] }, style),
    area: { x: 0, y: 0, ...edge, ...SHOWN },
  };
}

/** The styles that the whole page can wear, shown with its first photo. */
@Component({
  selector: 'pellu-style-choice',
  imports: [ArrowKeys, PagePicture, QHelp],
  template: `
    @if (hasHeading()) {
      <h4>Style <pellu-qhelp about="Style" [text]="help" /></h4>
    }
    <div pelluArrowKeys data-own-arrows="grid">
      @for (style of styles(); track style.id) {
        <button
          type="button"
          [title]="style.name"
          [attr.data-style]="style.id"
          [attr.aria-pressed]="style.id === studio.project()?.style"
          (click)="edits.setStyle(style.id)"
        >
          <pellu-page-picture [project]="style.page" [area]="style.area" [wide]="96" />
          {{ style.name }}
        </button>
      }
    </div>
  `,
  styleUrl: './style-choice.component.css',
})
export class StyleChoice {
  /** False where a heading stands above already. */
  readonly hasHeading = input(true);
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollageEdits);
  protected readonly help =
    'Changes the background, the space between the photos and the shape of all frames at once. The layout stays.';
  readonly #sample = samplePage();
  protected readonly styles = computed(() => {
    const page = this.#sample();
    return page ? COLLAGE_STYLES.map((id) => ({ id, name: STYLE_LOOKS[id].name, ...inStyle(page, id) })) : [];
  });
}
