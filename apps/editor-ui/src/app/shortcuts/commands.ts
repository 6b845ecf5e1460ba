import type { ProviderToken } from '@angular/core';
import type { Alignment } from '@vantelle/canvas-engine';
import { boardRoom, DesignSaving, DesignTabs, fittedZoom } from '../open-designs/index.ts';
import { CanvasBridge } from '../state/bridge/canvas-bridge.ts';
import { ContextActions } from '../state/bridge/context-actions.ts';
import { DesignStore } from '../state/design-store.ts';
import { EditorPrefs } from '../state/editor-prefs.ts';
import { takeEscape } from './escape-order.ts';
import { focusNextRegion } from './regions.ts';

/** Gives a command the services that it works with. */
export type Services = <Service>(type: ProviderToken<Service>) => Service;

export interface Command {
  id: string;
  label: string;
  group: string;
  /** The combinations that run it; the first is the one that people are shown. */
  combos: readonly string[];
  run(get: Services): unknown;
  /** Runs while a text is being typed too. */
  always?: boolean;
  /** Its built-in keys run it beside the person's own. */
  keepsKeys?: boolean;
}

const ZOOM_STEP = 1.25;

const inGroup = (group: string, ...commands: Omit<Command, 'group'>[]): Command[] =>
  commands.map((command) => ({ ...command, group }));

/** What the page's menu does too. */
const action =
  (name: string) =>
  (get: Services): Promise<void> =>
    get(ContextActions).run(name);

const zoomBy =
  (factor: number) =>
  (get: Services): void =>
    get(DesignStore).setZoom(get(DesignStore).zoom() * factor);

function fitPage(get: Services): void {
  const page = get(DesignStore).document();
  if (page) get(DesignStore).setZoom(fittedZoom(page, boardRoom()));
}

const turnPage =
  (step: 1 | -1) =>
  (get: Services): void =>
    get(DesignTabs).goToPage(get(DesignStore).pageIndex() + step);

const align = (key: string, position: Alignment, label: string): Omit<Command, 'group'> => ({
  id: `align-${position}`,
  label,
  combos: [`alt+Key${key}`],
  run: action(`align:${position}`),
});

const DIRECTIONS = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] } as const;

const moves = (step: number, modifier = ''): Omit<Command, 'group'>[] =>
  Object.entries(DIRECTIONS).map(([code, [x, y]]) => ({
    id: `move-${step}-${code}`,
    label: `Move ${step} px`,
    combos: [modifier + code],
    run: (get) => get(CanvasBridge).nudge(x * step, y * step),
  }));

/** Every command that has a key, in the order in which the help lists them. */
export const COMMANDS: readonly Command[] = [
  ...inGroup(
    'Design',
    {
      id: 'save',
      label: 'Save',
      combos: ['mod+KeyS'],
      run: (get) => get(DesignSaving).save(),
      always: true,
    },
    { id: 'next-page', label: 'Next page', combos: ['PageDown'], run: turnPage(1) },
    { id: 'previous-page', label: 'Previous page', combos: ['PageUp'], run: turnPage(-1) },
  ),
  ...inGroup(
    'Edit',
    { id: 'undo', label: 'Undo', combos: ['mod+KeyZ'], run: (get) => get(CanvasBridge).undo() },
    { id: 'redo', label: 'Redo', combos: ['mod+shift+KeyZ'], run: (get) => get(CanvasBridge).redo() },
    { id: 'redo-y', label: 'Redo', combos: ['mod+KeyY'], run: (get) => get(CanvasBridge).redo() },
    { id: 'cut', label: 'Cut', combos: ['mod+KeyX'], run: action('cut') },
    { id: 'copy', label: 'Copy', combos: ['mod+KeyC'], run: action('copy') },
    { id: 'paste', label: 'Paste', combos: ['mod+KeyV'], run: action('paste') },
    { id: 'duplicate', label: 'Duplicate', combos: ['mod+KeyD'], run: action('duplicate') },
    {
      id: 'type',
      label: 'Type into the text',
      combos: ['Enter'],
      run: (get) => get(CanvasBridge).startTyping(),
    },
    { id: 'delete', label: 'Delete', combos: ['Delete', 'Backspace'], run: action('delete') },
  ),
  ...inGroup(
    'Select',
    { id: 'all', label: 'Everything', combos: ['mod+KeyA'], run: (get) => get(CanvasBridge).selectAll() },
    { id: 'next', label: 'The layer below', combos: ['Tab'], run: (get) => get(CanvasBridge).selectNext(1) },
    {
      id: 'previous',
      label: 'The layer above',
      combos: ['shift+Tab'],
      run: (get) => get(CanvasBridge).selectNext(-1),
    },
    { id: 'escape', label: 'Nothing', combos: ['Escape'], run: (get) => takeEscape(get(CanvasBridge)) },
  ),
  ...inGroup(
    'Arrange',
    { id: 'group', label: 'Group', combos: ['mod+KeyG'], run: action('group') },
    { id: 'ungroup', label: 'Ungroup', combos: ['mod+shift+KeyG'], run: action('ungroup') },
    {
      id: 'front',
      label: 'Bring to front',
      combos: ['mod+shift+BracketRight'],
      run: action('bring_to_front'),
    },
    { id: 'forward', label: 'Bring forward', combos: ['mod+BracketRight'], run: action('bring_forward') },
    { id: 'backward', label: 'Send backward', combos: ['mod+BracketLeft'], run: action('bring_backward') },
    { id: 'back', label: 'Send to back', combos: ['mod+shift+BracketLeft'], run: action('send_to_back') },
    { id: 'lock', label: 'Lock or unlock', combos: ['mod+KeyL'], run: action('lock') },
  ),
  ...inGroup(
    'Align to page',
    align('A', 'left', 'Left'),
    align('H', 'horizontal_center', 'Centre across'),
    align('D', 'right', 'Right'),
    align('W', 'top', 'Top'),
    align('V', 'vertical_center', 'Centre up and down'),
    align('S', 'bottom', 'Bottom'),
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
    { id: 'fit', label: 'Whole page', combos: ['mod+Digit0'], run: fitPage },
    {
      id: 'full-size',
      label: 'Full size',
      combos: ['mod+Digit1'],
      run: (get) => get(DesignStore).setZoom(1),
    },
    {
      id: 'region',
      label: 'From the page to the bars and back',
      combos: ['F6'],
      run: focusNextRegion,
      always: true,
    },
    {
      id: 'layers',
      label: 'Show the layers',
      combos: ['F7'],
      always: true,
      keepsKeys: true,
      run: (get) => get(EditorPrefs).setSidebarTab('layers'),
    },
  ),
];
