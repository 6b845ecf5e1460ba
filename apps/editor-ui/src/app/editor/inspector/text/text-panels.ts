import { EditorPrefs } from '../../../state/editor-prefs.ts';
import { FontRegistry } from '../../../state/font-registry.ts';
import { maskWords } from '../image/picture-words.ts';
import type { InspectorPanel } from '../inspector-panel.ts';
import {
  backgroundWords,
  blendNote,
  clippedNote,
  effectWords,
  followNote,
  fontFace,
  fontWords,
  isSpaced,
  leaderOf,
  NONE,
  spacingWords,
} from './text-words.ts';

/** What can be changed about a text. */
export const TEXT_PANELS: readonly InspectorPanel[] = [
  {
    ...{ subject: 'text', key: 'words', title: 'Words', icon: 'text', group: 0 },
    allowed: ({ textStyle }) => !!textStyle?.curved?.on,
    control: async () => (await import('./controls/words-control.component.ts')).WordsControl,
  },
  {
    ...{ subject: 'text', key: 'font', title: 'Font', icon: 'text', group: 0 },
    several: true,
    value: (chosen, get) => fontWords(chosen, get(FontRegistry)),
    font: fontFace,
    load: async () => (await import('../fonts/font-library.component.ts')).FontLibrary,
  },
  {
    ...{ subject: 'text', key: 'size', title: 'Size', icon: 'size', group: 0 },
    several: true,
    control: async () => (await import('./controls/size-control.component.ts')).SizeControl,
  },
  {
    ...{ subject: 'text', key: 'color', title: 'Colour', icon: 'palette', group: 0 },
    several: true,
    note: clippedNote,
    control: async () => (await import('./controls/colour-control.component.ts')).ColourControl,
    load: async () => (await import('./colour/colour-panel.component.ts')).ColourPanel,
  },
  {
    ...{ subject: 'text', key: 'align', title: 'Align', icon: 'text-left', group: 0 },
    several: true,
    control: async () => (await import('./controls/align-control.component.ts')).AlignControl,
  },
  {
    ...{ subject: 'text', key: 'spacing', title: 'Spacing', icon: 'spacing', group: 0 },
    several: true,
    value: spacingWords,
    inUse: isSpaced,
    load: async () => (await import('./spacing/spacing-panel.component.ts')).SpacingPanel,
  },
  {
    ...{ subject: 'text', key: 'effects', title: 'Effects', icon: 'wand', group: 1 },
    allowed: (_chosen, get) => get(EditorPrefs).visible('effects'),
    value: effectWords,
    inUse: (chosen) => effectWords(chosen) !== NONE,
    load: async () => (await import('./effects/effects.component.ts')).TextEffects,
  },
  {
    ...{ subject: 'text', key: 'background', title: 'Background', icon: 'text-box', group: 1 },
    value: backgroundWords,
    inUse: (chosen) => backgroundWords(chosen) !== NONE,
    load: async () => (await import('./box/box-panel.component.ts')).TextBoxPanel,
  },
  {
    ...{ subject: 'text', key: 'opacity', title: 'Opacity', icon: 'transparency', group: 1 },
    several: true,
    note: blendNote,
    control: async () => (await import('../shared/opacity-control.component.ts')).OpacityControl,
  },
  {
    ...{ subject: 'text', key: 'mask', title: 'Mask', icon: 'mask', group: 1 },
    allowed: (chosen, get) => !!chosen.mask && get(EditorPrefs).visible('mask'),
    value: maskWords,
    inUse: (chosen) => maskWords(chosen) !== NONE,
    load: async () => (await import('../shared/mask/mask-panel.component.ts')).MaskPanel,
  },
  {
    ...{ subject: 'text', key: 'follow', title: 'Follow', icon: 'link', group: 1 },
    allowed: ({ follow }) => !!follow?.leaders.length,
    value: ({ follow }) => leaderOf(follow)?.name ?? NONE,
    inUse: ({ follow }) => !!leaderOf(follow),
    note: followNote,
    load: async () => (await import('./follow/follow-panel.component.ts')).FollowPanel,
  },
];
