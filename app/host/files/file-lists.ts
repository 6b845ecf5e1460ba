import fs from 'node:fs';
import path from 'node:path';
import type {
  FileKind,
  Handlers,
  LibraryAsset,
  LibraryFileChannels,
  LibraryMedia,
  LibraryPicture,
  LibraryShape,
} from '@vantelle/host-bridge';
import type { AssetRow, AssetSource, ListAssetsOptions, Vault } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { LIBRARY } from '../../base/documents/resolve-design.ts';
import { DrawnLists } from './drawn-lists.ts';
import { CLIP_TYPES, FONT_TYPES, PICTURE_TYPES, SOUND_TYPES } from './media-types.ts';
import { VideoNames } from './video-names.ts';

/** More than any library holds: what a list leaves out, nobody finds. */
const MOST = 100_000;

/** Files that the person chose, or had made for them. */
const OWN: AssetSource[] = ['upload', 'generated', 'stock'];
/** What is drawn for a design, and of no use without it, stays out of every list. */
export const LISTED: readonly AssetSource[] = [...OWN, 'design', 'shape', 'sprite'];

/** What a file's row tells, together with what only other tables know. */
interface FoundFile extends Omit<AssetRow, 'path'> {
  url: string | null;
  designs: string[];
  tags: string[];
}

function find(vault: Vault, options: ListAssetsOptions): FoundFile[] {
  const rows = vault.listAssets(options);
  const designs = vault.designNames(rows.map(({ hash }) => hash));
  const tags = vault.tagsByHash();
  return rows.map(({ path: place, ...row }) => ({
    ...row,
    ext: row.ext.toLowerCase(),
    url: fs.existsSync(path.join(vault.root, place)) ? LIBRARY + place : null,
    designs: designs.get(row.hash) ?? [],
    tags: tags.get(row.hash) ?? [],
  }));
}

/** The newest files of some kinds; one that has gone from the disk is left out. */
function newest(vault: Vault, types: object, sources: AssetSource[]): (FoundFile & { url: string })[] {
  const options = { sources, extensions: Object.keys(types), order: 'newest', limit: MOST } as const;
  return find(vault, options).filter((file): file is FoundFile & { url: string } => file.url !== null);
}

const listPictures = (vault: Vault): LibraryPicture[] =>
  newest(vault, PICTURE_TYPES, [...OWN, 'design'])
    // Sounds and fonts of designs have other extensions; this is for a font that is called a picture.
    .filter(({ kind }) => kind === 'image')
    .map(({ hash, ext, bytes, source, name, url, designs, tags }) => {
      const isOwn = OWN.includes(source);
      return { hash, ext, bytes, source: isOwn ? 'upload' : 'design', name, url, designs, tags };
    });

/** A file has one source: an SVG that was added in both ways is listed as a shape and as a picture. */
const listShapes = (vault: Vault): LibraryShape[] =>
  newest(vault, { svg: '' }, ['shape', 'upload']).map(({ hash, bytes, name, url, designs, tags }) => {
    return { hash, ext: 'svg', bytes, name: name || 'Shape', url, designs, tags };
  });

function listMedia(vault: Vault, types: Readonly<Record<string, string>>): LibraryMedia[] {
  const names = new VideoNames(vault);
  return newest(vault, types, [...OWN, 'design']).map((file) => {
    const { hash, ext, bytes, source, url, designs, tags } = file;
    return { hash, ext, bytes, source, name: names.nameOf(file), mime: types[ext]!, url, designs, tags };
  });
}

function kindOf({ ext, kind }: FoundFile): FileKind {
  if (ext !== 'gif' && ext in CLIP_TYPES) return 'video';
  if (ext in SOUND_TYPES) return 'audio';
  return FONT_TYPES.has(ext) ? 'font' : kind;
}

async function listAssets(vault: Vault, orphansOnly: boolean): Promise<LibraryAsset[]> {
  const names = new VideoNames(vault);
  const fonts = vault.fontsByHash();
  const found = find(vault, { orphansOnly, sources: LISTED, limit: MOST });
  // What is called unused here is what “Reclaim” deletes.
  const uses = await vault.unlinkedUses(found.flatMap(({ hash, usedBy }) => (usedBy ? [] : hash)));
  const files = found
    .map((file) => {
      const designs = uses.get(file.hash);
      return designs ? { ...file, designs, usedBy: designs.length } : file;
    })
    .filter(({ usedBy }) => !orphansOnly || !usedBy)
    .toSorted((one, other) => one.usedBy - other.usedBy);
  return files.map((file) => {
    const { hash, ext, bytes, usedBy, url, designs, tags } = file;
    const name = fonts.get(hash)?.name ?? names.nameOf(file);
    return { hash, kind: kindOf(file), ext, bytes, usedBy, name, url, designs, tags };
  });
}

type Lists = Extract<keyof LibraryFileChannels, `${string}:list`>;

/** The channels that list the library's files. */
export function fileListHandlers(host: HostContext): Pick<Handlers<LibraryFileChannels>, Lists> {
  const { vault } = host;
  const lists = new DrawnLists(host);
  return {
    'pictures:list': () => lists.ready(listPictures(vault)),
    'shapes:list': () => lists.ready(listShapes(vault)),
    'clips:list': () => listMedia(vault, CLIP_TYPES),
    'sounds:list': () => listMedia(vault, SOUND_TYPES),
    'assets:list': async (unusedOnly) => lists.ready(await listAssets(vault, unusedOnly === true)),
  };
}
