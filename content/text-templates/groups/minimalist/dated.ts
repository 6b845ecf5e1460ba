/*
 * Stacks a small spaced date over a large title, both flush left, and puts the result on the
 * chosen paper. The colour of the date depends on the paper unless a sample sets its own.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, CLAY, SEA, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Dated {
  date: string;
  /**
   * A line break in the string starts a new line of the title, as in the samples.
   */
  main: string;
  fonts: [main: string, small: string];
  /**
   * Falls back to the soft colour of the paper. That default reads paper, so paper has to come
   * before accent in the parameter list of draw.
   */
  accent?: string;
  paper?: Paper;
}

/** A small date above a large title. */
const draw = ({ date, main, fonts: [face, small], paper = BARE, accent = paper.soft }: Dated): Block =>
  onPaper(
    paper,
    vstack(
      [
        text(date, small, { size: 42, track: 100, color: accent }),
        text(main, face, { size: 124, align: 'left', lineHeight: 0.95, color: paper.ink }),
      ],
      { gap: 40, align: 'left' },
    ),
  );

/**
 * The second sample sets no accent, so its date takes the soft colour of SEA.
 */
export const dated = look(draw, [
  [
    'Dated Serif',
    ['art', 'invitation'],
    { date: '3 MAY', main: 'Open\nstudios', fonts: ['dm-serif-display', 'work-sans-500'], accent: CLAY },
  ],
  [
    'Dated Inter',
    ['business', 'title'],
    { date: '2027', main: 'The year\nin numbers', fonts: ['inter-700', 'inter-400'], paper: SEA },
  ],
  [
    'Dated Jost',
    ['birthday', 'invitation'],
    { date: 'SAT 8 JUNE', main: 'Forty,\nfinally', fonts: ['jost-600', 'jost-300'] },
  ],
]);
