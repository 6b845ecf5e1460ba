import type { ElementRecord } from '@vantelle/design-format';
import { Canvas, type PageRecord } from '../src/canvas.ts';
import type { EngineConfig, SceneCanvas, SceneObject } from '../src/contracts.ts';
import { setControlIconBase } from '../src/guides/control-icons.ts';

// No application serves the handles' pictures here.
setControlIconBase(null);

export const PAGE: PageRecord = { width: 400, height: 300, zoom: 1, objects: [], background: '#ffffff' };

/** Draws a page the way hosts do, into a new canvas element of the document. */
export async function drawPage(
  objects: ElementRecord[] = [],
  more: Partial<PageRecord> = {},
  config: EngineConfig = {},
): Promise<{ engine: Canvas; canvas: SceneCanvas }> {
  const element = document.createElement('canvas');
  element.id = `page-${crypto.randomUUID()}`;
  document.body.replaceChildren(element);
  const engine = new Canvas();
  engine.setConfig({ enableContextMenu: false, ...config });
  const canvas = await engine.draw(element.id, { ...PAGE, objects, ...more });
  return { engine, canvas };
}

/** The colour at a place of the canvas element: red, green, blue and opacity. */
export function pixel(canvas: SceneCanvas, x: number, y: number): number[] {
  const density = canvas.getRetinaScaling();
  return [...canvas.getContext().getImageData(x * density, y * density, 1, 1).data];
}

/** A plain rectangle of 100 × 50 at (10, 20), or what `more` makes of it. */
export const rectangle = (more: object = {}): ElementRecord => ({
  type: 'rect',
  id: 'rect',
  left: 10,
  top: 20,
  width: 100,
  height: 50,
  fill: '#ff0000',
  strokeWidth: 0,
  qtvElementType: 'shape',
  qtvStyles: {},
  ...more,
});

export const textbox = (more: object = {}): ElementRecord => ({
  ...rectangle({ type: 'textbox', id: 'text', qtvElementType: 'text', fill: '#0000ff', fontSize: 20 }),
  text: 'Hello',
  ...more,
});

/** Presses on an object's centre and moves the pointer in steps; `between` runs after each step is drawn. */
export function drag(
  canvas: SceneCanvas,
  object: SceneObject,
  steps: readonly [number, number][],
  between: () => void = () => {},
): void {
  const centre = object.getCenterPoint().transform(canvas.viewportTransform);
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const send = (target: EventTarget, type: string, [x, y]: readonly [number, number]) =>
    target.dispatchEvent(
      new MouseEvent(type, { bubbles: true, clientX: left + centre.x + x, clientY: top + centre.y + y }),
    );
  send(canvas.upperCanvasEl, 'mousedown', [0, 0]);
  for (const step of steps) {
    send(document, 'mousemove', step);
    canvas.renderAll();
    between();
  }
  send(document, 'mouseup', steps.at(-1)!);
  canvas.renderAll();
}
