import { placeholderLabel, type Variable } from '@vantelle/design-format';

const OWN_WORDS = { text: 'details', dropdown: 'choice', image: 'photo' } as const;

/** The word, or the word with a number behind it that no variable has yet. */
function freeId(word: string, variables: readonly Variable[]): string {
  const taken = new Set(variables.map(({ id }) => id));
  for (let count = 1; ; count += 1) {
    const id = count === 1 ? word : `${word}_${count}`;
    if (!taken.has(id)) return id;
  }
}

/** A label as the name of a variable: "Baby's name" becomes "baby_s_name". */
function wordOf(label: string): string {
  const plain = label.toLowerCase().replace(/[^a-z0-9]+/g, '_');
  return plain
    .replace(/^[^a-z]+/, '')
    .slice(0, 36)
    .replace(/_+$/, '');
}

const NEW: Readonly<Record<Variable['type'], Omit<Variable, 'id'>>> = {
  text: {
    label: 'Your details',
    type: 'text',
    required: true,
    max_length: 500,
    placeholder: 'Write the names, date and address exactly as they should be printed',
  },
  dropdown: {
    label: 'Choose one',
    type: 'dropdown',
    required: true,
    allowed_options: ['Option 1', 'Option 2'],
  },
  image: { label: 'Your photo', type: 'image', required: true },
};

/** A question of the seller's own. */
export const newQuestion = (type: Variable['type'], variables: readonly Variable[]): Variable => ({
  id: freeId(OWN_WORDS[type], variables),
  ...NEW[type],
});

const MOST_QUOTED = 24;

/** Asks what shall stand in place of words of the design. */
export function questionAbout(words: string, variables: readonly Variable[]): Variable {
  const quoted = words.length > MOST_QUOTED ? `${words.slice(0, MOST_QUOTED - 1).trimEnd()}…` : words;
  return { ...newQuestion('text', variables), label: `Instead of “${quoted}”` };
}

/** The words of a design that such a question is about, as far as it quotes them; empty for any other question. */
export const wordsAskedAbout = (label: string): string => /^Instead of “(.+?)…?”$/.exec(label)?.[1] ?? '';

/** What describes a placeholder that stands in the design: `baby_name` asks for "Baby name". */
export const describedPlaceholder = (id: string): Variable => ({
  id,
  label: placeholderLabel(id),
  type: 'text',
  required: true,
});

function asType(variable: Variable, before: Variable, variables: readonly Variable[]): Variable {
  const { max_length: _most, allowed_options: _options, target_object_id: _target, ...kept } = variable;
  const wasOwnPhoto = before.type === 'image' && /^photo(_\d+)?$/.test(before.id);
  if (kept.type === 'image') return { ...kept, id: freeId(wordOf(kept.label ?? '') || 'photo', variables) };
  return wasOwnPhoto ? { ...kept, id: freeId(OWN_WORDS[kept.type], variables) } : kept;
}

/** Etsy takes a price only on an optional text question. Null takes off one that it may have. */
function withFittingPrice(variable: Variable): Variable {
  const mayCost = variable.type === 'text' && !variable.required;
  return mayCost || variable.add_on_price === undefined ? variable : { ...variable, add_on_price: null };
}

/** The variables after a change of one; what was emptied leaves it. */
export function editedVariables(
  variables: readonly Variable[],
  at: number,
  changes: Partial<Variable>,
): Variable[] {
  const before = variables[at]!;
  const others = variables.toSpliced(at, 1);
  const next = { ...before, ...changes };
  const typed = next.type === before.type ? next : asType(next, before, others);
  const filled = Object.entries(withFittingPrice(typed)).filter(
    ([name, value]) => value !== '' && value !== undefined && (value !== null || name === 'add_on_price'),
  );
  return variables.with(at, Object.fromEntries(filled) as Variable);
}
