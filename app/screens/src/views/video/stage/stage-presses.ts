import { inject, Injectable } from '@angular/core';
import type { Place } from '@vantelle/design-format/ink/points';
import {
  isVisual,
  patchClip,
  type ClipPatch,
  type TextClip,
  type VideoProject,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { dragChange } from '../../../shared/studio/drag-change.ts';
import type { Grip } from '../../../shared/studio/stage/grips.ts';
import { holds, middleOf } from '../../../shared/studio/stage/turned-box.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { clipAt, fillsVideo } from './pick-clip.ts';
import { sized, turnedTo } from './shape-clip.ts';
import { StageView } from './stage-view.ts';

/** Choosing, moving, sizing and turning clips on the picture. */
@Injectable()
export class StagePresses {
  readonly #studio = inject(VideoStudio);
  readonly #play = inject(VideoPlay);
  readonly #view = inject(StageView);

  press(press: PointerEvent): void {
    // What is being typed belongs to the clip as it was.
    this.#studio.work.finish();
    const project = this.#studio.project();
    if (!project) return;
    this.#play.pause();
    const grip = (press.target as Element).closest<HTMLElement>('[data-grip]')?.dataset['grip'];
    const chosen = this.#framed(press);
    if (chosen && grip === 'turn') this.#turn(press, chosen);
    else if (chosen && grip) this.#size(press, chosen, grip as Grip);
    else this.#pick(press, project, chosen);
  }

  /** The second click on a text goes on to its words. */
  write(click: MouseEvent): void {
    const project = this.#studio.project();
    const clip = project && clipAt(project, this.#play.playhead(), this.#view.pointOf(click));
    if (clip?.kind !== 'text' || this.#studio.only()?.clip.id !== clip.id) return;
    this.#studio.newClip.set(clip.id);
  }

  /** The clip whose frame was pressed. */
  #framed({ target }: PointerEvent): VisualClip | null {
    const clip = this.#studio.only()?.clip;
    return clip && isVisual(clip) && (target as Element).closest('[data-clip-frame]') ? clip : null;
  }

  /** The chosen clip moves also where others lie over it; a click chooses what lies there. */
  #pick(press: PointerEvent, project: VideoProject, chosen: VisualClip | null): void {
    const point = this.#view.pointOf(press);
    const there = clipAt(project, this.#play.playhead(), point);
    const staysChosen = chosen && holds(chosen, point) && !fillsVideo(chosen, project);
    const moved = staysChosen ? chosen : there;
    const pick = (): void => this.#studio.select(there ? [there.id] : []);
    if (!staysChosen) pick();
    if (!moved) return;
    const { x, y } = moved;
    this.#drag(
      press,
      moved,
      (travel) => ({ x: Math.round(x + travel.x), y: Math.round(y + travel.y) }),
      staysChosen ? pick : undefined,
    );
  }

  #size(press: PointerEvent, clip: VisualClip, grip: Grip): void {
    const textHeight = (text: TextClip) => this.#studio.engine()?.textHeight(text) ?? null;
    this.#drag(press, clip, (travel, { shiftKey: keepsShape }) =>
      sized(clip, { grip, travel, keepsShape, textHeight }),
    );
  }

  #turn(press: PointerEvent, clip: VisualClip): void {
    const middle = middleOf(clip);
    this.#drag(press, clip, (_travel, event) => ({
      rotation: turnedTo(middle, this.#view.pointOf(event), event.shiftKey),
    }));
  }

  #drag(
    press: PointerEvent,
    { id }: VisualClip,
    patchOf: (travel: Place, event: PointerEvent) => ClipPatch,
    click?: () => void,
  ): void {
    const scale = this.#view.scale();
    dragChange(this.#studio.work, press, {
      change: (moved, event) => {
        const patch = patchOf({ x: moved.x * scale, y: moved.y * scale }, event);
        return (project) => patchClip(project, id, patch);
      },
      click,
    });
  }
}
