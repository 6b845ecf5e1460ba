import type { MenuItem } from '@vantelle/desktop';
import type { CanvasMenuState } from '@vantelle/host-bridge';

type Flag = Exclude<keyof CanvasMenuState, 'theme' | 'textLink'>;

/** One item: its words, the action that it answers, the fact that enables it, and the one that says whether it is offered. */
type Row = { label: string; id: string; when: Flag; offered?: Flag };

const ORDER: Row[] = [
  { label: 'Bring to Front', id: 'bring_to_front', when: 'hasSelection' },
  { label: 'Bring Forward', id: 'bring_forward', when: 'hasSelection' },
  { label: 'Send Backward', id: 'bring_backward', when: 'hasSelection' },
  { label: 'Send to Back', id: 'send_to_back', when: 'hasSelection' },
];

const ALIGN: Row[] = [
  { label: 'Centre', id: 'align:center_both', when: 'hasSelection' },
  { label: 'Left', id: 'align:left', when: 'hasSelection' },
  { label: 'Centre Across', id: 'align:horizontal_center', when: 'hasSelection' },
  { label: 'Right', id: 'align:right', when: 'hasSelection' },
  { label: 'Top', id: 'align:top', when: 'hasSelection' },
  { label: 'Centre Down', id: 'align:vertical_center', when: 'hasSelection' },
  { label: 'Bottom', id: 'align:bottom', when: 'hasSelection' },
];

const SAME: Row[] = [
  { label: 'Same Fill Colour', id: 'same:fill', when: 'canSameFill' },
  { label: 'Same Opacity', id: 'same:opacity', when: 'hasSelection' },
  { label: 'All Texts', id: 'same:text', when: 'hasSelection' },
  { label: 'All Pictures', id: 'same:image', when: 'hasSelection' },
  { label: 'All Shapes', id: 'same:shape', when: 'hasSelection' },
];

/** The groups of the menu, in order, with a line between them. */
const GROUPS: (Row | { label: string; rows: Row[] })[][] = [
  [
    { label: 'Cut', id: 'cut', when: 'hasSelection' },
    { label: 'Copy', id: 'copy', when: 'hasSelection' },
    { label: 'Paste', id: 'paste', when: 'canPaste' },
    { label: 'Duplicate', id: 'duplicate', when: 'hasSelection' },
    { label: 'Delete', id: 'delete', when: 'hasSelection' },
  ],
  [
    { label: 'Copy Style', id: 'style:copy', when: 'hasSelection', offered: 'canPasteStyle' },
    { label: 'Paste Style', id: 'style:paste', when: 'canPasteStyle' },
  ],
  [
    { label: 'Order', rows: ORDER },
    { label: 'Align to Page', rows: ALIGN },
    { label: 'Select', rows: SAME },
  ],
  [
    { label: 'Group', id: 'group', when: 'canGroup' },
    { label: 'Ungroup', id: 'ungroup', when: 'canUngroup' },
    { label: 'Use as Mask', id: 'clip', when: 'canClip' },
    { label: 'Release Mask', id: 'clip:release', when: 'canReleaseClip' },
  ],
  [
    { label: 'Fit Box to Text', id: 'text:fit', when: 'canFitText' },
    { label: 'Save as My Template…', id: 'text:my-template', when: 'canSaveTemplate' },
  ],
  [
    { label: 'Mark for All Pages…', id: 'all:mark', when: 'canMarkAll' },
    { label: 'Apply to All Pages…', id: 'all:apply', when: 'canApplyAll' },
  ],
];

/** A fact that the window leaves out means that the feature isn't offered there: its item doesn't show. */
const shown = (state: CanvasMenuState, { label, id, when, offered = when }: Row): MenuItem[] =>
  state[offered] === undefined ? [] : [{ label, id, enabled: state[when] === true }];

const withLines = (groups: MenuItem[][]): MenuItem[] =>
  groups
    .filter((group) => group.length > 0)
    .flatMap((group, index) => (index ? [{ separator: true } as const, ...group] : group));

const lockItem = ({ canLock, hasSelection }: CanvasMenuState): MenuItem[] =>
  canLock === undefined
    ? []
    : [{ label: hasSelection && !canLock ? 'Unlock' : 'Lock', id: 'lock', enabled: hasSelection }];

const textItems = (state: CanvasMenuState): MenuItem[] => [
  ...(state.textFullControl === undefined
    ? []
    : [
        {
          label: state.textFullControl ? 'Hide Top and Bottom Handles' : 'Show Top and Bottom Handles',
          id: 'text:full-control',
        },
      ]),
  ...(state.textLink === undefined
    ? []
    : [{ label: state.textLink ? 'Edit Link…' : 'Add Link…', id: 'text:link' }]),
];

/** The right-click menu of the page for what can be done there. */
export function canvasMenu(state: CanvasMenuState): MenuItem[] {
  if (state.lockedHit) {
    return withLines([
      [{ label: 'Unlock', id: 'unlock' }],
      [{ label: 'Paste', id: 'paste', enabled: state.canPaste === true }],
    ]);
  }
  const groups = GROUPS.map((group) =>
    group.flatMap((row) => {
      if (!('rows' in row)) return shown(state, row);
      const items = row.rows.flatMap((inner) => shown(state, inner));
      return items.length
        ? [{ label: row.label, items, enabled: items.some((item) => 'enabled' in item && item.enabled) }]
        : [];
    }),
  );
  return withLines([...groups, lockItem(state), textItems(state)]);
}
