import { Component, inject } from '@angular/core';
import { secs, type VideoClip, type VideoProject } from '@vantelle/design-format/video/index';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { spokenChanges } from '../../shared/studio/spoken-changes.ts';
import { VideoFiles } from './state/video-files.ts';
import { VideoStudio } from './state/video-studio.ts';
import { clipLabel } from './timeline/clip-label.ts';

type NameOf = (clip: VideoClip, project: VideoProject) => string;

const clipsOf = ({ tracks }: VideoProject): VideoClip[] => tracks.flatMap(({ clips }) => clips);

const without = (clips: readonly VideoClip[], others: readonly VideoClip[]): VideoClip[] => {
  const ids = new Set(others.map(({ id }) => id));
  return clips.filter(({ id }) => !ids.has(id));
};

/** What there is to say after the video has become another; empty for nothing. */
export function spokenOfVideo(before: VideoProject, after: VideoProject, nameOf: NameOf): string {
  if (before.id !== after.id) return '';
  const [old, now] = [clipsOf(before), clipsOf(after)];
  const [came, went] = [without(now, old), without(old, now)];
  const [some, what] = came.length ? [came, 'added'] : [went, 'deleted'];
  const [first, second] = some;
  if (first && second) return `${counted(some.length, 'clip')} ${what}`;
  if (first && came.length) return `${nameOf(first, after)} added at ${secs(first.start)}`;
  if (first) return `${nameOf(first, before)} deleted`;
  const was = new Map(old.map((clip) => [clip.id, clip]));
  const [moved, another] = now.filter(({ id, start, duration }) => {
    const then = was.get(id)!;
    return then.start !== start || then.duration !== duration;
  });
  if (!moved || another) return '';
  return `${nameOf(moved, after)} now at ${secs(moved.start)}, ${secs(moved.duration)} long`;
}

/** Says what has come into the video, left it, or has another place there. */
@Component({
  selector: 'pellu-video-speech',
  template: `<p class="only-heard" role="status">{{ words() }}</p>`,
})
export class VideoSpeech {
  readonly #files = inject(VideoFiles);
  readonly #studio = inject(VideoStudio);
  protected readonly words = spokenChanges(this.#studio.project, this.#studio.note, (before, after) =>
    spokenOfVideo(before, after, (clip, { media }) =>
      clipLabel(clip, media, (entry) => this.#files.nameOf(entry)),
    ),
  );
}
