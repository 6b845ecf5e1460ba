/*
 * Lists the entries that can be offered for a picture, as plain data: nothing is worked out until
 * a reader of the list calls an entry's functions. Those take the chosen element's model and,
 * where they need more, `get`, which fetches a service by its token, so the list holds no state of
 * its own. Components are imported inside `load` and `control`, so their code is asked for at the
 * call and not along with this list. Where an entry's words come from a helper and it has an
 * `inUse`, that compares the same helper's answer with NONE, which keeps the two in step.
 */
import { OpenPage } from '../../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import type { InspectorPanel } from '../inspector-panel.ts';
import { blendNote } from '../text/text-words.ts';
import { adjustWords, filterWords, styleWords } from './look-words.ts';
import { borderName, cropWords, maskWords, shadowWords } from './picture-words.ts';
import { NONE } from '../text/text-words.ts';

/** What can be changed about a picture. */
export const IMAGE_PANELS: readonly InspectorPanel[] = [
  {
    subject: 'image',
    key: 'mockup',
    title: 'Mockup',
    icon: 'shirt',
    group: 0,
    // Both halves are needed: the chosen element is a mockup, and the host has a `mockups` part.
    allowed: ({ mockup }, get) => !!mockup && !!get(PLATFORM_BRIDGE).mockups,
    // Only a missing name turns into 'A design'; an empty one is kept, as `??` passes over nothing
    // but null and undefined.
    value: ({ mockup }) => (mockup?.design ? String(mockup.name ?? 'A design') : 'Blank'),
    load: async () => (await import('./mockup/mockup-panel.component.ts')).MockupPanel,
  },
  {
    subject: 'image',
    key: 'picture',
    title: 'Picture',
    icon: 'image',
    group: 0,
    // One of the two ways to get a picture is enough. The functions are only looked at here, not
    // called.
    allowed: (_chosen, get) => {
      const { addImage, listPictures } = get(PLATFORM_BRIDGE);
      return Boolean(addImage ?? listPictures);
    },
    control: async () => (await import('./controls/replace-control.component.ts')).ReplaceControl,
  },
  {
    subject: 'image',
    key: 'crop',
    title: 'Crop',
    icon: 'crop',
    group: 0,
    // A mockup's picture is drawn anew from its settings.
    allowed: (chosen, get) => !chosen.mockup && get(PagePictures).cropRect() !== null,
    value: (_chosen, get) => cropWords(get(OpenPage)),
    // A crop that covers the whole file gives NONE, so it doesn't count as in use even though
    // `cropRect()` isn't null.
    inUse: (_chosen, get) => cropWords(get(OpenPage)) !== NONE,
    load: async () => (await import('./crop/crop-panel.component.ts')).CropPanel,
  },
  {
    subject: 'image',
    key: 'colours',
    title: 'Colours',
    icon: 'palette',
    group: 0,
    allowed: ({ svg }, get) => svg?.kind === 'image' && !!get(PLATFORM_BRIDGE).addAssetBytes,
    // Three colours read '3'; an empty list reads as no text at all, not as '0'.
    value: ({ svg }) => (svg?.colors.length ? String(svg.colors.length) : ''),
    load: async () => (await import('./svg-colours/svg-colours-panel.component.ts')).SvgColoursPanel,
  },
  {
    subject: 'image',
    key: 'filters',
    title: 'Filters',
    icon: 'filters',
    group: 1,
    // The preference keys aren't always the entry's own key, so renaming one doesn't rename the
    // other: 'effects' below asks for 'styles', while 'shadows' and 'border' both ask for
    // 'effects'.
    allowed: (chosen, get) => !!chosen.adjustments && get(EditorPrefs).visible('filters'),
    value: filterWords,
    inUse: (chosen) => filterWords(chosen) !== NONE,
    load: async () => (await import('./filters/filters-panel.component.ts')).FiltersPanel,
  },
  {
    subject: 'image',
    key: 'adjust',
    title: 'Adjust',
    icon: 'sliders',
    group: 1,
    allowed: (chosen, get) => !!chosen.adjustments && get(EditorPrefs).visible('adjust'),
    value: adjustWords,
    inUse: (chosen) => adjustWords(chosen) !== NONE,
    load: async () => (await import('./adjust/adjust-panel.component.ts')).AdjustPanel,
  },
  {
    subject: 'image',
    key: 'effects',
    title: 'Effects',
    icon: 'wand',
    group: 1,
    allowed: (chosen, get) => !!chosen.adjustments && get(EditorPrefs).visible('styles'),
    value: styleWords,
    inUse: (chosen) => styleWords(chosen) !== NONE,
    load: async () => (await import('./styles/styles-panel.component.ts')).StylesPanel,
  },
  {
    subject: 'image',
    key: 'background',
    title: 'Background',
    icon: 'cut-out',
    group: 1,
    // No preference is asked here, unlike the other entries of this group.
    allowed: (chosen) => !!chosen.adjustments && !chosen.mockup,
    value: ({ cutout }) => (cutout ? 'Removed' : 'Kept'),
    // The flag itself is the answer. Comparing the words with NONE, as the neighbours do, wouldn't
    // work, since neither 'Removed' nor 'Kept' stands for nothing.
    inUse: ({ cutout }) => cutout,
    load: async () => (await import('./background/background-panel.component.ts')).BackgroundPanel,
  },
  {
    subject: 'image',
    key: 'shadows',
    title: 'Shadow',
    icon: 'shadow',
    group: 1,
    allowed: (_chosen, get) => get(EditorPrefs).visible('effects'),
    value: (_chosen, get) => shadowWords(get(OpenPage)),
    // A shadow that matches no preset reads 'Your own' and so counts as in use. For a picture
    // without one, the table's name for 'none' has to be the same text as NONE.
    inUse: (_chosen, get) => shadowWords(get(OpenPage)) !== NONE,
    load: async () => (await import('./shadow/shadow-panel.component.ts')).ShadowPanel,
  },
  {
    subject: 'image',
    key: 'border',
    title: 'Border',
    icon: 'border',
    group: 1,
    // An element whose model lists no strokes gets no border entry, whatever the preference says.
    allowed: (chosen, get) => chosen.effects.strokes.length > 0 && get(EditorPrefs).visible('effects'),
    value: (_chosen, get) => borderName(get(OpenPage)),
    inUse: (_chosen, get) => borderName(get(OpenPage)) !== NONE,
    load: async () => (await import('./border/border-panel.component.ts')).BorderPanel,
  },
  {
    subject: 'image',
    key: 'opacity',
    title: 'Opacity',
    icon: 'transparency',
    group: 1,
    allowed: (_chosen, get) => get(EditorPrefs).visible('blend'),
    note: blendNote,
    control: async () => (await import('../shared/opacity-control.component.ts')).OpacityControl,
  },
  {
    subject: 'image',
    key: 'page',
    title: 'Page',
    icon: 'fullscreen',
    group: 2,
    // Without an `allowed`, this entry sets no condition of its own.
    control: async () => (await import('../shared/page-fit-control.component.ts')).PageFitControl,
  },
  {
    subject: 'image',
    key: 'frame',
    title: 'Frame',
    icon: 'frame',
    group: 2,
    allowed: (chosen, get) => !!chosen.mask && get(EditorPrefs).visible('mask'),
    value: maskWords,
    // An empty mask, or an element that no named mask holds, gives NONE and isn't in use.
    inUse: (chosen) => maskWords(chosen) !== NONE,
    load: async () => (await import('./frame/frame-panel.component.ts')).FramePanel,
  },
];
