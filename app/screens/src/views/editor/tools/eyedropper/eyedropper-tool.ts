/*
 * Hands the element under the next press to Eyedropper and then puts itself down, so it serves for
 * a single press. The press is turned into a page point, and the choosable elements are searched
 * from the last to the first. The tool keeps no state: whether the eyedropper is wanted is held in
 * Eyedropper, and leaving the tool ends that too.
 */
import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { ActiveSelection, Point } from '@vantelle/canvas-engine/scene';
import { svgUrl } from '@vantelle/design-format';
import { OpenPage } from '../../page/open-page.ts';
import { Eyedropper } from '../../page/looks/eyedropper.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { ICONS } from '../../../../controls/icons/icons.ts';
import { Board, type Drag } from '../../board/index.ts';
import type { CanvasTool } from '../canvas-tool.ts';
import { ToolInHand } from '../tool-in-hand.ts';

const line = (colour: string, width: number): string =>
  `<path d="${ICONS.eyedropper}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * The white line, 4 wide, lies under the dark one of 1.8, so a rim of 1.1 shows on both sides and
 * the cursor stands out on dark and light ground.
 */
const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24">${line('#fff', 4)}${line('#111', 1.8)}</svg>`;

/** The next press takes up the look of what lies there. */
@Injectable({ providedIn: 'root' })
export class EyedropperTool implements CanvasTool {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #eyedropper = inject(Eyedropper);
  readonly #choosing = inject(Choosing);
  readonly #tools = inject(ToolInHand);

  readonly cursor = `url("${svgUrl(PICTURE)}") 4 20, crosshair`;

  leave(): void {
    this.#eyedropper.stopEyedropper();
  }

  press(event: PointerEvent): Drag {
    // Another button copies nothing but still puts the tool down. An empty spot passes null on.
    if (event.button === 0) this.#eyedropper.eyedrop(this.#under(event));
    this.#tools.putDown();
    return {};
  }

  /** The topmost element there that could be chosen. What is chosen lies as deep as it did before. */
  #under({ clientX, clientY }: PointerEvent): SceneObject | null {
    const { x, y } = this.#board.toPage({ x: clientX, y: clientY });
    const { canvas } = this.#page;
    const place = new Point(x, y);
    const isHit = (element: SceneObject): boolean => {
      if (!element.containsPoint(place)) return false;
      if (!element.perPixelTargetFind) return true;
      const onCanvas = place.transform(canvas!.viewportTransform);
      return !canvas!.isTargetTransparent(element, onCanvas.x, onCanvas.y);
    };
    // An ActiveSelection is skipped, as it stands for several elements at once and has no single
    // look to give.
    const hit = this.#choosing
      .selectable()
      .findLast((one) => !(one instanceof ActiveSelection) && isHit(one));
    return hit ?? null;
  }
}
