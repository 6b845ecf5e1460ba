/*
 * Copies one clip's animation to the others of its track, or takes all animations off a track.
 * Each action first makes a plan, which says how many clips it reaches or why it can't be done,
 * then asks the person, and then changes the project through the studio. The project can change
 * while the question is open, so both actions look at it again after the answer.
 */
import { inject, Injectable } from '@angular/core';
import {
  emphasisToTrack,
  EMPHASIS_CHOICES,
  findClip,
  isVisual,
  MOTION_CHOICES,
  motionToTrack,
  patchClip,
  type FoundClip,
  type MotionSide,
  type ToTrack,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { shortName, TAKES_IT_BACK, UNDO_KEYS } from '../../../shared/studio/undo-words.ts';
import { VideoStudio } from './video-studio.ts';

/**
 * The values are also the names of a clip's fields, so `clip[side]` finds the animation.
 */
type Side = MotionSide | 'emphasis';

/** How many clips a change of a track would reach, or why it can't be made. */
export interface TrackPlan {
  count: number;
  /**
   * Without a full stop, which `#refuse` adds. Empty when there is nothing to explain.
   */
  why: string;
}

const WAYS = { in: 'Comes in', out: 'Goes out', emphasis: 'Emphasis' } as const;
const LOCKED = 'Unlock the track to change its clips';
/**
 * Also the plan when no project is open, the clip is gone or it is a sound.
 */
const NOTHING = { count: 0, why: 'Choose an animation first', track: '', motion: '' };

/**
 * Works out the change without applying it: `copyPlan` takes the counts from it, `copy` the new
 * project.
 */
const given = (project: VideoProject, id: string, side: Side): ToTrack =>
  side === 'emphasis' ? emphasisToTrack(project, id) : motionToTrack(project, id, side);

const isAnimated = (clip: VideoClip): boolean =>
  isVisual(clip) && Boolean(clip.in || clip.emphasis || clip.out);

function copyMessage(
  side: Side,
  { count, track, motion }: TrackPlan & { track: string; motion: string },
): string {
  const who = `The ${counted(count, 'other clip')} on the track “${track}” get ${motion} as their ${WAYS[side]}`;
  if (side === 'emphasis')
    return (
      `${who}, with the same Intensity, Speed, Repeat and Easing. Their current Emphasis will be replaced. Comes in and ` +
      'Goes out stay as they are. Each clip plays it in its own time between them, so a clip with less time plays fewer or shorter rounds.'
    );
  return (
    `${who} animation, with the same Duration, Delay and Easing. Their current ${WAYS[side]} animation will be replaced. ` +
    `${WAYS[side === 'in' ? 'out' : 'in']} stays as it is. A clip too short for it gets it shortened to fit.`
  );
}

/** Animations for all clips of a track at once. */
@Injectable({ providedIn: 'root' })
export class TrackMotion {
  readonly #studio = inject(VideoStudio);

  /** What giving a clip's animation to the others of its track would do. */
  copyPlan(id: string, side: Side): TrackPlan & { track: string; motion: string } {
    const project = this.#studio.project();
    const { clip, track } = (project && findClip(project, id)) ?? {};
    // A clip without a picture gives undefined here, just like one that has no animation on this
    // side.
    const preset = clip && isVisual(clip) ? clip[side]?.preset : undefined;
    if (!project || !track || !preset) return NOTHING;
    const choices: readonly { preset: string; name: string }[] = [...MOTION_CHOICES, ...EMPHASIS_CHOICES];
    // A preset that is in neither list goes by its own id.
    const motion = choices.find((choice) => choice.preset === preset)?.name ?? preset;
    const plan = { count: 0, track: shortName(track.name, 28), motion };
    if (track.locked) return { ...plan, why: LOCKED };
    if (track.clips.length < 2) return { ...plan, why: 'This is the only clip on this track' };
    const { changed, skipped } = given(project, id, side);
    if (changed.length) return { ...plan, count: changed.length, why: '' };
    // Nothing would change, for one of two reasons: some clips can't take the animation, or all
    // have it already.
    const why = skipped
      ? `No other clip on this track can take ${motion}`
      : 'Every clip on this track already has this animation';
    return { ...plan, why };
  }

  async copy(id: string, side: Side): Promise<boolean> {
    const plan = this.copyPlan(id, side);
    if (!plan.count) return this.#refuse(plan);
    const answer = await this.#studio.ask({
      title: `Apply ${plan.motion} (${WAYS[side]}) to all clips on this track?`,
      message: copyMessage(side, plan),
      choices: [
        { id: 'cancel', label: 'Cancel' },
        { id: 'apply', label: 'Apply to all', primary: true },
      ],
    });
    const project = this.#studio.project();
    if (answer?.id !== 'apply' || !project || !findClip(project, id)) return false;
    // Counted afresh for the note, since the plan's numbers are from before the question.
    const { changed, fitted } = given(project, id, side);
    // The change is worked out once more on the project that `apply` hands over. If it is refused,
    // no note of success follows.
    if (!this.#change((now) => given(now, id, side).project)) return false;
    const less = side === 'emphasis' ? 'with less time for it' : 'shortened to fit';
    // With five clips changed and two of them fitted, the note adds "(2 shortened to fit)" for
    // Comes in or Goes out.
    const some = fitted.length ? ` (${fitted.length} ${less})` : '';
    this.#studio.note.set(`Applied to ${counted(changed.length, 'clip')}${some}. ${TAKES_IT_BACK}`);
    return true;
  }

  /** How many clips of a clip's track are animated. */
  removalPlan(id: string): TrackPlan {
    const track = this.#find(id)?.track;
    // Counts the clip itself too, unlike `copyPlan`, which counts the others.
    const count = track?.clips.filter(isAnimated).length ?? 0;
    // The lock matters only where there is something to remove. A locked track without animations
    // gives 0 and no reason, so `remove` ends without a word.
    return { count, why: count && track?.locked ? LOCKED : '' };
  }

  async remove(id: string): Promise<boolean> {
    const { count, why } = this.removalPlan(id);
    if (!count || why) return this.#refuse({ count, why });
    const answer = await this.#studio.ask({
      title: `Remove all animations from ${counted(count, 'clip')} on this track?`,
      message: 'Comes in, Emphasis and Goes out will be set to None.',
      choices: [
        { id: 'cancel', label: 'Cancel' },
        { id: 'remove', label: 'Remove', primary: true, danger: true },
      ],
    });
    if (answer?.id !== 'remove') return false;
    // Collected again after the answer; if the clip has gone meanwhile, the list is empty.
    const animated = this.#find(id)?.track.clips.filter(isAnimated) ?? [];
    const none = { in: undefined, emphasis: undefined, out: undefined };
    // The patches are chained, each on the result of the one before, and applied as one change, so
    // one undo brings all of them back.
    const isDone = this.#change((project) =>
      animated.reduce((next, clip) => patchClip(next, clip.id, none), project),
    );
    if (isDone)
      this.#studio.note.set(
        `Removed the animations from ${counted(animated.length, 'clip')}. ${UNDO_KEYS} puts them back.`,
      );
    return isDone;
  }

  #find(id: string): FoundClip | undefined {
    const project = this.#studio.project();
    return project ? findClip(project, id) : undefined;
  }

  /**
   * Takes a function and not a finished project, so the change is made on the project that `apply`
   * passes in. False means that it was not made.
   */
  #change(change: (project: VideoProject) => VideoProject): boolean {
    return this.#studio.apply(change, 'That clip is on a locked track.');
  }

  /**
   * Returns false so that callers can end with it. An empty reason leaves the note that is there
   * as it is.
   */
  #refuse({ why }: TrackPlan): false {
    if (why) this.#studio.note.set(`${why}.`);
    return false;
  }
}
