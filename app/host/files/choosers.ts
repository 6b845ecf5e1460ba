/*
 * Decides for each kind of file what may come into the library from disk, and stores what passes.
 * A `store` runs all its checks before `addTo`, so a file refused by them adds nothing to the
 * library. Pictures and shapes are read into memory and stored as the content that an earlier step
 * returns, while clips and sounds are handed on by path.
 */
import fs from 'node:fs/promises';
import path from 'node:path';
import { unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import type { StoredFile, StoredPicture, StoredShape, StoredSound } from '@vantelle/host-bridge';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import type { HostContext } from '../../base/context.ts';
import { knownDrawings } from '../drawings/known-drawings.ts';
import { plainDrawings } from '../drawings/plain-drawings.ts';
import { addTo, nameOf } from './add-to-library.ts';
import { CLIP_TYPES, PICTURE_TYPES, SOUND_TYPES } from './media-types.ts';
import { clipParts } from './clip-parts.ts';
import { refuseBrokenDrawing } from './broken-drawing.ts';
import { refuseHuge } from './huge-picture.ts';
import { OnlyAsImage } from './only-as-image.ts';
import { headOf, inUtf8, isClip, isSound, pictureKind } from './picture-kind.ts';
import { asUploaded } from './uploaded-picture.ts';
import { endIsMissing } from './whole-picture.ts';

const MB = 1024 * 1024;
/**
 * Also bounds the bytes that a window hands over and the files copied to the clipboard, so a
 * change here reaches those too.
 */
export const MAX_PICTURE = 80 * MB;
const MAX_CLIP = 500 * MB;
const MAX_SOUND = 100 * MB;
/**
 * The message in `shapes` spells this limit out as 2MB, so both have to change together.
 */
const MAX_SHAPE = 2 * MB;

/**
 * Throws for an empty file, so the checks that follow have at least one byte to look at.
 */
async function sizeOf(file: string): Promise<number> {
  const { size } = await fs.stat(file);
  if (!size) throw new Error(`${path.basename(file)} is empty`);
  return size;
}

/** What one of the choosers takes, and how it stores one file. */
export interface Intake<Stored> {
  title: string;
  filter: { name: string; extensions: string[] };
  /**
   * A null `designId` stands for a design that is still to be made; a file is refused by
   * rejecting.
   */
  store(host: HostContext, designId: string | null, file: string): Promise<Stored>;
}

export const pictures: Intake<StoredPicture> = {
  title: 'Add pictures',
  // Photos of phones seem to be gone where they can't be chosen; whoever does hears the way out.
  filter: { name: 'Pictures', extensions: [...Object.keys(PICTURE_TYPES), 'heic', 'heif'] },
  async store(host, designId, file) {
    const name = path.basename(file);
    const size = await sizeOf(file);
    // Measured before the file is read, which keeps a huge one out of memory. Exactly 80MB passes;
    // 84,000,000 bytes are refused as 80.1MB.
    if (size > MAX_PICTURE)
      throw new Error(`${name} is ${(size / MB).toFixed(1)}MB — the limit is ${MAX_PICTURE / MB}MB`);
    // The extension comes from here and not from the file's name, so the type returned below fits
    // what was stored. It has to be a key of `PICTURE_TYPES`.
    const { content, ext } = await asUploaded(host, await fs.readFile(file), name);
    const added = await addTo(host, designId, content, { ext, source: 'upload', name });
    const { ref, url, shared, bytes } = added;
    return { ref, url, name, mime: PICTURE_TYPES[ext]!, shared, bytes };
  },
};

export const clips: Intake<StoredFile> = {
  title: 'Add clips or GIFs',
  filter: { name: 'Clips and GIFs', extensions: Object.keys(CLIP_TYPES) },
  async store(host, designId, file) {
    const name = path.basename(file);
    const ext = extensionOf(file);
    const mime = CLIP_TYPES[ext];
    if (!mime) throw new Error(unreadableFile(name, 'clip'));
    const size = await sizeOf(file);
    if (size > MAX_CLIP)
      throw new Error(`${name} is ${Math.round(size / MB)}MB — the limit is ${MAX_CLIP / MB}MB`);
    const head = await headOf(file);
    // The name has only picked the type so far; now the first bytes must agree, as a clip or a
    // GIF.
    if (!isClip(head) && pictureKind(head) !== 'gif') throw new Error(unreadableFile(name, 'clip'));
    const { isWhole, hasIndex } = await clipParts(file);
    // An index is enough: a clip with `moov` in front whose `mdat` runs past the end still goes
    // in. With `mdat` but no `moov`, both are false and it is refused.
    if (!isWhole && !hasIndex) throw new Error(endIsMissing(name));
    // Only GIFs get this far without being a clip.
    if (!isClip(head)) await refuseHuge(file, name);
    const options = { ext, source: 'upload', name };
    const { hash, ref, url, shared } = await addTo(host, designId, { path: file }, options);
    return { ref, url, name: nameOf(host, hash, name), mime, shared };
  },
};

export const shapes: Intake<StoredShape> = {
  title: 'Add shapes',
  filter: { name: 'SVG shapes', extensions: ['svg'] },
  async store(host, designId, file) {
    if ((await sizeOf(file)) > MAX_SHAPE)
      throw new OnlyAsImage(`${path.basename(file)} is over 2MB — too complex to edit as a shape`);
    if (pictureKind(await headOf(file)) !== 'svg')
      throw new OnlyAsImage(`${path.basename(file)} is no SVG drawing`);
    // Has to come before the parser and `toString`, since both read the bytes as UTF-8.
    const drawing = inUtf8(await fs.readFile(file));
    await refuseBrokenDrawing(drawing, path.basename(file));
    const { name } = path.parse(file);
    // From here on the converted shape counts, not the file: it is what gets checked and stored.
    const shape = Buffer.from(await plainDrawings(host).shapeOf(drawing.toString(), path.basename(file)));
    await knownDrawings(host).refuseEndless(shape, path.basename(file));
    const { url } = await addTo(host, designId, shape, { ext: 'svg', source: 'shape', name });
    return { url, name };
  },
};

export const sounds: Intake<StoredSound> = {
  title: 'Add sounds',
  filter: { name: 'Sounds', extensions: Object.keys(SOUND_TYPES) },
  async store(host, designId, file) {
    const size = await sizeOf(file);
    if (size > MAX_SOUND)
      throw new Error(
        `${path.basename(file)} is ${(size / MB).toFixed(1)}MB — the limit is ${MAX_SOUND / MB}MB`,
      );
    const ext = extensionOf(file);
    const mime = SOUND_TYPES[ext];
    if (!mime) throw new Error(unreadableFile(path.basename(file), 'sound'));
    // The extension alone would let a renamed file through, so its first bytes are checked too.
    if (!isSound(await headOf(file))) throw new Error(unreadableFile(path.basename(file), 'sound'));
    const { name } = path.parse(file);
    const { hash, ref, url, bytes, shared } = await addTo(
      host,
      designId,
      { path: file },
      { ext, source: 'upload', name },
    );
    return { ref, url, name: nameOf(host, hash, name), mime, bytes, shared };
  },
};
