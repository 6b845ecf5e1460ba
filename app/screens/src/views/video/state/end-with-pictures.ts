import {
  clipEnd,
  deleteClips,
  isThing,
  setProjectDuration,
  trimClip,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';

/** Ends a video with the last thing to see: sounds and overlays that go on after it are cut there, unless their track is locked. */
export function endWithPictures(project: VideoProject): VideoProject {
  const clips = project.tracks.flatMap((track): readonly VideoClip[] => track.clips);
  const seen = clips.filter(isThing).map(clipEnd);
  if (!seen.length) return setProjectDuration(project, 0);
  const end = Math.max(...seen);
  const cut = (next: VideoProject, clip: VideoClip): VideoProject =>
    clip.start < end ? trimClip(next, clip.id, 'end', end - clipEnd(clip)) : deleteClips(next, [clip.id]);
  return setProjectDuration(clips.filter((clip) => clipEnd(clip) > end).reduce(cut, project), 0);
}
