import type {
  ChooserChannels,
  Handlers,
  IntakeChannels,
  StoredFile,
  StoredPicture,
} from '@vantelle/host-bridge';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import type { HostContext } from '../../base/context.ts';
import { assetUrl } from '../../base/documents/resolve-design.ts';
import type { Mockups } from '../mockups/mockup-library.ts';
import { idOf, optionsOf, textOf } from '../../base/read-arguments.ts';
import { addFonts } from './add-fonts.ts';
import { addFromDisk } from './add-from-disk.ts';
import { addTo } from './add-to-library.ts';
import { chosenFiles } from './chosen-files.ts';
import { clips, MAX_PICTURE, pictures, shapes, sounds } from './choosers.ts';
import { asUploaded } from './uploaded-picture.ts';
import { clipboardPicture, holdsPicture } from './clipboard-picture.ts';
import { CLIP_TYPES, PICTURE_TYPES } from './media-types.ts';

/** Pictures that the window may hand over as bytes. */
const FROM_WINDOW = new Set(['svg', 'png', 'jpg', 'jpeg', 'webp', 'gif']);

/** How the library counts what the window made; everything else is the person's own. */
const MADE_FOR: Readonly<Record<string, string>> = {
  texture: 'texture',
  qr: 'generated',
  recolour: 'generated',
};

/** The design that a file is for; null for one that is still to be made. */
const designOf = (id: unknown): string | null => (id === null ? null : idOf(id));

/** Bytes that the window made or was given. */
async function addBytes(
  host: HostContext,
  mockups: Pick<Mockups, 'drawingOf'> | null,
  designId: string | null,
  bytes: unknown,
  extension: string,
  { name, purpose }: { name: string; purpose: string },
): Promise<Pick<StoredPicture, 'ref' | 'url' | 'shared'>> {
  const ext = extension.toLowerCase();
  if (!FROM_WINDOW.has(ext)) throw new Error(`unsupported type ${extension}`);
  if (!(bytes instanceof Uint8Array) || !bytes.length) throw new Error('there is nothing in it');
  if (bytes.length > MAX_PICTURE) throw new Error('too large');
  // Anything could be said to be a mockup, and would then be missing among the person's pictures.
  const isMockup = purpose === 'mockup' && !!(await mockups?.drawingOf(bytes));
  const source = isMockup ? 'mockup' : (MADE_FOR[purpose] ?? 'upload');
  const shown = source === 'upload' ? await asUploaded(host, bytes, name || 'It') : { content: bytes, ext };
  const options = { ext: shown.ext, source, name: name.trim() || null };
  const { ref, url, shared } = await addTo(host, designId, shown.content, options);
  return { ref, url, shared };
}

async function storeSprite(host: HostContext, designId: string, bytes: unknown, name: string) {
  if (!(bytes instanceof Uint8Array) || !bytes.length) throw new Error('empty sprite sheet');
  const options = { ext: 'png', source: 'sprite', name: name || 'sprite' };
  const { ref, url, bytes: size } = await addTo(host, designId, bytes, options);
  return { ref, url, bytes: size };
}

/** Links a picture that the library holds to one more design, if that is there already. */
function usePicture({ vault }: HostContext, designId: string | null, hash: string): Omit<StoredFile, 'name'> {
  const ref = designId === null ? vault.packageRefFor(hash) : vault.linkAsset(designId, hash);
  const url = ref && assetUrl(vault, ref);
  if (!url) throw new Error('That picture is no longer in the library.');
  const ext = extensionOf(ref);
  return { ref, url, mime: PICTURE_TYPES[ext] ?? CLIP_TYPES[ext] ?? 'application/octet-stream' };
}

/** The channels that bring files into the library on their way into a design. */
export function intakeHandlers(
  host: HostContext,
  mockups: Pick<Mockups, 'drawingOf'> | null = null,
): Handlers<IntakeChannels> {
  const choosers: Handlers<ChooserChannels> = {
    'image:add': (id, options) => addFromDisk(host, pictures, idOf(id), options),
    'video:add': (id, options) => addFromDisk(host, clips, idOf(id), options),
    'shape:add': (id, options) => addFromDisk(host, shapes, idOf(id), options),
    'audio:add': (id, options) => addFromDisk(host, sounds, idOf(id), options),
  };
  return {
    ...choosers,
    'fonts:add': (paths) => addFonts(host, chosenFiles(host, paths)),
    'asset:use': (id, hash) => usePicture(host, designOf(id), textOf(hash)),
    'asset:add-bytes': (id, bytes, extension, name, options) =>
      addBytes(host, mockups, designOf(id), bytes, textOf(extension), {
        name: textOf(name),
        purpose: textOf(optionsOf(options).purpose),
      }),
    'sprite:store': (id, bytes, name) => storeSprite(host, idOf(id), bytes, textOf(name)),
    'clipboard:has-image': () => holdsPicture(host),
    'clipboard:image': () => clipboardPicture(host),
    'clipboard:text': () => host.desktop.clipboard.readText(),
  };
}
