/** How colours mix with what lies below them, as people find it. Canvases and style sheets both know these values. */
export const BLEND_GROUPS = [
  {
    label: 'Darker',
    modes: [
      { value: 'multiply', label: 'Multiply' },
      { value: 'darken', label: 'Darken' },
      { value: 'color-burn', label: 'Colour burn' },
    ],
  },
  {
    label: 'Lighter',
    modes: [
      { value: 'screen', label: 'Screen' },
      { value: 'lighten', label: 'Lighten' },
      { value: 'color-dodge', label: 'Colour dodge' },
    ],
  },
  {
    label: 'More contrast',
    modes: [
      { value: 'overlay', label: 'Overlay' },
      { value: 'soft-light', label: 'Soft light' },
      { value: 'hard-light', label: 'Hard light' },
    ],
  },
  {
    label: 'Inverted',
    modes: [
      { value: 'difference', label: 'Difference' },
      { value: 'exclusion', label: 'Exclusion' },
    ],
  },
  {
    label: 'Parts of the colour',
    modes: [
      { value: 'hue', label: 'Hue' },
      { value: 'saturation', label: 'Saturation' },
      { value: 'color', label: 'Colour' },
      { value: 'luminosity', label: 'Luminosity' },
    ],
  },
] as const;

export type MixingMode = (typeof BLEND_GROUPS)[number]['modes'][number]['value'];

/** All of them; what doesn't mix is called "normal" or "source-over", and isn't here. */
export const MIXING_MODES: readonly MixingMode[] = BLEND_GROUPS.flatMap(({ modes }) =>
  modes.map(({ value }) => value),
);
