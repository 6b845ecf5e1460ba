import { gradientLine } from '../colours/gradient-line.ts';
import type { Size } from '../print/print.ts';
import { enlarged, isOutline, outline, star, type PathCommand } from './template-outlines.ts';
import type { ElementRecord } from '../types.ts';

/** One text or shape of a template. Places and sizes are in the template's own units; angles in degrees. */
export interface TemplateElement extends Size {
  /** "text", "rect", "ellipse", one of the outlines such as "heart" or, for any other, its own path or a star. */
  kind: string;
  x: number;
  y: number;
  rotation?: number;
  stroke?: { color: string; width: number };
  shadow?: { color: string; angle: number; distance: number; blur: number };
  gradient?: { angle: number; stops: { pos: number; color: string }[] };
  text?: string;
  /** A key of the application's fonts. */
  font?: string;
  size?: number;
  lineHeight?: number;
  letterSpacing?: number;
  color?: string;
  align?: string;
  /** The text runs round a circle. */
  curve?: { radius: number; spacing: number; reverse: boolean };
  fill?: string | null;
  opacity?: number;
  /** Of a rectangle's corners. */
  radius?: number;
  /** Of a star. */
  points?: number;
  inner?: number;
  /** Of a shape that was drawn for its template: it fills the box, from whose corner it is measured. */
  path?: PathCommand[];
  /** A shape of the template's drawing, which comes to the page as one group. */
  inDrawing?: true;
}

/** Texts and shapes that are placed together. */
export interface TextTemplate {
  size: Size;
  /** The template is a whole page. */
  fills?: boolean;
  elements: TemplateElement[];
}

/** Where a template's top left corner lies on a page, and how much larger it is there. */
export interface Placement {
  scale: number;
  left: number;
  top: number;
}

export interface TemplateOptions extends Partial<Placement> {
  newId(): string;
  /** The font family for a font key. */
  family(font: string): string;
}

const centred = (size: Size, page: Size, scale: number): Placement => ({
  scale,
  left: (page.width - size.width * scale) / 2,
  top: (page.height - size.height * scale) / 2,
});

/** Centres a template on a page, as large as it can be within a share of it. */
export const fitTemplate = (size: Size, page: Size, share: number): Placement =>
  centred(size, page, Math.min((page.width * share) / size.width, (page.height * share) / size.height));

/** Centres elements that were kept from another page. They take as much of this page as of that one, within a share. */
export const fitSavedObjects = (size: Size, from: Size, page: Size, share = 0.95): Placement =>
  centred(
    size,
    page,
    Math.min(page.width / from.width, page.height / from.height, fitTemplate(size, page, share).scale),
  );

const inRadians = (degrees: number): number => (degrees * Math.PI) / 180;

/** The top left corner that a box has after it was turned about its centre. */
function turned(
  left: number,
  top: number,
  { width, height }: Size,
  angle: number,
): { left: number; top: number } {
  const cos = Math.cos(inRadians(angle));
  const sin = Math.sin(inRadians(angle));
  return {
    left: left + width / 2 - (width / 2) * cos + (height / 2) * sin,
    top: top + height / 2 - (width / 2) * sin - (height / 2) * cos,
  };
}

/** What an element gets of one of its looks: its own values, and those of its looks record. */
interface Look {
  values: Record<string, unknown>;
  styles: Record<string, unknown>;
}

function outlineOf({ stroke, kind }: TemplateElement, scale: number): Look {
  if (!stroke) return { values: { stroke: null, strokeWidth: 0 }, styles: {} };
  const isText = kind === 'text';
  const strokeWidth = stroke.width * scale;
  return {
    values: {
      stroke: stroke.color,
      strokeWidth,
      paintFirst: isText ? 'stroke' : 'fill',
      strokeLineJoin: isText ? 'round' : 'miter',
    },
    styles: { strokeChecked: true, strokeValue: strokeWidth, strokeColor: stroke.color },
  };
}

function shadowOf({ shadow }: TemplateElement, scale: number): Look {
  if (!shadow) return { values: {}, styles: {} };
  const { color, angle } = shadow;
  const distance = shadow.distance * scale;
  const blur = shadow.blur * scale;
  const offsetX = Math.round(Math.cos(inRadians(angle)) * distance);
  const offsetY = Math.round(Math.sin(inRadians(angle)) * distance);
  return {
    values: { shadow: { color, blur, offsetX, offsetY } },
    styles: {
      shadowChecked: true,
      shadowColor: color,
      shadowAngle: angle,
      shadowDistance: distance,
      shadowBlur: blur,
    },
  };
}

