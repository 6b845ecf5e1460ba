import path from 'node:path';
import type { StoredFiles } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { optionsOf } from '../../base/read-arguments.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import { chosenFiles } from './chosen-files.ts';
import type { Intake } from './choosers.ts';
import { OnlyAsImage } from './only-as-image.ts';

async function chooseFiles(
  { desktop }: HostContext,
  { title, filter }: Intake<unknown>,
  several: boolean,
): Promise<string[]> {
  return (await desktop.dialogs.openFiles({ title, button: 'Add', several, filters: [filter] })) ?? [];
}

const UNREADABLE: Readonly<Record<string, string>> = {
  ENOENT: 'is no longer there',
  EACCES: 'may not be read by you',
  EPERM: 'may not be read by you',
};

/** Why a chosen file can't be stored, as a sentence for the person. */
export function whyNot(failure: unknown, { vault }: HostContext, file: string): Error {
  const told = tellDiskTrouble(failure, vault.root) as NodeJS.ErrnoException;
  const why = told.path === file && UNREADABLE[told.code ?? ''];
  return why ? new Error(`${path.basename(file)} ${why}`, { cause: failure }) : told;
}

/** Stores the files that a person chooses: one, or several one after the other, of which each may be refused. */
export async function addFromDisk<Stored>(
  host: HostContext,
  intake: Intake<Stored>,
  designId: string,
  asked: unknown,
): Promise<Stored | StoredFiles<Stored> | null> {
  const { multiple, max, paths, forLater } = optionsOf(asked);
  const store = (file: string): Promise<Stored> =>
    intake.store(host, forLater === true ? null : designId, file).catch((failure: unknown) => {
      throw whyNot(failure, host, file);
    });
  const given = chosenFiles(host, paths);
  const chosen = given.length ? given : await chooseFiles(host, intake, multiple === true);
  const [first] = chosen;
  if (!first) return null;
  if (multiple !== true) return store(first);
  const most = Number(max) > 0 ? Number(max) : Infinity;
  const answer: StoredFiles<Stored> = { files: [], refused: [] };
  for (const file of chosen.slice(0, most)) {
    try {
      answer.files.push(await store(file));
    } catch (failure) {
      const asImage = failure instanceof OnlyAsImage && { asImage: file };
      answer.refused.push({ name: path.basename(file), why: (failure as Error).message, ...asImage });
    }
  }
  return chosen.length > most ? { ...answer, over: chosen.length } : answer;
}
