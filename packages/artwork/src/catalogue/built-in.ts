import { SHAPE_GROUPS } from '@vantelle/design-format/shapes/built-in-shapes';

/** The built-in shapes that the editor shows together, those first that people want most. */
export const builtIn = (place: string): string[] =>
  SHAPE_GROUPS.flatMap(({ name, shapes }) => shapes.filter(({ among = name }) => among === place))
    .toSorted((one, other) => (one.seldom ?? 0) - (other.seldom ?? 0))
    .map(({ id }) => id);
