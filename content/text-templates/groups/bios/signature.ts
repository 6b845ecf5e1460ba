/*
 * Stacks a handwritten name, a thin rule, the printed name and, when there is one, a role. The
 * rule is 640 wide against 560 for the writing, so it reaches past the signature on both sides.
 */
import { type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, GREY, INK, PLUM } from './colours.ts';

interface Signature {
  /**
   * Kept apart from the printed name because the two may differ: 'M. Klein' is signed above 'Mara
   * Klein'.
   */
  signed: string;
  name: string;
  role?: string;
  fonts: [signed: string, small: string];
  /**
   * Colours the handwriting only; the printed name stays in INK.
   */
  ink?: string;
}

/** Signed by hand on a line, with the name in print below. */
function draw({ signed, name, role, fonts: [face, small], ink = INK }: Signature): Block {
  // With no role the last entry isn't a block but undefined, so vstack is relied on to pass over
  // it.
  const words = [
    text(signed, face, { fit: 560, maxSize: 260, color: ink }),
    rule(640, 3, GREY),
    text(name, small, { size: 48, track: 60, color: INK }),
    role && text(role, small, { size: 38, color: GREY }),
  ];
  // One gap for each space between the four blocks, tightest under the signature so that it sits
  // on the line.
  return vstack(words, { gap: [14, 34, 26] });
}

export const signature = look(draw, [
  [
    'Signature Emma',
    ['business', 'contact'],
    { signed: 'Emma Lane', name: 'Emma Lane', role: 'Founder', fonts: ['sacramento', 'jost-300'] },
  ],
  [
    'Signature James',
    ['business', 'school'],
    {
      signed: 'James Roe',
      name: 'James Roe',
      role: 'Head teacher',
      fonts: ['great-vibes', 'lora'],
      ink: BLUE,
    },
  ],
  [
    'Signature Ana',
    ['wedding', 'love'],
    {
      signed: 'Ana & Luis',
      name: 'Ana & Luis',
      role: 'just married',
      fonts: ['allura', 'cormorant-500'],
      ink: PLUM,
    },
  ],
  [
    'Signature Leo',
    ['music', 'art'],
    { signed: 'Leo!', name: 'Leo Brandt', role: 'drummer', fonts: ['permanent-marker', 'montserrat-600'] },
  ],
  [
    'Signature Sophie',
    ['art', 'handmade'],
    {
      signed: 'Sophie',
      name: 'Sophie Wren',
      role: 'signed print, 12 of 50',
      fonts: ['caveat-700', 'courier-prime'],
      ink: BLUE,
    },
  ],
  [
    'Signature Short',
    ['contact', 'business'],
    {
      signed: 'M. Klein',
      name: 'Mara Klein',
      role: 'notary & night owl',
      fonts: ['alex-brush', 'tenor-sans'],
    },
  ],
]);
