import { type Block, framed } from '../../dsl/index.ts';
import type { Paper } from './colours.ts';

/** Words with much room round them on their paper, if there is one. */
export const onPaper = ({ ground }: Paper, words: Block): Block =>
  ground ? framed(words, 130, { fill: ground }) : words;
