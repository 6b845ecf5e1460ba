import { list, numberBetween, type Variable } from '@vantelle/design-format';
import { clip } from '@vantelle/selling/listing/draft-records';
import { PERSONALIZATION } from '@vantelle/selling/listing/limits';
import { line } from '@vantelle/design-format/record-fields';
import type { EtsyQuestion, QuestionIssue } from '@vantelle/host-bridge';

const { questionText, instructions, mustStartWith, maxAllowedCharacters, dropdown } = PERSONALIZATION;
const LONGEST_LABEL = 2000;

/** What is wrong with a question; the words follow the variable's name. */
type Problem = readonly [code: string, message: string];

const cut = (value: unknown, most: number): string => clip(line(value, LONGEST_LABEL), most).trimEnd();

/** The text of a question as Etsy shows it: by it, a variable finds its question again. */
export const questionTextOf = (label: unknown): string => cut(label, questionText.max);

const optionsOf = ({ allowed_options: options }: Variable): string[] =>
  list(options)
    .map((option) => line(option, LONGEST_LABEL))
    .filter(Boolean);

function* textProblems({ label }: Variable, name: string): Generator<Problem> {
  const asked = questionTextOf(label);
  if (!asked) yield ['QUESTION_EMPTY', `${name} needs a label to ask the buyer.`];
  else if (!mustStartWith(asked))
    yield ['QUESTION_BAD_START', `The question for ${name} must start with a letter or number.`];
  if (line(label, LONGEST_LABEL).length > questionText.max)
    yield ['QUESTION_TOO_LONG', `The question for ${name} is cut to ${questionText.max} characters on Etsy.`];
}

const ONLY_OPTIONAL = 'Etsy allows an add-on price only on an optional';

function* priceProblems({ type, required, add_on_price: price }: Variable, name: string): Generator<Problem> {
  if (typeof price !== 'number') return;
  const code = 'ADD_ON_PRICE_NEEDS_OPTIONAL';
  if (type === 'dropdown') yield [code, `${ONLY_OPTIONAL} text question; ${name} is a dropdown.`];
  else if (type === 'image') yield [code, `${ONLY_OPTIONAL} text question; ${name} asks for a photo.`];
  else if (required) yield [code, `${ONLY_OPTIONAL} question; ${name} is required.`];
}

function* optionProblems(variable: Variable, name: string): Generator<Problem> {
  const { minOptions, maxOptions, optionMax } = dropdown;
  const options = optionsOf(variable);
  if (options.length < minOptions) yield ['DROPDOWN_EMPTY', `The dropdown ${name} has no options.`];
  if (options.length > maxOptions)
    yield ['DROPDOWN_TOO_MANY', `Etsy allows ${maxOptions} options; ${name} has ${options.length}.`];
  const long = options.filter(({ length }) => length > optionMax).map((option) => `"${option}"`);
  if (long.length) {
    const message = `Etsy limits each option to ${optionMax} characters: ${long.join(', ')}.`;
    yield ['DROPDOWN_OPTION_TOO_LONG', message];
  }
}

function hintOf({ placeholder }: Variable): Pick<EtsyQuestion, 'instructions'> {
  const hint = cut(placeholder, instructions.max);
  return mustStartWith(hint) ? { instructions: hint } : {};
}

function textQuestion(variable: Variable): Omit<EtsyQuestion, 'question_text' | 'required'> {
  const { max_length: most, add_on_price: price } = variable;
  const { min, max } = maxAllowedCharacters;
  return {
    question_type: 'text_input',
    ...(most && { max_allowed_characters: numberBetween(Math.round(most), min, max, max) }),
    ...hintOf(variable),
    ...(price !== undefined && { add_on_price: price }),
  };
}

/** What Etsy asks for each kind of variable. */
const BY_TYPE = new Map<unknown, (variable: Variable) => Omit<EtsyQuestion, 'question_text' | 'required'>>([
  ['text', textQuestion],
  [
    'dropdown',
    (variable) => {
      const options = optionsOf(variable).slice(0, dropdown.maxOptions);
      return { question_type: 'dropdown', options: options.map((label) => ({ label })) };
    },
  ],
  ['image', (variable) => ({ question_type: 'unlabeled_upload', max_allowed_files: 1, ...hintOf(variable) })],
]);

function* problemsOf(variable: Variable, name: string): Generator<Problem> {
  yield* textProblems(variable, name);
  yield* priceProblems(variable, name);
  if (variable.type === 'dropdown') yield* optionProblems(variable, name);
  if (!BY_TYPE.has(variable.type)) yield ['UNKNOWN_TYPE', `${name} has a type Etsy has no question for.`];
}

/** A variable as a question for the buyer, with what Etsy would refuse of it; null where Etsy has no such question. */
export function questionFor(variable: Variable): { question: EtsyQuestion | null; issues: QuestionIssue[] } {
  const { id, label, type, required } = variable;
  const problems = [...problemsOf(variable, `"${id}"`)];
  const issues = problems.map(([code, message]) => ({ variable: id, code, message }));
  const rest = BY_TYPE.get(type)?.(variable);
  if (!rest) return { question: null, issues };
  return { question: { question_text: questionTextOf(label), required: Boolean(required), ...rest }, issues };
}
