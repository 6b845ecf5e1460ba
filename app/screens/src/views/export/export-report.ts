/** What an export wrote, for the person. */
export interface ExportReport {
  files: readonly string[];
  /** What it is, in a sentence. */
  what: string;
  /** What they have to know before they use it. */
  trouble?: { headline: string; messages: string[] };
}

/** What is told of problems; nothing without any. */
export function troubleOf(
  headline: string,
  problems: readonly (string | false)[],
): Pick<ExportReport, 'trouble'> {
  const messages = problems.filter((problem) => problem !== false);
  return messages.length > 0 ? { trouble: { headline, messages } } : {};
}

/** The written file's name, and how many others there are. */
export function filesNote([first, ...others]: readonly string[]): string {
  const name = `“${first!.split(/[\\/]/).at(-1)}”`;
  return others.length > 0 ? `${name} and ${others.length} more` : name;
}

const MEGABYTE = 1_048_576;

export const fileSize = (bytes: number): string =>
  bytes < MEGABYTE ? `${Math.max(1, Math.round(bytes / 1024))} KB` : `${(bytes / MEGABYTE).toFixed(1)} MB`;
