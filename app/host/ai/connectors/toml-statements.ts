import { parse } from 'smol-toml';
import type { UnknownRecord } from '@vantelle/design-format/records';

/** A statement as it is written, with its line end, and what it says from the top of the settings. */
export interface Statement {
  written: string;
  says: UnknownRecord;
}

/** What a TOML text says, or null for one that makes no sense. */
export function readToml(text: string): UnknownRecord | null {
  try {
    return parse(text, { integersAsBigInt: 'asNeeded' });
  } catch {
    return null;
  }
}

/** Cuts a sound TOML text into its statements. Together they are the text again, to the letter. */
export function statementsOf(toml: string): Statement[] {
  const found: Statement[] = [];
  let [table, written] = ['', ''];
  for (const line of toml.split(/(?<=\n)/)) {
    written += line;
    const alone = readToml(written);
    if (!alone) continue; // a value that goes on in the next line
    const isTable = written.trimStart().startsWith('[');
    if (isTable) table = `${written}\n`;
    const isSilent = Object.keys(alone).length === 0;
    found.push({ written, says: isTable || isSilent ? alone : (readToml(table + written) ?? alone) });
    written = '';
  }
  return found;
}
