import { inject } from '@angular/core';
import { modPressed } from '../../../../controls/keys-and-pointer/keys.ts';
import { OpenPanel } from '../../sidebar/open-panel.ts';
import { ToolInHand } from '../tool-in-hand.ts';

/** The keys of everything that draws: Escape ends drawing, A goes on to select and move things. */
export function drawKeys(): (event: KeyboardEvent) => (() => unknown) | null {
  const panel = inject(OpenPanel);
  const tools = inject(ToolInHand);
  return (event) => {
    if (event.key === 'Escape') return () => panel.close();
    const isPlainA = event.key.toLowerCase() === 'a' && !modPressed(event) && !event.altKey;
    return isPlainA ? () => void tools.take('draw-select') : null;
  };
}
