import type { HostContext } from '../../base/context.ts';
import { knownDrawings } from '../drawings/known-drawings.ts';
import { refuseBrokenDrawing } from './broken-drawing.ts';
import { refuseHuge } from './huge-picture.ts';
import { inScreenColours } from './ink-colours.ts';
import { inUtf8 } from './picture-kind.ts';
import { upright } from './upright-picture.ts';
import { wholePicture } from './whole-picture.ts';

/**
 * A picture of the person's as the library keeps it, and what it is: its file may be called anything. Whatever pages
 * couldn't show is refused, since it would stay in the library.
 */
export async function asUploaded(
  host: HostContext,
  given: Uint8Array,
  name: string,
): Promise<{ content: Uint8Array; ext: string }> {
  const bytes = Buffer.from(given.buffer, given.byteOffset, given.length);
  const ext = wholePicture(bytes, name);
  if (ext !== 'svg') await refuseHuge(bytes, name);
  if (ext === 'jpg') return { content: (await inScreenColours(bytes)) || bytes, ext };
  if (ext === 'webp') return { content: (await upright(bytes)) ?? bytes, ext };
  if (ext !== 'svg') return { content: bytes, ext };
  const content = inUtf8(bytes);
  await refuseBrokenDrawing(content, name);
  await knownDrawings(host).refuseEndless(content, name);
  return { content, ext };
}
