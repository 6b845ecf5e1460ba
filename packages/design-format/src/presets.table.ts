import type { Preset } from './presets.ts';

/** The sizes that a new design can start from. */
export const PRESETS: readonly Preset[] = [
  { id: 'invitation-5x7', label: 'Invitation 5 × 7 in', group: 'Invitations', w: 5, h: 7, unit: 'in' },
];
