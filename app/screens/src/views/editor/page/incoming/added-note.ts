import { allRefused, refusedWords } from '@vantelle/design-format/files/unreadable-file';
import type { RefusedFile, StoredFiles } from '@vantelle/host-bridge';

/** What to say after several files were brought in; `one` and `many` name the kind, as "a clip" and "clips". */
export function addedNote(
  { files, refused }: StoredFiles<{ name: string }>,
  one: string,
  many: string,
): string {
  const [only] = files;
  const added = files.length === 1 ? `Added ${only!.name || one}` : `Added ${files.length} ${many}`;
  const head = files.length ? added : `No ${many} added`;
  if (refused.length < 2) return [head, ...refused.map(refusedWords)].join(' — ');
  const [{ name }] = refused as [RefusedFile];
  const reasons = allRefused(refused);
  const words = reasons.startsWith(`${name} is `) ? reasons.replace(' is ', ': ') : reasons;
  return `${head} — ${refused.length} refused, including ${words}`;
}
