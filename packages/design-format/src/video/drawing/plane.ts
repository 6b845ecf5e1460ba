import type { Place } from '../../ink/points.ts';
import type { DrawingClip } from '../clip-types.ts';
import { TAU } from '../maths.ts';

type Placed = Pick<DrawingClip, 'x' | 'y' | 'width' | 'height' | 'rotation' | 'flipX' | 'flipY' | 'view'>;

const middleOf = ({ x, y, width, height }: Placed['view']): Place => ({
  x: x + width / 2,
  y: y + height / 2,
});

/** How many project pixels one unit of the strokes' plane is, across and down. */
const scalesOf = ({ width, height, view }: Placed) => ({
  across: width / view.width,
  down: height / view.height,
});

/** The same for lines and sizes, which know one number only. */
export function planeScale(clip: Placed): number {
  const { across, down } = scalesOf(clip);
  return Math.sqrt(across * down);
}

function turned({ x, y }: Place, degrees: number): Place {
  const angle = (degrees * TAU) / 360;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

/** Where in the video a point of the plane lies. */
export function toVideo(clip: Placed, { x, y }: Place): Place {
  const box = middleOf(clip);
  const view = middleOf(clip.view);
  const { across, down } = scalesOf(clip);
  const from = {
    x: (x - view.x) * across * (clip.flipX ? -1 : 1),
    y: (y - view.y) * down * (clip.flipY ? -1 : 1),
  };
  const off = turned(from, clip.rotation);
  return { x: box.x + off.x, y: box.y + off.y };
}

/** Where in the plane a point of the video lies. */
export function toPlane(clip: Placed, { x, y }: Place): Place {
  const box = middleOf(clip);
  const view = middleOf(clip.view);
  const { across, down } = scalesOf(clip);
  const off = turned({ x: x - box.x, y: y - box.y }, -clip.rotation);
  return {
    x: view.x + (off.x / across) * (clip.flipX ? -1 : 1),
    y: view.y + (off.y / down) * (clip.flipY ? -1 : 1),
  };
}