/** The paint of an element: its gradient, or `plain`, which it gets back when the gradient is switched off. */
function paintOf({ gradient }: TemplateElement, box: Size, plain: string, before = plain): Look {
  if (!gradient) return { values: { fill: plain }, styles: {} };
  const stops = gradient.stops.toSorted((one, other) => one.pos - other.pos);
  const fill = {
    type: 'linear',
    gradientUnits: 'pixels',
    coords: gradientLine(gradient.angle, box.width, box.height),
    colorStops: stops.map(({ pos, color }) => ({ offset: pos / 100, color, opacity: 1 })),
  };
  return {
    values: { fill },
    styles: {
      gradientChecked: true,
      gradientStyle: 'linear',
      gradientAngle: gradient.angle,
      gradientStops: stops.map(({ pos, color }) => ({ pos, color, opacity: 1 })),
      gradientStartColor: stops[0]?.color,
      gradientMiddleColor: stops[Math.floor((stops.length - 1) / 2)]?.color,
      gradientEndColor: stops.at(-1)?.color,
      qtvFillBefore: before,
    },
  };
}

function textValues(element: TemplateElement, box: Size, scale: number, family: string) {
  const { text = '', size = 0, curve } = element;
  const { lineHeight = 1.16, letterSpacing = 0, align = 'left' } = element;
  const form = curve
    ? {
        type: 'curvedText',
        ...box,
        effect: 'curved',
        reverse: curve.reverse,
        radius: curve.radius * scale,
        spacing: curve.spacing * scale,
      }
    : { type: 'textbox', width: box.width };
  return {
    ...form,
    text,
    fontFamily: family,
    fontSize: size * scale,
    fontWeight: 'normal',
    fontStyle: 'normal',
    lineHeight,
    charSpacing: letterSpacing,
    textAlign: align,
    qtvElementType: 'text',
    qtvSelectionControl: 'turn_off_middle_point',
    perPixelTargetFind: true,
  };
}

function shapeValues(element: TemplateElement, box: Size, scale: number) {
  const { kind, opacity = 1, radius = 0, points, inner, fill, gradient } = element;
  const { width, height } = box;
  const path = (commands: PathCommand[]) => ({ type: 'path', path: commands, ...box });
  const forms: Record<string, () => object> = {
    rect: () => ({ type: 'rect', ...box, rx: radius * scale, ry: radius * scale }),
    ellipse: () => ({ type: 'ellipse', ...box, rx: width / 2, ry: height / 2 }),
  };
  const drawn = () => (isOutline(kind) ? outline(kind, width, height) : star(width, height, points, inner));
  const commands = () => (element.path ? enlarged(element.path, scale) : drawn());
  const form = Object.hasOwn(forms, kind) ? forms[kind]!() : path(commands());
  // A hollow shape is picked by its outline.
  return { ...form, opacity, qtvElementType: 'shape', qtvName: kind, perPixelTargetFind: !fill && !gradient };
}

/** The element records of a template, in its order. */
export function templateToObjects(
  { elements }: Pick<TextTemplate, 'elements'>,
  { scale = 1, left = 0, top = 0, newId, family }: TemplateOptions,
): ElementRecord[] {
  return elements.map((element) => {
    const { kind, rotation: angle = 0, color = '#000000', fill } = element;
    const box = { width: element.width * scale, height: element.height * scale };
    const isText = kind === 'text';
    const looks = [
      outlineOf(element, scale),
      shadowOf(element, scale),
      isText ? paintOf(element, box, color) : paintOf(element, box, fill ?? 'transparent', fill ?? '#000000'),
    ];
    return {
      id: newId(),
      angle,
      scaleX: 1,
      scaleY: 1,
      ...turned(left + element.x * scale, top + element.y * scale, box, angle),
      ...(isText
        ? textValues(element, box, scale, family(element.font ?? ''))
        : shapeValues(element, box, scale)),
      ...Object.assign({}, ...looks.map(({ values }) => values)),
      qtvStyles: Object.assign(isText ? { color } : {}, ...looks.map(({ styles }) => styles)),
    } as ElementRecord;
  });
}
