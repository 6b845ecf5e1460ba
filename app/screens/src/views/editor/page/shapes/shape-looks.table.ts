/** A ready-made look of a shape, as its tile names it. */
export interface NamedLook {
  id: string;
  name: string;
  title: string;
}

/** Fill, outline and shadow together. */
export const SHAPE_STYLES = [
  { id: 'minimal', name: 'Minimal', title: 'Flat colour, nothing else' },
  { id: 'modern', name: 'Modern', title: 'Flat colour with a soft shadow' },
  { id: 'soft', name: 'Soft', title: 'A pastel of the colour, a gentle glow round it' },
  { id: 'bold', name: 'Bold', title: 'Strong colour, a thick dark outline' },
  { id: 'elegant', name: 'Elegant', title: 'White with a fine gold line' },
  { id: 'neon', name: 'Neon', title: 'Bright, with a glow in its own colour' },
  { id: 'glass', name: 'Glass', title: 'See-through, a light edge, a soft shadow' },
  { id: 'three-d', name: '3D', title: 'A solid darker edge underneath' },
  { id: 'retro', name: 'Retro', title: 'Warm colour, black outline, offset shadow' },
  { id: 'gradient', name: 'Gradient', title: 'The colour running into a deeper one' },
  { id: 'outline', name: 'Outline', title: 'No fill, a line in the colour' },
  { id: 'paper', name: 'Paper cut', title: 'White edge and layered shadows, like cut card' },
] as const satisfies readonly NamedLook[];

/** Looks that can be made weaker and stronger. */
export const SHAPE_EFFECTS = [
  { id: 'glow', name: 'Glow', title: 'A soft light all round, in its own colour' },
  { id: 'neon', name: 'Neon', title: 'A bright edge and a glow' },
  { id: 'glass', name: 'Glass', title: 'See-through, with a pale edge' },
  { id: 'three-d', name: '3D', title: 'A solid darker edge under it' },
  { id: 'extrude', name: 'Extrude', title: 'Built up in layers, like a block' },
  { id: 'long-shadow', name: 'Long shadow', title: 'A long flat shadow down to the right' },
  { id: 'outline', name: 'Outline', title: 'A thick darker outline' },
  { id: 'sticker', name: 'Sticker', title: 'A white cut-out edge and a soft shadow' },
  { id: 'lift', name: 'Lift', title: 'Floating above the page' },
  { id: 'echo', name: 'Echo', title: 'Offset copies behind it' },
  { id: 'gradient-overlay', name: 'Gradient overlay', title: 'Its own colour, lighter towards the top' },
  { id: 'texture', name: 'Texture', title: 'A fine grain over its colour' },
] as const satisfies readonly NamedLook[];

export type ShapeStyleId = (typeof SHAPE_STYLES)[number]['id'];
export type ShapeEffectId = (typeof SHAPE_EFFECTS)[number]['id'];
