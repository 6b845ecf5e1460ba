interface Spacing {
  name: string;
  value: number;
}

/** In thousandths of the font size. */
export const LETTER_SPACINGS: readonly Spacing[] = [
  { name: 'Tight', value: -30 },
  { name: 'Normal', value: 0 },
  { name: 'Wide', value: 80 },
  { name: 'Very wide', value: 240 },
];

/** In parts of the font size. */
export const LINE_SPACINGS: readonly Spacing[] = [
  { name: 'Close', value: 0.95 },
  { name: 'Normal', value: 1.16 },
  { name: 'Open', value: 1.4 },
  { name: 'Double', value: 2 },
];
