/*
 * Gathers the looks of sayings.ts and stacked.ts into one group, exported as the default; the
 * order of the looks array mixes the two files.
 */
import type { GroupOfLooks } from '../../group.ts';
import { gradientWords, highlight, inCircle, quoted } from './sayings.ts';
import { crescendo, ruledWord, scriptOver, sparkled, stacked } from './stacked.ts';

const group: GroupOfLooks = {
  id: 'phrases',
  name: 'Phrases',
  description:
    'Sayings set as type: script over capitals, stacked words, quotes, highlights, outlines and glowing words.',
  looks: [
    ...[scriptOver, highlight, stacked, inCircle, sparkled, quoted, crescendo],
    ...[gradientWords, ruledWord],
  ],
};

export default group;
