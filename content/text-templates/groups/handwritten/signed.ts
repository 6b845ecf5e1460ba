/*
 * Draws the close of a letter as three texts with a common left edge: a small line, a large name
 * and a small remark. Only the name is fitted to a width, while the other two keep fixed sizes, so
 * they look alike from one example to the next.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { CORAL, INK, NAVY, PLUM, TEAL } from './colours.ts';

interface Signed {
  line: string;
  name: string;
  sub: string;
  /**
   * The first font is for the name alone; the second is shared by the lines above and below it.
   */
  fonts: [script: string, small: string];
  /**
   * Colours the name only. The small lines stay in INK, so a ground has to be pale enough for
   * both.
   */
  accent?: string;
}

/** A letter's last lines. */
const draw = ({ line, name, sub, fonts: [face, small], accent = NAVY }: Signed): Block =>
  vstack(
    [
      text(line, small, { size: 60, color: INK }),
      text(name, face, { fit: 640, maxSize: 300, color: accent }),
      text(sub, small, { size: 50, color: INK }),
    ],
    { gap: 40, align: 'left' },
  );

/**
 * Some entries give a ground, which draw does not read; it belongs to the card that carded adds.
 */
export const signed = look(carded(draw), [
  [
    'Signed Love',
    ['love', 'family'],
    { line: 'All my love,', name: 'Grandpa', sub: 'and the dog', fonts: ['sacramento', 'lora-italic'] },
  ],
  [
    'Signed Friend',
    ['thank you', 'birthday'],
    {
      line: 'Your friend,',
      name: 'Charlotte',
      sub: 'since the sandpit',
      fonts: ['satisfy', 'patrick-hand'],
      ground: '#fdeee6',
      accent: CORAL,
    },
  ],
  [
    'Signed Warmly',
    ['christmas', 'contact'],
    {
      line: 'Warmest wishes,',
      name: 'The Millers',
      sub: 'all five of us',
      fonts: ['alex-brush', 'cormorant-500'],
      accent: PLUM,
    },
  ],
  [
    'Signed Boss',
    ['thank you', 'business'],
    {
      line: 'Well done, team!',
      name: 'Catherine',
      sub: 'pizza is on its way',
      fonts: ['caveat-700', 'quicksand-500'],
      ground: '#e4f2ef',
      accent: TEAL,
    },
  ],
  [
    'Signed Sorry',
    ['sympathy', 'love'],
    {
      line: 'I am so sorry.',
      name: 'Nora',
      sub: 'call me, at any hour',
      fonts: ['satisfy', 'lora'],
      ground: '#ecf0f5',
    },
  ],
]);
