import type { IconName } from '../icons/icons.ts';

/** How the lines of a text stand in its box. */
export const TEXT_ALIGNS: readonly { value: string; title: string; icon: IconName }[] = [
  { value: 'left', title: 'Left', icon: 'text-left' },
  { value: 'center', title: 'Centred', icon: 'text-centre' },
  { value: 'right', title: 'Right', icon: 'text-right' },
  { value: 'justify', title: 'Justified', icon: 'text-justify' },
];
