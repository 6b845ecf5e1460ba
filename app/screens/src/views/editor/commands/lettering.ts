import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import type { Services } from '../../../services/host/services.ts';
import { LETTER_MARKS, LetterMarks } from '../inspector/text/letter-marks.ts';

const KEYS = { bold: 'B', italic: 'I', underline: 'U' };

/** They mean the letters that are chosen in a text, or all of its letters. */
export const LETTERING: readonly Command[] = inGroup(
  'Text',
  ...LETTER_MARKS.map((one) => ({
    id: one.mark,
    label: one.title,
    combos: [`mod+Key${KEYS[one.mark]}`],
    run: (get: Services) => get(LetterMarks).toggle(one),
    always: true,
  })),
);
