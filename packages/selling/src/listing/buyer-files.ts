import { extensionOf } from '@vantelle/design-format/files/file-types';
import { list, record, text } from '@vantelle/design-format/records';
import { clip } from './draft-records.ts';
import { DIGITAL_FILES, FILENAME } from './limits.ts';
import type { PrintSize } from '@vantelle/design-format/types';
import { closeWords } from './printed-size.ts';

export interface FileProblem {
  code: string;
  message: string;
}

export interface CheckedFile {
  name: string;
  bytes: number;
  /** The bytes in words. */
  size: string;
  ok: boolean;
  problems: FileProblem[];
  /** What this file shares with others of one set. */
  group: string | null;
  kind: string | null;
}

/** Whether Etsy takes the files of a listing. */
export interface PackageReport {
  ok: boolean;
  count: number;
  max: number;
  totalBytes: number;
  files: CheckedFile[];
  problems: FileProblem[];
  /** What the seller could do; `files` are the names that it is about. */
  suggestions: (FileProblem & { files?: string[] })[];
}

/** A size for people: "4.2 MB", "52 KB". */
export const megabytes = (bytes: number): string =>
  bytes < 100_000 ? `${Math.max(1, Math.round(bytes / 1000))} KB` : `${(bytes / 1_000_000).toFixed(1)} MB`;

function* problemsOf(name: string, bytes: number, earlier: ReadonlySet<string>): Generator<FileProblem> {
  const ext = extensionOf(name);
  if (!(DIGITAL_FILES.extensions as readonly string[]).includes(ext)) {
    const message = ext
      ? `Etsy does not accept .${ext} files for download. Put it in a ZIP — Etsy accepts those.`
      : 'This file has no type at the end of its name, so Etsy cannot tell what it is.';
    yield { code: 'UNSUPPORTED_TYPE', message };
  }
  if (bytes === 0) yield { code: 'EMPTY_FILE', message: 'This file is empty.' };
  else if (bytes > DIGITAL_FILES.maxBytes) {
    const most = megabytes(DIGITAL_FILES.maxBytes);
    const message = `This file is ${megabytes(bytes)}. Etsy allows up to ${most} per file.`;
    yield { code: 'FILE_TOO_LARGE', message };
  }
  if (name.length > FILENAME.maxLength || !FILENAME.pattern(name)) {
    const message = 'Keep file names to letters, numbers, _ and -, with a dot only before the type.';
    yield { code: 'BAD_FILENAME', message };
  }
  if (earlier.has(name.toLowerCase()))
    yield { code: 'DUPLICATE_NAME', message: `Another file is also called ${name}.` };
}

function checkFiles(files: unknown): CheckedFile[] {
  const names = new Set<string>();
  return list(files).map((entry) => {
    const { name: given, bytes: counted, group, kind } = record(entry);
    const name = text(given);
    const bytes = Math.max(0, Number(counted) || 0);
    const problems = [...problemsOf(name, bytes, names)];
    names.add(name.toLowerCase());
    const ok = problems.length === 0;
    return {
      name,
      bytes,
      size: megabytes(bytes),
      ok,
      problems,
      group: clip(group, 60) || null,
      kind: clip(kind, 30) || null,
    };
  });
}

type Suggestion = PackageReport['suggestions'][number];

/** What makes fewer files of too many. */
function fewer(files: readonly CheckedFile[]): Suggestion[] {
  const groups = Map.groupBy(files, ({ group }) => group);
  const zips = [...groups].flatMap(([group, members]): Suggestion[] => {
    if (!group || members.length < 2) return [];
    const message = `Put the ${members.length} ${group} files in one ZIP.`;
    return [{ code: 'ZIP_GROUP', message, files: members.map(({ name }) => name) }];
  });
  const message = 'Leave out a file that repeats another in a different format, if buyers will not miss it.';
  return [...zips, { code: 'REMOVE_DUPLICATE', message }];
}

/** What helps against a problem that some files have. */
const REMEDIES = [
  {
    problem: 'UNSUPPORTED_TYPE',
    code: 'ZIP_UNSUPPORTED',
    message: 'Put the files Etsy does not accept in a ZIP.',
  },
  {
    problem: 'FILE_TOO_LARGE',
    code: 'COMPRESS',
    message:
      'Make the large file smaller only if it still prints well — check a printed copy first. A multi-page design can also be split into one file per page.',
  },
];

function remedies(files: readonly CheckedFile[]): Suggestion[] {
  return REMEDIES.flatMap(({ problem, code, message }) => {
    const having = files.filter(({ problems }) => problems.some((found) => found.code === problem));
    return having.length ? [{ code, message, files: having.map(({ name }) => name) }] : [];
  });
}

/** Checks a listing's files against Etsy's rules. It changes none of them: what to do is the seller's choice. */
export function validatePackage(given: unknown): PackageReport {
  const files = checkFiles(given);
  const { maxFiles: max } = DIGITAL_FILES;
  const count = files.length;
  const isTooMany = count > max;
  const problems: FileProblem[] = [];
  if (!count) problems.push({ code: 'NO_FILES', message: 'There are no files for the buyer yet.' });
  if (isTooMany)
    problems.push({ code: 'TOO_MANY_FILES', message: `${count} files — Etsy allows ${max} on one listing.` });
  return {
    ok: !problems.length && files.every(({ ok }) => ok),
    count,
    max,
    totalBytes: files.reduce((sum, { bytes }) => sum + bytes, 0),
    files,
    problems,
    suggestions: [...(isTooMany ? fewer(files) : []), ...remedies(files)],
  };
}

const REVISION = /^(?:copy|final|draft|new|v\d+)$/i;

/** A text as words of a file's name, without the marks of copies and ids: "Ladybug_Invitation". */
export function nameWords(given: string): string {
  const plain = given.normalize('NFKD').replace(/[\u0300-\u036F]/g, '');
  const words = plain
    .replace(/[^A-Za-z0-9]+/g, ' ')
    .trim()
    .split(' ')
    .filter(Boolean);
  return words
    .filter((word, index) => (index === 0 || !REVISION.test(word)) && !/^\d{5,}$/.test(word))
    .map((word) => word[0]!.toUpperCase() + word.slice(1))
    .join('_');
}

/** As many words as there is room for; of a first word that is too long, its beginning. */
const wholeWords = (words: string, most: number): string =>
  words.length > most
    ? words
        .slice(0, most + 1)
        .replace(/_[^_]*$/, '')
        .slice(0, most)
    : words;

export interface BuyerFileName {
  /** What is sold. */
  base: string;
  /** The printed size as buyers read it. */
  print: PrintSize | null;
  /** Tells files of the same kind apart. */
  variant?: string;
  page?: number;
  ext: string;
}

/** The name that a buyer sees. Only what is sold is cut when it is too long: size, variant and page stay. */
export function buyerFileName({ base, print, variant = '', page = 0, ext }: BuyerFileName): string {
  const ending = `.${ext.replace(/^\./, '').toLowerCase()}`;
  const rest = [nameWords(variant), page ? `Page${page}` : ''].filter(Boolean);
  const room = (others: string[]): number =>
    FILENAME.maxLength - ending.length - others.reduce((sum, part) => sum + part.length + 1, 0);
  const product = nameWords(base) || 'Design';
  const size = closeWords(print);
  const saysSize = product.includes(size) && product.length <= room(rest);
  const others = !size || saysSize ? rest : [size, ...rest];
  return [wholeWords(product, room(others)), ...others].join('_') + ending;
}
