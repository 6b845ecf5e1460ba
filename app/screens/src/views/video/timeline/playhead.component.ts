import { Component, inject } from '@angular/core';
import { VideoPlay } from '../state/video-play.ts';
import { TimelineView } from './timeline-view.ts';

/** Where the video stands. Only this is drawn anew while it plays. */
@Component({
  selector: 'pellu-playhead',
  template: `<i></i>`,
  host: { '[style.left.px]': 'view.head() + view.px(play.playhead())' },
  styles: `
    :host {
      position: absolute;
      z-index: 2;
      top: 0;
      bottom: 0;
      width: 2px;
      margin-left: -1px;
      background: var(--ink);
      pointer-events: none;
    }
    i {
      position: sticky;
      top: 0;
      display: block;
      width: 12px;
      height: 14px;
      margin-left: -5px;
      border-radius: 3px 3px 6px 6px;
      background: var(--ink);
    }
  `,
})
export class Playhead {
  protected readonly view = inject(TimelineView);
  protected readonly play = inject(VideoPlay);
}
