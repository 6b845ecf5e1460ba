import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import { LETTER_MARKS, LetterMarks } from '../page/texts/letter-marks.ts';

const KEYS = { bold: 'mod+KeyB', italic: 'mod+KeyI', underline: 'mod+KeyU' } as const;

/** They mean the letters that are chosen in a text, or all of its letters. */
export const LETTERING: readonly Command[] = inGroup(
  'Text',
  ...LETTER_MARKS.map((one): Omit<Command, 'group'> => ({
    id: one.mark,
    label: one.title,
    combos: [KEYS[one.mark]],
    run: (get) => get(LetterMarks).toggle(one),
    reach: 'everywhere',
  })),
);
