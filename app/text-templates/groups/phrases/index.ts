import type { GroupOfLooks } from '../../group.ts';
import { bracketed, gradientWords, highlight, inCircle, outlined, quoted } from './sayings.ts';
import { banded, crescendo, ruledWord, scriptOver, slanted, sparkled, stacked } from './stacked.ts';

const group: GroupOfLooks = {
  id: 'phrases',
  name: 'Phrases',
  description:
    'Sayings set as type: script over capitals, stacked words, quotes, highlights, outlines and glowing words.',
  looks: [
    ...[scriptOver, highlight, stacked, inCircle, sparkled, quoted, crescendo],
    ...[gradientWords, ruledWord, outlined, banded, slanted, bracketed],
  ],
};

export default group;
