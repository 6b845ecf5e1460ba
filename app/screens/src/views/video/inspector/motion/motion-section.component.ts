import { Component, computed, inject, signal } from '@angular/core';
import { otherChoice } from '@vantelle/design-format';
import {
  emphasisDefaults,
  emphasisPlan,
  EMPHASIS_CHOICES,
  isVisual,
  motionDefaults,
  MOTION_CHOICES,
  type ClipEmphasis,
  type ClipMotion,
  type ClipPatch,
  type EmphasisPreset,
  type MotionPreset,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { counted } from '../../../../controls/counted.ts';
import { Icon } from '../../../../controls/icon.component.ts';
import type { ClipSide } from '../../../../shared/studio/inspector/motion/demos.ts';
import { MotionList } from '../../../../shared/studio/inspector/motion/motion-list.component.ts';
import { TrackMotion } from '../../state/track-motion.ts';
import { VideoPlay } from '../../state/video-play.ts';
import { ClipEditing } from '../clip-editing.ts';
import { choiceGroups } from './choice-groups.ts';
import { EmphasisSettings } from './emphasis-settings.component.ts';
import { noRoom } from './emphasis-words.ts';
import { MotionSettings } from './motion-settings.component.ts';

const SIDES: readonly { id: ClipSide; name: string }[] = [
  { id: 'in', name: 'Comes in' },
  { id: 'emphasis', name: 'Emphasis' },
  { id: 'out', name: 'Goes out' },
];

/** How a clip comes in, what it does meanwhile, and how it goes out. Every choice is shown on the stage. */
@Component({
  selector: 'pellu-video-motion',
  imports: [EmphasisSettings, Icon, MotionList, MotionSettings],
  templateUrl: './motion-section.component.html',
  styleUrls: ['../../../../shared/studio/inspector/section.css', './motion-section.component.css'],
})
export class MotionSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly track = inject(TrackMotion);
  protected readonly play = inject(VideoPlay);
  protected readonly sides = SIDES;
  protected readonly side = signal<ClipSide>('in');
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return clip && isVisual(clip) ? clip : null;
  });
  protected readonly groups = computed(() => choiceGroups(this.clip()!, this.side()));
  protected readonly trouble = computed(() => {
    const clip = this.clip()!;
    const plan = emphasisPlan(clip, clip.emphasis ?? emphasisDefaults('pulse'));
    return this.side() === 'emphasis' && !plan?.ok ? noRoom(clip) : '';
  });
  protected readonly toAll = computed(() => this.track.copyPlan(this.clip()!.id, this.side()));
  protected readonly removal = computed(() => this.track.removalPlan(this.clip()!.id));

  protected readonly copyTip = computed(() => {
    const { count, track, motion } = this.toAll();
    const name = SIDES.find(({ id }) => id === this.side())!.name;
    const settings = this.side() === 'emphasis' ? 'Intensity, Speed, Repeat' : 'Duration, Delay';
    return `${name}: ${motion}, with these ${settings} and Easing, on the other ${counted(count, 'clip')} of ${track}`;
  });
  protected readonly removalTip = computed(
    () =>
      `Comes in, Emphasis and Goes out set to None on the ${counted(this.removal().count, 'clip')} of this track that have one`,
  );

  protected nameOf(clip: VisualClip, side: ClipSide): string {
    const choices = side === 'emphasis' ? EMPHASIS_CHOICES : MOTION_CHOICES;
    return choices.find(({ preset }) => preset === clip[side]?.preset)?.name ?? '';
  }

  /** A chosen animation begins as it was set last, else with its usual settings; the one that is there only plays again. */
  protected choose(clip: VisualClip, preset: string | null): void {
    const side = this.side();
    const from = clip[side]?.preset;
    const turn = { from, to: preset ?? undefined };
    const isDone =
      preset !== from &&
      this.editing.set(
        otherChoice(clip, side, turn, (choice) => this.#fresh(clip, side, choice)) as ClipPatch,
      );
    if (preset && (isDone || preset === from)) this.#show(clip);
  }

  /** Changes how the clip's animation on the open side plays, and plays it. */
  protected put(clip: VisualClip, animation: ClipMotion | ClipEmphasis): void {
    if (this.editing.set({ [this.side()]: animation })) this.#show(clip);
  }

  #fresh(clip: VisualClip, side: ClipSide, preset: string): ClipMotion | ClipEmphasis {
    if (side !== 'emphasis') return motionDefaults(preset as MotionPreset, side, clip.duration);
    const delay = clip.emphasis?.delay;
    return { ...emphasisDefaults(preset as EmphasisPreset), ...(delay && { delay }) };
  }

  #show({ id }: VisualClip): void {
    const side = this.side();
    void (side === 'emphasis' ? this.play.playEmphasis(id) : this.play.playMotion(id, side));
  }
}
