import fs from 'node:fs/promises';
import path from 'node:path';
import type {
  ChooserChannels,
  CopiedPicture,
  Handlers,
  IntakeChannels,
  LibraryFont,
  StoredFile,
  StoredFiles,
  StoredPicture,
  StoredShape,
  StoredSound,
} from '@vantelle/host-bridge';
import type { AddedAsset, FileContent, NewAssetOptions } from '@vantelle/vault';
import { chosenFiles } from './chosen-files.ts';
import type { HostContext } from '../context.ts';
import { fontRows } from './fonts.ts';
import { CLIP_TYPES, FONT_TYPES, PICTURE_TYPES, SOUND_TYPES } from './media-types.ts';
import { idOf, optionsOf, textOf } from '../read-arguments.ts';
import { assetUrl } from '../designs/resolve-design.ts';

const MB = 1024 * 1024;
const MAX_PICTURE = 80 * MB;
const MAX_CLIP = 500 * MB;
const MAX_SOUND = 100 * MB;
const MAX_SHAPE = 2 * MB;
const MAX_FONT = 30 * MB;

/** Pictures that the window may hand over as bytes. */
const FROM_WINDOW = new Set(['svg', 'png', 'jpg', 'jpeg', 'webp', 'gif']);

/** How the library counts what the window made; everything else is the person's own. */
const MADE_FOR: Readonly<Record<string, string>> = {
  texture: 'texture',
  qr: 'generated',
  recolour: 'generated',
};

const extensionOf = (file: string): string => path.extname(file).slice(1).toLowerCase();
const sizeOf = async (file: string): Promise<number> => (await fs.stat(file)).size;

/** Stores a file for a design. */
async function addTo(
  { vault }: HostContext,
  designId: string,
  content: FileContent,
  options: NewAssetOptions,
): Promise<AddedAsset & { url: string }> {
  if (!vault.has(designId))
    throw new Error(
      'This design is no longer in the library. Save it as a new one, then add the file again.',
    );
  const added = await vault.addAsset(designId, content, options);
  return { ...added, url: assetUrl(vault, added.ref)! };
}

/** The library's name for a file: the one that it had when the same bytes were added before. */
const nameOf = ({ vault }: HostContext, hash: string, otherwise: string): string =>
  vault.assetNames([hash])[hash]?.name ?? otherwise;

/** What one of the choosers takes, and how it stores one file. */
interface Intake<Stored> {
  /** The test answers that stand in for its dialog: `forced<answer>Path` and `forced<answer>Paths`. */
  answer: 'Image' | 'Video' | 'Shape' | 'Audio';
  title: string;
  filter: { name: string; extensions: string[] };
  store(host: HostContext, designId: string, file: string): Promise<Stored>;
}

const pictures: Intake<StoredPicture> = {
  answer: 'Image',
  title: 'Add pictures',
  filter: { name: 'Pictures', extensions: Object.keys(PICTURE_TYPES) },
  async store(host, designId, file) {
    const name = path.basename(file);
    const size = await sizeOf(file);
    if (size > MAX_PICTURE)
      throw new Error(`${name} is ${(size / MB).toFixed(1)}MB — the limit is ${MAX_PICTURE / MB}MB`);
    const ext = extensionOf(file);
    const added = await addTo(host, designId, { path: file }, { ext, source: 'upload', name });
    const { ref, url, shared, bytes } = added;
    return { ref, url, name, mime: PICTURE_TYPES[ext] ?? 'application/octet-stream', shared, bytes };
  },
};

const clips: Intake<StoredFile> = {
  answer: 'Video',
  title: 'Add clips or GIFs',
  filter: { name: 'Clips and GIFs', extensions: Object.keys(CLIP_TYPES) },
  async store(host, designId, file) {
    const name = path.basename(file);
    const ext = extensionOf(file);
    const mime = CLIP_TYPES[ext];
    if (!mime) throw new Error('not a clip or GIF (MP4, WebM, MOV, M4V or GIF)');
    const size = await sizeOf(file);
    if (size > MAX_CLIP)
      throw new Error(`${name} is ${Math.round(size / MB)}MB — the limit is ${MAX_CLIP / MB}MB`);
    const { hash, ref, url } = await addTo(host, designId, { path: file }, { ext, source: 'upload', name });
    return { ref, url, name: nameOf(host, hash, name), mime };
  },
};

