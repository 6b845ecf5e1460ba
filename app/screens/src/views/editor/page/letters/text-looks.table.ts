import type { TextBoxLook } from '@vantelle/canvas-engine';

/** A ready-made look of letters; `colour` where it has one of its own. */
export interface EffectPreset {
  id: string;
  name: string;
  hint: string;
  colour?: string;
}

export const EFFECT_PRESETS = [
  { id: 'none', name: 'None', hint: 'Plain letters' },
  { id: 'shadow', name: 'Shadow', hint: 'A soft shadow to the lower right' },
  { id: 'lift', name: 'Lift', hint: 'Letters that float above the page' },
  { id: 'hollow', name: 'Hollow', hint: 'Only the outline of the letters' },
  { id: 'splice', name: 'Splice', hint: 'An outline with its colour slipped aside' },
  { id: 'outline', name: 'Outline', hint: 'A border round each letter', colour: '#ffffff' },
  { id: 'echo', name: 'Echo', hint: 'Three copies that fade away' },
  { id: 'glitch', name: 'Glitch', hint: 'Blue and pink edges, as on a bad screen' },
  { id: 'neon', name: 'Neon', hint: 'A glowing tube; best on a dark page', colour: '#ff2bd6' },
  { id: 'glow', name: 'Glow', hint: 'Light round the letters' },
  { id: 'three-d', name: '3D', hint: 'Letters with a thick side', colour: '#8c8c8c' },
  { id: 'retro', name: 'Retro', hint: 'One hard shadow, as on old posters' },
] as const satisfies readonly EffectPreset[];

export type EffectId = (typeof EFFECT_PRESETS)[number]['id'];

/** What can lie behind a text: a marker's stroke behind its lines, or a box. */
export interface TextBoxPreset {
  id: string;
  name: string;
  hint: string;
  highlight?: true;
  box?: TextBoxLook;
  /** It doesn't take over the colour that lay behind the text before. */
  ownColour?: true;
}

export const TEXT_BOX_PRESETS: readonly TextBoxPreset[] = [
  { id: 'none', name: 'None', hint: 'Nothing behind the text' },
  { id: 'highlight', name: 'Highlight', hint: 'A marker behind each line', highlight: true },
  {
    id: 'solid',
    name: 'Solid',
    hint: 'A plain box',
    box: { color: '#ffe066', padX: 0.35, padY: 0.15 },
  },
  {
    id: 'rounded',
    name: 'Rounded',
    hint: 'A box with round corners',
    box: { color: '#ffe066', padX: 0.45, padY: 0.2, radius: 0.3 },
  },
  {
    id: 'pill',
    name: 'Pill',
    hint: 'A box with round ends',
    box: { color: '#ffe066', padX: 0.7, padY: 0.2, radius: 3 },
  },
  {
    id: 'frame',
    name: 'Frame',
    hint: 'A line round the text',
    box: { color: '', padX: 0.5, padY: 0.25, border: 0.05, borderColor: '#222222' },
  },
  {
    id: 'label',
    name: 'Label',
    hint: 'A white label with a thin edge',
    ownColour: true,
    box: { color: '#ffffff', padX: 0.5, padY: 0.25, radius: 0.15, border: 0.03, borderColor: '#222222' },
  },
  {
    id: 'banner',
    name: 'Banner',
    hint: 'A wide band',
    ownColour: true,
    box: { color: '#f4bb52', padX: 1.4, padY: 0.3 },
  },
];
