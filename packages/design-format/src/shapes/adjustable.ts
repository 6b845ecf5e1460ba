/** Something about a shape that people set with a slider. */
export interface ShapeSlider {
  label: string;
  min: number;
  max: number;
  /** 1, when left out. */
  step?: number;
  /** Where it stands; in a new shape, what the shape comes with. */
  value: number;
}

/** An outline in a box of 100 by 100 that follows its sliders. */
export interface AdjustableOutline {
  d: string;
  sliders: readonly (ShapeSlider & { key: string })[];
  /** The same with other values, as far as the sliders reach; what isn't named stays. */
  with(values: Readonly<Record<string, number>>): AdjustableOutline;
}

const within = ({ min, max, value }: ShapeSlider, wanted = value): number =>
  Number.isFinite(wanted) ? Math.min(max, Math.max(min, wanted)) : value;

/** Makes an outline with sliders: each has a key, under which `draw` gets its value. */
export function adjustable<Key extends string>(
  sliders: Readonly<Record<Key, ShapeSlider>>,
  draw: (values: Readonly<Record<Key, number>>) => string,
): AdjustableOutline {
  const keys = Object.keys(sliders) as Key[];
  const each = <T>(make: (key: Key) => T): Record<Key, T> =>
    Object.fromEntries(keys.map((key) => [key, make(key)])) as Record<Key, T>;
  return {
    d: draw(each((key) => sliders[key].value)),
    sliders: keys.map((key) => ({ key, ...sliders[key] })),
    with: (values) =>
      adjustable(
        each((key) => ({ ...sliders[key], value: within(sliders[key], values[key]) })),
        draw,
      ),
  };
}
