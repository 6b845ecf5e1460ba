import type { StoredFiles } from '@vantelle/host-bridge';

/** What to say after several files were brought in; `one` and `many` name the kind, as "a clip" and "clips". */
export function addedNote(
  { files, refused }: StoredFiles<{ name: string }>,
  one: string,
  many: string,
): string {
  const [only] = files;
  const added = files.length === 1 ? `Added ${only!.name || one}` : `Added ${files.length} ${many}`;
  const head = files.length ? added : `No ${many} added`;
  const [first] = refused;
  if (!first) return head;
  const { name, why } = first;
  if (refused.length === 1) return `${head} — ${why.includes(name) ? why : `${name}: ${why}`}`;
  const reason = why.startsWith(`${name} is `) ? why.slice(`${name} is `.length) : why;
  return `${head} — ${refused.length} refused, including ${name}: ${reason}`;
}
