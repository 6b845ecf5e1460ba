import path from 'node:path';
import type { StoredFiles } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { optionsOf } from '../read-arguments.ts';
import { chosenFiles } from './chosen-files.ts';
import type { Intake } from './choosers.ts';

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
export async function addFromDisk<Stored>(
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
