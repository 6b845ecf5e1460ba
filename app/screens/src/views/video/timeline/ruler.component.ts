import { Component, computed, inject } from '@angular/core';
import { clipEnd } from '@vantelle/design-format/video/index';
import { followPointer } from '../../../controls/keys-and-pointer/gestures.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { clock } from '../state/time-code.ts';
import { marksIn } from './marks.ts';
import { TimelineView } from './timeline-view.ts';

/** The times and scenes of the video. A press on them moves the playhead. */
@Component({
  selector: 'pellu-timeline-ruler',
  template: `
    @for (second of marks(); track second) {
      <span class="mark" [style.left.px]="second * view.pps()">{{ clock(second) }}</span>
    }
    @for (scene of scenes(); track scene.id) {
      <b
        [title]="scene.name"
        [style.left.px]="view.px(scene.start)"
        [style.width.px]="view.px(scene.duration)"
      >
        {{ scene.name }}
      </b>
    }
  `,
  host: { 'data-ruler': '', '(pointerdown)': 'scrub($event)' },
  styles: `
    :host {
      overflow: hidden;
      background: var(--panel);
      cursor: ew-resize;
      touch-action: none;
      user-select: none;
    }
    span {
      position: absolute;
      top: 2px;
      padding-left: 5px;
      border-left: 1px solid var(--line);
      color: var(--muted);
      font-size: var(--type-small);
      font-variant-numeric: tabular-nums;
      line-height: 14px;
    }
    b {
      position: absolute;
      top: 20px;
      overflow: hidden;
      height: 18px;
      padding: 0 var(--space-2);
      border-right: 2px solid var(--panel);
      border-radius: var(--radius-small);
      background: var(--hover);
      color: var(--muted);
      font-size: var(--type-small);
      font-weight: 500;
      line-height: 18px;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class TimelineRuler {
  protected readonly view = inject(TimelineView);
  readonly #play = inject(VideoPlay);
  readonly #project = inject(VideoStudio).project;
  protected readonly clock = clock;
  protected readonly marks = computed(() => marksIn(this.view.stretch(), this.view.pps()));
  protected readonly scenes = computed(() => {
    const { from, until } = this.view.stretch();
    const scenes = this.#project()?.scenes ?? [];
    return scenes.filter((scene) => clipEnd(scene) > from && scene.start < until);
  });

  /** The playhead follows the pointer until it is let go. */
  protected scrub(press: PointerEvent): void {
    if (press.button !== 0) return;
    const way = this.#play.goThrough();
    const follow = (event: PointerEvent): void => way.to(Math.round(this.view.tickAt(event)));
    follow(press);
    followPointer(press, follow, way.end);
  }
}
