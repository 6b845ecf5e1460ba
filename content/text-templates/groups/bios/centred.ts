/*
 * Centres a name, a spaced-out role, an ornament and a contact line in one stack. The accent
 * colours the role and the ornament, while the name and contact keep fixed colours.
 */
import { type Block, diamond, flourish, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, GREEN, GREY, INK, PLUM } from './colours.ts';

interface Centred {
  name: string;
  role: string;
  contact: string;
  fonts: [name: string, small: string];
  accent?: string;
}

/** A name in the middle, with an ornament between the two lines below it. */
function draw({ name, role, contact, fonts: [face, small], accent = CLAY }: Centred): Block {
  // Fitted to 640 with no maxSize, so a short name becomes taller, not narrower, and the height of
  // the whole block depends on it.
  const title = text(name, face, { fit: 640, color: INK });
  const words = [
    title,
    text(role, small, { size: 40, track: 240, color: accent }),
    flourish(420, diamond(20, accent), 3, accent),
    text(contact, small, { size: 38, track: 40, color: GREY }),
  ];
  // Three gaps for four blocks, with the widest, 44, under the large name.
  return vstack(words, { gap: [44, 34, 34] });
}

export const centred = look(draw, [
  [
    'Centred Photographer',
    ['business', 'wedding', 'art'],
    {
      name: 'Clara Voss',
      role: 'PHOTOGRAPHER',
      contact: 'weddings & quiet portraits',
      fonts: ['pinyon-script', 'montserrat-400'],
    },
  ],
  [
    'Centred Chef',
    ['food', 'business'],
    {
      name: 'Marco Oliva',
      role: 'PRIVATE CHEF',
      contact: 'your kitchen, my knives',
      fonts: ['abril-fatface', 'raleway-300'],
      accent: GREEN,
    },
  ],
  [
    'Centred Coach',
    ['wellness', 'business'],
    {
      name: 'Amira Stone',
      role: 'LIFE COACH',
      contact: 'the first talk is free',
      fonts: ['italiana', 'poppins-300'],
      accent: PLUM,
    },
  ],
]);
