import type { SceneCanvas } from '@vantelle/canvas-engine';
import { CanvasHelper } from '@vantelle/canvas-engine/canvas-helper';
import { isPlain } from '@vantelle/canvas-engine/telling-moment';
import { drawnPage } from './drawn-page.ts';

/** A copy whose longer side is at most `side`; never enlarged. */
function copy(side: number, ground?: string): HTMLCanvasElement {
  const source = drawnPage().getElement();
  const scale = Math.min(1, side / Math.max(source.width, source.height));
  const small = document.createElement('canvas');
  small.width = Math.max(1, Math.round(source.width * scale));
  small.height = Math.max(1, Math.round(source.height * scale));
  const context = small.getContext('2d')!;
  if (ground) {
    context.fillStyle = ground;
    context.fillRect(0, 0, small.width, small.height);
  }
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, small.width, small.height);
  return small;
}

/** The longest side that a small picture may have. */
interface SmallPicture {
  side: number;
}

/** How many seconds later clips are looked at that show next to nothing, as before a fade. */
const LATER = [1, 2, 4, 8];

/** Whether a clip on the page has come, and is nearly one colour. */
const hasPlainClip = (page: SceneCanvas): boolean =>
  CanvasHelper.videosOn(page)
    .map((clip) => clip.getElement() as unknown as HTMLVideoElement)
    .some((clip) => clip.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA && isPlain(clip));

/** The drawn page on white, as a JPEG data address. Its clips show a moment that has something to see. */
export async function thumbnail({ side }: SmallPicture): Promise<string> {
  const page = drawnPage();
  for (const seconds of LATER) {
    if (!hasPlainClip(page)) break;
    await CanvasHelper.showVideos(page, seconds);
    page.renderAll();
  }
  return copy(side, '#ffffff').toDataURL('image/jpeg', 0.82);
}

/** The drawn page with a clear ground, as a PNG data address. */
export const picture = ({ side }: SmallPicture): string => copy(side).toDataURL('image/png');
