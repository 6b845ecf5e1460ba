import { isFrame, isMosaic, isTile, pagesOf, pageIndex } from '@vantelle/design-format/collage/index';
import { effectSummary } from '../../../shared/studio/inspector/look/effect-summary.ts';
import type { Chosen, CollageSection } from './collage-section.ts';
import {
  adjustSummary,
  enterSummary,
  motionOfPage,
  motionSummary,
  photoSummary,
  turnSummary,
} from './summaries.ts';

const isPage = ({ items }: Chosen): boolean => items.length === 0;
const isKind = (kind: string) => (chosen: Chosen) => chosen.item?.kind === kind;
/** Parts of a mosaic come in with it, and stand where it puts them. */
const isThing = ({ item }: Chosen): boolean => item !== undefined && !isTile(item);
const frameOf = ({ item }: Chosen) => (isFrame(item) ? item : null);

/** Each thing that can be changed about an item or the page is a row and a component. */
export const COLLAGE_SECTIONS: readonly CollageSection[] = [
  {
    key: 'entrance',
    title: 'Entrance',
    isFolded: true,
    shows: isThing,
    summary: ({ item }) => enterSummary(item!),
    isChanged: ({ item }) => item?.enter !== undefined,
    load: async () => (await import('./entrance-section.component.ts')).EntranceSection,
  },
  {
    key: 'part',
    title: 'Shape',
    shows: ({ item }) => isTile(item),
    load: async () => (await import('./mosaic/part-section.component.ts')).PartSection,
  },
  {
    key: 'photo',
    title: 'Photo',
    shows: isKind('frame'),
    summary: (chosen) => photoSummary(chosen, frameOf(chosen)!),
    load: async () => (await import('./frame/photo-section.component.ts')).PhotoSection,
  },
  {
    key: 'adjust',
    title: 'Adjustments',
    isFolded: true,
    shows: (chosen) => frameOf(chosen)?.image !== undefined,
    summary: (chosen) => adjustSummary(frameOf(chosen)!),
    isChanged: () => true,
    load: async () => (await import('./frame/adjust-section.component.ts')).AdjustSection,
  },
  {
    key: 'frame',
    title: 'Frame',
    shows: (chosen) => isThing(chosen) && isFrame(chosen.item),
    load: async () => (await import('./frame/frame-section.component.ts')).FrameSection,
  },
  {
    key: 'mosaic-words',
    title: 'Words',
    shows: ({ item }) => isMosaic(item) && item.outline.kind === 'text',
    load: async () => (await import('./mosaic/words-section.component.ts')).WordsSection,
  },
  {
    key: 'mosaic',
    title: 'Photos',
    shows: isKind('mosaic'),
    load: async () => (await import('./mosaic/grid-section.component.ts')).GridSection,
  },
  {
    key: 'text',
    title: 'Text style',
    shows: isKind('text'),
    load: async () => (await import('./text-section.component.ts')).CollageTextSection,
  },
  {
    key: 'colour',
    title: 'Colours',
    isFolded: true,
    shows: isKind('text'),
    load: async () => (await import('./colour-section.component.ts')).ColourSection,
  },
  {
    key: 'shape',
    title: ({ item }) => (item?.kind === 'shape' && item.shape === 'line' ? 'Line' : 'Fill'),
    shows: isKind('shape'),
    load: async () =>
      (await import('../../../shared/studio/inspector/look/shape-section.component.ts')).ShapeSection,
  },
  {
    key: 'effects',
    title: 'Effects',
    isFolded: true,
    shows: ({ item }) => item?.kind === 'text' || item?.kind === 'shape',
    summary: ({ item }) => effectSummary(item!),
    isChanged: () => true,
    load: async () =>
      (await import('../../../shared/studio/inspector/look/effect-section.component.ts')).EffectSection,
  },
  {
    key: 'arrange',
    title: 'Arrange',
    isFolded: true,
    shows: isThing,
    summary: ({ project, item }) => turnSummary(project, item!),
    load: async () => (await import('./arrange/arrange-section.component.ts')).ArrangeSection,
  },
  {
    key: 'several',
    title: 'Together',
    shows: ({ items }) => items.length > 1,
    load: async () => (await import('./arrange/several-section.component.ts')).SeveralSection,
  },
  {
    key: 'collage',
    title: 'Name and size',
    shows: isPage,
    load: async () => (await import('./page/size-section.component.ts')).SizeSection,
  },
  {
    key: 'style',
    title: 'Style',
    shows: isPage,
    load: async () => (await import('./page/style-section.component.ts')).StyleSection,
  },
  {
    key: 'frames',
    title: 'All frames',
    shows: isPage,
    load: async () => (await import('./page/frames-section.component.ts')).FramesSection,
  },
  {
    key: 'page-motion',
    title: ({ project }) =>
      pagesOf(project).length > 1 ? `Page ${pageIndex(project) + 1} in the video` : 'Page in the video',
    isFolded: true,
    shows: isPage,
    summary: ({ project }) => motionSummary(motionOfPage(project)),
    load: async () => (await import('./page/motion-section.component.ts')).MotionSection,
  },
];
