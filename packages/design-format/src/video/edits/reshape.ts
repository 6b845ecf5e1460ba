import type { Box, TextClip, VideoClip, VisualClip } from '../clip-types.ts';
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

type Size = Pick<VisualClip, 'width' | 'height'>;

/** Less comes from calculating. */
const HALF_A_PIXEL = 0.5;

const isWithin = ({ width, height }: Size, frame: Size): boolean =>
  width < frame.width + HALF_A_PIXEL && height < frame.height + HALF_A_PIXEL;

/** Whether a clip hides all that lies behind it. */
export const fillsFrame = ({ x, y, width, height }: Box, frame: Size): boolean =>
  Math.max(x, y, frame.width - x - width, frame.height - y - height) < HALF_A_PIXEL;

/** How much everything that keeps its own shape grows from one frame to another. */
const growth = (was: Size, now: Size): number => Math.min(now.width / was.width, now.height / was.height);

/**
 * The frame for which a clip was sized, and how much the clip grows. One that was made so large since that it wouldn't fit
 * any more was sized for the present frame.
 */
function sizing(clip: VisualClip, was: Size, now: Size): { frame: Size; scale: number } {
  const { width, height, sizedFor: frame = was } = clip;
  const scale = growth(frame, now) / growth(frame, was);
  const isTooLarge = isWithin(clip, was) && !isWithin({ width: width * scale, height: height * scale }, now);
  return isTooLarge ? { frame: was, scale: growth(was, now) } : { frame, scale };
}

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

function reshaped(clip: VisualClip, was: Size, now: Size): VisualClip {
  const { sizedFor: _frame, ...bare } = clip;
  const { x, y, width, height } = clip;
  const across = now.width / was.width;
  const down = now.height / was.height;
  if (fillsFrame(clip, was))
    return { ...bare, x: x * across, y: y * down, width: width * across, height: height * down };
  const { frame, scale } = sizing(clip, was, now);
  const isBack = frame.width === now.width && frame.height === now.height;
  const next = {
    x: (x + width / 2) * across - (width * scale) / 2,
    y: (y + height / 2) * down - (height * scale) / 2,
    width: width * scale,
    height: height * scale,
    ...(!isBack && { sizedFor: { width: frame.width, height: frame.height } }),
  };
  return bare.kind === 'text' ? { ...bare, ...next, ...lettering(bare, scale) } : { ...bare, ...next };
}

/**
 * Gives the video another shape: what fills it still does, all else keeps its own shape and its place. What comes back to the
 * frame for which it was sized has its size again.
 */
export function convertAspect(project: VideoProject, aspectRatio: AspectRatio): VideoProject {
  if (aspectRatio === project.aspectRatio) return project;
  const { width, height } = project;
  const usual = ASPECT_RATIOS[project.aspectRatio];
  const isUsual = width === usual.width && height === usual.height;
  const ownSizes = isUsual
    ? project.ownSizes
    : { ...project.ownSizes, [project.aspectRatio]: { width, height } };
  const size = ownSizes?.[aspectRatio] ?? ASPECT_RATIOS[aspectRatio];
  const reshape = (clip: VideoClip): VideoClip => (isVisual(clip) ? reshaped(clip, project, size) : clip);
  const next = rewrite(project, (track) =>
    track.clips.some(isVisual) ? { ...track, clips: track.clips.map(reshape) } : track,
  );
  return { ...next, aspectRatio, ...size, ...(ownSizes && { ownSizes }) };
}
