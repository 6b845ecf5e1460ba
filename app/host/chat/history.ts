import fs from 'node:fs';
import path from 'node:path';
import { libraryMark } from '@vantelle/desktop';
import { isRecord, list, record } from '@vantelle/design-format';
import type { ChatLine } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { HostContext } from '../../base/context.ts';

const MOST_LINES = 300;
const MOST_BYTES = 6 * 1024 * 1024;

const KINDS = new Set<unknown>(['you', 'ai', 'step', 'picture', 'note'] satisfies ChatLine['kind'][]);

/** What is kept of a design's chat. */
export interface SavedChat {
  /** The program's own name for the conversation. */
  threadId: string | null;
  lines: ChatLine[];
  /** The files of pictures that the program made: no other file of these lines may be loaded. */
  pictures: string[];
}

const linesOf = (value: unknown): ChatLine[] =>
  list(value).filter((line): line is ChatLine => isRecord(line) && KINDS.has(line.kind));

/** The newest lines that fit into a saved chat. */
function newest(lines: ChatLine[]): ChatLine[] {
  let bytes = 2;
  const kept = lines.slice(-MOST_LINES);
  const tooOld = kept.findLastIndex((line) => {
    bytes += Buffer.byteLength(JSON.stringify(line)) + 1;
    return bytes > MOST_BYTES;
  });
  return kept.slice(tooOld + 1);
}

/** The chats of designs, a file each. */
export class ChatHistory {
  readonly #folder: string;

  constructor(folder: string) {
    this.#folder = folder;
  }

  /** A design's chat; one that is missing or can't be read is empty. */
  read(design: string): SavedChat {
    let stored: unknown;
    try {
      stored = JSON.parse(fs.readFileSync(this.#fileOf(design), 'utf8'));
    } catch {
      // The next line that is said begins it anew.
    }
    const { threadId, lines, pictures } = record(stored);
    return {
      threadId: typeof threadId === 'string' ? threadId : null,
      lines: linesOf(lines),
      pictures: list(pictures).filter((file) => typeof file === 'string'),
    };
  }

  /** Replaces the parts that are given and keeps the others. */
  write(design: string, part: Partial<SavedChat>): void {
    const { threadId, lines, pictures } = { ...this.read(design), ...part };
    const saved = { threadId, lines: newest(linesOf(lines)), pictures, at: Date.now() };
    fs.mkdirSync(this.#folder, { recursive: true, mode: 0o700 });
    writeFileWhole(this.#fileOf(design), JSON.stringify(saved), 0o600);
  }

  remove = (design: string): void => fs.rmSync(this.#fileOf(design), { force: true });

  /** No id names a file outside the folder. */
  #fileOf(design: string): string {
    const name = design.replace(/[^\w-]/g, '').slice(0, 100) || 'none';
    return path.join(this.#folder, `${name}.json`);
  }
}

/** The chats about the designs of the open library. */
export function chatsOf({ desktop, vault }: HostContext): ChatHistory {
  const { userData } = desktop.folders;
  return new ChatHistory(path.join(userData, `chats${libraryMark(vault.root, userData)}`));
}
