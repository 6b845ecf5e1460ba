import { isSvgUrl, sizeSvg, svgText } from '@vantelle/canvas-engine';
import { decodedPicture } from '@vantelle/canvas-engine/pictures/decoded-pictures';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { DROPPABLE } from '../../../../services/media/drag-kinds.ts';
import { mediaFacts, type PictureFacts } from '../../../../services/media/media-facts.ts';
import { gifSprite } from './gif-sprite.ts';

/** The content type of the picture at an address, by its data or its name; empty for one that doesn't tell. */
export function mimeOf(address: string): string {
  const data = /^data:([^;,]+)/i.exec(address)?.[1];
  if (data) return data.toLowerCase();
  const extension = /\.(\w+)(?:[?#]|$)/.exec(address)?.[1]?.toLowerCase() ?? '';
  return DROPPABLE[extension] ?? '';
}

export const isClip = (mime: string): boolean => mime.startsWith('video/');

async function svgFacts(address: string): Promise<PictureFacts | null> {
  const size = sizeSvg((await svgText(address)) ?? '');
  return size ? { width: size.width, height: size.height, seconds: 0 } : null;
}

/** The natural size of a picture or clip; rejects with a sentence that names the file. */
export async function pictureFacts(address: string, name: string, mime: string): Promise<PictureFacts> {
  if (isClip(mime)) {
    const facts = await mediaFacts('video', address).catch(() => null);
    if (!facts?.width) throw new Error(`could not read ${name}`);
    return facts;
  }
  const drawing = mime === 'image/svg+xml' || isSvgUrl(address) ? await svgFacts(address) : null;
  if (drawing) return drawing;
  const picture = await decodedPicture(address, 'anonymous').catch(() => null);
  if (!picture?.naturalWidth) throw new Error(`could not load ${name}`);
  return { width: picture.naturalWidth, height: picture.naturalHeight, seconds: 0 };
}

/** What an animated GIF is played from. */
export interface SpriteOptions {
  spriteSrc?: string;
  frameTime?: number;
}

/** Makes and stores the sheet of an animated GIF; nothing for any other picture, which is shown as it is. */
export async function storedSprite(
  { storeSprite }: PlatformBridge,
  designId: string | undefined,
  { address, name, mime }: { address: string; name: string; mime: string },
): Promise<SpriteOptions> {
  if (mime !== 'image/gif' || !storeSprite || !designId) return {};
  const sprite = await gifSprite(address);
  if (!sprite) return {};
  try {
    const { url } = await storeSprite(designId, sprite.bytes, `${name}.sprite.png`);
    return { spriteSrc: url, frameTime: sprite.frameTime };
  } catch {
    return {};
  }
}
