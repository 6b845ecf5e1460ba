import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, SOFT } from './colours.ts';

interface Dated {
  date: string;
  main: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** A small date above a large title. */
const draw = ({ date, main, fonts: [face, small], accent = SOFT }: Dated): Block =>
  vstack(
    [
      text(date, small, { size: 42, track: 100, color: accent }),
      text(main, face, { size: 124, align: 'left', lineHeight: 0.95, color: INK }),
    ],
    { gap: 40, align: 'left' },
  );

export const dated = look(draw, [
  [
    'Dated Serif',
    ['art', 'invitation'],
    { date: '3 MAY', main: 'Open\nstudios', fonts: ['dm-serif-display', 'work-sans-500'], accent: CLAY },
  ],
  [
    'Dated Jost',
    ['birthday', 'invitation'],
    { date: 'SAT 8 JUNE', main: 'Forty,\nfinally', fonts: ['jost-600', 'jost-300'] },
  ],
]);
