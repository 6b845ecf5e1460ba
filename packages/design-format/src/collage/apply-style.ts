import { applyLook, unlessSame } from './apply-look.ts';
import { isFrame, isTile } from './items.ts';
import type { CollageProject, FrameItem } from './project-types.ts';
import { unitOf } from './project.ts';
import { STYLE_LOOKS, type StyleLook } from './styles.table.ts';
import type { CollageStyle } from './values.ts';

const shapeIn = ({ shape }: StyleLook, frame: FrameItem): FrameItem['shape'] =>
  shape && (shape === 'polaroid' || frame.shape === 'polaroid') ? shape : frame.shape;

/** Turns to the left and to the right by turns, each as if by hand. */
const askew = (tilt: number, place: number): number =>
  (place % 2 ? 1 : -1) * tilt * (1 + ((place + 1) % 3) / 3);

/** Gives a whole collage one of the styles. */
export function applyStyle(project: CollageProject, style: CollageStyle): CollageProject {
  if (!Object.hasOwn(STYLE_LOOKS, style)) return project;
  const entry = STYLE_LOOKS[style];
  const styled = applyLook(project, entry.look);
  const unit = unitOf(styled);
  const border = entry.border && { ...entry.border, width: Math.round(entry.border.width * unit) };
  let turned = 0;
  const restyled = (frame: FrameItem): FrameItem => {
    const { border: _old, box, ...rest } = frame;
    const rotation = box && entry.tilt ? askew(entry.tilt, turned++) : 0;
    return {
      ...rest,
      shape: shapeIn(entry, frame),
      ...(border && { border }),
      ...(box && { box: { ...box, rotation } }),
    };
  };
  const items = styled.items.map((item) => (isFrame(item) && !isTile(item) ? restyled(item) : item));
  return unlessSame(project, { ...styled, items });
}
