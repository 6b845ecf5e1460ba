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
  /** Nobody has a code for it yet: what is left of such a link is deleted. */
  isNew?: boolean;
  /** A version that was sent, until the service has said whether customers see it. */
  next?: { revision: number; made: ShareRecord };
  /** Whether it was to be turned on or off, until the service has said so. */
  wanted?: ShareStatus;
}

export type ShareStatus = 'active' | 'disabled';

export const sourceOf = (value: unknown): ShareSource => {
  const { kind, id } = record(value);
  return { kind: kind === 'product' ? 'product' : 'design', id: text(id) };
};

function recordIn(stored: UnknownRecord): ShareRecord {
  const { next, wanted } = stored;
  const { revision, made } = record(next);
  return {
    source: sourceOf(stored.source),
    designId: text(stored.designId),
    selection: cleanSelection(stored.selection),
    formats: SHARE_FORMATS.filter((format) => list(stored.formats).includes(format)),
    title: text(stored.title),
    sourceRevision: text(stored.sourceRevision),
    ...(stored.isNew === true && { isNew: true }),
    ...(typeof revision === 'number' && isRecord(made) && { next: { revision, made: recordIn(made) } }),
    ...((wanted === 'active' || wanted === 'disabled') && { wanted }),
  };
}

/** Keeps a record for each link, all in one small file. */
export class ShareRecords {
  readonly #file: string;

  constructor(file: string) {
    this.#file = file;
  }

  get(shareId: string): ShareRecord | null {
    const stored = this.#find(shareId);
    return isRecord(stored) ? recordIn(stored) : null;
  }

  set(shareId: string, entry: ShareRecord): void {
    fs.mkdirSync(path.dirname(this.#file), { recursive: true });
    this.#write({ ...this.#all(), [shareId]: entry });
  }

  /** Changes a record; a link without one stays so. Records that can't be read now make it fail. */
  change(shareId: string, fields: Partial<ShareRecord>): void {
    const known = this.#all()[shareId];
    if (isRecord(known)) this.set(shareId, { ...recordIn(known), ...fields });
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
