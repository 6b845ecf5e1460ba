import {
  clipEnd,
  isDrawing,
  isVisual,
  type VideoProject,
  type VisualClip,
} from '@vantelle/design-format/video/index';

type Box = Pick<VisualClip, 'x' | 'y' | 'width' | 'height'>;

/** Parts of its own size by which a clip is moved to find a place. */
const STEPS = [-8, -7, -6, -5, -4, -3, -2, -1, 0, 1, 2, 3, 4, 5, 6, 7, 8];

const lieApart = (one: Box, other: Box): boolean =>
  one.x + one.width <= other.x ||
  other.x + other.width <= one.x ||
  one.y + one.height <= other.y ||
  other.y + other.height <= one.y;

/** What shows together with a clip and is of its kind: words lie on pictures, but not on words. */
const besides = ({ tracks }: VideoProject, clip: VisualClip): VisualClip[] =>
  tracks
    .flatMap(({ clips }) => clips)
    .filter(isVisual)
    .filter(
      (other) => other.kind === clip.kind && other.start < clipEnd(clip) && clip.start < clipEnd(other),
    );

/**
 * Puts a text or shape where no other one lies, as near to its own place as can be; there when the picture is full. What is
 * drawn by hand stays where the pen was.
 */
export function inFreePlace<Clip extends VisualClip>(project: VideoProject, clip: Clip): Clip {
  if ((clip.kind !== 'text' && clip.kind !== 'shape') || isDrawing(clip)) return clip;
  const others = besides(project, clip);
  const isFree = (box: Box): boolean => others.every((other) => lieApart(box, other));
  if (isFree(clip)) return clip;
  const { x, y, width, height } = clip;
  const free = STEPS.flatMap((down) =>
    STEPS.map((across) => ({ x: x + across * width, y: y + (down * height) / 2, width, height })),
  ).filter(
    (box) =>
      box.x >= 0 &&
      box.y >= 0 &&
      box.x + width <= project.width &&
      box.y + height <= project.height &&
      isFree(box),
  );
  // Below rather than above, and above rather than beside.
  const far = (box: Box): number => Math.abs(box.y - y) + 2 * Math.abs(box.x - x) + (box.y < y ? 1 : 0);
  const nearest = free.toSorted((one, other) => far(one) - far(other))[0];
  return nearest ? { ...clip, x: nearest.x, y: nearest.y } : clip;
}
