import { extensionOf, fileType } from '@vantelle/design-format/file-types';
import { isOfKind, SHARE_PICTURES } from '@vantelle/design-format/share/share-files';
import type { LibraryPicture, PlatformBridge, StoredPicture } from '@vantelle/host-bridge';
import { choosePictures } from './choose-pictures.ts';
import { nameIn, type PageFiles } from './page-files.ts';

/** The extension of a picture's kind: phones give some pictures names without one, or with words at the end. */
const kindOf = ({ name, type }: File): string => /^image\/([a-z]+)/.exec(type)?.[1] ?? extensionOf(name);

/** What the editor asks about pictures. Those of the design and those that the person brings are all that there are. */
export function ownPictures(files: PageFiles): PlatformBridge {
  const store = (file: File): StoredPicture => {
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
    addImage: async () => (await choosePictures(false)).map(store)[0] ?? null,
    addImages: async () => {
      const chosen = await choosePictures(true);
      return chosen.length ? { files: chosen.map(store), refused: [] } : null;
    },
    listPictures: async () =>
      [...files.all().keys()]
        .filter((name) => isOfKind(name, SHARE_PICTURES))
        .toReversed()
        .map(listed),
    usePicture: async (_id, name) => ({ ref: name, url: files.addressOf(name)!, mime: fileType(name) }),
    addAssetBytes: async (_id, bytes, extension) => {
      const url = files.addOwn(new Uint8Array(bytes), extension);
      return { ref: nameIn(url)!, url, shared: false };
    },
  };
}
