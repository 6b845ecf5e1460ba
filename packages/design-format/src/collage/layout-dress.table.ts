import { ARCH } from './layouts.table.ts';
import { free, grid, type FrameForm } from './layouts.ts';
import { blend, LOOK } from './layout-looks.table.ts';
import { PHOTO_EDGE, title } from './layout-words.ts';
import type { CollageLook, DressedLayout } from './project-types.ts';

/** What a layout has in a collage besides its frames. */
export interface Dress extends Pick<DressedLayout, 'texts'> {
  /** Words by which people search it. */
  tags: string;
  /** In place of its family's look, or on top of it. */
  look?: CollageLook;
  /** In place of those whose places hold the air that a look brings here. */
  frames?: DressedLayout['frames'];
}

/** What the layouts of a family wear; the others leave a collage its look. */
export const FAMILY_LOOKS: Readonly<Partial<Record<string, CollageLook>>> = {
  magazine: LOOK.magazine,
  editorial: LOOK.editorial,
  scrapbook: LOOK.scrapbook,
  polaroid: LOOK.polaroid,
  modern: LOOK.modern,
  minimal: LOOK.minimal,
  creative: LOOK.creative,
  instagram: LOOK.instagram,
};

/** As round as its place allows, so that it fills it. */
const PILL: FrameForm = { shape: 'rounded', radius: 1000 };
/** Layouts whose frames leave enough air at the edge. */
const USUAL_MARGIN = { margin: 12 };
const SHADOWS = { shadow: true };
const POST = { spacing: 10, margin: 10 };
const edged = (width: number): CollageLook => ({ border: { color: '#ffffff', width } });

const SIDE_TITLE = { at: [PHOTO_EDGE, 0.06, 0.3, 0.4], lineHeight: 0.95 } as const;
const CAPTION = {
  font: 'inter-700',
  size: 44,
  weight: 700,
  color: '#ffffff',
  letterSpacing: 120,
  background: { color: '#00000099', padding: 12, radius: 6 },
};

