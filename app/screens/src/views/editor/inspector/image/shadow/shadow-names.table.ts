/*
 * Pairs each ready-made shadow with a name and a CSS filter that imitates it on a small tile; the
 * panel shows the rows in this order, and the summary words find their name here by id.
 */
import type { ShadowId } from '../../../page/paint/effect-presets.ts';

export interface ShadowName {
  /**
   * 'none' is added so that taking the shadow off is a row like the others.
   */
  id: ShadowId | 'none';
  name: string;
  /** How a tile of 50 pixels shows it. */
  css: string;
}

export const SHADOW_NAMES: readonly ShadowName[] = [
  { id: 'none', name: 'None', css: 'none' },
  { id: 'soft', name: 'Soft', css: 'drop-shadow(0 1px 2px #0007)' },
  { id: 'drop', name: 'Drop', css: 'drop-shadow(2px 2px 2px #0009)' },
  { id: 'floating', name: 'Floating', css: 'drop-shadow(0 5px 4px #0007)' },
  { id: 'hard', name: 'Hard', css: 'drop-shadow(3px 3px 0 #000)' },
  { id: 'glow', name: 'All round', css: 'drop-shadow(0 0 4px #000b)' },
];
