import { splitList } from './option-list.ts';
import type { Personalization } from './product-record.ts';
import { PERSONALIZATION_LABEL } from './product-words.ts';

/** A field of a design that a buyer can fill in. */
export interface BuyerField {
  id: string;
  label: string;
  required?: boolean;
}

const MOST_CHARACTERS = 256;

/** Asks the buyer for the chosen fields, in one text for the listing. */
export function instructionsFor(fields: readonly BuyerField[], chosen: readonly string[]): string {
  const asked = fields
    .filter(({ id }) => chosen.includes(id))
    .map(({ label, required }) => label.toLowerCase() + (required ? '' : ' (optional)'));
  return asked.length
    ? `Please send: ${asked.join('; ')}. We print exactly what you send.`.slice(0, MOST_CHARACTERS)
    : '';
}

/** How a product is personalised, in one line; a field that the design has lost is told by its id. */
export function personalizationLine(
  { mode, variableIds }: Personalization,
  fields: readonly BuyerField[],
): string {
  if (mode !== 'manual_instructions') return PERSONALIZATION_LABEL[mode];
  const labels = variableIds.map((id) => fields.find((field) => field.id === id)?.label ?? id);
  return `${PERSONALIZATION_LABEL[mode]} — ${labels.join(', ') || 'as the instructions say'}`;
}

const LONGEST_TAG = 20;

/** What is wrong with tags typed with commas between them, a sentence each. */
export const tagProblems = (typed: string): string[] =>
  splitList(typed)
    .filter((tag) => tag.length > LONGEST_TAG)
    .map((tag) => `“${tag}” is longer than ${LONGEST_TAG} characters.`);
