import { Component, computed, input } from '@angular/core';
import {
  applyLayout,
  frameLook,
  isFrame,
  isMosaic,
  isTile,
  newCollage,
  outlinePath,
  type CollageProject,
  type DressedLayout,
  type FrameItem,
  type MosaicItem,
} from '@vantelle/design-format/collage/index';

interface Drawn {
  d: string;
  place: string;
}

/** A place in the picture, with what is drawn in a box of 100 × 100 stretched over it. */
const stretched = (x: number, y: number, width: number, height: number): string =>
  `translate(${x} ${y}) scale(${width / 100} ${height / 100})`;

function drawnFrame(project: CollageProject, frame: FrameItem): Drawn {
  const { box, photo } = frameLook(project, frame);
  const turned = `rotate(${box.rotation} ${box.x + box.width / 2} ${box.y + box.height / 2})`;
  const { outline } = photo;
  const place = `${turned} translate(${box.x + photo.x} ${box.y + photo.y})`;
  return {
    d: outlinePath(outline),
    place:
      outline.kind === 'path' ? `${place} ${stretched(outline.x, outline.y, outline.w, outline.h)}` : place,
  };
}

/** Words that are filled with photos, as large as their box. */
const wordsOf = ({ outline, x, y, width, height }: MosaicItem) =>
  outline.kind === 'text' ? [{ text: outline.text, x, y: y + height, width, size: height * 1.3 }] : [];

/** What a layout makes of an empty page: its frames as grey blocks, its words as lines. */
@Component({
  selector: 'pellu-layout-picture',
  template: `
    @let page = drawn();
    <svg aria-hidden="true" [attr.viewBox]="'0 0 ' + page.width + ' ' + page.height">
      @for (shape of page.shapes; track $index) {
        <path [attr.d]="shape.d" [attr.transform]="shape.place" />
      }
      @for (word of page.words; track $index) {
        <text
          lengthAdjust="spacingAndGlyphs"
          [attr.x]="word.x"
          [attr.y]="word.y"
          [attr.textLength]="word.width"
          [attr.font-size]="word.size"
        >
          {{ word.text }}
        </text>
      }
      @for (line of page.lines; track line.id) {
        <rect
          class="line"
          [attr.x]="line.x + line.width * 0.2"
          [attr.y]="line.y + line.height * 0.3"
          [attr.width]="line.width * 0.6"
          [attr.height]="line.height * 0.4"
        />
      }
    </svg>
  `,
  styles: `
    :host,
    svg {
      display: block;
      width: 100%;
      height: 100%;
    }
    svg {
      fill: var(--layout-ink, light-dark(#b7bcba, #7c8380));
    }
    text {
      font-weight: 900;
    }
    .line {
      opacity: 0.55;
    }
  `,
})
export class LayoutPicture {
  readonly layout = input.required<DressedLayout>();
  readonly width = input(1080);
  readonly height = input(1080);

  protected readonly drawn = computed(() => {
    const [width, height] = [this.width(), this.height()];
    let count = 0;
    const blank = newCollage({ id: '', size: 'custom', width, height });
    const project = applyLayout(blank, this.layout(), () => String(count++), { inside: () => () => false });
    const { items } = project;
    return {
      width,
      height,
      shapes: [
        ...items
          .filter((item) => isFrame(item) && !isTile(item))
          .map((item) => drawnFrame(project, item as FrameItem)),
        ...items
          .filter(isMosaic)
          .flatMap(({ outline, ...box }) =>
            outline.kind === 'shape'
              ? [{ d: outline.path, place: stretched(box.x, box.y, box.width, box.height) }]
              : [],
          ),
      ],
      words: items.filter(isMosaic).flatMap(wordsOf),
      lines: items.filter((item) => item.kind === 'text'),
    };
  });
}
