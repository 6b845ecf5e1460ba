import { isPhotoFrame, isPlaceholder, PHOTO_NAME } from '@vantelle/design-format/collage/photo-frames';
import type { SceneObject } from '../contracts.ts';
import { hook, Rect } from '../scene.ts';

type Context = CanvasRenderingContext2D;

const COLOUR = '#5f5a75';
const LINE_HEIGHT = 1.25;

/** Which photo an empty frame waits for; the empty text when it doesn't say. */
function wantedPhoto(frame: SceneObject): string {
  const { fill, qtvName = '' } = frame;
  return isPlaceholder(fill) && isPhotoFrame(frame) && qtvName.startsWith(PHOTO_NAME)
    ? qtvName.slice(PHOTO_NAME.length).trim()
    : '';
}

function linesOf(context: Context, words: string, width: number): string[] {
  const lines: string[] = [];
  for (const word of words.split(/\s+/)) {
    const longer = lines.length ? `${lines.at(-1)} ${word}` : word;
    if (lines.length && context.measureText(longer).width <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

/** Writes words into the middle of a box, as large as they fit; nothing where nobody could read them. */
function writeInto(context: Context, words: string, width: number, height: number): void {
  Object.assign(context, { fillStyle: COLOUR, textAlign: 'center', textBaseline: 'middle' });
  for (let size = Math.min(width, height) / 9; size > 1; size *= 0.85) {
    context.font = `${size}px sans-serif`;
    const lines = linesOf(context, words, width);
    const isTooWide = lines.some((line) => context.measureText(line).width > width);
    if (isTooWide || lines.length * size * LINE_HEIGHT > height) continue;
    const middle = (lines.length - 1) / 2;
    lines.forEach((line, index) => context.fillText(line, 0, (index - middle) * size * LINE_HEIGHT));
    return;
  }
}

/** An empty frame says which photo belongs there. Files don't show it, as they leave out the frame itself. */
export function nameEmptyFrames(): void {
  hook(Rect.prototype, '_render', function (this: SceneObject, own, context: Context) {
    own.call(this, context);
    const words = wantedPhoto(this);
    if (!words) return;
    const { width, height, scaleX, scaleY, flipX, flipY } = this;
    context.save();
    // A frame that was stretched or mirrored has upright letters all the same.
    context.scale((flipX ? -1 : 1) / scaleX, (flipY ? -1 : 1) / scaleY);
    writeInto(context, words, width * scaleX * 0.85, height * scaleY * 0.85);
    context.restore();
  });
}
