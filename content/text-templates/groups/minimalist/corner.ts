/*
 * Sets a caption under a large word, flush with the word's right edge, and exports four samples.
 * The stack is built first and then handed to onPaper, which frames it if the paper has a ground
 * and otherwise returns it as it is.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, BRICK, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Corner {
  word: string;
  /**
   * Drawn as typed: the capitals come from the sample data, not from the drawing.
   */
  caption: string;
  fonts: [main: string, small: string];
  /**
   * Unset means BARE, which has ink and soft colours but no ground, so no frame is added.
   */
  paper?: Paper;
}

/** A large word with a caption in its corner. */
const draw = ({ word, caption, fonts: [face, small], paper = BARE }: Corner): Block =>
  onPaper(
    paper,
    vstack(
      [
        text(word, face, { size: 230, color: paper.ink }),
        text(caption, small, { size: 38, track: 120, color: paper.soft }),
      ],
      { gap: 34, align: 'right' },
    ),
  );

/**
 * Each entry gives a name, a list of keywords and the values passed to draw.
 */
export const corner = look(draw, [
  [
    'Corner Salt',
    ['food', 'label'],
    { word: 'Salt', caption: 'FROM THE SEA', fonts: ['dm-serif-display', 'work-sans-500'] },
  ],
  [
    'Corner Light',
    ['art', 'home'],
    { word: 'Light', caption: 'LAMPS, NO. 4', fonts: ['raleway-300', 'raleway-300'] },
  ],
  [
    'Corner Stone',
    ['garden', 'art'],
    { word: 'Stone', caption: 'FOUND, NOT MADE', fonts: ['cormorant-500', 'tenor-sans'] },
  ],
  [
    'Corner Form',
    ['art', 'title'],
    { word: 'Form', caption: 'SPRING SHOW', fonts: ['league-spartan-800', 'jost-300'], paper: BRICK },
  ],
]);
