import { isVisual, replaceClip, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';

/**
 * The video with some clips whole in their very first frame. What comes in can't be seen there yet, and nobody could
 * see what they have just added.
 */
export function wholeAtStart(project: VideoProject, chosen: readonly string[], ticks: Ticks): VideoProject {
  const beginning = project.tracks.flatMap(({ clips }) =>
    clips.filter((clip) => clip.start === ticks && chosen.includes(clip.id)),
  );
  return beginning.reduce((next, clip) => {
    if (!isVisual(clip)) return next;
    const { in: _in, transition: _transition, fadeIn: _fadeIn, ...whole } = clip;
    return replaceClip(next, whole as typeof clip);
  }, project);
}
