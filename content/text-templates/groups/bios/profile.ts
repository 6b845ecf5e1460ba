/*
 * Stacks a large name, a filled label with the role and a wrapped sentence. The accent fills the
 * label only, so it must be dark enough for the white letters on it.
 */
import { balanced, type Block, framed, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, INK, PLUM, WHITE } from './colours.ts';

interface Profile {
  name: string;
  role: string;
  line: string;
  fonts: [name: string, small: string];
  accent?: string;
}

/** A name, a label with what somebody does, and one sentence. */
function draw({ name, role, line, fonts: [face, small], accent = PLUM }: Profile): Block {
  // The padding is fixed, so the label grows with the role instead of having a set width.
  const label = framed(text(role, small, { size: 42, color: WHITE }), [24, 38], { fill: accent, radius: 46 });
  const words = balanced(line, small, { size: 46, wrap: 620, lineHeight: 1.25, color: INK });
  // The cap of 190 keeps a short name such as 'Ella' from being blown up to fill 600. The gaps are
  // 40 above the label and 46 below it.
  return vstack([text(name, face, { fit: 600, maxSize: 190, color: INK }), label, words], { gap: [40, 46] });
}

export const profile = look(draw, [
  [
    'Profile Florist',
    ['garden', 'shop', 'about'],
    {
      name: 'Wild Poppy',
      role: 'Florist',
      line: 'Bouquets that look as if you had picked them yourself.',
      fonts: ['satisfy', 'dm-sans-400'],
      accent: GREEN,
    },
  ],
  [
    'Profile Ella',
    ['about', 'social'],
    {
      name: 'Ella',
      role: 'Reader & runner',
      line: 'Ten books a month, ten miles a year.',
      fonts: ['chango', 'poppins-500'],
    },
  ],
  [
    'Profile Studio',
    ['art', 'business'],
    {
      name: 'Studio Nord',
      role: 'Design for print',
      line: 'We make things that people keep on their fridge.',
      fonts: ['raleway-800', 'work-sans-500'],
      accent: '#d2452d',
    },
  ],
]);