export const LAYOUT_DRESS: Readonly<Partial<Record<string, Dress>>> = {
  'grid-2': { tags: 'grid pair two columns' },
  'grid-2-rows': { tags: 'grid pair two rows' },
  'grid-3': { tags: 'grid three columns' },
  'grid-3-rows': { tags: 'grid three rows' },
  'grid-4': { tags: 'grid four square' },
  'grid-6': { tags: 'grid six' },
  'grid-6-tall': { tags: 'grid six' },
  'grid-8': { tags: 'grid eight' },
  'grid-9': { tags: 'grid nine square' },
  'grid-12': { tags: 'grid twelve many' },
  'grid-16': { tags: 'grid sixteen many' },
  'grid-20': { tags: 'grid twenty many' },
  'grid-25': { tags: 'grid many wall' },

  'pg-left-2': { tags: 'feature big hero' },
  'pg-left-3': { tags: 'feature big hero' },
  'pg-right-2': { tags: 'feature big' },
  'pg-right-3': { tags: 'feature big' },
  'pg-top-2': { tags: 'feature banner' },
  'pg-top-3': { tags: 'feature banner' },
  'pg-top-4': { tags: 'feature banner' },
  'pg-bottom-2': { tags: 'feature' },
  'pg-bottom-3': { tags: 'feature' },
  'pg-centre-col': { tags: 'centre symmetric' },
  'pg-centre-row': { tags: 'centre symmetric' },
  'pg-corner': { tags: 'asymmetric mosaic' },
  'pg-l-shape': { tags: 'asymmetric' },
  'pg-feature-4': { tags: 'feature strip' },
  'pg-feature-top-4': { tags: 'feature strip' },
  'pg-two-big': { tags: 'mosaic' },
  'pg-two-big-side': { tags: 'mosaic' },
  'pg-mosaic-7': { tags: 'mosaic asymmetric' },
  'pg-mosaic-8': { tags: 'mosaic asymmetric' },
  'pg-surround': { tags: 'centre frame many' },
  'pg-quad-feature': { tags: 'feature asymmetric' },
  'pg-wide-bands': { tags: 'bands' },
  'pg-steps-6': { tags: 'asymmetric steps' },
  'pg-ten': { tags: 'many mosaic' },

  'mag-cover': {
    tags: 'title cover headline',
    texts: [title('SUMMER STORIES', { font: 'bebas-neue', size: 130, weight: 400, letterSpacing: 40 })],
  },
  'mag-issue': { tags: 'title headline', texts: [title('The Weekend Issue', { size: 96 })] },
  'mag-spread': {
    tags: 'title spread',
    texts: [
      title('TRAVEL JOURNAL', { font: 'montserrat-900', size: 84, align: 'center', letterSpacing: 60 }),
    ],
  },
  'mag-sidebar': {
    tags: 'title side',
    texts: [
      title('Style\nNotes', { ...SIDE_TITLE, size: 120 }),
      title('Six looks for the season ahead', {
        at: [PHOTO_EDGE, 0.5, 0.28, 0.2],
        font: 'inter-400',
        size: 34,
        weight: 400,
        lineHeight: 1.3,
      }),
    ],
  },
  'mag-six': {
    tags: 'title mosaic six',
    texts: [title('IN FOCUS', { font: 'anton', size: 120, weight: 400, letterSpacing: 20 })],
  },
  'mag-centre': {
    tags: 'title band',
    texts: [
      title('MOMENTS', {
        at: [0.05, 0.445, 0.9, 0.11],
        font: 'cinzel-500',
        weight: 500,
        align: 'center',
        letterSpacing: 200,
      }),
    ],
  },
  'mag-fashion': {
    tags: 'title fashion',
    texts: [
      title('NEW SEASON', { font: 'bodoni-500', size: 130, weight: 500, align: 'center', letterSpacing: 80 }),
    ],
  },
  'mag-food': {
    tags: 'title food recipe',
    texts: [title('Kitchen Diaries', { font: 'cormorant-italic', size: 120, weight: 400 })],
  },
  'mag-portrait': {
    tags: 'title portrait',
    texts: [
      title('PORTRAITS', { font: 'bebas-neue', size: 140, weight: 400, align: 'center', letterSpacing: 60 }),
    ],
  },
  'mag-split': {
    tags: 'title side',
    texts: [title('Before\n& after', { ...SIDE_TITLE, font: 'montserrat-900', size: 76 })],
  },

  'ed-strips-3': { tags: 'strips columns' },
  'ed-strips-4': { tags: 'strips columns' },
  'ed-rows-3': { tags: 'bands rows' },
  'ed-wide-middle': { tags: 'columns centre' },
  'ed-tall-middle': { tags: 'bands centre' },
  'ed-stagger': { tags: 'stagger asymmetric' },
  'ed-stagger-3': { tags: 'stagger asymmetric' },
  'ed-steps': { tags: 'steps asymmetric' },
  'ed-brick': { tags: 'brick offset' },
  'ed-brick-wide': { tags: 'brick many' },
  'ed-column-lead': { tags: 'lead columns' },
  'ed-offset-pair': { tags: 'overlap free', look: SHADOWS },
  'ed-offset-trio': { tags: 'overlap free', look: SHADOWS },
  'ed-panorama': { tags: 'panorama wide' },
  'ed-diptych': { tags: 'two pair', look: { spacing: 40, margin: 40 } },

  'sb-two': { tags: 'polaroid tilted' },
  'sb-three': { tags: 'polaroid tilted' },
  'sb-four': { tags: 'tilted pages' },
  'sb-five': { tags: 'tilted many' },
  'sb-mixed': { tags: 'mixed tilted', look: LOOK.scrapbookPaper },
  'sb-pile': { tags: 'pile overlap' },
  'sb-heart': { tags: 'love heart couple', look: LOOK.scrapbookPaper },
  'sb-journal': {
    tags: 'travel journal',
    look: LOOK.scrapbookPaper,
    texts: [
      title('Our trip', {
        at: [0.58, 0.78, 0.38, 0.12],
        font: 'caveat-700',
        size: 90,
        weight: 700,
        color: '#3b2a1a',
        rotation: -4,
      }),
    ],
  },
  'sb-six': { tags: 'polaroid many' },
  'sb-tall': { tags: 'tall story' },
  'sb-big-small': { tags: 'feature tilted' },
  'sb-cloud': { tags: 'cloud kids dream', look: LOOK.scrapbookPaper },

  'po-one': { tags: 'single' },
  'po-two': { tags: 'pair' },
  'po-fan': { tags: 'fan three' },
  'po-four': { tags: 'four' },
  'po-five': { tags: 'five board cork', look: LOOK.polaroidDark },
  'po-line': { tags: 'line row' },
  'po-column': { tags: 'story tall' },
  'po-grid-4': { tags: 'grid neat' },
  'po-grid-6': { tags: 'grid neat' },
  'po-grid-9': { tags: 'grid cork board', look: LOOK.polaroidDark },
  'po-stack': { tags: 'stack pile' },
  'po-big-two': { tags: 'feature', look: LOOK.polaroidDark },

  'mo-circles-4': { tags: 'circle round' },
  'mo-circles-3': { tags: 'circle row' },
  'mo-arches': {
    tags: 'arch boho',
    look: edged(12),
    frames: free(
      [
        [0.2, 0.62, 0.5, 0.5],
        [0.8, 0.62, 0.5, 0.5],
        [0.5, 0.48, 0.78, 0.78],
      ],
      ARCH,
    ),
  },
  'mo-arch-pair': {
    tags: 'arch pair',
    frames: free(
      [
        [0.265, 0.5, 0.62, 0.62],
        [0.735, 0.5, 0.62, 0.62],
      ],
      ARCH,
    ),
  },
  'mo-rounded': { tags: 'rounded soft' },
  'mo-rounded-6': { tags: 'rounded grid' },
  'mo-pills': { tags: 'pill dark', look: LOOK.modernDark, frames: grid(1, 4, PILL) },
  'mo-centre-circle': { tags: 'circle centre overlap', look: edged(16) },
  'mo-hex': { tags: 'hexagon honeycomb', look: LOOK.modernDark },
  'mo-ovals': { tags: 'oval pair' },
  'mo-split-round': { tags: 'mixed' },
  'mo-dark-grid': { tags: 'grid dark rounded', look: LOOK.modernDark },
  'mo-bubbles': { tags: 'circle bubbles' },
  'mo-blobs': { tags: 'blob organic', look: { background: blend(120, '#fde2e4', '#e2ece9') } },

  'mi-single': { tags: 'one single gallery' },
  'mi-duo': { tags: 'pair two', look: USUAL_MARGIN },
  'mi-duo-stack': { tags: 'pair two', look: USUAL_MARGIN },
  'mi-trio': { tags: 'three row', look: USUAL_MARGIN },
  'mi-quad': { tags: 'grid four', look: LOOK.minimalWarm },
  'mi-gallery': {
    tags: 'gallery wall frames',
    look: { ...LOOK.minimalWarm, ...SHADOWS, ...edged(18) },
  },
  'mi-small-centre': { tags: 'one space' },
  'mi-offset': { tags: 'two offset', look: LOOK.minimalWarm },
  'mi-line': { tags: 'row line', look: { margin: 60 } },
  'mi-column': { tags: 'column', look: { margin: 60 } },
  'mi-caption': {
    tags: 'one caption title',
    texts: [
      title('A quiet afternoon', {
        at: [0.1, 0.86, 0.8, 0.08],
        font: 'cormorant-italic',
        size: 70,
        weight: 400,
        align: 'center',
      }),
    ],
  },
  'mi-thin-band': { tags: 'bands', look: { spacing: 20, margin: 120 }, frames: grid(4, 1) },

  'cr-heart': { tags: 'heart love valentine' },
  'cr-hearts': { tags: 'heart love' },
  'cr-stars': { tags: 'star party kids', look: { background: blend(160, '#1b1464', '#6a2bd9') } },
  'cr-diamonds': { tags: 'diamond pattern' },
  'cr-flower': { tags: 'circle flower petals' },
  'cr-cross': { tags: 'plus cross symmetric' },
  'cr-checker': { tags: 'checker pattern', look: { spacing: 0, margin: 0 } },
  'cr-staircase': { tags: 'diagonal steps overlap', look: { ...SHADOWS, ...edged(10) } },
  'cr-triangles': { tags: 'triangle geometric' },
  'cr-octagons': { tags: 'octagon geometric' },
  'cr-film': { tags: 'film cinema retro', look: LOOK.film, frames: grid(1, 4) },
  'cr-film-tall': { tags: 'film cinema retro story', look: LOOK.film, frames: grid(4, 1) },
  'cr-flowers': { tags: 'flower spring kids', look: { background: blend(45, '#fff1c1', '#ffc8dd') } },
  'cr-overlap': { tags: 'overlap two', look: { ...SHADOWS, ...edged(14) } },

  'ig-puzzle-9': { tags: 'puzzle feed grid', look: LOOK.tight },
  'ig-square-4': { tags: 'post grid', look: { spacing: 16, margin: 16 } },
  'ig-square-feature': { tags: 'post feature', look: POST },
  'ig-portrait-3': { tags: 'post portrait', look: POST },
  'ig-portrait-4': { tags: 'post portrait', look: POST },
  'ig-portrait-5': { tags: 'post portrait', look: POST },
  'ig-story-2': { tags: 'story reel' },
  'ig-story-3': { tags: 'story reel' },
  'ig-story-4': { tags: 'story' },
  'ig-story-5': { tags: 'story' },
  'ig-story-title': {
    tags: 'story title',
    look: { spacing: 12, margin: 24 },
    texts: [
      title('MY WEEK', {
        at: [0.05, 0.03, 0.9, 0.1],
        font: 'bebas-neue',
        size: 150,
        weight: 400,
        align: 'center',
        letterSpacing: 60,
      }),
    ],
  },
  'ig-story-circles': { tags: 'story circle', look: LOOK.modern },
  'ig-carousel': { tags: 'carousel panorama swipe', look: LOOK.tight },
  'ig-before-after': {
    tags: 'before after compare',
    look: LOOK.tight,
    texts: [
      title('BEFORE', { ...CAPTION, at: [0.03, 0.9, 0.42, 0.07] }),
      title('AFTER', { ...CAPTION, at: [0.55, 0.9, 0.42, 0.07], align: 'right' }),
    ],
  },
  'ig-highlights': { tags: 'highlight circle row', look: { spacing: 24, margin: 40 } },
};
