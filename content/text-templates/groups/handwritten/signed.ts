import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, NAVY, PLUM } from './colours.ts';

interface Signed {
  line: string;
  name: string;
  sub: string;
  fonts: [script: string, small: string];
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

export const signed = look(draw, [
  [
    'Signed Love',
    ['love', 'family'],
    { line: 'All my love,', name: 'Grandpa', sub: 'and the dog', fonts: ['sacramento', 'lora-italic'] },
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
]);
