import { balanced, type Block, type TextOptions } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK } from './colours.ts';

interface Sentence {
  line: string;
  font: string;
  align?: TextOptions['align'];
  size?: number;
}

/** One sentence, and nothing else. */
const draw = ({ line, font, align = 'left', size = 86 }: Sentence): Block =>
  balanced(line, font, { size, wrap: 720, align, lineHeight: 1.05, color: INK });

export const sentence = look(draw, [
  [
    'Sentence Serif',
    ['quote', 'home'],
    { line: 'The best room is the one with you in it.', font: 'playfair-400' },
  ],
  [
    'Sentence Centre',
    ['love', 'wedding'],
    {
      line: 'You are my favourite place to come home to.',
      font: 'cormorant-italic',
      align: 'center',
      size: 92,
    },
  ],
]);
