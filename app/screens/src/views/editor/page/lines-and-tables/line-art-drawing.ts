import { inject, Injectable } from '@angular/core';
import type { SceneCanvas } from '@vantelle/canvas-engine';
import type { LineArt, LineParts } from '@vantelle/artwork';
import { mongoObjectId, type SceneObject } from '@vantelle/canvas-engine';
import { type CanvasEvents, Path } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { dashesOf } from '../paint/border-dashes.ts';
import { OpenPage } from '../open-page.ts';
import {
  fitHandles,
  lineArtOf,
  redrawLineArt,
  settleLineArt,
  type LineArtRecord,
} from '../elements/line-art-element.ts';
import { bodyHeight, lineArtPath } from '../elements/line-art.ts';
import { letLinesBePulled } from './line-pulling.ts';
import { placeNew, shorterSide } from '../new-elements.ts';
import { NEW_LINE } from './lines.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

const WIDTH = 6;

function readLineArt(element: SceneObject): LineParts | null {
  const art = element.locked ? null : lineArtOf(element);
  return art && { body: art.body, start: art.start, end: art.end };
}

/** Lines with a course and ends of their own, which stay as they are whatever size the line takes. */
@Injectable({ providedIn: 'root' })
export class LineArtDrawing implements PagePart {
  readonly #page = inject(OpenPage);

  attached(canvas: SceneCanvas): void {
    letLinesBePulled(canvas);
    canvas.on('object:scaling', redrawScaled);
    canvas.on('object:modified', () => endScaling(this.#page));
  }

  addLineArt({ name, dash, body, start, end }: LineArt): void {
    if (!this.#page.shownPage) return;
    const base = Math.max(80, Math.round(shorterSide(this.#page) / 3));
    const width = body === 'loop' ? Math.round(base * 0.6) : base;
    const height = bodyHeight(body, width);
    const data = lineArtPath({ body, start, end }, { width, height }, { width: WIDTH, style: dash });
    const piece = new Path(data, { ...NEW_LINE, strokeWidth: WIDTH });
    const lineArt: LineArtRecord = { body, start, end, w: width, h: height };
    piece.set({
      id: mongoObjectId(),
      qtvElementType: 'shape',
      qtvName: name,
      qtvStyles: { lineArt },
      strokeLineCap: 'round',
      strokeLineJoin: 'round',
      strokeDashArray: dashesOf(dash, WIDTH),
      // Its box is easier to hit than a thin line.
      perPixelTargetFind: false,
    });
    fitHandles(piece, body === 'straight');
    placeNew(this.#page, piece);
  }

  /** Gives the chosen piece another course or other ends. */
  setLineArt(patch: Partial<LineParts>): void {
    const element = this.#page.activeObject();
    if (!element || !readLineArt(element)) return;
    this.#page.change(element, () => redrawLineArt(element, patch));
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { lineArt: readLineArt(element) };
  }
}

/** Draws a piece anew while it is being scaled; the side or corner across from the pointer stays where it is. */
function redrawScaled({ target, transform }: CanvasEvents['object:scaling']): void {
  const origin = [transform.originX, transform.originY] as const;
  const still = target.getPositionByOrigin(...origin);
  if (target.type === 'path' && settleLineArt(target as SceneObject))
    target.setPositionByOrigin(still, ...origin);
}

/** Ends the scaling of whatever holds line art, before it becomes a step. */
function endScaling(page: OpenPage): void {
  for (const element of page.chosen()) if (settleLineArt(element)) element.qtvUpdateClipPath();
}
