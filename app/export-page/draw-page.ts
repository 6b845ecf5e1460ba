import {
  Canvas,
  type PageRecord,
  type SceneCanvas,
  type SceneObject,
  setControlIconBase,
} from '@vantelle/canvas-engine';
import { gapsIn } from '@vantelle/canvas-engine/pictures/lost-pictures';
import type { ResolvedDocument } from '@vantelle/design-format';
import { placeCollage } from './collage-page.ts';
import { registerFonts } from './document-fonts.ts';
import { withFilters } from './filtered-pictures.ts';
import { collageOn } from './page-collage.ts';
import { flattenRoughBackground } from './rough-background.ts';
import { hideSheets } from './sheets.ts';
import { besideSheet } from './svg/sheet.ts';

export interface DrawingRequest {
  design: ResolvedDocument;
  /** Only pictures need the page painted; a page that is written as SVG doesn't. */
  paint?: boolean;
  /** Pixels for each page unit of the drawn page itself: a small picture needs no large one. */
  zoom?: number;
  /** Pixels for each page unit of what is made of the page: filtered photos need no more. */
  resolution?: number;
  /** The same for a background with noise or blurs, which becomes a bitmap where this is given. */
  backgroundResolution?: number;
  /** Leaves out the background of what a studio draws as one picture; a design's own can still be taken away later. */
  transparent?: boolean;
}

/** What a drawing says of itself: how many objects stand on the page, of which types, how they are filled, how long it took. */
export interface DrawingReport {
  objects: number;
  /** How many pictures it lacks: their files couldn't be loaded. */
  unresolved: number;
  types: string[];
  fills: string[];
  fontMs: number;
  totalMs: number;
}

/** The engine of this page. It draws one page of a design after the other into the same canvas. */
let engine: Canvas | undefined;

/** "rect:string", "rect:Pattern(live)": a fill that can't paint itself is a record that nobody revived. */
function describeFill({ type, fill }: SceneObject): string {
  if (!fill) return `${type}:none`;
  if (typeof fill === 'string') return `${type}:string`;
  return `${type}:${fill.constructor.name}${'toLive' in fill ? '(live)' : '(PLAIN)'}`;
}

function countLost(canvas: SceneCanvas): number {
  const { backgroundImage, qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const objects = canvas.getObjects();
  const beside = new Set(besideSheet(objects, { left: 0, top: 0, width, height }));
  const shown = objects.filter((object) => object.visible && !beside.has(object));
  const gaps = [...(backgroundImage ? [backgroundImage as SceneObject] : []), ...shown].flatMap(gapsIn);
  return gaps.filter(({ element }) => element.visible).length;
}

/** Builds the page's scene in the engine's canvas. Painting takes as long as everything else, and only pictures need it. */
async function build(record: PageRecord, paint: boolean): Promise<SceneCanvas> {
  if (!engine) {
    const fresh = new Canvas();
    fresh.setConfig({ enableContextMenu: false });
    // An empty page: the engine paints its first one in any case.
    await fresh.draw('c', { ...record, objects: [], backgroundImage: null });
    engine = fresh;
  }
  const canvas = engine.getSceneCanvas();
  // It holds until a page is painted again: the scene paints itself a frame later, too.
  if (paint) delete (canvas as Partial<SceneCanvas>).renderAll;
  else canvas.renderAll = () => {};
  document.getElementById('stage')!.hidden = !paint;
  await engine.update(record);
  return canvas;
}

async function draw({
  design,
  paint = true,
  zoom = 1,
  resolution = Infinity,
  backgroundResolution,
  transparent = false,
}: DrawingRequest): Promise<DrawingReport> {
  const started = performance.now();
  hideSheets();
  const page = design.pages[0];
  if (!page) throw new Error('The design has no page that could be drawn.');
  await registerFonts(design.fontUrls ?? {});
  const fontMs = Math.round(performance.now() - started);
  const record = {
    width: design.width,
    height: design.height,
    zoom,
    objects: page.elements ?? [],
    background: page.background,
    backgroundImage: page.backgroundImage,
    bleed: false,
    bleedValue: 0,
    elements_selected_on_top: false,
  };
  const canvas = await withFilters(resolution, () => build(record, paint));
  const collage = collageOn(page);
  if (collage) await placeCollage(canvas, collage, { resolution, transparent });
  if (backgroundResolution) await flattenRoughBackground(canvas, backgroundResolution);
  // A selection's frame and handles belong to the editor.
  canvas.discardActiveObject();
  if (paint) canvas.renderAll();
  const objects = canvas.getObjects();
  return {
    objects: objects.length,
    unresolved: countLost(canvas),
    types: [...new Set(objects.map(({ type }) => type))],
    fills: objects.map(describeFill),
    fontMs,
    totalMs: Math.round(performance.now() - started),
  };
}

/** Draws a design's first page; the host sends no other. The page's console keeps where a failure came from. */
export async function renderDesign(request: DrawingRequest): Promise<DrawingReport> {
  try {
    setControlIconBase(request.design.controlIconBase);
    return await draw(request);
  } catch (failure) {
    console.error(failure instanceof Error ? failure.stack : failure);
    throw failure;
  }
}
