/*
 * Describes the inspector's entries for shapes: when each is offered, what it says about the
 * selection, whether it is in use, and which component it opens. The tests at the top are shared
 * by the entries and work from the selection, asking other services through get where that is not
 * enough. Components are imported inside functions, so their code is loaded when an entry is first
 * opened or shown. Line and table are two entries for the same component.
 */
import { OpenPage } from '../../page/open-page.ts';
import { readEffects } from '../../page/paint/effects-model.ts';
import { takesColour } from '../../page/paint/element-fill.ts';
import type { SelectionModel } from '../../page/elements/selection-model.ts';
import type { Services } from '../../../../services/host/services.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { borderName, maskWords, shadowWords } from '../image/picture-words.ts';
import type { InspectorPanel } from '../inspector-panel.ts';
import { blendName } from '../../../../controls/colour/blend-modes.table.ts';
import { clippedNote, NONE, NORMAL } from '../text/text-words.ts';
import { borderWords, cornerWords, effectWords, isCircle, lineWords, styleWords } from './shape-words.ts';

/**
 * A test that needs just the selection may leave out get, or mark the one it skips with an
 * underscore.
 */
type Test = (chosen: SelectionModel, get: Services) => boolean;

/**
 * Follows the editor's preferences and not the shape, so styles, border, shadow and effects
 * disappear together when effects are switched off.
 */
const hasEffects: Test = (_chosen, get) => get(EditorPrefs).visible('effects');
/** Lines have no inside, and the elements of a group have looks of their own. */
const hasInside: Test = (chosen) => !chosen.line && chosen.qtvType !== 'group';
/** A drawing of several colours would lose them. */
const takesLooks: Test = (chosen, get) =>
  hasEffects(chosen, get) && hasInside(chosen, get) && (chosen.svg?.colors.length ?? 0) <= 1;

/** Shapes and drawings, one or several. Several pictures and words have no such border together. */
function takesBorder(chosen: SelectionModel, get: Services): boolean {
  // A single element needs at least one stroke to work with, and must be neither a line nor a
  // group.
  if (chosen.count === 1) return chosen.effects.strokes.length > 0 && hasInside(chosen, get);
  const elements = get(OpenPage).chosen();
  // With several, one that does not fit is enough to refuse: two shapes with strokes pass, a shape
  // and a picture do not. The effects are read from each element, as the selection describes them
  // together.
  return elements.every((one) => one.qtvElementType === 'shape' && readEffects(one).strokes.length > 0);
}

/**
 * Both the words and the in-use mark of the border come from here, so they agree on what counts as
 * none.
 */
const borderOf = (get: Services): string => borderName(get(OpenPage));
const blendOf = ({ blend }: SelectionModel): string =>
  blend.op === 'source-over' ? NORMAL : blendName(blend.op);

