import { isFrame, isLocked, isTile } from '@vantelle/design-format/collage/index';
import { pageTextChosen } from '../../controls/keys-and-pointer/keys.ts';
import { inGroup, type Command } from '../../services/shortcuts/command.ts';
import type { Services } from '../../services/host/services.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { CollageClipboard } from './state/collage-clipboard.ts';
import { CollageEdits } from './state/collage-edits.ts';
import { CollageStudio } from './state/collage-studio.ts';

const ZOOM_STEP = 1.25;
const DIRECTIONS = [
  ['ArrowLeft', -1, 0],
  ['ArrowRight', 1, 0],
  ['ArrowUp', 0, -1],
  ['ArrowDown', 0, 1],
] as const;

const moves = (step: number, modifier: '' | 'shift+' = ''): Omit<Command, 'group'>[] =>
  DIRECTIONS.map(([code, x, y]) => ({
    id: `collage-move-${step}-${code}`,
    label: `Move ${step} px`,
    combos: [`${modifier}${code}`],
    run: (get) => get(CollageEdits).nudge(x * step, y * step),
  }));

const zoomBy =
  (factor: number) =>
  (get: Services): void =>
    get(CollageStudio).zoomBy(factor);

/** Begins or ends moving the chosen frame's photo within it, unless that is locked. */
function crop(get: Services): void {
  const { project, only, editing } = get(CollageStudio);
  const frame = only() ?? undefined;
  if (editing() !== null) editing.set(null);
  else if (isFrame(frame) && frame.image && !isLocked(project()!, frame)) editing.set(frame.id);
}

/** Gives up one thing at a time: a part of a mosaic, the choice, then the window over a design. */
function leave(get: Services): void {
  const studio = get(CollageStudio);
  const only = studio.only() ?? undefined;
  if (isTile(only)) studio.select([only.tile.of]);
  else if (!studio.selection().length && get(WindowState).isOver()) void studio.work.close();
  else studio.select([]);
  studio.note.set('');
}

export const COLLAGE_KEYS: readonly Command[] = [
  ...inGroup(
    'Photos and things',
    {
      id: 'collage-duplicate',
      label: 'Duplicate',
      combos: ['mod+KeyD'],
      run: (get) => get(CollageEdits).duplicate(),
    },
    {
      id: 'copy',
      label: 'Copy',
      combos: ['mod+KeyC'],
      run: (get) => get(CollageClipboard).copy(),
      canRun: () => !pageTextChosen(),
    },
    { id: 'cut', label: 'Cut', combos: ['mod+KeyX'], run: (get) => get(CollageClipboard).cut() },
    { id: 'paste', label: 'Paste', combos: ['mod+KeyV'], run: (get) => get(CollageClipboard).pasteAny() },
    { id: 'collage-group', label: 'Group', combos: ['mod+KeyG'], run: (get) => get(CollageEdits).group() },
    {
      id: 'collage-ungroup',
      label: 'Ungroup',
      combos: ['mod+shift+KeyG'],
      run: (get) => get(CollageEdits).ungroup(),
    },
    {
      id: 'collage-all',
      label: 'Choose all',
      combos: ['mod+KeyA'],
      run: (get) => get(CollageEdits).selectAll(),
    },
    {
      id: 'collage-remove',
      label: 'Delete',
      combos: ['Delete', 'Backspace'],
      run: (get) => get(CollageEdits).remove(),
    },
    { id: 'collage-crop', label: 'Move the photo in its frame', combos: ['Enter'], run: crop },
    { id: 'collage-leave', label: 'Choose nothing', combos: ['Escape'], run: leave, reach: 'controls' },
  ),
  ...inGroup('Move', ...moves(1), ...moves(10, 'shift+')),
  ...inGroup(
    'View',
    { id: 'zoom-in', label: 'Zoom in', combos: ['mod+Equal', 'mod+NumpadAdd'], run: zoomBy(ZOOM_STEP) },
    { id: 'zoom-in-shift', label: 'Zoom in', combos: ['mod+shift+Equal'], run: zoomBy(ZOOM_STEP) },
    {
      id: 'zoom-out',
      label: 'Zoom out',
      combos: ['mod+Minus', 'mod+NumpadSubtract'],
      run: zoomBy(1 / ZOOM_STEP),
    },
    {
      id: 'fit',
      label: 'Whole page',
      combos: ['mod+Digit0'],
      run: (get) => get(CollageStudio).zoom.set(1),
    },
  ),
];
