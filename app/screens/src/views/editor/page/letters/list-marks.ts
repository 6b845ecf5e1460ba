import { LIST_MARK } from '@vantelle/canvas-engine/text-order/list-mark';

export type ListKind = 'bullet' | 'number';

/** Characters that go from a text, and those that come in their place. */
export interface MarkEdit {
  at: number;
  removed: number;
  inserted: string;
}

const wantedMark = (kind: ListKind | null, number: number): string =>
  kind === 'number' ? `${number}. ` : kind === 'bullet' ? '• ' : '';

/** The number with which a list begins; 1 for one without numbers. */
export const firstNumber = (text: string): number => Number(/^\d+(?=\. )/.exec(text)?.[0] ?? 1);

/**
 * What gives every line the marks of a list, or takes them away; the last line first. Numbers begin with `first`. `countOf` tells how
 * many characters a line has, since some take several places in a string.
 */
export function markEdits(
  text: string,
  kind: ListKind | null,
  countOf: (line: string) => number,
  first = 1,
): MarkEdit[] {
  let at = 0;
  const edits = text.split('\n').flatMap((line, index) => {
    const [mark = ''] = LIST_MARK.exec(line) ?? [];
    const inserted = wantedMark(kind, first + index);
    const edit = { at, removed: mark.length, inserted };
    at += countOf(line) + 1;
    return mark === inserted ? [] : [edit];
  });
  return edits.toReversed();
}

/** Where a caret stands after an edit: never before the end of the line's new mark. */
export const caretAfter = (caret: number, { at, removed, inserted }: MarkEdit): number =>
  caret < at ? caret : Math.max(at + inserted.length, caret + inserted.length - removed);