const shapes: Intake<StoredShape> = {
  answer: 'Shape',
  title: 'Add shapes',
  filter: { name: 'SVG shapes', extensions: ['svg'] },
  async store(host, designId, file) {
    if ((await sizeOf(file)) > MAX_SHAPE)
      throw new Error(
        `${path.basename(file)} is over 2MB — too complex to edit as a shape; add it as an image instead`,
      );
    const { name } = path.parse(file);
    const { url } = await addTo(host, designId, { path: file }, { ext: 'svg', source: 'shape', name });
    return { url, name };
  },
};

const sounds: Intake<StoredSound> = {
  answer: 'Audio',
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
    if (!mime) throw new Error(`${ext} is not a supported audio format`);
    const { name } = path.parse(file);
    const { hash, ref, url, bytes } = await addTo(
      host,
      designId,
      { path: file },
      { ext, source: 'upload', name },
    );
    return { ref, url, name: nameOf(host, hash, name), mime, bytes };
  },
};

async function chooseFiles(
  { desktop, answers }: HostContext,
  { answer, title, filter }: Intake<unknown>,
  several: boolean,
): Promise<string[]> {
  const one = answers[`forced${answer}Path`];
  const forced = answers[`forced${answer}Paths`] ?? (one && [one]);
  return (
    forced || (await desktop.dialogs.openFiles({ title, button: 'Add', several, filters: [filter] })) || []
  );
}

/** Stores the files that a person chooses: one, or several one after the other, of which each may be refused. */
async function addFromDisk<Stored>(
  host: HostContext,
  intake: Intake<Stored>,
  designId: string,
  asked: unknown,
): Promise<Stored | StoredFiles<Stored> | null> {
  const { multiple, max, paths } = optionsOf(asked);
  const given = chosenFiles(host, paths);
  const chosen = given.length ? given : await chooseFiles(host, intake, multiple === true);
  const [first] = chosen;
  if (!first) return null;
  if (multiple !== true) return intake.store(host, designId, first);
  const most = Number(max) > 0 ? Number(max) : Infinity;
  const answer: StoredFiles<Stored> = { files: [], refused: [] };
  for (const file of chosen.slice(0, most)) {
    try {
      answer.files.push(await intake.store(host, designId, file));
    } catch (failure) {
      answer.refused.push({ name: path.basename(file), why: (failure as Error).message });
    }
  }
  return chosen.length > most ? { ...answer, over: chosen.length } : answer;
}

async function addFonts(
  host: HostContext,
  asked: string[],
): Promise<(LibraryFont & { shared: boolean })[] | null> {
  const files = asked.length
    ? asked
    : (host.answers.forcedFontPaths ??
      (await host.desktop.dialogs.openFiles({
        title: 'Add fonts to the library',
        button: 'Add',
        several: true,
        filters: [{ name: 'Fonts', extensions: [...FONT_TYPES] }],
      })));
  if (!files?.length) return null;
  const added: { family: string; shared: boolean }[] = [];
  for (const file of files.filter((each) => FONT_TYPES.has(extensionOf(each)))) {
    const { base, name } = path.parse(file);
    if ((await sizeOf(file)) > MAX_FONT) throw new Error(`${base} is larger than 30MB`);
    added.push(await host.vault.addFont(await fs.readFile(file), extensionOf(file), name));
  }
  const rows = new Map(fontRows(host.vault).map((row) => [row.family, row]));
  return added.map(({ family, shared }) => ({ ...rows.get(family)!, shared }));
}

