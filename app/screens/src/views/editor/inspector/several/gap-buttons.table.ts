/*
 * Describes the buttons that even out gaps, one for each axis, and words their tooltips: at a
 * count of 2 the title asks for three or more, at 3 it stands alone.
 */
import type { Axis } from '../../page/arranging/alignment.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';

interface GapButton {
  axis: Axis;
  name: string;
  title: string;
  icon: IconName;
}

export const GAP_BUTTONS: readonly GapButton[] = [
  { axis: 'horizontal', name: 'Across', title: 'Equal gaps across', icon: 'spread-across' },
  { axis: 'vertical', name: 'Down', title: 'Equal gaps up and down', icon: 'spread-down' },
];

/** Two elements have only one gap. */
export const gapTitle = ({ title }: GapButton, count: number): string =>
  count < 3 ? `${title}: choose three or more` : title;
