import type { SceneCanvas, SceneObject } from './contracts.ts';
import { hook, IText, once } from './scene.ts';

/** The text that takes a letter at this moment, with all that follows it at once. */
let typing: IText | undefined;

/** What a canvas does before a text on it takes a letter. */
const begin = new WeakMap<object, () => void>();

function takeLetter(text: IText, letter: () => void): void {
  typing = text;
  if (text.canvas) begin.get(text.canvas)?.();
  try {
    letter();
  } finally {
    typing = undefined;
  }
}

function noteTyping(): void {
  hook(IText.prototype, 'onInput', function (this: IText, own, event) {
    takeLetter(this, () => own.call(this, event));
  });
}

/**
 * Tells during a frame which text was typed into, if nobody else has asked for the frame: photos, fonts and films that
 * arrive meanwhile ask for one of their own. `hear` is called before each letter.
 */
export function tellTypedFrames(canvas: SceneCanvas, hear: () => void): () => SceneObject | undefined {
  once(IText, '__qtvTellsTyping', noteTyping);
  let [text, shown]: (IText | undefined)[] = [];
  let isAskedByOthers = false;
  begin.set(canvas, () => {
    text = typing;
    hear();
  });
  // Whatever was kept for the next letter goes with a full frame.
  canvas.on('text:editing:exited', () => canvas.requestRenderAll());
  hook(canvas, 'requestRenderAll', (own) => {
    if (typing?.canvas !== canvas) isAskedByOthers = true;
    own.call(canvas);
  });
  hook(canvas, 'renderAndReset', (own) => {
    shown = isAskedByOthers ? undefined : text;
    [text, isAskedByOthers] = [undefined, false];
    try {
      own.call(canvas);
    } finally {
      shown = undefined;
    }
  });
  return () => shown as SceneObject | undefined;
}
