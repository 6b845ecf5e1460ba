import { record } from '../records.ts';
import type { SharePermission, ShareSelection } from './types.ts';

/** What can be allowed for each kind of item. */
export const PERMISSION_KEYS = {
  text: [
    ...['content', 'move', 'resize', 'rotate', 'fontSize', 'fontFamily'],
    ...['color', 'style', 'align', 'spacing', 'delete'],
  ],
  photo: ['replace', 'crop', 'zoom', 'rotate', 'move', 'resize', 'rotateFrame', 'delete'],
  shape: ['move', 'resize', 'rotate', 'color', 'delete'],
} as const satisfies Record<string, readonly SharePermission[]>;

export type ItemKind = keyof typeof PERMISSION_KEYS;

/** What customers may do with an item: an answer for each thing that its kind can take. */
export type Permissions<Kind extends ItemKind> = Record<(typeof PERMISSION_KEYS)[Kind][number], boolean>;

type Preset = Record<ItemKind, readonly SharePermission[]>;

const personalize: Preset = { text: ['content'], photo: ['replace', 'crop', 'zoom', 'rotate'], shape: [] };

const PRESETS: Readonly<Record<ShareSelection['preset'], Preset>> = {
  personalize,
  flexible: {
    text: ['content', 'move', 'resize', 'fontSize', 'color'],
    photo: [...personalize.photo, 'move', 'resize'],
    shape: ['move', 'resize', 'color'],
  },
  full: PERMISSION_KEYS,
};

/** Complete permissions: as given, and what was left open as the preset has it. Without one, only words may be changed then. */
export function permissionsOf<Kind extends ItemKind>(
  kind: Kind,
  given: unknown,
  preset?: ShareSelection['preset'],
): Permissions<Kind> {
  const said = record(given);
  const usual: readonly SharePermission[] = preset ? PRESETS[preset][kind] : ['content'];
  const answers = PERMISSION_KEYS[kind].map((key) => {
    const answer = said[key];
    return [key, typeof answer === 'boolean' ? answer : usual.includes(key)];
  });
  return Object.fromEntries(answers) as Permissions<Kind>;
}
