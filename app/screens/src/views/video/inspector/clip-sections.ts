/*
 * Lays out, as one ordered table, the sections that can be offered for a chosen clip. A row pairs
 * a test on the clip with a dynamic import of its component, so choosing rows needs no component
 * code. Where a row has a summary, it is a function of the clip too, and a non-empty one marks the
 * section unless the row brings its own `isChanged`. Nothing here holds state or changes a clip;
 * that is left to the loaded components.
 */
import { isDrawing, isThing, isVisual, type VideoClip } from '@vantelle/design-format/video/index';
import { effectSummary } from '../../../shared/studio/inspector/look/effect-summary.ts';
import { overlayLabel } from '../../../shared/studio/items/overlays.table.ts';
import type { ClipSection } from './clip-section.ts';
import {
  adjustSummary,
  cropSummary,
  fillSummary,
  flipSummary,
  isTimingChanged,
  motionSummary,
  soundSummary,
  strokesSummary,
  timingSummary,
  transitionSummary,
} from './summaries.ts';

/**
 * The crop component narrows by the presence of `fit` instead, so a kind added here must carry
 * that field or its section renders empty.
 */
const isPicture = ({ kind }: VideoClip): boolean => kind === 'image' || kind === 'video' || kind === 'gif';

/** What every such clip has is no change of it. */
const never = (): boolean => false;

/** Each thing that can be changed about a clip is a row and a component. */
export const CLIP_SECTIONS: readonly ClipSection[] = [
  {
    key: 'overlay',
    // The kind check narrows the union for `overlayLabel`; the empty title is only for clips that
    // `shows` turns away.
    title: (clip) => (clip.kind === 'overlay' ? overlayLabel(clip) : ''),
    icon: 'layers',
    shows: ({ kind }) => kind === 'overlay',
    // The import starts when `load` is called, and later calls get the same module again.
    load: async () => (await import('./overlay/overlay-section.component.ts')).OverlaySection,
  },
  {
    key: 'motion',
    title: 'Animation',
    icon: 'motion',
    shows: isVisual,
    summary: motionSummary,
    load: async () => (await import('./motion/motion-section.component.ts')).MotionSection,
  },
  {
    key: 'text-style',
    title: 'Text Style',
    icon: 'text',
    shows: ({ kind }) => kind === 'text',
    load: async () =>
      (await import('../../../shared/studio/inspector/text/text-section.component.ts')).TextSection,
  },
  {
    key: 'drawing',
    title: 'Drawing',
    icon: 'draw',
    shows: isDrawing,
    summary: strokesSummary,
    isChanged: never,
    load: async () => (await import('./look/drawing-section.component.ts')).DrawingSection,
  },
  {
    key: 'shape',
    title: 'Shape',
    icon: 'shape',
    // Drawings are left out because the row before takes them, so the two never show for the same
    // clip.
    shows: (clip) => clip.kind === 'shape' && !isDrawing(clip),
    summary: fillSummary,
    isChanged: never,
    load: async () =>
      (await import('../../../shared/studio/inspector/look/shape-section.component.ts')).ShapeSection,
  },
  {
    key: 'crop',
    title: 'Crop',
    icon: 'crop',
    shows: isPicture,
    summary: cropSummary,
    load: async () => (await import('./look/crop-section.component.ts')).CropSection,
  },
  {
    key: 'align',
    title: 'Align, rotate & flip',
    icon: 'align-left',
    shows: isThing,
    summary: flipSummary,
    load: async () => (await import('./look/align-section.component.ts')).AlignSection,
  },
  {
    key: 'transform',
    title: 'Transform',
    icon: 'position',
    shows: isThing,
    // Without a summary or an `isChanged`, this row stays unmarked under the default in
    // `ClipSection`, even after the clip has been moved.
    load: async () => (await import('./look/transform-section.component.ts')).TransformSection,
  },
  {
    key: 'blend',
    title: 'Opacity & blending',
    icon: 'transparency',
    shows: isThing,
    load: async () => (await import('./look/blend-section.component.ts')).BlendSection,
  },
  {
    key: 'effect',
    title: 'Effect',
    icon: 'wand',
    // There is no drawing test as in the shape row, so a drawing of kind 'shape' is offered this
    // one as well.
    shows: ({ kind }) => kind === 'text' || kind === 'shape',
    summary: effectSummary,
    load: async () =>
      (await import('../../../shared/studio/inspector/look/effect-section.component.ts')).EffectSection,
  },
  {
    key: 'adjust',
    title: 'Adjust',
    icon: 'sliders',
    shows: isThing,
    summary: adjustSummary,
    load: async () => (await import('./look/adjust-section.component.ts')).AdjustSection,
  },
  {
    key: 'timing',
    title: 'Timing',
    icon: 'clock',
    // No clip is turned away here, so the list of sections for a clip is never empty.
    shows: () => true,
    summary: timingSummary,
    isChanged: isTimingChanged,
    load: async () => (await import('./timing/timing-section.component.ts')).TimingSection,
  },
  {
    key: 'sound',
    title: 'Sound',
    icon: 'volume',
    // A GIF counts as a picture for cropping but gets no sound row.
    shows: ({ kind }) => kind === 'audio' || kind === 'video',
    summary: soundSummary,
    load: async () => (await import('./timing/sound-section.component.ts')).SoundSection,
  },
  {
    key: 'transition',
    title: 'Transition',
    icon: 'transition',
    shows: isThing,
    summary: transitionSummary,
    load: async () => (await import('./timing/transition-section.component.ts')).TransitionSection,
  },
];
