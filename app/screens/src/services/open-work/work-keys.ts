/*
 * Ties save, undo and redo to whatever work `OpenWorks` has as current. Save reaches fields too,
 * while undo and redo leave a text with new words to itself.
 */
import { OpenWorks } from './open-works.ts';
import type { Command } from '../shortcuts/command.ts';
import type { Services } from '../host/services.ts';

/**
 * The work is looked up at each press. With none current nothing happens, yet the key is still
 * taken, as no `canRun` is given.
 */
const onWork =
  (act: 'save' | 'undo' | 'redo') =>
  (get: Services): unknown =>
    get(OpenWorks).current()?.[act]();

/** The keys that every place of work has: they mean the document on screen, whatever edits it. */
export const WORK_KEYS: readonly Command[] = [
  {
    id: 'save',
    group: 'Design',
    label: 'Save',
    combos: ['mod+KeyS'],
    run: onWork('save'),
    reach: 'everywhere',
  },
  { id: 'undo', group: 'Edit', label: 'Undo', combos: ['mod+KeyZ'], run: onWork('undo'), reach: 'texts' },
  {
    id: 'redo',
    group: 'Edit',
    label: 'Redo',
    combos: ['mod+shift+KeyZ'],
    run: onWork('redo'),
    reach: 'texts',
  },
  {
    id: 'redo-y',
    group: 'Edit',
    label: 'Redo',
    combos: ['mod+KeyY'],
    run: onWork('redo'),
    reach: 'texts',
  },
];
