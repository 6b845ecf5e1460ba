/*
 * Sorts the animations a clip may be given into titled groups for a list. The emphasis side has a
 * fixed set of groups, while the other two sides share the motions offered for the clip and differ
 * only in their help text.
 */
import {
  EMPHASIS_CHOICES,
  motionsFor,
  type EmphasisChoice,
  type MotionGroup,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import type { ClipSide } from '../../../../shared/studio/inspector/motion/demos.ts';
import type { ChoiceGroup } from '../../../../shared/studio/inspector/motion/motion-list.component.ts';

/**
 * `in` and `out` are looked up by the side itself, so their names have to match those of
 * `ClipSide`.
 */
interface Words {
  name: string;
  in: string;
  out: string;
}

/**
 * The record type demands words for each motion group, and the order of the keys is the order of
 * the list.
 */
const MOTIONS: Readonly<Record<MotionGroup, Words>> = {
  reveal: {
    name: 'Reveal',
    in: 'The clip appears behind an edge that moves over it. It stays where it is.',
    out: 'The clip is covered by an edge that moves over it. It stays where it is.',
  },
  cinematic: {
    name: 'Cinematic',
    in: 'Large effects for a beginning. Give them a second or more.',
    out: 'Large effects for an ending. Give them a second or more.',
  },
  camera: {
    name: 'Camera',
    in: 'As if a camera found the clip.',
    out: 'As if a camera left the clip.',
  },
  retro: {
    name: 'Glitch & Retro',
    in: 'The clip comes through a poor signal or an old machine.',
    out: 'The clip is lost in a poor signal or an old machine.',
  },
  light: {
    name: 'Light & Atmosphere',
    in: 'Light or smoke gives the clip free.',
    out: 'Light or smoke takes the clip away.',
  },
};

const EMPHASES: readonly { id: EmphasisChoice['group']; name: string; help: string }[] = [
  { id: 'effect', name: 'Emphasis', help: 'Draws the eye to the clip for a moment, as often as you like.' },
  { id: 'loop', name: 'Loop', help: 'Keeps the clip moving gently all the time.' },
  { id: 'kenburns', name: 'Transform', help: 'One slow move over the whole time. Best for photos.' },
];

/** What a clip may be given on a side, as it is listed. */
export function choiceGroups(clip: VisualClip, side: ClipSide): ChoiceGroup[] {
  // Returns early, which leaves only 'in' and 'out' for the lookup of the help text below. The
  // clip plays no part in this branch.
  if (side === 'emphasis')
    return EMPHASES.map((group) => ({
      ...group,
      choices: EMPHASIS_CHOICES.filter((choice) => choice.group === group.id),
    }));
  const offered = motionsFor(clip);
  const headed = Object.entries(MOTIONS).map(([id, words]) => ({
    id,
    name: words.name,
    help: words[side],
    choices: offered.filter(({ group }) => group === id),
  }));
  // Motions without a group come first, with no name or help.
  const plain = { id: 'plain', choices: offered.filter(({ group }) => !group) };
  // Drops empty groups: with two ungrouped motions and one for the camera, just the plain and the
  // camera group remain.
  return [plain, ...headed].filter(({ choices }) => choices.length > 0);
}
