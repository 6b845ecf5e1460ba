import type { TextClip, VideoClip, VisualClip } from '../clip-types.ts';
import { clipEnd, isVisual } from '../ticks.ts';
import type { AspectRatio, Ticks, VideoProject } from '../types.ts';
import { ASPECT_RATIOS } from '../values.ts';
import { rewrite, shortest } from './clips.ts';

/** Gives the video another length, never shorter than what is in it; the last scene follows. */
export function setProjectDuration(project: VideoProject, asked: Ticks): VideoProject {
  const { scenes, tracks } = project;
  const frame = shortest(project);
  const clipEnds = tracks.flatMap(({ clips }) => clips.map(clipEnd));
  const sceneEnds = scenes.slice(0, -1).map((scene) => clipEnd(scene) + frame);
  const least = [frame, ...clipEnds, ...sceneEnds].reduce((one, other) => Math.max(one, other));
  const duration = Math.max(least, Math.round(asked / frame) * frame);
  if (duration === project.duration) return project;
  const last = scenes.at(-1);
  const stretched = last ? [...scenes.slice(0, -1), { ...last, duration: duration - last.start }] : scenes;
  return { ...project, duration, scenes: stretched };
}

interface Reshaping {
  from: { width: number; height: number };
  across: number;
  down: number;
  /** How much everything that keeps its own shape grows. */
  scale: number;
}

const fills = ({ x, y, width, height }: VisualClip, frame: Reshaping['from']): boolean =>
  x <= 0 && y <= 0 && x + width >= frame.width && y + height >= frame.height;

const lettering = ({ size, stroke, background }: TextClip, scale: number): Partial<TextClip> => ({
  size: size * scale,
  ...(stroke && { stroke: { ...stroke, width: stroke.width * scale } }),
  ...(background && {
    background: {
      ...background,
      padding: background.padding * scale,
      radius: background.radius * scale,
    },
  }),
});

function reshaped(clip: VisualClip, { from, across, down, scale }: Reshaping): VisualClip {
  const { x, y, width, height } = clip;
  if (fills(clip, from))
    return { ...clip, x: x * across, y: y * down, width: width * across, height: height * down };
  const box = {
    x: (x + width / 2) * across - (width * scale) / 2,
    y: (y + height / 2) * down - (height * scale) / 2,
    width: width * scale,
    height: height * scale,
  };
  return clip.kind === 'text' ? { ...clip, ...box, ...lettering(clip, scale) } : { ...clip, ...box };
}

/** Gives the video another shape: what fills it still does, all else keeps its own shape and its place. */
export function convertAspect(project: VideoProject, aspectRatio: AspectRatio): VideoProject {
  if (aspectRatio === project.aspectRatio) return project;
  const size = ASPECT_RATIOS[aspectRatio];
  const across = size.width / project.width;
  const down = size.height / project.height;
  const reshaping = { from: project, across, down, scale: Math.min(across, down) };
  const reshape = (clip: VideoClip): VideoClip => (isVisual(clip) ? reshaped(clip, reshaping) : clip);
  const next = rewrite(project, (track) =>
    track.clips.some(isVisual) ? { ...track, clips: track.clips.map(reshape) } : track,
  );
  return { ...next, aspectRatio, ...size };
}
