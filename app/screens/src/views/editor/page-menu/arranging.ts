import type { Alignment, StackOrder } from '@vantelle/canvas-engine';
import type { Services } from '../../../services/host/services.ts';
import { OpenPage } from '../page/open-page.ts';
import { fillOf } from '../page/paint/element-fill.ts';
import { Stacking } from '../page/groups/stacking.ts';
import { Placing } from '../page/arranging/placing.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Locks } from '../page/arranging/locks.ts';
import type { SameBy } from '../page/arranging/choosing.ts';
import { wholesOf } from '../page/elements/counted-as-one.ts';
import { hasChoice, type MenuRow } from './menu-row.ts';

const order = (id: StackOrder, label: string, command: string): MenuRow => ({
  id,
  label,
  command,
  within: 'Order',
  can: hasChoice,
  run: (get) => get(Stacking).order(id),
});

const align = (position: Alignment, label: string): MenuRow => ({
  id: `align:${position}`,
  command: `align-${position}`,
  label,
  within: 'Align to page',
  can: hasChoice,
  run: (get) => get(Placing).alignToPage(position),
});

const space = (id: string, label: string, run: (placing: Placing) => void): MenuRow => ({
  id: `space:${id}`,
  label,
  within: 'Space evenly',
  can: (get) => wholesOf(get(OpenPage).chosenLayers()).length > 2,
  run: (get) => run(get(Placing)),
});

const same = (by: SameBy, label: string): MenuRow => ({
  id: `same:${by}`,
  label,
  within: 'Select',
  can: hasChoice,
  run: (get) => get(Choosing).selectSame(by),
});

export const ARRANGING: readonly MenuRow[] = [
  order('bring_to_front', 'Bring to front', 'front'),
  order('bring_forward', 'Bring forward', 'forward'),
  order('bring_backward', 'Send backward', 'backward'),
  order('send_to_back', 'Send to back', 'back'),
  align('center_both', 'Centre'),
  align('left', 'Left'),
  align('horizontal_center', 'Centre across'),
  align('right', 'Right'),
  align('top', 'Top'),
  align('vertical_center', 'Centre down'),
  align('bottom', 'Bottom'),
  space('gaps-across', 'Equal gaps across', (placing) => placing.distributeSelected('horizontal')),
  space('gaps-down', 'Equal gaps down', (placing) => placing.distributeSelected('vertical')),
  space('centres-across', 'Centres across', (placing) => placing.distributeCentres('horizontal')),
  space('centres-down', 'Centres down', (placing) => placing.distributeCentres('vertical')),
  {
    ...same('fill', 'Same fill colour'),
    can: (get) => fillOf(get(OpenPage).chosen()[0]) !== null,
  },
  same('opacity', 'Same opacity'),
  same('text', 'All texts'),
  same('image', 'All pictures'),
  same('shape', 'All shapes'),
];

export const GROUPING: readonly MenuRow[] = [
  {
    id: 'group',
    label: 'Group',
    can: (get) => get(Stacking).canGroup(),
    run: (get) => get(Stacking).group(),
  },
  {
    id: 'ungroup',
    label: 'Ungroup',
    can: (get) => get(Stacking).canUngroup(),
    run: (get) => get(Stacking).ungroup(),
  },
];

const canLock = (get: Services): boolean => {
  const [first] = get(OpenPage).chosen();
  return !!first && !first.locked && !get(OpenPage).isEditingText();
};

const isShown = (get: Services): boolean => {
  const chosen = get(OpenPage).chosen();
  return !chosen.length || chosen.some(({ visible }) => visible);
};

export const LOCKING: readonly MenuRow[] = [
  {
    id: 'lock',
    label: (get) => (hasChoice(get) && !canLock(get) ? 'Unlock' : 'Lock'),
    can: hasChoice,
    run: (get) => get(Locks).toggleSelectedLock(),
  },
  {
    id: 'unlock:all',
    label: 'Unlock all',
    can: (get) =>
      get(OpenPage)
        .pageElements()
        .some(({ locked }) => locked),
    run: (get) => get(Locks).unlockAll(),
  },
  {
    id: 'hide',
    label: (get) => (isShown(get) ? 'Hide' : 'Show'),
    can: hasChoice,
    run: (get) => get(Locks).toggleSelectedVisible(),
  },
];
