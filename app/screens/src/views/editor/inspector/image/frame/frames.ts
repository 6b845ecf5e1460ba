import type { FrameShape } from '../../../page/frames/frame-shape.ts';

/** Outlines that no built-in shape has, in a box of 100 by 100. */
const OWN: readonly FrameShape[] = [
  { id: 'portrait', name: 'Portrait', d: 'M12 2H88V98H12Z' },
  {
    id: 'rounded-square',
    name: 'Rounded square',
    d: 'M18 4H82A14 14 0 0 1 96 18V82A14 14 0 0 1 82 96H18A14 14 0 0 1 4 82V18A14 14 0 0 1 18 4Z',
  },
  { id: 'arch', name: 'Arch', d: 'M12 98V46A38 38 0 0 1 88 46V98Z' },
  {
    id: 'blob',
    name: 'Blob',
    d: 'M52 4C78 4 96 22 94 48C92 76 76 97 48 96C20 95 4 74 6 50C8 24 26 4 52 4Z',
  },
];

const GROUPS = {
  Basic: ['circle', 'square', 'rounded-square', 'portrait', 'rectangle', 'oval'],
  Shapes: ['arch', 'heart', 'star', 'hexagon', 'diamond', 'triangle'],
  Fun: ['blob', 'cloud', 'speech-bubble', 'badge', 'shield', 'teardrop'],
};

export interface FrameGroup {
  name: string;
  frames: readonly FrameShape[];
}

/** The frames that people pick from; most are built-in shapes. */
export async function loadFrames(): Promise<readonly FrameGroup[]> {
  const { ALL_SHAPES } = await import('@vantelle/design-format/shapes/built-in-shapes');
  const known: readonly FrameShape[] = [...OWN, ...ALL_SHAPES];
  return Object.entries(GROUPS).map(([name, ids]) => ({
    name,
    frames: ids.flatMap((id) => known.find((frame) => frame.id === id) ?? []),
  }));
}
