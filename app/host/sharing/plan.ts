import {
  elements,
  isVideoDesign,
  withExamples,
  type DesignDocument,
  type PrintSize,
} from '@vantelle/design-format';
import type { ShareSelection } from '@vantelle/design-format/share/types';
import { outputScale, pictureSize, type OutputScale } from './output-scale.ts';
import { hexColor } from './paint.ts';
import type { PlannedField, PlannedShape, PlannedSlot, Planning } from './plan-fields.ts';
import { PlannedFonts, type FontRules, type PlannedFont } from './plan-fonts.ts';
import { elementsInHand, notesFor, placesOf, planItems } from './plan-items.ts';
import { planVideo, type PlannedVideo } from './plan-video.ts';
import { relationsOf } from './relations.ts';
import { ShareError } from './share-error.ts';

/** A page as customers see it; lengths in a plan are pixels of its picture. */
export interface PlannedPage {
  /** The page's place in the design, counted from 0. */
  source: number;
  width: number;
  height: number;
  /** Elements that aren't in the page's picture. */
  hidden: string[];
}

/** What a link with chosen items will hold, before anything of it is drawn or copied. */
export interface SharePlan {
  /** Pixels of a page's picture for each pixel of the design. */
  multiplier: number;
  /** Of a printed design. */
  dpi: number | null;
  /** The printed size, in inches. */
  physical: PrintSize | null;
  pages: PlannedPage[];
  fields: PlannedField[];
  slots: PlannedSlot[];
  shapes: PlannedShape[];
  fonts: PlannedFont[];
  palette: string[];
  /** What the link leaves out, in sentences. */
  notes: string[];
  video: PlannedVideo | null;
}

/**
 * Works out what customers may change, and how a browser draws that. Fails with a `ShareError` that names each item that
 * can't be changed there.
 */
export function planShare(stored: DesignDocument, selection: ShareSelection, rules: FontRules): SharePlan {
  const document = withExamples(stored);
  const isVideo = isVideoDesign(document);
  if (isVideo && selection.schema === 'v2')
    throw new ShareError('video', 'This kind of share can’t play a video. Share the whole design.');
  const scale = outputScale(document);
  const planning = begin(document, selection, scale, rules);
  const items = planItems(planning);
  const all = [...items.fields, ...items.slots, ...items.shapes];
  if (all.length === 0 && !(isVideo && selection.sound.replace))
    throw new ShareError('nothing', 'Choose at least one text, picture or shape that customers may change.');
  const inHand = planning.sources.map((source) => elementsInHand(items, source));
  const video = isVideo ? planVideo(document, planning, inHand) : null;
  const isRecoloured = all.some(({ permissions }) => 'color' in permissions && permissions.color);
  return {
    ...scale,
    ...items,
    fonts: planning.fonts.fonts,
    video,
    pages: planning.sources.map((source, index) => {
      const playing = video?.layers[index]!.map((layer) => layer.elementId) ?? [];
      return { source, ...planning.pages[index]!, hidden: [...inHand[index]!, ...playing] };
    }),
    palette: isRecoloured ? paletteOf(document) : [],
    notes: notesFor(planning),
  };
}

function begin(
  document: DesignDocument,
  selection: ShareSelection,
  { multiplier }: OutputScale,
  rules: FontRules,
): Planning {
  const every = new Set(document.pages.keys());
  const chosen = selection.pages.length > 0 ? new Set(selection.pages).intersection(every) : every;
  const sources = [...chosen];
  if (sources.length === 0)
    throw new ShareError('selection', 'The chosen pages are no longer in the design.');
  const size = pictureSize(document, multiplier);
  const relations = relationsOf(document);
  const texts = selection.fields.flatMap((item) => placesOf(item.elementId, { relations, sources }));
  const families = texts.map(({ element }) => element.fontFamily);
  const fonts = new PlannedFonts(document, families, rules);
  const pages = sources.map(() => size);
  return { selection, multiplier, relations, fonts, sources, pages, ids: new Set() };
}

const MOST_COLOURS = 12;

/** The colours of a design, most used first. */
function paletteOf(document: DesignDocument): string[] {
  const paints = elements(document).flatMap(({ fill, stroke }) => [fill, stroke]);
  const backgrounds = document.pages.map(({ background }) => background);
  const colours = [...paints, ...backgrounds].map(hexColor).filter((colour) => colour !== null);
  const uses = [...Map.groupBy(colours, (colour) => colour)];
  const byUse = uses.toSorted(([, one], [, other]) => other.length - one.length);
  return byUse.slice(0, MOST_COLOURS).map(([colour]) => colour);
}
