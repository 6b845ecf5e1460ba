import { isRecord, list, text } from '../records.ts';
import { TEXT_TYPES, type DesignDocument, type ElementRecord } from '../types.ts';

/** The form of a variable's id. */
export const VARIABLE_ID = /^[a-z][a-z0-9_]{0,39}$/;

/** A variable named in a text, such as `{{baby_name}}`; the first group is its id. */
export const PLACEHOLDER = /\{\{\s*([a-z][a-z0-9_]{0,39})\s*\}\}/g;

/** Whatever stands in double braces, as people see it when nothing takes its place: also `{{Reply Date}}`. */
export const BRACED = /\{\{([^{}]+)\}\}/g;

/** Every element of the document, each followed by its descendants. What isn't wanted is left out with all that it holds. */
export function elements(doc: DesignDocument, isWanted = (_element: ElementRecord) => true): ElementRecord[] {
  const found = new Set<ElementRecord>();
  const take = (siblings: unknown): void => {
    for (const element of list(siblings) as ElementRecord[]) {
      if (!isRecord(element) || found.has(element) || !isWanted(element)) continue;
      found.add(element);
      take(element.objects);
    }
  };
  for (const page of list(doc.pages)) if (isRecord(page)) take(page.elements);
  return [...found];
}

/** The elements whose texts hold placeholders. */
export function textElements(doc: DesignDocument): ElementRecord[] {
  return elements(doc).filter(({ type }) => TEXT_TYPES.has(type));
}

/** The texts that people see. */
export const shownTexts = (doc: DesignDocument): ElementRecord[] =>
  elements(doc, ({ visible }) => visible !== false).filter(({ type }) => TEXT_TYPES.has(type));

/** The element that a picture variable names, if the design still has it. */
export function targetOf(doc: DesignDocument, targetId: unknown): ElementRecord | undefined {
  return elements(doc).find(({ id, qtvElementId }) => String(id || qtvElementId || '') === String(targetId));
}

/** Whether a buyer's photo can take the element's place. */
export function isPicture(element: ElementRecord): boolean {
  return element.type === 'image';
}

/** A placeholder that people would see as it is written, with the numbers of its pages. */
export interface OpenWords {
  words: string;
  pages: number[];
}

/** The placeholders in texts that people see, in the order of their pages. */
export function openWords(pages: readonly { elements: readonly ElementRecord[] }[]): OpenWords[] {
  const found = new Map<string, Set<number>>();
  for (const [index, { elements: all }] of pages.entries())
    for (const element of shownTexts({ pages: [{ elements: all }] } as DesignDocument))
      for (const [words] of text(element.text).matchAll(BRACED))
        found.set(words, (found.get(words) ?? new Set()).add(index + 1));
  return [...found].map(([words, on]) => ({ words, pages: [...on] }));
}

/** Where a design still shows placeholders; nothing when it shows none on the chosen pages. */
export function openWordsNote(found: readonly OpenWords[], chosen?: readonly number[]): string {
  const told = found.flatMap(({ words, pages }) => {
    const on = pages.filter((page) => chosen?.includes(page) ?? true);
    return on.length ? `${words} on page${on.length > 1 ? 's' : ''} ${on.join(', ')}` : [];
  });
  return told.length ? `Still to be filled in, and shown with braces: ${told.join('; ')}.` : '';
}

/** The ids of the variables that the design's texts name. */
export function placeholdersIn(doc: DesignDocument): Set<string> {
  const texts = textElements(doc).map((element) => text(element.text));
  return new Set(texts.flatMap((written) => [...written.matchAll(PLACEHOLDER)].map((match) => match[1]!)));
}
