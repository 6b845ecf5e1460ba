/** What can be set about the box behind a text. Lengths are in parts of the font size. */
export const BOX_SLIDERS = [
  { key: 'padX', label: 'Room at the sides', max: 3 },
  { key: 'padY', label: 'Room above and below', max: 2 },
  { key: 'radius', label: 'Round corners', max: 3 },
  { key: 'border', label: 'Border', max: 0.5 },
  { key: 'opacity', label: 'Opacity', max: 1 },
] as const;
