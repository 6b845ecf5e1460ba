import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { PagePictures } from '../../../page/pictures/pictures.ts';
import { Placing } from '../../../page/arranging/placing.ts';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { ToolInHand } from '../../../tools/tool-in-hand.ts';
import { PictureCopy } from '../picture-copy.ts';
import { cutTo, ratioOf } from './crop-ratio.ts';
import { CROP_RATIOS, type CropRatio } from './crop-ratios.table.ts';

/** The longer side of the boxes on the tiles, in pixels. */
const BOX = 38;

/** Cuts a picture to common proportions, and turns and mirrors it. */
@Component({
  selector: 'pellu-crop-panel',
  imports: [Icon],
  template: `
    @if (crop(); as crop) {
      @if (isHeld()) {
        <p class="hint">The picture fills its frame. Crop it to move it there, or to show less of it.</p>
      } @else {
        <div class="tiles">
          @for (one of ratios; track one.id) {
            <button
              type="button"
              [attr.data-ratio]="one.id"
              [title]="one.ratio ? 'Cut to ' + one.name + ', centred' : 'The whole picture'"
              [attr.aria-pressed]="one === ratio()"
              (click)="cut(one)"
            >
              <i>
                <b
                  [style.width.px]="boxOf(one).width"
                  [style.height.px]="boxOf(one).height"
                  [style.background-image]="copy.address() && 'url(' + copy.address() + ')'"
                ></b>
              </i>
              {{ one.name }}
            </button>
          }
        </div>
      }
      <div class="buttons">
        <button type="button" class="button" (click)="tools.take('crop')">Free crop…</button>
        <button type="button" class="button" [disabled]="ratio() === ratios[0]" (click)="cut(ratios[0]!)">
          Reset crop
        </button>
      </div>
    } @else {
      <p class="hint">This picture can’t be cropped.</p>
    }
    <section class="block">
      <h4>Rotate and flip</h4>
      @if (page.selection(); as chosen) {
        <div class="turns">
          <button type="button" class="icon-button" title="Turn left" (click)="placing.rotateBy(-90)">
            <pellu-icon name="rotate" class="left" />
          </button>
          <button type="button" class="icon-button" title="Turn right" (click)="placing.rotateBy(90)">
            <pellu-icon name="rotate" />
          </button>
          <button
            type="button"
            class="icon-button"
            title="Flip across"
            [attr.aria-pressed]="chosen.flipX"
            (click)="placing.flip('x')"
          >
            <pellu-icon name="flip-across" />
          </button>
          <button
            type="button"
            class="icon-button"
            title="Flip up and down"
            [attr.aria-pressed]="chosen.flipY"
            (click)="placing.flip('y')"
          >
            <pellu-icon name="flip-down" />
          </button>
        </div>
      }
    </section>
    @if (!isHeld()) {
      <p class="hint">Double-click the picture on the page to crop it by hand there too.</p>
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .tiles {
      grid-template-columns: repeat(4, 1fr);
    }
    .tiles b {
      border-radius: 3px;
      background: var(--pressed) center / cover;
    }
    .buttons {
      display: grid;
      grid-auto-columns: 1fr;
      grid-auto-flow: column;
      gap: var(--space-2);
    }
    .turns {
      display: flex;
      gap: var(--space-1);
      margin-left: -6px;
    }
    .left {
      transform: scaleX(-1);
    }
  `,
})
export class CropPanel {
  protected readonly page = inject(OpenPage);
  readonly #pagePictures = inject(PagePictures);
  protected readonly placing = inject(Placing);
  protected readonly copy = inject(PictureCopy);
  protected readonly tools = inject(ToolInHand);
  protected readonly ratios = CROP_RATIOS;
  /** A frame, a shape or a text holds the picture. */
  protected readonly isHeld = computed(() => {
    const mask = this.page.selection()?.mask;
    return mask?.role === 'image' && mask.clippedTo !== null;
  });
  protected readonly crop = computed(() => this.page.selection() && this.#pagePictures.cropRect());
  protected readonly ratio = computed(() => {
    const crop = this.crop();
    return crop && ratioOf(crop);
  });

  protected cut({ ratio }: CropRatio): void {
    const crop = this.#pagePictures.cropRect();
    if (crop) this.#pagePictures.setCrop(cutTo(ratio, crop));
  }

  /** A tile's box has the proportions that it stands for. */
  protected boxOf({ ratio }: CropRatio): { width: number; height: number } {
    const { fullWidth, fullHeight } = this.crop()!;
    const shape = ratio ?? fullWidth / fullHeight;
    return { width: BOX * Math.min(1, shape), height: BOX * Math.min(1, 1 / shape) };
  }
}
