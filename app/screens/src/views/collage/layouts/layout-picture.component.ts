import { Component, computed, input } from '@angular/core';
import type { DressedLayout } from '@vantelle/design-format/collage/index';
import { layoutDrawing } from './layout-drawing.ts';

/** Ids in drawings are the whole window's. */
let pictures = 0;

/** What a layout makes of an empty page: its background, its frames with their cards and borders, its words as bars. */
@Component({
  selector: 'pellu-layout-picture',
  templateUrl: './layout-picture.component.html',
  styles: `
    :host,
    svg {
      display: block;
      width: 100%;
      height: 100%;
    }
  `,
})
export class LayoutPicture {
  readonly layout = input.required<DressedLayout>();
  readonly width = input(1080);
  readonly height = input(1080);
  protected readonly id = `layout-${pictures++}`;
  protected readonly drawn = computed(() => layoutDrawing(this.layout(), this.width(), this.height()));
}
