import { type Block, hstack, star, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, GREEN, NAVY, ROSE } from './colours.ts';

interface Wish {
  word: string;
  sub: string;
  fonts: [script: string, small: string];
  ink?: string;
  accent?: string;
}

/** A wish under three stars. */
const draw = ({ word, sub, fonts: [face, small], ink = NAVY, accent = GOLD }: Wish): Block =>
  vstack(
    [
      hstack([star(44, accent), star(68, accent), star(44, accent)], { gap: 26 }),
      text(word, face, { fit: 680, maxSize: 300, color: ink }),
      text(sub, small, { size: 58, color: accent }),
    ],
    { gap: 44 },
  );

export const wish = look(draw, [
  [
    'Wish Holiday',
    ['christmas'],
    {
      word: 'Merry Christmas',
      sub: 'and a very long nap',
      fonts: ['great-vibes', 'lora-italic'],
      ink: GREEN,
    },
  ],
  [
    'Wish Night',
    ['baby', 'kids'],
    { word: 'Good night', sub: 'little bear', fonts: ['sacramento', 'quicksand-500'] },
  ],
  [
    'Wish Baby',
    ['baby', 'congratulations'],
    { word: 'It’s a girl', sub: 'ten tiny toes', fonts: ['parisienne', 'nunito-700'], ink: ROSE },
  ],
]);
