import { Component, computed, input } from '@angular/core';
import { util } from '@vantelle/canvas-engine/scene';
import { frameBoxes, type CollageLayout, type FrameBox } from '@vantelle/design-format/collage/layouts';
import { outlineFrame } from '../../../page/frames/collage-frames.ts';

const SIDE = 100;

/** A frame's place, and its outline where it has one: as large as on the page. */
function drawn(box: FrameBox): { place: string; path?: string } {
  const cx = box.x + box.width / 2;
  const cy = box.y + box.height / 2;
  const turned = box.rotation ? `rotate(${box.rotation} ${cx} ${cy})` : '';
  if (!box.path) return { place: turned };
  const { path, pathOffset } = outlineFrame(box.path, box);
  return {
    place: `${turned} translate(${cx - pathOffset.x} ${cy - pathOffset.y})`,
    path: util.joinPath(path),
  };
}

/** Where a layout puts its frames on a page of these proportions. */
@Component({
  selector: 'pellu-layout-thumb',
  template: `
    <svg aria-hidden="true" [attr.viewBox]="'0 0 ' + page().width + ' ' + page().height">
      <rect class="page" [attr.width]="page().width" [attr.height]="page().height" />
      @for (frame of frames(); track $index) {
        <g [attr.transform]="frame.place">
          @if (frame.edge; as edge) {
            <rect
              class="paper"
              [attr.x]="frame.x - edge"
              [attr.y]="frame.y - edge"
              [attr.width]="frame.width + 2 * edge"
              [attr.height]="frame.height + 2 * edge"
            />
          }
          @if (frame.path) {
            <path [attr.d]="frame.path" />
          } @else {
            <rect
              [attr.x]="frame.x"
              [attr.y]="frame.y"
              [attr.width]="frame.width"
              [attr.height]="frame.height"
              [attr.rx]="frame.corner.x"
              [attr.ry]="frame.corner.y"
            />
          }
        </g>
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
    .page {
      fill: #ffffff;
      stroke: var(--line);
      vector-effect: non-scaling-stroke;
    }
    g {
      fill: #b3b9c9;
      stroke: #ffffff;
      stroke-width: 1px;
    }
    .paper {
      fill: #ffffff;
      stroke: #00000033;
    }
    g > * {
      vector-effect: non-scaling-stroke;
    }
  `,
})
export class LayoutThumb {
  readonly layout = input.required<CollageLayout>();
  readonly width = input(1080);
  readonly height = input(1080);

  protected readonly page = computed(() => {
    const scale = SIDE / Math.min(this.width(), this.height());
    return { width: this.width() * scale, height: this.height() * scale };
  });
  protected readonly frames = computed(() =>
    frameBoxes(this.layout(), this.page(), { spacing: 3, margin: 4 }).map((frame) => {
      const soft = frame.soft ? 0.12 * Math.min(frame.width, frame.height) : 0;
      const corner = frame.round ? { x: frame.width / 2, y: frame.height / 2 } : { x: soft, y: soft };
      return { ...frame, corner, ...drawn(frame) };
    }),
  );
}
