/*
 * Answers the window's requests that change the library's files or copy one out of it. Arguments
 * that name a file are read into ids, texts and options first; the vault then does the work on
 * rows and files, while dialogs and the last used folder come from the host. Deleting, and finding
 * files that have arrived, ends with `files:changed`; naming and tagging only return their result.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { FileRemoval, Handlers, LibraryFileChannels } from '@vantelle/host-bridge';
import type { AssetRow } from '@vantelle/vault';
import { writeFinishedFile } from '../../exports/files/finished-file.ts';
import { tell, type HostContext } from '../../base/context.ts';
import { fileNameOf } from '../../exports/files/export-file.ts';
import { idOf, optionsOf, textOf, textsOf } from '../../base/read-arguments.ts';
import { LISTED } from './file-lists.ts';
import { wordFor } from './media-types.ts';

const MB = 1024 * 1024;

/** The question may count more files than the person sees anywhere. */
function aboutHidden(files: AssetRow[]): string {
  const count = files.filter(({ source }) => !LISTED.includes(source)).length;
  if (!count) return '';
  return ` ${count} of them ${count === 1 ? 'is' : 'are'} left over from textures and mockups, which no list shows.`;
}

async function mayReclaim(host: HostContext, files: AssetRow[]): Promise<boolean> {
  const size = files.reduce((sum, { bytes }) => sum + bytes, 0) / MB;
  const { response } = await host.questions.askInApp({
    type: 'warning',
    title: 'Reclaim unused files',
    message: `Delete ${files.length} unused ${files.length === 1 ? 'file' : 'files'}?`,
    detail: `Frees ${size.toFixed(1)}MB. Nothing any design uses is touched. Pictures in your library that no design is using are included, so anything you uploaded and have not placed yet goes too.${aboutHidden(files)}`,
    buttons: ['Cancel', 'Reclaim'],
    defaultId: 0,
    cancelId: 0,
  });
  // The answer is a position in `buttons`, so only 1 deletes. Cancel stands at 0, which is also
  // the default and what dismissing the question gives.
  return response === 1;
}

/** Deletes what nobody needs: the files that the question was about, and no others. */
async function reclaim(host: HostContext): Promise<{ deleted: number; bytesFreed: number }> {
  // The list is taken once, before the question. Its hashes go on to `removeUnused`, so a file
  // that falls out of use while the question is open isn't deleted unasked.
  const unused = await host.vault.unusedFiles();
  if (!unused.length || !(await mayReclaim(host, unused))) return { deleted: 0, bytesFreed: 0 };
  const reclaimed = await host.vault.removeUnused(unused.map(({ hash }) => hash));
  tell(host, 'files:changed', null);
  return reclaimed;
}

/** Copies a stored file to where the person says. */
async function save(
  host: HostContext,
  hash: string,
  extension: string,
  name: string,
): Promise<{ path: string; bytes: number } | null> {
  const { desktop, vault } = host;
  // Only letters and digits stay, as this ends up in a file name: `.PNG` becomes `png`, and an
  // empty extension becomes `png` too.
  const ext = extension.toLowerCase().replace(/[^a-z0-9]/g, '') || 'png';
  const { word, label } = wordFor(ext);
  const stored = vault.fileOf(hash);
  if (stored === null) throw new Error(`That ${word} is no longer in the library.`);
  // The name loses its old ending before it gets the new one: `Logo: final.PNG` is offered as
  // `Logo- final.png`. Without a name, the word and eight digits of the hash stand in.
  const chosen = await desktop.dialogs.saveFile({
    title: `Save ${word}`,
    button: 'Save',
    folder: host.lastExportDir ?? desktop.folders.downloads,
    fileName: `${fileNameOf(name.replace(/\.[a-z0-9]+$/i, ''), `${word}-${hash.slice(0, 8)}`)}.${ext}`,
    filters: [{ name: label, extensions: [ext] }],
  });
  if (!chosen) return null;
  host.lastExportDir = path.dirname(chosen);
  // People get their own file back, with all that their camera has noted in it.
  return { path: chosen, bytes: await writeFinishedFile(chosen, fs.createReadStream(stored)) };
}

async function remove(host: HostContext, hash: string, asked: unknown): Promise<FileRemoval> {
  const { check, force } = optionsOf(asked);
  // A check comes before any removal, so it deletes nothing even if `force` is set as well.
  if (check === true) return { removed: false, usedBy: await host.vault.usersOf(hash), bytesFreed: 0 };
  const removal = await host.vault.removeAsset(hash, { force: force === true });
  if (removal.removed) {
    console.log(`library: removed picture ${hash.slice(0, 12)}…`);
    tell(host, 'files:changed', null);
  }
  return removal;
}

/** Takes in what has arrived by now. */
async function stillMissing(host: HostContext, paths: string[]): Promise<string[]> {
  const { vault } = host;
  const lacks = (place: string): boolean => vault.resolve(place) === null;
  const hasCome = (place: string): boolean => {
    const { name, ext } = path.parse(place);
    // The name must be a whole hash before the disk is asked. The place is then built from hash
    // and extension alone, so folders in the given path have no effect.
    return /^[0-9a-f]{64}$/.test(name) && fs.existsSync(path.join(vault.root, vault.assetPath(name, ext)));
  };
  if (paths.some((place) => lacks(place) && hasCome(place))) await vault.takeInFiles();
  const missing = paths.filter(lacks);
  // One path that is there is enough to tell windows, even if it was there before; an empty
  // request tells nothing.
  if (missing.length < paths.length) tell(host, 'files:changed', null);
  return missing;
}

type Actions = Exclude<keyof LibraryFileChannels, `${string}:list`>;

/** The channels that name, tag, save and delete the library's files. */
export function fileActionHandlers(host: HostContext): Pick<Handlers<LibraryFileChannels>, Actions> {
  const { vault } = host;
  return {
    'assets:reclaim': () => reclaim(host),
    'files:hold': (id, names) => {
      vault.holdFiles(idOf(id), textsOf(names));
      return null;
    },
    'files:missing': (paths) => stillMissing(host, textsOf(paths)),
    'asset:names': (hashes) => vault.assetNames(hashes),
    'asset:tags': (hash, tags, options) => {
      // With `add`, the present tags go first and the new ones after them; without it, the given
      // tags replace them all.
      const known = optionsOf(options).add === true ? vault.assetTags(idOf(hash)) : [];
      return vault.setAssetTags(idOf(hash), [...known, ...textsOf(tags)]);
    },
    'picture:rename': (hash, name) => vault.renameAsset(idOf(hash), textOf(name)),
    'picture:save': (hash, extension, name) => save(host, idOf(hash), textOf(extension), textOf(name)),
    'picture:remove': (hash, options) => remove(host, idOf(hash), options),
  };
}