/** What can be changed about a shape. */
export const SHAPE_PANELS: readonly InspectorPanel[] = [
  {
    subject: 'shape',
    key: 'colour',
    title: 'Colour',
    icon: 'palette',
    group: 0,
    several: true,
    // One element that takes a colour is enough, so a mixed selection keeps this entry.
    allowed: (_chosen, get) => get(OpenPage).chosen().some(takesColour),
    note: clippedNote,
    control: async () => (await import('./colour/shape-colour-control.component.ts')).ShapeColourControl,
    load: async () => (await import('./colour/colour-panel.component.ts')).ShapeColourPanel,
  },
  {
    subject: 'shape',
    key: 'styles',
    title: 'Styles',
    icon: 'sticker',
    group: 0,
    allowed: takesLooks,
    value: styleWords,
    // The mark is derived from the words shown, so an entry that reads as none is not marked as
    // used.
    inUse: (chosen) => styleWords(chosen) !== NONE,
    load: async () => (await import('./looks/styles-panel.component.ts')).ShapeStyles,
  },
  {
    subject: 'shape',
    key: 'border',
    title: 'Border',
    icon: 'border',
    group: 0,
    several: true,
    // The preference is asked first; when effects are hidden the strokes are not looked at.
    allowed: (chosen, get) => hasEffects(chosen, get) && takesBorder(chosen, get),
    value: (_chosen, get) => borderWords(get(OpenPage), borderOf(get)),
    inUse: (_chosen, get) => borderOf(get) !== NONE,
    load: async () => (await import('./border/shape-border.component.ts')).ShapeBorder,
  },
  {
    subject: 'shape',
    key: 'shadow',
    title: 'Shadow',
    icon: 'shadow',
    group: 0,
    allowed: hasEffects,
    value: (_chosen, get) => shadowWords(get(OpenPage)),
    inUse: (_chosen, get) => shadowWords(get(OpenPage)) !== NONE,
    load: async () => (await import('./shadow/shape-shadow.component.ts')).ShapeShadow,
  },
  {
    subject: 'shape',
    key: 'effects',
    title: 'Effects',
    icon: 'wand',
    group: 0,
    allowed: takesLooks,
    value: effectWords,
    inUse: (chosen) => effectWords(chosen) !== NONE,
    load: async () => (await import('./looks/effects-panel.component.ts')).ShapeEffects,
  },
  {
    subject: 'shape',
    key: 'opacity',
    title: 'Opacity',
    icon: 'transparency',
    group: 0,
    several: true,
    // Opacity and blend mode hang on the same preference, but opacity is also marked for several
    // elements.
    allowed: (_chosen, get) => get(EditorPrefs).visible('blend'),
    control: async () => (await import('../shared/opacity-control.component.ts')).OpacityControl,
  },
  {
    subject: 'shape',
    key: 'transparency',
    title: 'Blend mode',
    icon: 'droplet',
    group: 0,
    allowed: (_chosen, get) => get(EditorPrefs).visible('blend'),
    value: blendOf,
    inUse: (chosen) => blendOf(chosen) !== NORMAL,
    load: async () => (await import('../shared/blending/blending.component.ts')).Blending,
  },
  {
    subject: 'shape',
    key: 'corners',
    title: 'Corners',
    icon: 'corners',
    group: 0,
    // A shape without corners, or with no room to round them, counts as 0 and is not offered this.
    allowed: ({ corners }) => (corners?.max ?? 0) > 0,
    value: cornerWords,
    // A circle has words for its corners too, but its roundness is its form and not a setting in
    // use.
    inUse: (chosen) => cornerWords(chosen) !== NONE && !isCircle(chosen),
    load: async () => (await import('./corners/corners-panel.component.ts')).CornersPanel,
  },
  {
    subject: 'shape',
    key: 'line',
    title: 'Line',
    tip: 'How the line is drawn, its ends and thickness',
    icon: 'line',
    group: 0,
    // A table can have a line as well, so it is kept out here and gets the next entry instead. No
    // selection is offered both.
    allowed: ({ line, table }) => !!line && !table,
    value: lineWords,
    // A missing line would count as in use, since undefined is not solid; the condition for
    // offering the entry asks for a line.
    inUse: ({ line }) => line?.style !== 'solid',
    load: async () => (await import('./line/line-panel.component.ts')).LinePanel,
  },
  {
    subject: 'shape',
    key: 'table',
    title: 'Table',
    tip: 'Lines, rows and columns of the table',
    icon: 'table',
    group: 0,
    allowed: ({ table }) => !!table,
    value: lineWords,
    // The same component as for a line. It shows the rows and columns because the selection has a
    // table.
    load: async () => (await import('./line/line-panel.component.ts')).LinePanel,
  },
  {
    subject: 'shape',
    key: 'page',
    title: 'Page',
    icon: 'fullscreen',
    group: 1,
    control: async () => (await import('../shared/page-fit-control.component.ts')).PageFitControl,
  },
  {
    subject: 'shape',
    key: 'frame',
    title: 'Mask',
    icon: 'mask',
    group: 1,
    // Needs both a mask on the shape and the preference that shows masks.
    allowed: (chosen, get) => !!chosen.mask && get(EditorPrefs).visible('mask'),
    value: maskWords,
    inUse: (chosen) => maskWords(chosen) !== NONE,
    load: async () => (await import('../shared/mask/mask-panel.component.ts')).MaskPanel,
  },
];
