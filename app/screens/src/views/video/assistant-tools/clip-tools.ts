import {
  deleteClips,
  duplicateClips,
  findClip,
  patchClip,
  seconds,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { isGiven, numberIn, type Arguments } from '../../../services/tool-calls/arguments.ts';
import { newId } from '../state/new-id.ts';
import { retimed } from './clip-times.ts';
import type { VideoCall } from './video-call.ts';

const MOST_LETTERS = 2000;

/** How far a time may be from the asked one and still count as that: 0.05 seconds. */
const NEAR = seconds(0.05);

const TALLER =
  'The words are now taller than the text box: make the size smaller or the box taller (video_style).';

const OUTSIDE =
  'Not all of the words can be seen now: make the size smaller, or the box wider and within the picture (video_style).';

export function setText(video: VideoCall): ToolAnswer {
  const { args } = video;
  const clip = video.clip();
  if (clip.kind !== 'text') throw new Error(`Clip ${clip.id} isn’t a text.`);
  if (typeof args.text !== 'string' || !args.text.trim()) throw new Error('Give the new words as text.');
  const text = args.text.slice(0, MOST_LETTERS);
  const patch = text === clip.text ? {} : video.fitted(clip, { text });
  return warned(
    video,
    video.change(clip.id, (project) => patchClip(project, clip.id, patch)),
  );
}

/** The answer with a word about a text that has outgrown its box or the picture. */
export function warned(video: VideoCall, answer: ToolAnswer): ToolAnswer {
  const { id, overflows } = answer.clip as ToolAnswer;
  if (overflows) return { ...answer, warning: TALLER };
  return video.leavesPicture(findClip(video.project, String(id))!.clip)
    ? { ...answer, warning: OUTSIDE }
    : answer;
}

/** A length in ticks that an argument gives in seconds. */
export function lengthIn(args: Arguments): number | undefined {
  if (!isGiven(args, 'duration')) return undefined;
  const length = numberIn(args, 'duration')!;
  if (length <= 0) throw new Error('duration is in seconds, more than 0.');
  return Math.max(1, seconds(length));
}

const NO_ROOM =
  'There is no room for that: clips on one track never overlap, and none is longer than its file or runs past the end of the video.';

export function setTiming(video: VideoCall): ToolAnswer {
  const { id } = video.clip();
  const asked = numberIn(video.args, 'start');
  if (asked !== undefined && asked < 0)
    throw new Error('start is seconds from the start of the video, 0 or more.');
  const start = asked === undefined ? undefined : seconds(asked);
  const duration = lengthIn(video.args);
  const isNear = (wanted: number | undefined, got: number): boolean =>
    wanted === undefined || Math.abs(wanted - got) <= NEAR;
  const isAsAsked = (): boolean => {
    const { clip } = findClip(video.project, id)!;
    return isNear(start, clip.start) && isNear(duration, clip.duration);
  };
  const change = (project: VideoProject): VideoProject => retimed(project, id, { start, duration });
  const answer = video.change(id, change, isAsAsked() ? undefined : NO_ROOM);
  if (isAsAsked()) return answer;
  return { ...answer, note: 'Only part of that fitted: the clip is as close as there was room for.' };
}

export function duplicate(video: VideoCall): ToolAnswer {
  const { id } = video.clip();
  const before = new Set(video.project.tracks.flatMap(({ clips }) => clips.map((clip) => clip.id)));
  video.change(
    id,
    (project) => duplicateClips(project, [id], newId),
    'There is no room after that clip on its track for a copy.',
  );
  const { track } = findClip(video.project, id)!;
  const copy = track.clips.find((clip) => !before.has(clip.id))!;
  return { ok: true, copy: video.shown(copy.id) };
}

export function remove(video: VideoCall): ToolAnswer {
  const { id } = video.clip();
  if (!video.apply(id, (project) => deleteClips(project, [id])))
    throw new Error('That clip could not be deleted.');
  return { ok: true, deleted: id };
}
