// Runs in the export page beside its own operations: it draws a template and looks at what came out.
import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import type { DrawingRequest } from '../../../app/export-page/draw-page.ts';
import { differs, inkIn, type Pixels, shareOf } from './pixels.ts';

/** Pixels for each unit of the drawing when texts are looked at one by one. */
const CLOSE_LOOK = 0.5;
/** The ground of every card. */
const PAPER = '#ffffff';

/** What a drawn element says of itself. */
export interface DrawnElement {
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** Of a text in a box. */
  lines?: number;
  /** How much of a text stands out from what lies round it, 0 to 1. */
  seen?: number;
}

export interface DrawnCard {
  /** The card's picture, as a data address. */
  picture: string;
  elements: DrawnElement[];
  /** Texts that lie on each other, by their places in the template, and how much of the smaller one is covered. */
  covered: { texts: [number, number]; share: number }[];
}

/** What is to be drawn, the side of its picture, and which part of the drawing the template is a page of. */
export interface CardRequest extends DrawingRequest {
  side: number;
  page?: readonly [left: number, top: number, width: number, height: number];
}

declare global {
  interface Window {
    renderDesign(request: DrawingRequest): Promise<unknown>;
    drawCard(request: CardRequest): Promise<DrawnCard>;
  }
}

const isText = ({ type }: SceneObject): boolean => type === 'textbox' || type === 'curvedText';

/** The pixels of the page while only some of its objects are there. */
function pixelsOf(canvas: SceneCanvas, shown: (object: SceneObject) => boolean, ground: string): Pixels {
  const objects = canvas.getObjects();
  for (const object of objects) object.visible = shown(object);
  canvas.backgroundColor = ground;
  const surface = canvas.toCanvasElement(CLOSE_LOOK);
  for (const object of objects) object.visible = true;
  canvas.backgroundColor = PAPER;
  return surface.getContext('2d')!.getImageData(0, 0, surface.width, surface.height).data;
}

/** The pixels that a text's letters cover, without their outline and shadow. */
function lettersOf(canvas: SceneCanvas, text: SceneObject): Uint8Array {
  const { shadow, stroke } = text;
  text.set({ shadow: null, stroke: null, dirty: true });
  const ink = inkIn(pixelsOf(canvas, (object) => object === text, ''));
  text.set({ shadow, stroke, dirty: true });
  return ink;
}

function smallPicture(canvas: SceneCanvas, { side, page }: CardRequest): string {
  const small = document.createElement('canvas');
  small.width = small.height = side;
  const context = small.getContext('2d')!;
  context.fillStyle = PAPER;
  context.fillRect(0, 0, side, side);
  context.imageSmoothingQuality = 'high';
  if (page) {
    const scale = side / canvas.getElement().width;
    const [left, top, width, height] = page.map((length) => length * scale);
    context.rect(left!, top!, width!, height!);
    context.clip();
  }
  context.drawImage(canvas.getElement(), 0, 0, side, side);
  return small.toDataURL('image/webp', 0.82);
}

function describe(object: SceneObject): DrawnElement {
  object.setCoords();
  const { left, top, width, height } = object.getBoundingRect();
  const box = { left, top, right: left + width, bottom: top + height };
  return object.type === 'textbox' ? { ...box, lines: (object as Textbox).textLines.length } : box;
}

window.drawCard = async (request) => {
  await window.renderDesign(request);
  const canvas = window.quorrinCanvas!;
  const picture = smallPicture(canvas, request);
  const objects = canvas.getObjects();
  const elements = objects.map(describe);
  const whole = pixelsOf(canvas, () => true, PAPER);
  const texts = objects.flatMap((text, index) =>
    isText(text) ? [{ index, text, ink: lettersOf(canvas, text) }] : [],
  );
  for (const { index, text, ink } of texts) {
    const without = pixelsOf(canvas, (object) => object !== text, PAPER);
    const outline = text.strokeWidth ? String(text.stroke) : undefined;
    elements[index]!.seen = shareOf(ink, differs(whole, without, outline));
  }
  const covered = texts.flatMap((one, index) =>
    texts.slice(index + 1).map((other) => ({
      texts: [one.index, other.index] as [number, number],
      share: Math.max(shareOf(one.ink, other.ink), shareOf(other.ink, one.ink)),
    })),
  );
  return { picture, elements, covered: covered.filter(({ share }) => share > 0) };
};
