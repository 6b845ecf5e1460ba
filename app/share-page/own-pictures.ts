import { extensionOf, fileType } from '@vantelle/design-format/files/file-types';
import { isOfKind, SHARE_PICTURES } from '@vantelle/design-format/share/share-files';
import { unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import type { LibraryPicture, PlatformBridge, StoredFiles, StoredPicture } from '@vantelle/host-bridge';
import { choosePictures } from './choose-pictures.ts';
import { nameIn, type PageFiles } from './page-files.ts';
import { showsPicture } from './shows-picture.ts';

/** The extension of a picture's kind: phones give some pictures names without one, or with words at the end. */
const kindOf = ({ name, type }: File): string => /^image\/([a-z]+)/.exec(type)?.[1] ?? extensionOf(name);

/** Phones offer photos in forms that few browsers show: such a one never comes into the design. */
async function isShown(file: Blob): Promise<boolean> {
  const address = URL.createObjectURL(file);
  return showsPicture(address).finally(() => URL.revokeObjectURL(address));
}

/** What the editor asks about pictures. Those of the design and those that the person brings are all that there are. */
export function ownPictures(files: PageFiles): PlatformBridge {
  const store = async (file: File): Promise<StoredPicture> => {
    if (!(await isShown(file))) throw new Error(unreadableFile(file.name, 'picture', `.${kindOf(file)}`));
    const url = files.addOwn(file, kindOf(file));
    const { name, type: mime, size: bytes } = file;
    return { ref: nameIn(url)!, url, name, mime, bytes, shared: false };
  };
  const listed = (name: string): LibraryPicture => ({
    hash: name,
    name: null,
    ext: extensionOf(name),
    bytes: files.fileOf(name)!.size,
    url: files.addressOf(name)!,
    source: name.startsWith('o-') ? 'upload' : 'design',
    designs: [],
    tags: [],
  });
  return {
    addImage: async () => {
      const [chosen] = await choosePictures(false);
      return chosen ? store(chosen) : null;
    },
    addImages: async () => {
      const chosen = await choosePictures(true);
      const added: StoredFiles<StoredPicture> = { files: [], refused: [] };
      for (const file of chosen)
        await store(file).then(
          (stored) => added.files.push(stored),
          ({ message }: Error) => added.refused.push({ name: file.name, why: message }),
        );
      return chosen.length ? added : null;
    },
    listPictures: async () =>
      [...files.all().keys()]
        .filter((name) => isOfKind(name, SHARE_PICTURES))
        .toReversed()
        .map(listed),
    usePicture: async (_id, name) => ({ ref: name, url: files.addressOf(name)!, mime: fileType(name) }),
    addAssetBytes: async (_id, bytes, extension, name = 'The picture') => {
      const file = new Blob([new Uint8Array(bytes)], { type: fileType(`picture.${extension}`) });
      if (!(await isShown(file))) throw new Error(unreadableFile(name, 'picture', `.${extension}`));
      const url = files.addOwn(file, extension);
      return { ref: nameIn(url)!, url, shared: false };
    },
    // Without its sheet a GIF would stand still in the video.
    storeSprite: async (_id, bytes) => {
      const url = files.addOwn(new Uint8Array(bytes), 'png');
      return { ref: nameIn(url)!, url, bytes: bytes.byteLength };
    },
  };
}
