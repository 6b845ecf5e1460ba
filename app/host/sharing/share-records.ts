import fs from 'node:fs';
import path from 'node:path';
import { isRecord, list, record, text, type UnknownRecord } from '@vantelle/design-format';
import {
  SHARE_FORMATS,
  type ShareFormat,
  type ShareSelection,
  type ShareSource,
} from '@vantelle/design-format/share/types';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { jsonOrNull } from '../json-or-null.ts';
import { cleanSelection } from './clean-selection.ts';

/** What a link was made of on this computer, so that it can be packed anew. It holds no access code. */
export interface ShareRecord {
  source: ShareSource;
  designId: string;
  selection: ShareSelection;
  formats: ShareFormat[];
  title: string;
  /** The state of the design that the link shows. */
  sourceRevision: string;
}

export const sourceOf = (value: unknown): ShareSource => {
  const { kind, id } = record(value);
  return { kind: kind === 'product' ? 'product' : 'design', id: text(id) };
};

/** Keeps a record for each link, all in one small file. */
export class ShareRecords {
  readonly #file: string;

  constructor(file: string) {
    this.#file = file;
  }

  get(shareId: string): ShareRecord | null {
    const stored = this.#find(shareId);
    if (!isRecord(stored)) return null;
    return {
      source: sourceOf(stored.source),
      designId: text(stored.designId),
      selection: cleanSelection(stored.selection),
      formats: SHARE_FORMATS.filter((format) => list(stored.formats).includes(format)),
      title: text(stored.title),
      sourceRevision: text(stored.sourceRevision),
    };
  }

  set(shareId: string, entry: ShareRecord): void {
    fs.mkdirSync(path.dirname(this.#file), { recursive: true });
    this.#write({ ...this.#all(), [shareId]: entry });
  }

  remove(shareId: string): void {
    const { [shareId]: removed, ...others } = this.#all();
    if (removed) this.#write(others);
  }

  #find(shareId: string): unknown {
    try {
      return this.#all()[shareId];
    } catch {
      return null;
    }
  }

  #write(records: UnknownRecord): void {
    writeFileWhole(this.#file, JSON.stringify(records, null, 2));
  }

  /** A file that is missing or damaged counts as empty. One that can't be read now fails, so that nothing replaces it. */
  #all(): UnknownRecord {
    return fs.existsSync(this.#file) ? record(jsonOrNull(fs.readFileSync(this.#file, 'utf8'))) : {};
  }
}