/** Bytes that the window made or was given. */
async function addBytes(
  host: HostContext,
  designId: string,
  bytes: unknown,
  extension: string,
  { name, purpose }: { name: string; purpose: string },
): Promise<Pick<StoredPicture, 'ref' | 'url' | 'shared'>> {
  const ext = extension.toLowerCase();
  if (!FROM_WINDOW.has(ext)) throw new Error(`unsupported type ${extension}`);
  if (!(bytes instanceof Uint8Array) || !bytes.length) throw new Error('there is nothing in it');
  if (bytes.length > MAX_PICTURE) throw new Error('too large');
  const source = MADE_FOR[purpose] ?? 'upload';
  const { ref, url, shared } = await addTo(host, designId, bytes, { ext, source, name: name.trim() || null });
  return { ref, url, shared };
}

async function storeSprite(host: HostContext, designId: string, bytes: unknown, name: string) {
  if (!(bytes instanceof Uint8Array) || !bytes.length) throw new Error('empty sprite sheet');
  const options = { ext: 'png', source: 'sprite', name: name || 'sprite' };
  const { ref, url, bytes: size } = await addTo(host, designId, bytes, options);
  return { ref, url, bytes: size };
}

/** Links a picture that the library holds to one more design. */
function usePicture(
  { vault }: HostContext,
  designId: string,
  hash: string,
): Pick<StoredFile, 'url' | 'mime'> {
  const ref = vault.linkAsset(designId, hash);
  const url = ref && assetUrl(vault, ref);
  if (!url) throw new Error('That picture is no longer in the library.');
  const ext = extensionOf(ref);
  return { url, mime: PICTURE_TYPES[ext] ?? CLIP_TYPES[ext] ?? 'application/octet-stream' };
}

/** A picture file that the file manager copied: what the clipboard shows of it is only its icon. */
async function copiedPicture({ desktop }: HostContext): Promise<CopiedPicture | null> {
  const file = await desktop.clipboard.copiedFile();
  if (!file) return null;
  const ext = extensionOf(file).replace('jpeg', 'jpg');
  if (ext !== 'png' && ext !== 'jpg' && ext !== 'webp') return null;
  if ((await sizeOf(file)) > 80 * MB) return null;
  const bytes = new Uint8Array(await fs.readFile(file));
  const { default: sharp } = await import('sharp');
  const { width, height } = (await sharp(bytes).metadata()).autoOrient;
  return { bytes, ext, width, height, name: path.basename(file) };
}

async function clipboardPicture(host: HostContext): Promise<CopiedPicture | null> {
  const copied = await copiedPicture(host).catch(() => null);
  if (copied) return copied;
  const bytes = await host.desktop.clipboard.readPicture();
  if (!bytes?.length) return null;
  // A PNG begins with its size.
  const size = new DataView(bytes.buffer, bytes.byteOffset + 16, 8);
  return { bytes, ext: 'png', width: size.getUint32(0), height: size.getUint32(4) };
}

/** The channels that bring files into the library on their way into a design. */
export function intakeHandlers(host: HostContext): Handlers<IntakeChannels> {
  const choosers: Handlers<ChooserChannels> = {
    'image:add': (id, options) => addFromDisk(host, pictures, idOf(id), options),
    'video:add': (id, options) => addFromDisk(host, clips, idOf(id), options),
    'shape:add': (id, options) => addFromDisk(host, shapes, idOf(id), options),
    'audio:add': (id, options) => addFromDisk(host, sounds, idOf(id), options),
  };
  return {
    ...choosers,
    'fonts:add': (paths) => addFonts(host, chosenFiles(host, paths)),
    'asset:use': (id, hash) => usePicture(host, idOf(id), textOf(hash)),
    'asset:add-bytes': (id, bytes, extension, name, options) =>
      addBytes(host, idOf(id), bytes, textOf(extension), {
        name: textOf(name),
        purpose: textOf(optionsOf(options).purpose),
      }),
    'sprite:store': (id, bytes, name) => storeSprite(host, idOf(id), bytes, textOf(name)),
    'clipboard:image': () => clipboardPicture(host),
  };
}
