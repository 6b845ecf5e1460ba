/*
 * Draws a row of two small texts, a rule under it and a large word below, all measured against one
 * width. The space in the row is worked out from the measured texts, so they must exist before the
 * gap does. No paper is involved: the small texts are in SOFT, and the rule and word share the
 * accent.
 */
import { type Block, gap, hstack, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, SOFT } from './colours.ts';

interface Hairline {
  main: string;
  /** Above the ends of the line. */
  ends: [left: string, right: string];
  fonts: [main: string, small: string];
  accent?: string;
}

/**
 * Shared by the row, the rule and the fitted word, so that their edges line up; change it here and
 * all three follow.
 */
const WIDTH = 820;

/** A large word that hangs from a thin line, with something small at each end of it. */
function draw({ main, ends, fonts: [face, small], accent = INK }: Hairline): Block {
  // Index 0 is the left text and index 1 the right one, which is why a truthy index selects right
  // alignment.
  const [left, right] = ends.map((words, index) =>
    text(words, small, { size: 46, color: SOFT, align: index ? 'right' : 'left' }),
  );
  // Texts of 500 and 60 leave a gap of 260 and fill the 820 exactly. Texts of 500 and 310 would
  // leave 10, so the minimum of 30 applies and the row becomes 840, wider than the rule.
  const room = Math.max(30, WIDTH - left!.width - right!.width);
  const row = hstack([left, gap(room), right], { align: 'baseline' });
  // Fitted to the width of the rule, but capped at size 230, so a short word can end before the
  // rule does.
  const word = text(main, face, { fit: WIDTH, maxSize: 230, align: 'left', color: accent });
  // The gaps go in order: 28 between row and rule, 52 between rule and word.
  return vstack([row, rule(WIDTH, 4, accent), word], { gap: [28, 52], align: 'left' });
}

export const hairline = look(draw, [
  [
    'Hairline Title',
    ['title', 'text', 'hairline'],
    { main: 'Umbrellas', ends: ['in which it rains', '2'], fonts: ['playfair-400', 'lora-italic'] },
  ],
  [
    'Hairline Plain',
    ['title', 'business', 'hairline'],
    { main: 'Next steps', ends: ['and who takes them', '3/3'], fonts: ['inter-700', 'inter-400'] },
  ],
  [
    'Hairline Clay',
    ['home', 'shop', 'hairline'],
    {
      main: 'Earthenware',
      ends: ['cups, bowls and plates', 'No. 7'],
      fonts: ['jost-600', 'jost-300'],
      accent: CLAY,
    },
  ],
  [
    'Hairline Serif',
    ['food', 'list', 'hairline'],
    { main: 'To begin', ends: ['soup, bread, good butter', '$9'], fonts: ['prata', 'open-sans'] },
  ],
]);
