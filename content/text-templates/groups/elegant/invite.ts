/*
 * Stacks an opening line, a large fitted main line, a ruled diamond and a closing line, so that
 * the words read on as one sentence. `draw` goes straight to `look`, and the designs vary the
 * words, the fonts and the ink.
 */
import { type Block, diamond, ruled, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, GREY, INK, NAVY, WINE } from './colours.ts';

interface Invite {
  /**
   * Shares font, size 54 and grey with `after`, so neither follows a design's `ink`. Both keep
   * their size however long they are.
   */
  before: string;
  /**
   * Fitted to the full width, so 'Dinner' is set much larger than 'The Spring Ball'.
   */
  main: string;
  after: string;
  fonts: [main: string, small: string];
  ink?: string;
  /**
   * Colours the diamond and its rules, nothing else.
   */
  accent?: string;
}

/**
 * The main line takes all of this width and the divider 0.8 of it, 528, so the divider stays
 * narrower than the words above it.
 */
const WIDTH = 660;

/** The main line of an invitation with its sentence round it. */
const draw = ({ before, main, after, fonts: [face, small], ink = INK, accent = GOLD }: Invite): Block =>
  vstack(
    [
      text(before, small, { size: 54, color: GREY }),
      text(main, face, { fit: WIDTH, color: ink }),
      ruled(diamond(24, accent), WIDTH * 0.8, 3, accent),
      text(after, small, { size: 54, color: GREY }),
    ],
    { gap: 44 },
  );

export const invite = look(draw, [
  [
    'Invite Dinner',
    ['invitation', 'food'],
    {
      before: 'please join us for',
      main: 'Dinner',
      after: 'Friday, half past seven',
      fonts: ['playfair-italic', 'cormorant-500'],
    },
  ],
  [
    'Invite Ball',
    ['invitation', 'party'],
    {
      before: 'you are invited to',
      main: 'The Spring Ball',
      after: 'long dresses, comfortable shoes',
      fonts: ['alex-brush', 'lora'],
      ink: NAVY,
    },
  ],
  [
    'Invite Soiree',
    ['invitation', 'birthday'],
    {
      before: 'Margot is turning fifty',
      main: 'Champagne!',
      after: 'at ours, from eight',
      fonts: ['dm-serif-display', 'lora-italic'],
      ink: WINE,
    },
  ],
  [
    'Invite Tea',
    ['invitation', 'baby'],
    {
      before: 'for the mother-to-be',
      main: 'Afternoon Tea',
      after: 'cakes, cups and tiny socks',
      fonts: ['parisienne', 'libre-baskerville'],
      ink: EMERALD,
    },
  ],
  [
    'Invite Housewarming',
    ['housewarming', 'invitation'],
    {
      before: 'come and warm',
      main: 'Our new house',
      after: 'Saturday at six, bring slippers',
      fonts: ['dancing-script', 'lora'],
      ink: '#9a4a2a',
    },
  ],
]);
