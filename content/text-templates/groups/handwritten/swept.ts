/*
 * Stacks a large word, a flat ellipse as its underline and a small remark. The ellipse is always
 * 600 by 16, whatever width the word comes out at.
 */
import { type Block, ellipse, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CORAL, GOLD, INK, NAVY, TEAL } from './colours.ts';

interface Swept {
  word: string;
  sub: string;
  fonts: [script: string, small: string];
  /**
   * Shared by the word and the remark; only the sweep takes the accent.
   */
  ink?: string;
  accent?: string;
}

/** A word that is underlined with one sweep. */
const draw = ({ word, sub, fonts: [face, small], ink = INK, accent = CORAL }: Swept): Block =>
  vstack(
    [
      text(word, face, { fit: 720, maxSize: 330, color: ink }),
      ellipse(600, 16, { fill: accent }),
      text(sub, small, { size: 58, color: ink }),
    ],
    { gap: [28, 44] },
  );

/**
 * The two gaps of 28 and 44 hold the sweep closer to the word than to the remark, so it reads as
 * an underline.
 */
export const swept = look(draw, [
  [
    'Swept Hello',
    ['welcome', 'baby'],
    { word: 'Hello, baby', sub: 'we have been waiting', fonts: ['dancing-script', 'lora-italic'], ink: NAVY },
  ],
  [
    'Swept Yes',
    ['wedding', 'love'],
    { word: 'She said yes', sub: 'eventually', fonts: ['alex-brush', 'cormorant-500'], accent: GOLD },
  ],
  [
    'Swept Bold',
    ['motivation', 'quote'],
    {
      word: 'Be brave',
      sub: 'or pretend until lunch',
      fonts: ['kaushan-script', 'quicksand-500'],
      accent: TEAL,
    },
  ],
]);
