import { scaleText } from '../video/scale-text.ts';
import { isFrame, isMosaic } from './items.ts';
import type { Box } from './mosaic.ts';
import type {
  CollageBackground,
  CollageItem,
  CollageProject,
  FrameItem,
  ShapeItem,
} from './project-types.ts';
import { COLLAGE_MOST } from './values.ts';

type Scale = (value: number) => number;

/** A frame's own lengths, and those of its photo. */
function scaledFrame(frame: FrameItem, scaled: Scale): FrameItem {
  const { radius, border, image } = frame;
  const blur = image?.adjust?.blur;
  return {
    ...frame,
    ...(radius !== undefined && { radius: scaled(radius) }),
    ...(border && { border: { ...border, width: scaled(border.width) } }),
    ...(image && blur && { image: { ...image, adjust: { ...image.adjust, blur: scaled(blur) } } }),
  };
}

function scaledShape(shape: ShapeItem, scaled: Scale): ShapeItem {
  const { radius, stroke, shadow } = shape;
  return {
    ...shape,
    ...(radius !== undefined && { radius: scaled(radius) }),
    ...(stroke && { stroke: { ...stroke, width: scaled(stroke.width) } }),
    ...(shadow && {
      shadow: { ...shadow, blur: scaled(shadow.blur), x: scaled(shadow.x), y: scaled(shadow.y) },
    }),
  };
}

const scaledBackground = (background: CollageBackground, scaled: Scale): CollageBackground =>
  background.kind === 'image' ? { ...background, blur: scaled(background.blur) } : background;

/** Gives the page that shows another size. Things keep their shapes, and their middles the same part of the page. */
export function resizeCollage(
  project: CollageProject,
  width: number,
  height: number,
  size: string,
): CollageProject {
  if (width === project.width && height === project.height)
    return size === project.size ? project : { ...project, size };
  const factor = Math.min(width, height) / Math.min(project.width, project.height);
  const scaled: Scale = (value) => value * factor;
  const whole = (value: number, most: number): number => Math.min(most, Math.round(value * factor));
  const placed = <Place extends Box>(box: Place): Place => {
    const [wide, tall] = [scaled(box.width), scaled(box.height)];
    const x = ((box.x + box.width / 2) * width) / project.width - wide / 2;
    const y = ((box.y + box.height / 2) * height) / project.height - tall / 2;
    return { ...box, x, y, width: wide, height: tall };
  };
  const change = (item: CollageItem): CollageItem => {
    if (isFrame(item)) {
      const frame = scaledFrame(item, scaled);
      return frame.box ? { ...frame, box: placed(frame.box) } : frame;
    }
    if (isMosaic(item)) return { ...placed(item), gap: Math.min(COLLAGE_MOST.gap, scaled(item.gap)) };
    if (item.kind === 'text') return { ...placed(item), ...scaleText(item, factor) };
    return placed(scaledShape(item, scaled));
  };
  const { spacing, margin, radius, border, background } = project;
  return {
    ...project,
    ...{ width, height, size },
    spacing: whole(spacing, COLLAGE_MOST.spacing),
    margin: whole(margin, COLLAGE_MOST.margin),
    radius: whole(radius, COLLAGE_MOST.radius),
    border: { ...border, width: whole(border.width, COLLAGE_MOST.border) },
    background: scaledBackground(background, scaled),
    items: project.items.map(change),
  };
}
