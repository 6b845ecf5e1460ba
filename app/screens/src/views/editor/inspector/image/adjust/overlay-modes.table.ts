/** How a colour lies over a picture. The values are the filter's own. */
export const OVERLAY_MODES: readonly { label: string; modes: readonly { value: string; label: string }[] }[] =
  [
    {
      label: 'Colour',
      modes: [
        { value: 'tint', label: 'Tint' },
        { value: 'overlay', label: 'Overlay' },
      ],
    },
    {
      label: 'Darker',
      modes: [
        { value: 'multiply', label: 'Multiply' },
        { value: 'darken', label: 'Darken' },
        { value: 'subtract', label: 'Subtract' },
      ],
    },
    {
      label: 'Lighter',
      modes: [
        { value: 'screen', label: 'Screen' },
        { value: 'lighten', label: 'Lighten' },
        { value: 'add', label: 'Add' },
      ],
    },
    {
      label: 'Inverted',
      modes: [
        { value: 'difference', label: 'Difference' },
        { value: 'exclusion', label: 'Exclusion' },
      ],
    },
  ];
