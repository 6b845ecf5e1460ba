/** Proportions to which a picture can be cut. The first is the whole picture. */
export const CROP_RATIOS: readonly { id: string; name: string; ratio: number | null }[] = [
  { id: 'original', name: 'Whole', ratio: null },
  { id: 'square', name: 'Square', ratio: 1 },
  { id: '4-5', name: '4 : 5', ratio: 4 / 5 },
  { id: '3-4', name: '3 : 4', ratio: 3 / 4 },
  { id: '2-3', name: '2 : 3', ratio: 2 / 3 },
  { id: '9-16', name: '9 : 16', ratio: 9 / 16 },
  { id: '5-4', name: '5 : 4', ratio: 5 / 4 },
  { id: '4-3', name: '4 : 3', ratio: 4 / 3 },
  { id: '3-2', name: '3 : 2', ratio: 3 / 2 },
  { id: '16-9', name: '16 : 9', ratio: 16 / 9 },
];

export type CropRatio = (typeof CROP_RATIOS)[number];
