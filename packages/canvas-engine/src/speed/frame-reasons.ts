import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { hook, IText, once } from '../scene.ts';

interface Asker {
  canvas: object;
  objects: readonly SceneObject[];
}

/** Who asks for frames at this moment. */
let asker: Asker | undefined;

/**
 * Frames of a canvas that are asked for during this work show changes of these objects, and of what follows them: the
 * rest of the page needn't be drawn again.
 */
export function showChangesOf<Result>(
  canvas: object,
  objects: readonly SceneObject[],
  work: () => Result,
): Result {
  const outer = asker;
  asker = { canvas, objects };
  try {
    return work();
  } finally {
    asker = outer;
  }
}

/** Lets a canvas show with its next frame that these objects have changed, or that only the choice has. */
export const showWithNextFrame = (canvas: SceneCanvas, objects: readonly SceneObject[] = []): void =>
  showChangesOf(canvas, objects, () => canvas.requestRenderAll());

function explainLetters(): void {
  hook(IText.prototype, 'onInput', function (this: IText, own, event) {
    const letter = (): unknown => own.call(this, event);
    return this.canvas ? showChangesOf(this.canvas, [this], letter) : letter();
  });
}

/**
 * Tells during a frame for which objects it was asked, if everybody who asked has said so: photos, fonts and films that
 * arrive meanwhile ask without a reason, and their frames show the whole page.
 */
export function hearReasons(canvas: SceneCanvas): () => ReadonlySet<SceneObject> | undefined {
  once(IText, '__qtvExplainsLetters', explainLetters);
  let named = new Set<SceneObject>();
  let shown: ReadonlySet<SceneObject> | undefined;
  let isUnexplained = false;
  // Whatever was kept for the next letter goes with a full frame.
  canvas.on('text:editing:exited', () => canvas.requestRenderAll());
  hook(canvas, 'requestRenderAll', (own) => {
    if (asker?.canvas === canvas) for (const object of asker.objects) named.add(object);
    else isUnexplained = true;
    own.call(canvas);
  });
  hook(canvas, 'renderAndReset', (own) => {
    shown = isUnexplained ? undefined : named;
    [named, isUnexplained] = [new Set(), false];
    try {
      own.call(canvas);
    } finally {
      shown = undefined;
    }
  });
  explainChoices(canvas);
  return () => shown;
}

/** A click that only chooses something else changes nothing on the page. */
function explainChoices(canvas: SceneCanvas): void {
  hook(canvas, '_shouldRender', (own, target?: SceneObject) => {
    const isNewChoice = own.call(canvas, target) as boolean;
    // What is chosen may be drawn above all others.
    if (!isNewChoice || !canvas.preserveObjectStacking) return isNewChoice;
    showWithNextFrame(canvas);
    return false;
  });
}
