import { ALL_SHAPES } from '../shapes/built-in-shapes.ts';
import { THEME_ROWS } from './frame-themes.table.ts';
import type { FrameForm } from './layouts.ts';

/** An outline that a frame or a mosaic can take. */
export interface FrameChoice {
  id: string;
  name: string;
  look: FrameForm;
}

export interface FrameTheme {
  id: string;
  name: string;
  choices: readonly FrameChoice[];
}

const plain = (shape: NonNullable<FrameForm['shape']>, name: string): FrameChoice => ({
  id: shape,
  name,
  look: { shape },
});

/** The frames without an outline of their own. */
export const FRAME_CHOICES: readonly FrameChoice[] = [
  plain('rect', 'Rectangle'),
  plain('rounded', 'Rounded'),
  plain('square', 'Square'),
  plain('circle', 'Circle'),
  plain('oval', 'Oval'),
  plain('polaroid', 'Instant photo'),
];

const SHAPES = new Map(ALL_SHAPES.map((shape) => [shape.id, shape]));

const drawn = (id: string, name: string, path: string, holes?: boolean): FrameChoice => ({
  id,
  name,
  look: { shape: 'path', path, ...(holes && { evenOdd: true }), shapeName: name },
});

function builtIn(id: string): FrameChoice[] {
  const shape = SHAPES.get(id);
  return shape ? [drawn(id, shape.name, shape.d, shape.evenOdd)] : [];
}

/** Outlines by what they are for. */
export const THEME_CHOICES: readonly FrameTheme[] = THEME_ROWS.map(([id, name, choices]) => ({
  id,
  name,
  choices: choices.flatMap((choice) => (typeof choice === 'string' ? builtIn(choice) : [drawn(...choice)])),
}));

export const ALL_CHOICES: readonly FrameChoice[] = [
  ...FRAME_CHOICES,
  ...THEME_CHOICES.flatMap(({ choices }) => choices),
];
