import type { PatternFill } from '@vantelle/canvas-engine';
import { blend, hex } from '../../../../controls/colour/colour.ts';
import type { ElementShadow, Stroke } from '../paint/effects-model.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import type { ShapeEffectId, ShapeStyleId } from './shape-looks.table.ts';

/** Everything that a ready-made look gives a shape. */
export interface ShapeLook {
  fill: string | { angle: number; from: string; to: string } | PatternFill;
  strokes: Stroke[];
  shadows: ElementShadow[];
  opacity: number;
}

/** A look in parts of a shape's longer side, one per cent each. */
interface Recipe {
  fill: ShapeLook['fill'];
  outline?: [colour: string, width: number];
  shadows?: [colour: string, x: number, y: number, blur: number, opacity: number][];
  opacity?: number;
}

/** One per cent of a shape's longer side, as its outlines and its shadows measure it. */
export interface LookUnits {
  stroke: number;
  shadow: number;
}

export const USUAL_COLOUR = '#2563eb';

export const light = (colour: string, share: number): string => blend(colour, '#ffffff', share);
export const dark = (colour: string, share: number): string => blend(colour, '#000000', share);

const steps = (count: number): number[] => Array.from({ length: count }, (_, index) => index + 1);

const STYLES: Readonly<Record<ShapeStyleId, (colour: string) => Recipe>> = {
  minimal: (fill) => ({ fill }),
  modern: (fill) => ({ fill, shadows: [['#000000', 0, 2, 6, 0.28]] }),
  soft: (colour) => ({ fill: light(colour, 0.55), shadows: [[colour, 0, 0, 10, 0.35]] }),
  bold: (fill) => ({ fill, outline: ['#111111', 3.5] }),
  elegant: () => ({ fill: '#ffffff', outline: ['#c9a227', 0.9], shadows: [['#000000', 0, 1.5, 4, 0.18]] }),
  neon: (colour) => ({
    fill: light(colour, 0.15),
    outline: ['#ffffff', 0.8],
    shadows: [
      [colour, 0, 0, 7, 0.95],
      [colour, 0, 0, 16, 0.7],
    ],
  }),
  glass: (colour) => ({
    fill: light(colour, 0.7),
    outline: ['#ffffff', 1],
    shadows: [['#000000', 0, 3, 8, 0.2]],
    opacity: 0.6,
  }),
  'three-d': (fill) => ({ fill, shadows: [[dark(fill, 0.45), 0, 4, 0, 1]] }),
  retro: (fill) => ({ fill, outline: ['#1f1f1f', 2.2], shadows: [['#1f1f1f', 3, 3, 0, 1]] }),
  gradient: (colour) => ({ fill: { angle: 135, from: light(colour, 0.25), to: dark(colour, 0.35) } }),
  // A fill that nobody sees can get its colour back; a part without one is never coloured again.
  outline: (colour) => ({ fill: 'rgba(0,0,0,0)', outline: [colour, 2.4] }),
  paper: (fill) => ({
    fill,
    outline: ['#ffffff', 2],
    shadows: [
      ['#000000', 0, 1, 0, 0.16],
      ['#000000', 0, 4, 6, 0.18],
    ],
  }),
};

const EFFECTS: Readonly<Record<ShapeEffectId, (colour: string, strength: number) => Recipe>> = {
  glow: (fill) => ({
    fill,
    shadows: [
      [fill, 0, 0, 8, 0.95],
      [fill, 0, 0, 18, 0.6],
    ],
  }),
  neon: (colour) => ({
    fill: light(colour, 0.15),
    outline: [light(colour, 0.7), 1],
    shadows: [
      [colour, 0, 0, 6, 1],
      [colour, 0, 0, 14, 0.8],
    ],
  }),
  glass: (colour) => ({
    fill: light(colour, 0.6),
    outline: ['#ffffff', 1],
    shadows: [['#000000', 0, 3, 8, 0.18]],
    opacity: 0.65,
  }),
  'three-d': (fill) => ({ fill, shadows: [[dark(fill, 0.45), 0, 4, 0, 1]] }),
  extrude: (fill) => ({
    fill,
    shadows: steps(8).map((step) => [dark(fill, 0.28 + 0.03 * step), 0.9 * step, 0.9 * step, 0, 1]),
  }),
  'long-shadow': (fill) => ({
    fill,
    shadows: steps(10).map((step) => ['#000000', 1.4 * step, 1.4 * step, 0, 0.07]),
  }),
  outline: (fill) => ({ fill, outline: [dark(fill, 0.5), 2.6] }),
  sticker: (fill) => ({ fill, outline: ['#ffffff', 3.5], shadows: [['#000000', 0, 1.5, 5, 0.3]] }),
  lift: (fill) => ({
    fill,
    shadows: [
      ['#000000', 0, 7, 14, 0.22],
      ['#000000', 0, 1.5, 3, 0.16],
    ],
  }),
  echo: (fill) => ({
    fill,
    shadows: [
      [light(fill, 0.35), 3, 3, 0, 1],
      [light(fill, 0.65), 6, 6, 0, 1],
    ],
  }),
  'gradient-overlay': (colour, strength) => ({
    fill: {
      angle: 90,
      from: dark(colour, 0.2 * strength),
      to: light(colour, Math.min(0.8, 0.45 * strength)),
    },
  }),
  texture: (background, strength) => ({
    fill: {
      kind: 'tiny-dots',
      color: '#ffffff',
      background,
      spacing: 0,
      rotation: 0,
      scale: Math.round(70 * strength),
      opacity: Math.min(1, 0.35 * strength),
    },
  }),
};

export const isShapeStyle = (id: string): id is ShapeStyleId => Object.hasOwn(STYLES, id);
export const isShapeEffect = (id: string): id is ShapeEffectId => Object.hasOwn(EFFECTS, id);

function measured({ fill, outline, shadows = [], opacity = 1 }: Recipe, units: LookUnits): ShapeLook {
  const inUnits = (length: number): number => Math.round(length * units.shadow);
  return {
    fill,
    opacity,
    strokes: outline
      ? [
          {
            color: outline[0],
            width: Math.max(1, Math.round(outline[1] * units.stroke)),
            opacity: 1,
            enabled: true,
          },
        ]
      : [],
    shadows: shadows.map(([color, x, y, blur, seen]) => ({
      color,
      x: inUnits(x),
      y: inUnits(y),
      blur: inUnits(blur),
      opacity: seen,
      enabled: true,
    })),
  };
}

/** The colour that a shape's next look is made from: its own, not the tint that the last look gave it. */
export function ownColour(shape: SelectionModel | null): string {
  const { shapeStyle, shapeEffect, fill, svg } = shape ?? {};
  return shapeEffect?.base ?? shapeStyle?.base ?? hex(fill) ?? svg?.colors[0] ?? USUAL_COLOUR;
}

const known = (colour: string): string => hex(colour) ?? USUAL_COLOUR;

export const styleLook = (id: ShapeStyleId, colour: string, units: LookUnits): ShapeLook =>
  measured(STYLES[id](known(colour)), units);

/** The strength makes all lengths longer and the tints deeper. */
export const effectLook = (
  id: ShapeEffectId,
  colour: string,
  strength: number,
  { stroke, shadow }: LookUnits,
): ShapeLook =>
  measured(EFFECTS[id](known(colour), strength), { stroke: stroke * strength, shadow: shadow * strength });
