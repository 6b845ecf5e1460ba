import { isOutlined, isSvgUrl, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricImage, FabricText, Shadow } from '@vantelle/canvas-engine/scene';
import { record, type ElementRecord, type Page } from '@vantelle/design-format';
import { hex } from '../../../../controls/colour/colour.ts';
import { groupMembers, takesColour } from './element-fill.ts';

/** The colours of a shape made of parts, or of an SVG picture's file, as #rrggbb. */
export interface SvgColours {
  kind: 'group' | 'image';
  colors: string[];
}

const distinct = (values: readonly unknown[]): string[] => [
  ...new Set(values.map(hex).filter((colour) => colour !== null)),
];

/** What a shape is painted with: its innermost parts, or itself. */
export function partsOf(shape: SceneObject): SceneObject[] {
  const members = groupMembers(shape);
  return members.length ? members.flatMap(partsOf) : [shape];
}

export const isShape = ({ qtvElementType }: SceneObject): boolean => qtvElementType === 'shape';

/** Whether a picture shows an SVG file. */
export const isSvgImage = (element: SceneObject): boolean =>
  element.type === 'image' &&
  !element.videoSrc &&
  (element.qtvMineType === 'image/svg+xml' || isSvgUrl((element as FabricImage).getSrc()));

export function shapeColours(shape: SceneObject): SvgColours {
  const paints = partsOf(shape).flatMap(({ fill, stroke }) => (isOutlined(shape) ? [fill] : [fill, stroke]));
  return { kind: 'group', colors: distinct(paints) };
}

/** A colour in an SVG text. Links to parts of the file and character codes look like one. */
const NOT_A_LINK = String.raw`(?<!&|url\(\s*['"]?|href\s*=\s*['"])`;
const HEX_COLOUR = new RegExp(String.raw`${NOT_A_LINK}#(?:[\da-f]{6}|[\da-f]{3})\b`, 'gi');

/** The colours that an SVG text names, as #rrggbb. */
export const svgFileColors = (svg: string): string[] => distinct(svg.match(HEX_COLOUR) ?? []);

/** An SVG text with one colour in place of another, both as #rrggbb. */
export const swapSvgColour = (svg: string, from: string, to: string): string =>
  svg.replace(HEX_COLOUR, (found) => (hex(found) === from ? to.toUpperCase() : found));

/** Every colour of an element and its parts, as often as it stands there. */
function coloursIn(element: SceneObject): unknown[] {
  const { fill, stroke, shadow, qtvColors } = element;
  const members = groupMembers(element);
  const letters = Object.values((element as FabricText).styles ?? {}).flatMap((line) => Object.values(line));
  return [
    // A group's own paint is never seen.
    ...(members.length ? [] : [takesColour(element) && fill, stroke]),
    (shadow as Shadow | null)?.color,
    ...letters.map((letter) => letter.fill),
    ...(Array.isArray(qtvColors) ? qtvColors : []),
    ...members.flatMap(coloursIn),
  ];
}

/** The same of an element as it is stored. */
function storedColours({ fill, stroke, shadow, styles, qtvColors, objects }: ElementRecord): unknown[] {
  const letters = Array.isArray(styles) ? styles : [];
  return [
    ...(objects ? objects.flatMap(storedColours) : [fill, stroke]),
    record(shadow).color,
    ...letters.map((run) => record(record(run).style).fill),
    ...(Array.isArray(qtvColors) ? qtvColors : []),
  ];
}

/** The colours of pages that aren't on the board, the most frequent first. */
export const storedPalette = (pages: readonly Page[]): string[] =>
  ordered(pages.flatMap(({ elements, background }) => [...elements.flatMap(storedColours), background]));

/** The colours of a page, the most frequent first. */
export const pagePalette = (elements: readonly SceneObject[], background: unknown, limit: number): string[] =>
  ordered([...elements.flatMap(coloursIn), background]).slice(0, limit);

function ordered(values: readonly unknown[]): string[] {
  const counts = new Map<string, number>();
  for (const value of values) {
    const colour = hex(value);
    if (colour) counts.set(colour, (counts.get(colour) ?? 0) + 1);
  }
  return [...counts].sort(([, one], [, other]) => other - one).map(([colour]) => colour);
}
