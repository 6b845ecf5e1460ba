/*
 * Chooses elements of the page by key, or lets them go. Both Tab commands come from one function
 * and differ in the sign of its step.
 */
import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import { OpenPage } from '../page/open-page.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { FocusPanel } from '../inspector/focus-panel.ts';
import { takeEscape } from './escape-order.ts';

/** Tab walks through the page's elements, and on to what stands beside the page. */
const walk = (step: 1 | -1): Pick<Command, 'canRun' | 'run'> => ({
  // Undefined means that no element is left in this direction.
  canRun: (get) => get(Choosing).next(step) !== undefined,
  run: (get) => get(Choosing).selectNext(step),
});

export const SELECTING: readonly Command[] = inGroup(
  'Select',
  {
    id: 'all',
    label: 'Everything',
    combos: ['mod+KeyA'],
    run: (get) => get(Choosing).selectAll(),
  },
  {
    id: 'next',
    label: 'The element below',
    combos: ['Tab'],
    ...walk(1),
  },
  {
    id: 'previous',
    label: 'The element above',
    combos: ['shift+Tab'],
    ...walk(-1),
  },
  {
    id: 'escape',
    label: 'Nothing',
    combos: ['Escape'],
    reach: 'controls',
    // The panel is asked first; a true answer stops here, so that one press doesn't also end
    // something on the board.
    run: (get) => get(FocusPanel).escape() || takeEscape(get(OpenPage)),
  },
);
