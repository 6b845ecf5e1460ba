/** The shapes that the crop on the page can keep; null for any. */
export const CROP_SHAPES: readonly { name: string; ratio: number | 'own' | null }[] = [
  { name: 'Free', ratio: null },
  { name: 'Original', ratio: 'own' },
  { name: 'Square', ratio: 1 },
  { name: '4 : 5', ratio: 4 / 5 },
  { name: '3 : 4', ratio: 3 / 4 },
  { name: '2 : 3', ratio: 2 / 3 },
  { name: '9 : 16', ratio: 9 / 16 },
  { name: '5 : 4', ratio: 5 / 4 },
  { name: '4 : 3', ratio: 4 / 3 },
  { name: '3 : 2', ratio: 3 / 2 },
  { name: '16 : 9', ratio: 16 / 9 },
  { name: '3 : 1', ratio: 3 },
];
