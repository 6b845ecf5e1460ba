import type { PlatformBridge } from '@vantelle/host-bridge';
import type { MockupSource } from './mockup-studio.ts';
import { bytesOf } from './pictures.ts';

/** Makes a chosen design a file of the document that is to show it, so that its mockups can be drawn again; null when that can't be. */
export async function storeSource(
  { usePicture, mockupDesignAsset, addAssetBytes }: PlatformBridge,
  into: string,
  { name, hash, designId, original }: MockupSource,
): Promise<string | null> {
  if (hash && usePicture) return (await usePicture(into, hash)).url;
  const drawn = designId && (await mockupDesignAsset?.({ from: { design: designId }, into, name }));
  if (drawn) return drawn.url;
  const bytes = addAssetBytes && (await bytesOf(original, 'png'));
  return bytes ? (await addAssetBytes(into, bytes, 'png', `${name}.png`)).url : null;
}
