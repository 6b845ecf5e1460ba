import { smallLetters } from '@vantelle/design-format/words/fold-text';
import { line } from '@vantelle/design-format/record-fields';
import { list } from '@vantelle/design-format/records';
import { TAGS, TITLE } from './limits.ts';

export interface WordProblem {
  code: string;
  message: string;
}

export interface TitleIssue extends WordProblem {
  severity: 'error' | 'warning';
}

/** The characters that a rule refuses, each once and quoted; empty when it refuses none. */
function refusedIn(text: string, refuses: (character: string) => boolean): string {
  const refused = [...new Set(text)].filter(refuses);
  return refused.map((character) => `"${character}"`).join(', ');
}

/** The first word that a title says three times or more. */
function repeatedWord(title: string): [word: string, times: number] | undefined {
  const counts = new Map<string, number>();
  for (const [word] of title.toLowerCase().matchAll(/[\p{L}\p{Nd}]+/gu))
    if (word.length > 2) counts.set(word, (counts.get(word) ?? 0) + 1);
  return [...counts].find(([, times]) => times > 2);
}

/** What is wrong with a title, or could be better. */
export function validateTitle(title: string): TitleIssue[] {
  if (!title.trim()) return [{ code: 'TITLE_EMPTY', message: 'Add a title.', severity: 'error' }];
  const issues: TitleIssue[] = [];
  const refuse = (code: string, message: string): number => issues.push({ code, message, severity: 'error' });
  if (title.length > TITLE.maxLength)
    refuse('TITLE_TOO_LONG', `${title.length} characters — Etsy allows ${TITLE.maxLength}.`);
  const refused = refusedIn(title, TITLE.forbidden);
  if (refused) refuse('TITLE_BAD_CHARACTERS', `Etsy does not allow ${refused} in a title.`);
  for (const symbol of TITLE.onceEach) {
    const times = title.split(symbol).length - 1;
    const message = `"${symbol}" can be used only once in a title — this one has ${times}.`;
    if (times > 1) refuse('TITLE_REPEATED_SYMBOL', message);
  }
  const [word, times] = repeatedWord(title) ?? [];
  if (word) {
    const message = `"${word}" appears ${times} times. Etsy recommends clear titles over repeated keywords.`;
    issues.push({ code: 'TITLE_REPETITIVE', message, severity: 'warning' });
  }
  return issues;
}

/** A tag as Etsy compares them. */
export const normaliseTag = (tag: unknown): string => smallLetters(line(tag, Infinity));

function* tagProblems(tag: string): Generator<WordProblem> {
  if (!tag) yield { code: 'TAG_EMPTY', message: 'This tag is empty.' };
  if (tag.length > TAGS.maxLength)
    yield { code: 'TAG_TOO_LONG', message: `${tag.length} characters — Etsy allows ${TAGS.maxLength}.` };
  const refused = refusedIn(tag, TAGS.forbidden);
  if (refused) yield { code: 'TAG_BAD_CHARACTERS', message: `Tags may not contain ${refused}.` };
  if (TAGS.badStart(tag)) yield { code: 'TAG_BAD_START', message: "A tag cannot start with ' or -." };
}

export interface CheckedTags {
  tags: { tag: string; problems: WordProblem[] }[];
  /** Problems of the list as a whole. */
  problems: WordProblem[];
  count: number;
  max: number;
}

/** Checks a listing's tags, each as Etsy would read it. */
export function validateTags(given: unknown): CheckedTags {
  const earlier = new Set<string>();
  const tags = list(given)
    .map(normaliseTag)
    .map((tag) => {
      const problems = [...tagProblems(tag)];
      if (tag && earlier.has(tag))
        problems.push({ code: 'TAG_DUPLICATE', message: 'This tag is already in the list.' });
      earlier.add(tag);
      return { tag, problems };
    });
  const { maxCount: max } = TAGS;
  const message = `${tags.length} tags — Etsy allows ${max}.`;
  const problems = tags.length > max ? [{ code: 'TOO_MANY_TAGS', message }] : [];
  return { tags, problems, count: tags.length, max };
}
