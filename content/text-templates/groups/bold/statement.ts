/*
 * Sets a saying in large black letters with its speaker on a small coloured label below. The
 * saying is broken into balanced lines, the label is framed on its own, and the two are stacked
 * along their left edges.
 */
import { balanced, type Block, framed, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, RED, WHITE } from './colours.ts';

interface Statement {
  line: string;
  who: string;
  fonts: [main: string, small: string];
  /**
   * Fills the label only. The speaker's name is white, so this colour has to be dark enough to
   * read it on.
   */
  accent?: string;
}

/** A saying at full volume. */
function draw({ line, who, fonts: [face, small], accent = RED }: Statement): Block {
  // The size is fixed and the text wraps at 780, so a longer saying adds lines and not width.
  const words = balanced(line, face, { size: 124, wrap: 780, align: 'left', lineHeight: 0.92, color: BLACK });
  const name = framed(text(who, small, { size: 46, track: 60, color: WHITE }), [20, 28], { fill: accent });
  return vstack([words, name], { gap: 44, align: 'left' });
}

export const statement = look(draw, [
  [
    'Statement Red',
    ['quote', 'motivation'],
    { line: 'SMALL STEPS STILL LEAVE FOOTPRINTS', who: 'NOTE TO SELF', fonts: ['bebas-neue', 'poppins-800'] },
  ],
  [
    'Statement Blue',
    ['quote', 'funny'],
    {
      line: 'I CAME FOR THE CAKE AND STAYED FOR MORE CAKE',
      who: 'EVERY GUEST, EVER',
      fonts: ['passion-one-900', 'montserrat-900'],
      accent: BLUE,
    },
  ],
]);
