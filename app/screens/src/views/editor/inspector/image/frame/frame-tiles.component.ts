import { Component, computed, inject, input, signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Frames } from '../../../page/frames/frames.ts';
import { FRAME_NAME, type FrameShape } from '../../../page/frames/frame-shape.ts';
import { PictureCopy } from '../picture-copy.ts';
import { loadFrames, type FrameGroup } from './frames.ts';

let made = 0;

/** Frames for a photo, each shown with the chosen picture in it. */
@Component({
  selector: 'pellu-frame-tiles',
  template: `
    <p class="hint">
      {{
        copy.of() === null
          ? 'Click a frame to add it, then drop a picture on it.'
          : 'Click a frame to put the selected picture in it.'
      }}
    </p>
    @for (group of groups(); track group.name) {
      @if (showGroups()) {
        <h4>{{ group.name }}</h4>
      }
      <div class="tiles">
        @for (frame of group.frames; track frame.id) {
          <button
            type="button"
            [attr.data-frame]="frame.id"
            [attr.aria-label]="'Frame: ' + frame.name"
            [title]="
              (copy.of() === null ? 'Add a frame: ' : 'Put the picture in a ') + frame.name.toLowerCase()
            "
            [disabled]="busy()"
            [attr.aria-pressed]="frame.name === now()"
            data-once
            (click)="choose(frame)"
          >
            <i>
              <svg viewBox="0 0 100 100">
                <clipPath [attr.id]="prefix + frame.id">
                  <path [attr.d]="frame.d" [attr.clip-rule]="frame.evenOdd ? 'evenodd' : null" />
                </clipPath>
                <g [attr.clip-path]="'url(#' + prefix + frame.id + ')'">
                  <rect width="100" height="100" />
                  @if (copy.address(); as address) {
                    <image
                      width="100"
                      height="100"
                      preserveAspectRatio="xMidYMid slice"
                      [attr.href]="address"
                    />
                  }
                </g>
              </svg>
            </i>
            <span>{{ frame.name }}</span>
          </button>
        }
      </div>
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .tiles > button {
      align-content: start;
    }
    .tiles i {
      height: 62px;
    }
    .tiles span {
      max-width: 100%;
      line-height: 1.2;
      text-align: center;
      text-wrap: balance;
    }
    svg {
      width: 50px;
      height: 50px;
    }
    rect {
      fill: var(--faint);
    }
  `,
})
export class FrameTiles {
  readonly showGroups = input(true);
  /** Two grids on screen don't share their outlines. */
  protected readonly prefix = `fr${++made}-`;
  readonly #page = inject(OpenPage);
  readonly #frames = inject(Frames);
  protected readonly copy = inject(PictureCopy);
  protected readonly groups = signal<readonly FrameGroup[]>([]);
  protected readonly busy = signal(false);
  /** The name of the frame that the picture is in. */
  protected readonly now = computed(() => {
    const mask = this.#page.selection()?.mask;
    const holder = mask?.role === 'image' ? mask.clippedTo?.name : undefined;
    return holder?.startsWith(FRAME_NAME) ? holder.slice(FRAME_NAME.length) : null;
  });

  constructor() {
    void loadFrames().then((groups) => this.groups.set(groups));
  }

  protected async choose(frame: FrameShape): Promise<void> {
    this.busy.set(true);
    try {
      await this.#frames.putInFrame(frame);
    } finally {
      this.busy.set(false);
    }
  }
}
