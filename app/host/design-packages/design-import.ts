import path from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { list } from '@vantelle/design-format';
import type { ImportAnswer, ImportProgress, ImportResult } from '@vantelle/host-bridge';
import { forgetShownDesigns } from '@vantelle/package-io';
import type { InspectedPackage } from '@vantelle/vault';
import { refuseEndlessFont } from '../files/endless-font.ts';
import { chosenFiles } from '../files/chosen-files.ts';
import { tell, type HostContext } from '../../base/context.ts';
import type { CoverRedraw } from '../designs/covers.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import { readImportFile } from './import-file.ts';
import { idOf, optionsOf, textOf, type Options } from '../../base/read-arguments.ts';
import { packageFromQuorrinExport, readJsonImport } from './web-shop-export.ts';

export interface PackageImport {
  decision?: string;
  /** The version of the design there that may be replaced; any when left out. */
  version?: string;
  /** Store the package as this design, in place of the one there. */
  replaceId?: string;
  originSource?: 'local' | 'quorrin';
}

/** When the person last changed the design that a package would replace; undefined where nothing of theirs would go. */
function changedAt({ existing, manifest }: InspectedPackage): string | undefined {
  const { modifiedAt, importedAt } = existing!;
  const isInFile = [manifest.modifiedAt, ...list(manifest.packed)].includes(modifiedAt);
  return modifiedAt && modifiedAt > importedAt && !isInFile ? modifiedAt : undefined;
}

/** The one road by which a package enters the library. A design that is there already is asked about, never overwritten. */
export async function importPackageBytes(
  { vault, desktop }: HostContext,
  bytes: Uint8Array,
  { decision, version, replaceId, originSource = 'local' }: PackageImport = {},
): Promise<ImportAnswer> {
  const found = await vault.inspectPackage(bytes);
  const { existing } = found;
  let mode: 'replace' | 'copy' = 'replace';
  let source = originSource;
  if (!replaceId && existing) {
    const now = existing.modifiedAt ?? undefined;
    if (!decision || (decision === 'replace' && version && version !== now)) {
      const { id, name } = found;
      const choices = ['replace', 'copy', 'cancel'] as const;
      const collision = { id, name, existingName: existing.name, changedAt: changedAt(found), version: now };
      return { ok: false, collision: { ...collision, choices: [...choices] } };
    }
    if (decision === 'cancel') return { ok: false, cancelled: true };
    if (decision === 'copy') mode = 'copy';
    else if (decision !== 'replace' && decision !== 'update') throw new Error('unknown choice');
    else if (vault.rowOf(existing.id)?.origin_source === 'quorrin') source = 'quorrin';
  }
  const { assets, document } = found.package;
  for (const ref of new Set(Object.values(document.fonts ?? {}))) {
    const font = assets.get(ref);
    if (font) await refuseEndlessFont(desktop, font, 'A font inside the package');
  }
  await setImmediate();
  forgetShownDesigns(document);
  await setImmediate();
  const result = await vault.importPackage(found.package, { id: replaceId, mode, originSource: source });
  return { ok: true, ...result };
}

type Progress = (step: string, done?: number, total?: number) => void;

async function importFile(
  host: HostContext,
  file: string,
  { replaceId, ...choice }: PackageImport,
  progress: Progress,
): Promise<ImportResult> {
  const named = { file: path.basename(file), path: file };
  const version = (): unknown => replaceId && host.vault.rowOf(replaceId)?.modified_at;
  const agreed = version();
  progress('Reading');
  try {
    const json = /\.json$/i.test(file) ? await readJsonImport(file) : null;
    if (json && 'recipe' in json) return { ...named, ok: false, recipe: json.recipe };
    const { bytes, missing } = json
      ? await packageFromQuorrinExport(file, json.shopExport, progress)
      : { bytes: await readImportFile(file), missing: [] };
    const originSource = json ? 'quorrin' : 'local';
    // Downloads may take minutes. A design that the person has worked on meanwhile stays, and this one comes beside it.
    const place = version() === agreed ? replaceId : undefined;
    const answer = await importPackageBytes(host, bytes, { ...choice, replaceId: place, originSource });
    return { ...named, ...answer, ...(answer.ok && missing.length && { missing }) };
  } catch (failure) {
    const told = tellDiskTrouble(failure, host.vault.root) as Error;
    // It says what to do before trying again.
    const retryable = told !== failure || (failure as { retryable?: boolean }).retryable === true;
    return { ...named, ok: false, error: told.message, retryable };
  }
}

const chooseFiles = ({ desktop }: HostContext): Promise<string[] | null> =>
  desktop.dialogs.openFiles({
    title: 'Import designs',
    button: 'Import',
    folder: desktop.folders.downloads,
    several: true,
    filters: [{ name: 'Designs', extensions: ['pellu', 'json'] }],
  });

/** Takes packages and web-shop exports into the library, one after the other. Their covers follow. */
export async function importDesigns(
  host: HostContext,
  covers: Pick<CoverRedraw, 'refreshCover'>,
  given: unknown,
  options: Options,
): Promise<ImportResult[] | null> {
  const asked = chosenFiles(host, given);
  const files = asked.length ? asked : await chooseFiles(host);
  if (!files?.length) return null;
  const wanted = idOf(options.replaceId);
  const replaceId = files.length === 1 && host.vault.has(wanted) ? wanted : undefined;
  const decisions = optionsOf(options.decisions);
  const versions = optionsOf(options.versions);
  const results: ImportResult[] = [];
  for (const [index, file] of files.entries()) {
    const progress: Progress = (step, done = 0, total = 0) => {
      const record: ImportProgress = {
        file: path.basename(file),
        index,
        count: files.length,
        step,
        done,
        total,
      };
      tell(host, 'import:progress', record);
    };
    const decision = textOf(decisions[file]) || undefined;
    const version = textOf(versions[file]) || undefined;
    results.push(await importFile(host, file, { decision, version, replaceId }, progress));
  }
  tell(host, 'import:progress', null);
  for (const result of results) if (result.ok) covers.refreshCover(result.id);
  return results;
}
