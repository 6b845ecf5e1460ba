import { pageTextChosen } from '../../controls/keys-and-pointer/keys.ts';
import { inGroup, type Command } from '../../services/shortcuts/command.ts';
import type { Services } from '../../services/host/services.ts';
import { VideoEdits } from './state/video-edits.ts';
import { VideoInk } from './state/video-ink.ts';
import { VideoPlay } from './state/video-play.ts';
import { VideoStudio } from './state/video-studio.ts';

const step =
  (direction: -1 | 1, isSecond = false) =>
  (get: Services): void =>
    get(VideoPlay).stepFrames(direction * (isSecond ? (get(VideoStudio).project()?.fps ?? 30) : 1));

/** What is chosen and what is said both go: "never mind". */
function leave(get: Services): void {
  get(VideoStudio).select([]);
  get(VideoStudio).note.set('');
}

export const VIDEO_KEYS: readonly Command[] = [
  ...inGroup(
    'Playing',
    { id: 'video-play', label: 'Play or pause', combos: ['Space'], run: (get) => get(VideoPlay).toggle() },
    { id: 'video-back', label: 'One frame back', combos: ['ArrowLeft'], run: step(-1) },
    { id: 'video-on', label: 'One frame on', combos: ['ArrowRight'], run: step(1) },
    { id: 'video-second-back', label: 'One second back', combos: ['shift+ArrowLeft'], run: step(-1, true) },
    { id: 'video-second-on', label: 'One second on', combos: ['shift+ArrowRight'], run: step(1, true) },
    {
      id: 'video-start',
      label: 'Go to the start',
      combos: ['Home'],
      run: (get) => get(VideoPlay).goToStart(),
    },
    { id: 'video-end', label: 'Go to the end', combos: ['End'], run: (get) => get(VideoPlay).seek(Infinity) },
  ).map((command) => ({ ...command, reach: 'controls' as const })),
  ...inGroup(
    'Clips',
    {
      id: 'video-split',
      label: 'Split',
      combos: ['KeyS', 'shift+KeyS'],
      run: (get) => get(VideoEdits).split(),
    },
    {
      id: 'video-duplicate',
      label: 'Duplicate',
      combos: ['mod+KeyD'],
      run: (get) => get(VideoEdits).duplicate(),
    },
    {
      id: 'copy',
      label: 'Copy',
      combos: ['mod+KeyC'],
      run: (get) => get(VideoEdits).copy(),
      canRun: () => !pageTextChosen(),
    },
    { id: 'paste', label: 'Paste', combos: ['mod+KeyV'], run: (get) => get(VideoEdits).paste() },
    { id: 'video-group', label: 'Group', combos: ['mod+KeyG'], run: (get) => get(VideoEdits).group() },
    {
      id: 'video-ungroup',
      label: 'Ungroup',
      combos: ['mod+shift+KeyG'],
      run: (get) => get(VideoEdits).ungroup(),
    },
    { id: 'video-all', label: 'Choose all', combos: ['mod+KeyA'], run: (get) => get(VideoEdits).selectAll() },
    {
      id: 'video-remove',
      label: 'Delete',
      combos: ['Delete', 'Backspace'],
      run: (get) => get(VideoEdits).remove(),
    },
    { id: 'video-leave', label: 'Choose nothing', combos: ['Escape'], run: leave, reach: 'controls' },
  ),
];

/** A curve that is being placed takes its keys before the studio does. */
export function takeStudioKey(event: KeyboardEvent, get: Services): (() => unknown) | null {
  return get(VideoInk).takeKey()?.(event) ?? null;
}
